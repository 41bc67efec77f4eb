/*
 * Turns the rewards of two arena contests into lists of pictures with captions, which the
 * inherited showAwards puts in a row. Both conversions are static and start from an empty list, so
 * they also serve callers that have no cell.
 */
#include "Logic/UI/Ctrl/Arena/AwardCells.h"

#include "Logic/Award/AwardPreview.h"
#include "Logic/Managers/Arena/Boss/WorldBossData.h"
#include "Logic/Managers/Arena/LegionWarData.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Pictures.h"

namespace qelvo {

namespace {

AwardUIInfo entry(const char* imageKey, std::string caption) {
    return {.iconPath = image_path(imageKey), .amountText = std::move(caption)};
}

/// Unknown series go without a picture.
const char* legion_series_icon(int seriesId) {
    // Series 1 and 2 have their own keys; for series 3, say, the null tells convertAward to build
    // an entry of text alone.
    return seriesId == 1 ? "LEGION_WAR_ADVENTURE_EXP" : seriesId == 2 ? "LEGION_WAR_ATHLETICS_EXP" : nullptr;
}

} // namespace

void UICellWorldBossRankAward::setContent(const RankRewardInfo& reward) {
    showAwards(reward.get_desc(), convertAward(reward));
}

std::vector<AwardUIInfo> UICellWorldBossRankAward::convertAward(const RankRewardInfo& reward) {
    std::vector<AwardUIInfo> awards;
    // Entries stand in the row in the order of these calls, so moving a call moves its award.
    preview_amount(awards, AwardKind::coin, reward.get_coin());
    preview_amount(awards, AwardKind::diamond, reward.get_diamond());
    preview_amount(awards, AwardKind::vp, reward.get_vp());
    for (const RewardPets& pets : reward.get_pets())
        preview_pets(awards, pets.get_type_id(), pets.get_count());
    // A random pet has no type id to preview, so a fixed picture and text stand for it.
    if (reward.get_random_pet())
        awards.push_back(entry("TASK_REWARD_ICON_PET", text("TASK_RANDOM_PET")));
    for (const RewardDesigExps& exp : reward.get_desig_exp())
        awards.push_back(entry(title_exp_icon(exp), std::to_string(exp.get_exp())));
    return awards;
}

std::vector<AwardUIInfo> UICellLegionWarAward::convertAward(const LegionWarAward& ranked) {
    // The local copy keeps the lists alive while the loops below walk them.
    const ResponseLegionWarAward award = ranked.get_award();
    std::vector<AwardUIInfo> awards;
    preview_amount(awards, AwardKind::coin, award.get_coin());
    for (const LegionWarDesigExp& exp : award.get_desig_exp()) {
        const std::string amount = text_format("+%d", exp.get_exp());
        const char* icon = legion_series_icon(exp.get_series_id());
        // An exp of 30 gives the caption "+30", with or without a picture. Testing the icon first
        // keeps a null key away from image_path.
        awards.push_back(icon ? entry(icon, amount) : AwardUIInfo{.amountText = amount});
    }
    for (const LegionWarAwardPet& pets : award.get_pets())
        preview_pets(awards, pets.get_type_id(), pets.get_count());
    return awards;
}

} // namespace qelvo
