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
    return seriesId == 1 ? "LEGION_WAR_ADVENTURE_EXP" : seriesId == 2 ? "LEGION_WAR_ATHLETICS_EXP" : nullptr;
}

} // namespace

void UICellWorldBossRankAward::setContent(const RankRewardInfo& reward) {
    showAwards(reward.desc, convertAward(reward));
}

std::vector<AwardUIInfo> UICellWorldBossRankAward::convertAward(const RankRewardInfo& reward) {
    std::vector<AwardUIInfo> awards;
    preview_amount(awards, AwardKind::coin, reward.coin);
    preview_amount(awards, AwardKind::diamond, reward.diamond);
    preview_amount(awards, AwardKind::vp, reward.vp);
    for (const RewardPets& pets : reward.pets)
        preview_pets(awards, pets.typeId, pets.count);
    if (reward.randomPet)
        awards.push_back(entry("TASK_REWARD_ICON_PET", text("TASK_RANDOM_PET")));
    for (const RewardDesigExps& exp : reward.desigExp)
        awards.push_back(entry(exp.iconKey(), std::to_string(exp.exp)));
    return awards;
}

std::vector<AwardUIInfo> UICellLegionWarAward::convertAward(const LegionWarAward& award) {
    std::vector<AwardUIInfo> awards;
    preview_amount(awards, AwardKind::coin, award.coin);
    for (const LegionWarDesigExp& exp : award.desigExp) {
        const std::string amount = text_format("+%d", exp.exp);
        const char* icon = legion_series_icon(exp.seriesId);
        awards.push_back(icon ? entry(icon, amount) : AwardUIInfo{.amountText = amount});
    }
    for (const LegionWarAwardPet& pets : award.pets)
        preview_pets(awards, pets.typeId, pets.count);
    return awards;
}

} // namespace qelvo
