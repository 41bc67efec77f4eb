/*
 * Shows what a sweep has brought: experience on a bar, sums that count up, and a grid of pets and
 * materials. On showing, the reward is fetched from the mission manager and its pets and materials
 * are gathered in awards. The table is then reloaded and asks back for its rows, which are filled
 * from that list. So awards has to be complete before the reload and must not change without
 * another one.
 */
#include "Logic/UI/Wnd/Missions/UISweepAward.h"

#include "Core/Protocols/Messages/Missions/MissionReward.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Input/Touch.h"
#include "Foundation/Values.h"
#include "Logic/Managers/RoleUpgradeManager.h"
#include "Logic/Mission/MissionManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Bars/UINpcExpBar.h"
#include "Logic/UI/Ctrl/Missions/RewardDisplay.h"
#include "Logic/UI/Ctrl/Shop/UIPetLotteryResultCard.h"
#include "Logic/UI/Ctrl/Texts/UIJumpNumber.h"
#include "Logic/UI/Lists/Grid.h"
#include "Logic/UI/Lists/UITableView.h"

namespace qelvo {

namespace {
constexpr float countSeconds = 0.5f;
}

UISweepAward::UISweepAward() {
    bind("nodeContent", nodeContent);
    bind("progressBar", progressBar);
    bind("layerProgress", layerProgress);
    bind("sprProgress", sprProgress);
    bind("lblLv", lblLv);
    bind("lblLvAdd", lblLvAdd);
    bind("lblSumExp", lblSumExp);
    bind("lblSumCoin", lblSumCoin);
    bind("tabView", tabView);
    bindOptional("nodeExp", nodeExp);
    bindOptional("nodeSum", nodeSum);
    // Layouts may have the buttons of "sweep_select"; here they lead nowhere.
    for (const char* selector : {"onClickBtnOver", "onClickBtnOne", "onClickBtnFive"})
        on(selector, [] {});
}

void UISweepAward::onLoaded() {
    build_exp_bar(*progressBar, layerProgress, sprProgress, *lblLv);
    attachTo(*tabView);
}

void UISweepAward::onShow() {
    const ResponseMissionReward& reward = client().missionManager.getSweepMissionReward();
    const LevelChange levels = LevelChange::by(reward);

    show_experience(*progressBar, *lblLv, *lblLvAdd, reward.get_xp(), levels);
    // Both sums take in the VIP share, and they count up over the same half second.
    count_up(lblSumExp, sum_of({reward.get_xp(), reward.get_vip_xp()}), countSeconds);
    count_up(lblSumCoin, sum_of({reward.get_coin(), reward.get_vip_coin()}), countSeconds);
    listAwards(reward);

    // Reported only when the reward really moves the level.
    if (levels.changes())
        client().roleUpgradeManager.updateCurrentLevel(levels.before, levels.after, [] {});
    tabView->reloadData();
}

/// Pets of one type share a card.
void UISweepAward::listAwards(const ResponseMissionReward& reward) {
    // The window can be shown again, and the awards of the sweep before would otherwise stay in
    // the grid.
    awards.clear();
    // Both lists go through the same search, so a VIP pet raises the count of an ordinary one of
    // its type. Types 7, 7 and then 7, 9 from the VIP list give one card for 7 with a count of 3
    // and one for 9 with 1.
    for (const auto& pets : {reward.get_pets(), reward.get_vip_pets()}) {
        for (const ResponseMissionRewardPet& pet : pets) {
            const int typeId = pet.get_type_id();
            if (Award* same = find_by(awards, typeId, &Award::typeId))
                ++same->count;
            else
                awards.push_back({typeId, 1});
        }
    }

    // Materials come after the search for pets is over, so each entry keeps a card and a count of
    // its own, even if its type were listed before.
    for (const MaterialInfo& material : reward.get_material())
        awards.push_back({material.get_type_id(), material.get_count()});
}

unsigned UISweepAward::numberOfCellsInTableView(engine::TableView*) {
    return grid_rows(awards.size(), UICellSweepAward::cardCount);
}

void UISweepAward::onCellAtIndex(engine::TableCell* cell, unsigned row) {
    for (unsigned i = 0; i < UICellSweepAward::cardCount; ++i) {
        auto* card = dynamic_cast<UIPetLotteryResultCard*>(cell->getChildByTag(static_cast<int>(i)));
        // The cards are the children tagged 0 to 2; a tag with no such card behind it is passed
        // over.
        if (!card)
            continue;

        // Row 2 stands for awards 6 to 8. With seven awards its first card shows number 6 and the
        // other two are hidden.
        const unsigned index = row * UICellSweepAward::cardCount + i;
        // Set both ways, because a cell may have served another row before.
        card->setVisible(index < awards.size());
        card->setBtnEnable(false);
        if (index < awards.size())
            card->setPetInfo(awards[index].typeId, awards[index].count);
    }
}

void UISweepAward::onTouchEnded(engine::Touch& touch) {
    // The start of the touch counts, so a drag that began on the list and ends outside the panel
    // leaves the window open.
    if (!nodeContent->covers(touch.getStartLocation()))
        hide();
}

} // namespace qelvo
