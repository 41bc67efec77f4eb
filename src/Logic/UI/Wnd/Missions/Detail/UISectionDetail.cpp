/*
 * Shows one section with its cost, its description, three rows of star rewards and, for an
 * activity mission, the entries and hours left. A broadcast sets the chapter and the section, and
 * refresh then reads everything anew from the mission tables and the player. Each row is found by
 * its tag, which also tells how many stars it stands for. Until the first broadcast there is no
 * section to fill in.
 */
#include "Logic/UI/Wnd/Missions/Detail/UISectionDetail.h"

#include "Core/Npc/NpcModule.h"
#include "Core/Npc/NpcType.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Drawing/NineSlice.h"
#include "Logic/Managers/Carnival/AwardsManager.h"
#include "Logic/Mission/MissionManager.h"
#include "Logic/Mission/MissionTabFiles.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Colors.h"
#include "Logic/UI/Ctrl/Icons/UIAwardBar.h"
#include "Logic/UI/Ctrl/Icons/UIIcon.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Ctrl/UIStarBar.h"
#include "Logic/WorldBroadcast.h"

namespace qelvo {

namespace {

// Tags of the window's own children. The three rows are consecutive, and updateStarInfo works out
// the stars from the tag, so renumbering them changes the rewards shown.
constexpr int descriptionTag = 1, firstRowTag = 2, lastRowTag = 4;
// These are looked up on a row and not on the window, so 4 can be the star bar here and the last
// row above.
constexpr int backgroundTag = 0, awardBarTag = 3, starBarTag = 4; // inside a row

constexpr engine::Color3 green{0, 255, 0};

void show_pet(UIAwardBar& bar, const NpcType& type) {
    bar.showPetIcon();
    // A type without a figure has no icon to set, so the bar stays with what showPetIcon gave it.
    if (!type.figure)
        return;

    UIIcon& icon = *bar.getIconPet();
    icon.showIcon(type.figure->icon.c_str());
    icon.setStarCount(type.star_level);
    icon.setProfession(type.profession->icon);
    icon.showPlus(false);
}

} // namespace

UISectionDetail::UISectionDetail() {
    bind("layerVP", layerVP);
    bind("lblCostVP", lblCostVP);
    bind("layerNumLimit", layerNumLimit);
    bind("lblNumLimit", lblNumLimit);
    bind("layerTimeLimit", layerTimeLimit);
    bind("lblTimeLimit", lblTimeLimit);
    bind("lblTimeLimitTitle", lblTimeLimitTitle);
    bind("btnBattle", btnBattle);
    // Enters the section of the latest broadcast, without diamonds.
    on("onClickBtnBattle", [this] { client().missionManager.enterMission(chapterId, sectionId, false); });
    on("onClickBtnClose", [this] { hide(); });
}

// The listener is the one source of the ids. They are stored before refresh, because refresh and
// its helpers take them from the fields.
void UISectionDetail::onLoaded() {
    registerListenEvent(
        client().getWorldBroadcast()->onSectionDetailUpdate, [this](int chapter, int section, int) {
            chapterId = chapter;
            sectionId = section;
            refresh();
        });
}

// Can be repeated at will: each part sets its texts and visibility outright, so nothing of the
// section before is left in them.
void UISectionDetail::refresh() {
    const MissionManager& missions = client().missionManager;
    const TabRow row =
        missions.getMissionTabFiles().mission.getRow(missions.getMissionID(chapterId, sectionId));

    const VitalityPoints& vp = client().player.getVP();
    // A known mission shows its cost, such as X6. Without a row in the table there is no cost to
    // tell, so the player's own vitality appears instead, such as 30/100.
    lblCostVP->setString(row.isNullRow() ? text_format("%d/%d", vp.getValue(), vp.getMaxValue())
                                         : text_format("X%d", row.getInt("vitality", 0)));
    // The child is used just if it can take a text. A missing row gives an empty description,
    // which clears the old one.
    if (auto* description = dynamic_cast<engine::LabelProtocol*>(getChildByTag(descriptionTag)))
        description->setString(row.getString("mission_des", ""));

    for (int tag = firstRowTag; tag <= lastRowTag; ++tag)
        updateStarInfo(tag);

    const bool activity = missions.getMissionType(chapterId, sectionId) == MissionType::activity;
    layerTimeLimit->setVisible(activity);
    layerNumLimit->setVisible(activity);
    // The cost row sits lower for an activity, which shows two more layers.
    layerVP->setPositionY(activity ? 20 : 55);
    // The button is hidden just for an activity that is not open. Other types keep it, whatever
    // isMissionOpen would say.
    btnBattle->setVisible(!activity || missions.isMissionOpen(chapterId, sectionId));
    if (activity)
        showActivityLimits();
}

void UISectionDetail::showActivityLimits() {
    const MissionManager& missions = client().missionManager;
    lblNumLimit->setString(std::to_string(missions.getMissionTotalNum(chapterId, sectionId) -
                                          missions.getMissionCompleteNum(chapterId, sectionId)));
    // Whole hours, rounded down: 7199 seconds give 1, and anything under an hour gives 0.
    lblTimeLimit->setString(
        text_format("%d小时", missions.getMissionRemainTime(chapterId, sectionId) / 3600));

    // The hours run to the closing of an open mission and to the opening of a closed one, so title
    // and colour have to follow this answer.
    const bool open = missions.isMissionOpen(chapterId, sectionId);
    lblTimeLimitTitle->setString(open ? "关卡关闭剩余" : "关卡开放剩余");
    lblTimeLimitTitle->setColor(open ? green : colors::pureRed);
}

// Fills one row with the reward for its number of stars and shows whether it has been earned. A
// row that is absent or lacks one of its three parts is left untouched.
void UISectionDetail::updateStarInfo(int tag) {
    const engine::Node* row = getChildByTag(tag);
    if (!row)
        return;
    auto* awardBar = dynamic_cast<UIAwardBar*>(row->getChildByTag(awardBarTag));
    auto* background = dynamic_cast<engine::NineSlice*>(row->getChildByTag(backgroundTag));
    auto* starBar = dynamic_cast<UIStarBar*>(row->getChildByTag(starBarTag));
    if (!awardBar || !background || !starBar)
        return;

    const MissionManager& missions = client().missionManager;
    // The first row has tag 2 and stands for one star, the last has tag 4 and stands for three.
    const int stars = tag - 1;
    const TabRow star =
        missions.getMissionTabFiles().star.getRow(missions.getMissionID(chapterId, sectionId), stars);
    updateAwardBarInfo(awardBar, star.getInt("star_reward", 0));

    // Earned means at least this many stars: with a level of 2, the rows for one and two stars are
    // bright and the third is dimmed.
    const bool earned = missions.getStarLevel(chapterId, sectionId) >= stars;
    starBar->setStarCount(stars);
    starBar->setStarColor(earned ? colors::white : colors::black);
    awardBar->setColor(earned ? colors::white : colors::grey);
    background->setColor(earned ? colors::white : colors::grey);
}

// Shows the first entry of a reward and returns whether there was something to show. A null bar or
// an unknown kind of loot gives false.
bool UISectionDetail::updateAwardBarInfo(UIAwardBar* bar, int rewardId) {
    if (!bar)
        return false;

    // An id below 1 means no reward, so the table is not searched. The null row then yields the
    // defaults given to getInt, here 0.
    const TabRow loot =
        rewardId < 1 ? NULL_TAB_ROW : client().awardsManager.getRewardTable().getRow(rewardId, 1);
    std::string label = std::to_string(loot.getInt("loot_count", 0));

    switch (MissionLoot{loot.getInt("loot_type", 0)}) {
    case MissionLoot::pet: {
        const NpcType& type = client().npcModule.getNpcTypeById(loot.getInt("loot_id", 0));
        show_pet(*bar, type);
        // A pet is labelled with its name; the other kinds keep the count set above.
        label = cut_utf8(type.name, 31);
        break;
    }
    case MissionLoot::coin:
        bar->showCoinIcon();
        break;
    case MissionLoot::diamond:
        bar->showDiamondIcon();
        break;
    case MissionLoot::vip:
        bar->showVipIcon();
        break;
    default:
        // Hidden rather than left with an old icon, since the bar is used again for each section.
        // A later reward that is known makes it visible again below.
        bar->setVisible(false);
        return false;
    }

    bar->getLblDesc()->setString(label);
    bar->setVisible(true);
    return true;
}

} // namespace qelvo
