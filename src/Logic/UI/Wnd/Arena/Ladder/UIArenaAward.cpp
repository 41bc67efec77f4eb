/*
 * Shows an arena's rewards in two tables, one per tab, with a single data source behind both. The
 * current tab decides which table is visible and which of the manager's award lists feeds it, so
 * it must be set before a table reloads. Awards that the manager lacks are requested, and its
 * event then fills the table.
 */
#include "Logic/UI/Wnd/Arena/Ladder/UIArenaAward.h"

#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Nodes.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/Arena/Seats/UICellArenaAward.h"
#include "Logic/UI/Ctrl/Menus/UITabButton.h"
#include "Logic/UI/Ctrl/Texts/UILabelTTF.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Lists/UITableView.h"

namespace qelvo {

namespace {

constexpr const char* titlePictures[] = {"SPR_TITLE_BRONZE", "SPR_TITLE_KING", "SPR_TITLE_DIAMOND"};
constexpr const char* headings[] = {"LBL_GET_AWARD", "LBL_FIRST_TIME_AWARD"};
constexpr engine::Color3 selectedColor{251, 255, 250}, otherColor{137, 134, 140};

} // namespace

UIArenaAward::UIArenaAward() {
    bind("sprTitleType", sprTitleType);
    bind("awardTitle", awardTitle);
    bind("tabView", tables[layerTab]);
    bind("tabViewFirstAward", tables[firstTimeTab]);
    bind("btnLayerAward", buttons[layerTab]);
    bind("btnFirstTimeAward", buttons[firstTimeTab]);
    on("onClickBtnBack", [this] { hide(); });
    on("onBtnLayerAward", [this] { selectTab(layerTab); });
    on("onBtnFirstAward", [this] { selectTab(firstTimeTab); });
}

void UIArenaAward::onLoaded() {
    for (UITableView* table : tables)
        attachTo(*table);
    showTab();
    // Passing false keeps an answer without this arena's awards from causing the next request, and
    // so on without end.
    registerListenEvent(client().arenaManager.eventAwardsLoaded, [this] { refresh(false); });
}

void UIArenaAward::refresh(bool mayRequest) {
    if (getWndArgs().empty())
        return;

    arenaId = static_cast<int>(getWndArgs()[0]);
    // There are pictures for ids 0 to 2; with another id the title keeps the picture it has.
    if (arenaId >= 0 && arenaId < std::ssize(titlePictures))
        load_picture_key(sprTitleType, titlePictures[arenaId]);

    // While the awards are on their way the table isn't reloaded; the event brings control back
    // here with false, and then it is.
    if (mayRequest && !client().arenaManager.getArenaAward(arenaId))
        client().arenaManager.requestAward();
    else
        tables[tab]->reloadData(false);
    tables[tab]->playEffect(EFFECT_IN, RIGHT_TO_LEFT);
}

void UIArenaAward::selectTab(Tab newTab) {
    // A tap on the tab in front is ignored, so its list doesn't slide in again.
    if (newTab == tab)
        return;

    // The old table has to start its way out before the tab changes, since afterwards the index
    // names the new one.
    tables[tab]->playEffect(EFFECT_OUT, RIGHT_TO_LEFT);
    tab = newTab;
    showTab();
    tables[tab]->reloadData(false);
    tables[tab]->playEffect(EFFECT_IN, RIGHT_TO_LEFT);
}

void UIArenaAward::showTab() {
    for (const Tab each : {layerTab, firstTimeTab}) {
        tables[each]->setVisible(each == tab);
        buttons[each]->setLabelColor(each == tab ? selectedColor : otherColor);
        show_child(*buttons[each], UITabButton::litFace, each == tab);
    }
    awardTitle->setString(text(headings[tab]));
}

// Gives a view into the manager's data, not a copy, so callers fetch it anew instead of keeping
// it. It is empty while the arena has no awards loaded.
std::span<const ArenaAward::LayerAward> UIArenaAward::shownAwards() const {
    const ArenaAward* awards = client().arenaManager.getArenaAward(arenaId);
    if (!awards)
        return {};
    return tab == layerTab ? awards->layerAwards : awards->firstTimeAwards;
}

void UIArenaAward::onCellAtIndex(engine::TableCell* tableCell, unsigned index) {
    auto* cell = dynamic_cast<UICellArenaAward*>(tableCell);
    const auto awards = shownAwards();
    // The row is checked against the current tab's list, which may be shorter than the one that
    // the other tab shows.
    if (!cell || index >= awards.size())
        return;

    cell->setAward(awards[index]);
    cell->setTouchable(false);
}

} // namespace qelvo
