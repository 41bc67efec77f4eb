/*
 * Shows the zones and the login buttons, and reports the player's choice through callbacks.
 * setZoneList stores the zones, preselects one and redraws the list; a touched row later replaces
 * that choice. Both ways go through setSelection, which keeps the chosen cell, the label in its
 * place and the settings in step. The selection is an index into the zones, so it has to be set
 * anew whenever they are replaced. A negative or too large index means that no zone is chosen.
 */
#include "Logic/UI/Wnd/Login/UIAppleLogin.h"

#include "Core/Profile/Settings.h"
#include "Core/Profile/UserProfile.h"
#include "Engine/Director/Director.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Drawing/Sprite.h"
#include "Foundation/Calls.h"
#include "Foundation/IO/File/TabFile/RowFields.h"
#include "Foundation/Values.h"
#include "Logic/Scenes/PortraitBackground.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/Texts/UIStyleLabelTTF.h"
#include "Logic/UI/Lists/UITableView.h"
#include "Logic/UI/Wnd/Login/UICellZoneList.h"
#include "Logic/Update/UpdateManager.h"

#include <algorithm>
#include <array>

namespace qelvo {

namespace {

/// The selection after an update check that no longer knows the player's zone.
constexpr int zoneGone = -2;

/// Zones further down are never chosen for the player.
constexpr size_t preselectable = 4;

} // namespace

UIAppleLogin::UIAppleLogin() {
    bind("background", background);
    bind("groupQuickLogin", groupQuickLogin);
    bind("btnNameSpecialLogin", btnNameSpecialLogin);
    bind("layerSelecter", layerSelecter);
    bind("selectedCell", selectedCell);
    bind("tabViewZoneList", tabViewZoneList);
    bind("lblZone", lblZone);
    bind("lblVersion", lblVersion);
    on("onClickBtnQuickLogin", &UIAppleLogin::onClickBtnQuickLogin);
    on("onClickBtnAuthLogin", &UIAppleLogin::onClickBtnAuthLogin);
    on("onClickBtnNameSpecialLogin", &UIAppleLogin::onClickBtnNameSpecialLogin);
    on("onRetryZoneBtnClicked", &UIAppleLogin::onRetryZoneBtnClicked);
    on("onClickBtnSeclectServer", &UIAppleLogin::onClickBtnSeclectServer);
    on("onClickCancelSelect", &UIAppleLogin::onClickCancelSelect);
}

void UIAppleLogin::onLoaded() {
    const Settings& settings = *client().getSettings();

    loadZoneStates();
    show_portrait(*background, "Default-568h@2x.png", engine::Director::instance().getWinSize());
    attachTo(*tabViewZoneList);
    // No list has arrived yet, so the cell is hidden and the label asks for a zone. The first
    // setZoneList replaces this state.
    selectedCell->setVisible(false);
    lblZone->setString(text("SELECT_ZONE"));
    lblVersion->setString(UpdateManager::getSingleton().getCurrentVersion());
    groupQuickLogin->setVisible(settings.isSupportQuickLogin());
    btnNameSpecialLogin->setVisible(settings.isSupportNameSpecialLogin());
}

void UIAppleLogin::loadZoneStates() {
    struct Row {
        std::string zone;
        int state = 0;
    };
    static const auto fields = RowFields<Row>().col("zone_code", &Row::zone).col("state", &Row::state);

    TabFile table; // may be missing
    table.open("client/settings/ui/server_state.txt");
    // If a zone is listed twice, the row read last counts. Without the table the map stays empty.
    read_rows(table, fields, [this](Row& row) { zoneStates[row.zone] = row.state; });
}

void UIAppleLogin::setZoneList(std::vector<ZoneInfo> list) {
    zones = std::move(list);
    // Has to follow the new list and precede the reload, because each row compares its index with
    // the selection when it is filled.
    preselect();
    tabViewZoneList->reloadData();
}

void UIAppleLogin::preselect() {
    if (!UpdateManager::getSingleton().isZoneCodeExist())
        return setSelection(zoneGone);

    UserProfile profile;
    profile.open();
    int recommended = 0, lastTime = -1;
    // Looks at four rows at most. If the zone of last time is at index 5 and a recommended one at
    // index 2, row 2 is chosen. Among several recommended rows the last of the four wins; with
    // none, row 0 is taken. An empty list also yields 0, which setSelection then treats as
    // invalid.
    for (size_t i = 0; i < std::min(zones.size(), preselectable); ++i) {
        if (zones[i].prior)
            recommended = static_cast<int>(i);
        if (zones[i].code == profile.getZoneCode())
            lastTime = static_cast<int>(i);
    }
    setSelection(lastTime >= 0 ? lastTime : recommended);
}

void UIAppleLogin::setSelection(int index) {
    // Stored first, because fillCell compares against it. The cell's visibility is also set before
    // the label is updated, since the label shows exactly when the cell doesn't. An invalid index
    // leaves the zone name in the settings unchanged.
    selection = index;
    const bool valid = index >= 0 && index < static_cast<int>(zones.size());
    selectedCell->setVisible(valid);
    updateSelectedZoneLabel();
    if (!valid)
        return;
    fillCell(*selectedCell, index);
    client().getSettings()->setZoneName(zones[index].name);
    client().getSettings()->setVersionCode(UpdateManager::getSingleton().getCurrentVersion());
}

void UIAppleLogin::updateSelectedZoneLabel() {
    lblZone->setVisible(!selectedCell->isVisible());
    if (lblZone->isVisible())
        lblZone->setString(text(selection == zoneGone ? "CHOOSE_A_ZONE" : "INVALID_ZONE"));
}

void UIAppleLogin::fillCell(UICellZoneList& cell, int index) {
    cell.setSelected(index == selection);
    cell.setContent(zones[index]);
    cell.setState(getStatePath(zones[index].code));
}

std::string UIAppleLogin::getStatePath(const std::string& zoneCode) const {
    constexpr std::array stateKeys = {
        "SERVER_STATES_A", "SERVER_STATES_B", "SERVER_STATES_C", "SERVER_STATES_D", "SERVER_STATES_E"};
    // State 2 gives SERVER_STATES_C. A state outside the five keys falls back to the first one.
    return image_path(value_at(stateKeys, value_of(zoneStates, zoneCode), stateKeys[0]));
}

// The list

unsigned UIAppleLogin::numberOfCellsInTableView(engine::TableView*) {
    return static_cast<unsigned>(zones.size());
}

void UIAppleLogin::onCellAtIndex(engine::TableCell* cell, unsigned index) {
    if (auto* zone = dynamic_cast<UICellZoneList*>(cell))
        fillCell(*zone, static_cast<int>(index));
}

void UIAppleLogin::onTabCellTouched(UICellBase* cell) {
    setSelection(static_cast<int>(cell->getIdx()));
    // Both the row that was chosen before and the new one have to change their marks, so the list
    // is filled again.
    tabViewZoneList->reloadData(true);
    layerSelecter->setVisible(false);
}

// Buttons

void UIAppleLogin::onClickBtnQuickLogin() {
    // Sends the selection unchecked: -1 before any list came, -2 when the player's zone is gone, 0
    // for an empty list. The receiver has to test the range before using it as an index.
    call_copy(quickLoginCallback, selection);
}
void UIAppleLogin::onClickBtnAuthLogin() {
    call_copy(authLoginCallback, selection);
}
void UIAppleLogin::onClickBtnNameSpecialLogin() {
    call_copy(nameSpecialLoginCallback, selection);
}
void UIAppleLogin::onRetryZoneBtnClicked() {
    call_copy(retryZoneCallback);
}

void UIAppleLogin::onClickBtnSeclectServer() {
    // With nothing to choose from, the zones are asked for again and the selector stays as it is.
    if (zones.empty())
        return call_copy(retryZoneCallback);
    layerSelecter->setVisible(true);
    tabViewZoneList->reloadData();
    call_copy(chooseZoneCallback);
}

void UIAppleLogin::onClickCancelSelect() {
    // Only closes the selector; the selection and the settings stay as they were.
    layerSelecter->setVisible(false);
}

} // namespace qelvo
