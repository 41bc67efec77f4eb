/*
 * Shows one star condition: its requirement, its stars, its reward and what it opens. setContent
 * fills the texts and the background and leaves the reward to setAward, which shows the pet group,
 * the resource bar or neither. Both parts are set anew on each call, so a cell can be filled again
 * with another condition.
 */
#include "Logic/UI/Ctrl/Missions/UICellMissionStarCondition.h"

#include "Engine/Drawing/LabelTTF.h"
#include "Foundation/TextFormat.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/Missions/UIMissionAwardResourceBar.h"
#include "Logic/UI/Ctrl/Missions/UIMissionStarbar.h"

namespace qelvo {

namespace {

// Exactly 3 stars bring the background of the difficulty; 2 stars on hard still get
// "MISSION_STAR_BCG_UNCHIEVE". A difficulty that is neither hard nor medium counts as normal.
const char* background_key(int stars, MissionDifficulty difficulty) {
    if (stars != 3)
        return "MISSION_STAR_BCG_UNCHIEVE";
    if (difficulty == MissionDifficulty::hard)
        return "MISSION_STAR_BCG_HARD";
    return difficulty == MissionDifficulty::medium ? "MISSION_STAR_BCG_MEDIUM" : "MISSION_STAR_BCG_NORMAL";
}

} // namespace

UICellMissionStarCondition::UICellMissionStarCondition() {
    bind("sprBcg", sprBcg);
    bind("lblRequire", lblRequire);
    bind("lblUnlock", lblUnlock);
    bind("starBar", starBar);
    bind("awardPetGroup", awardPetGroup);
    bind("sprPetAvatar", sprPetAvatar);
    bind("lblPetName", lblPetName);
    bind("resBar0", resBar);
}

void UICellMissionStarCondition::setContent(
    const MissionStarCondition& condition, MissionDifficulty difficulty, MissionType) {
    lblRequire->setString(condition.requirement);
    starBar->setStarCount(condition.star);
    setAward(condition);
    lblUnlock->setString(condition.willOpen);
    load_picture_key(sprBcg, background_key(condition.star, difficulty));
}

void UICellMissionStarCondition::setAward(const MissionStarCondition& condition) {
    awardPetGroup->setVisible(condition.lootType == MissionLoot::pet);
    // Hidden first, since the show methods below make the bar visible again. A pet or an unlisted
    // loot type leaves it hidden.
    resBar->setVisible(false);

    switch (condition.lootType) {
    case MissionLoot::pet:
        load_picture(sprPetAvatar, condition.awardIcon);
        lblPetName->setString(cut_utf8(text_format("%sx%d", condition.awardName, condition.lootCount), 29));
        break;
    case MissionLoot::coin:
        resBar->showCoin(condition.lootCount);
        break;
    case MissionLoot::diamond:
        resBar->showDiamond(condition.lootCount);
        break;
    case MissionLoot::vip:
        resBar->showVip(condition.lootCount);
        break;
    case MissionLoot::desigExp:
        // For this type awardIcon is tried as an image key first, while the pet case loads it
        // directly.
        resBar->showDesigExp(condition.lootCount, condition.awardIcon);
        break;
    default:
        break;
    }
}

} // namespace qelvo
