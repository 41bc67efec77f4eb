/*
 * Pairs a list of the player's reputations with a chart that drifts to the land of the selected
 * one. A touch on a row goes through selectRow, which moves the check mark and passes the type id
 * to showOnMap; that looks up the map info, moves the chart and lights the areas at the end. The
 * selected row is the state shared by the list callbacks and selectRow, and it outlasts hiding.
 */
#include "Logic/UI/Wnd/Ranks/UIReputation.h"

#include "Core/Represent/ZqSprite.h"
#include "Engine/Actions/Actions.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Foundation/Values.h"
#include "Logic/Managers/Ranks/ReputationManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Ranks/UICellReputation.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Lists/UITableView.h"

#include <algorithm>

namespace qelvo {

namespace {

const std::vector<ReputationInfo>& reputations() {
    return client().player.getReputationInfos();
}

/// Its other areas turn grey.
void light(const engine::Node& island, const std::vector<int>& areaIds) {
    // Children that are not ZqSprites are passed over. An area is matched by its tag, so an empty
    // id list greys the whole island.
    for (engine::Node* child : island.getChildren())
        if (auto* area = dynamic_cast<ZqSprite*>(child))
            area->setS(contains(areaIds, area->getTag()) ? 0 : -1);
}

} // namespace

UIReputation::UIReputation() {
    bindOptional("lblTitle", lblTitle);
    bind("lblName", lblName);
    bind("lblDesc", lblDesc);
    bind("nodeMap", nodeMap);
    bind("nodeIsland", nodeIsland);
    bind("tabView", tabView);
    bind("layerLeft", layerLeft);
    bind("btnBack", btnBack);
    on("onClickBtnCancel", &UIReputation::onClickBtnCancel);
}

void UIReputation::onLoaded() {
    attachTo(*tabView);
    lightAreas(nullptr);
    chart.add(layerLeft, UIWndAction::left);
    buttonComing.add(btnBack, UIWndAction::right);
    buttonLeaving.add(btnBack, UIWndAction::right);
}

void UIReputation::onShow() {
    tabView->reloadData();
    // The first opening turns -1 into row 0; later ones keep the last row. An empty list selects
    // nothing.
    if (!reputations().empty())
        selectRow(std::max(selectedRow, 0));

    chart.showAction();
    buttonComing.showAction();
    tabView->playEffect(EFFECT_IN, RIGHT_TO_LEFT, 0.3f, 0.3f);
}

void UIReputation::onClickBtnCancel() {
    chart.hideAction(nullptr);
    tabView->playEffect(EFFECT_OUT, LEFT_TO_RIGHT, 0.3f, 0.3f);
    // Only the button's motion ends in hide, so the window stays up until that is done, whatever
    // the chart and the list are doing.
    buttonLeaving.hideAction([this] { hide(); });
}

// The list

void UIReputation::selectRow(int row) {
    // The exchange stores the new row before any cell is touched and yields the old one. A row out
    // of view has no cell to mark; onCellAtIndex sets its mark from selectedRow when it comes into
    // view.
    if (auto* previous = tabView->cellInView<UICellReputation>(std::exchange(selectedRow, row)))
        previous->setChecked(false);
    if (auto* cell = tabView->cellInView<UICellReputation>(row))
        cell->setChecked(true);
    // A remembered row can lie past the end if the list has become shorter; the chart then stays
    // as it is.
    if (row < std::ssize(reputations()))
        showOnMap(reputations()[row].typeId);
}

unsigned UIReputation::numberOfCellsInTableView(engine::TableView*) {
    return static_cast<unsigned>(reputations().size());
}

void UIReputation::onCellAtIndex(engine::TableCell* cell, unsigned index) {
    if (auto* row = dynamic_cast<UICellReputation*>(cell); row && index < reputations().size()) {
        row->initWithReputationInfo(reputations()[index]);
        row->setChecked(static_cast<int>(index) == selectedRow);
    }
}

void UIReputation::onTabCellTouched(UICellBase* cell) {
    // Touching the selected row again does nothing, so a drift under way isn't started anew.
    if (const int row = static_cast<int>(cell->getIdx()); row != selectedRow)
        selectRow(row);
}

// The chart

void UIReputation::showOnMap(int reputationId) {
    // Ends a drift still under way together with its pending lightAreas call, which would
    // otherwise light the land of the earlier selection.
    nodeIsland->cleanup();
    const ReputationMapInfo* type = client().reputationManager.getMapInfo(reputationId);
    if (!type)
        return;
    lblName->setString(type->name);
    lblDesc->setString(type->desc);
    const engine::Node* island = nodeIsland->getChildByTag(type->islandId);
    if (!island)
        return;

    const float margin = (nodeMap->getContentSize().width - island->getContentSize().width) / 2;
    const engine::Point place{-(island->getPosition().x + margin), nodeIsland->getPosition().y};
    // Already in place, to within half a unit: the areas light up at once instead of after the 1.3
    // seconds of the sequence below.
    if ((nodeIsland->getPosition() - place).length() < 0.5f)
        return lightAreas(type);

    // The island that is left keeps its colours while it drifts out of view.
    light(*island, {});
    // The type is kept by pointer until the call runs, so the manager's entry has to stay where it
    // is for that time.
    nodeIsland->runAction(engine::sequence(
        {engine::move_to(1, place), engine::delay(0.3f), engine::call([this, type] { lightAreas(type); })}));
}

void UIReputation::lightAreas(const ReputationMapInfo* type) {
    for (const engine::Node* island : nodeIsland->getChildren())
        light(*island, type && island->getTag() == type->islandId ? type->areaIds : std::vector<int>());
}

} // namespace qelvo
