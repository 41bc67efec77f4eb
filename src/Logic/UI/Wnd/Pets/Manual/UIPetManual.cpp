/*
 * Shows a grid of pet cards that two filters, camp and profession, narrow down. A press in either
 * menu comes to filterBy, which folds or unfolds the menu for its head button and takes other tags
 * as a choice. A changed choice fetches the lines again and reloads the table, in that order,
 * since the rows are cut from lines.
 */
#include "Logic/UI/Wnd/Pets/Manual/UIPetManual.h"

#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Drawing/NineSlice.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Menus/UIMenuGroup.h"
#include "Logic/UI/Ctrl/Pets/Manual/UIPetManualCard.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Lists/Grid.h"
#include "Logic/UI/Lists/UITableView.h"
#include "Logic/UI/UISystem.h"

namespace qelvo {

namespace {
constexpr size_t cardsPerRow = 4;
// No choice button may carry this tag, or pressing it would fold the menu instead of choosing.
constexpr int headTag = 4;
constexpr engine::Point away{1000, 0};
} // namespace

UIPetManual::UIPetManual() {
    bind("tabview", tabview);
    bind("layerButtons", layerButtons);
    bind("btnCamp", camp.head);
    bind("menuCampFilter", camp.menu);
    bind("spr9BcgCamp", camp.backdrop);
    bind("btnProfession", profession.head);
    bind("menuProfessionFilter", profession.menu);
    bind("spr9BcgProfession", profession.backdrop);

    on("onClickBtnClose", &UIPetManual::hideAction);
    on("onClickFilterCamp", &UIPetManual::filterCamp);
    on("onClickFilterProfession", &UIPetManual::filterProfession);
    on("onClickBtnFosterFigure", [] { client().uiSystem.openWnd("pet_foster_figure"); });
}

void UIPetManual::initUI() {
    attachTo(*tabview);
    for (Filter* filter : {&camp, &profession}) {
        filter->backdrop->setVisible(false);
        // The layout's own title is saved here, before choose overwrites it, and comes back when
        // the filter returns to any.
        filter->headTitle = filter->head->getTitleLabel()->getString();
    }

    arriving.add(layerButtons, away);
    leaving.add(tabview, away);
    leaving.add(layerButtons, away);
}

void UIPetManual::onShow() {
    setButtonTouchPriority();
    getData();
    tabview->reloadData();
    showAction();
}

/// The menus unfold over the cards, and go before them.
void UIPetManual::setButtonTouchPriority() {
    for (const Filter* filter : {&camp, &profession})
        set_ui_touch_priority(filter->menu, getTouchPriority() - 1);
}

void UIPetManual::showAction() {
    // Both motions move layerButtons, so the leaving one has to rest before the arriving one
    // starts.
    leaving.rest();
    arriving.showAction();
    tabview->playEffect(EFFECT_IN, RIGHT_TO_LEFT);
}

void UIPetManual::hideAction() {
    leaving.hideAction([this] { hide(); });
}

// Filters

void UIPetManual::filterBy(Filter& filter, Filter& other, engine::Control* sender) {
    const auto* button = dynamic_cast<UIControlButton*>(sender);
    if (!button || filter.menu->isRunningAction())
        return;

    if (button->getTag() == headTag)
        toggle(filter, other);
    else
        choose(filter, *button);
    refreshBackdrops();
}

void UIPetManual::toggle(Filter& filter, Filter& other) {
    if (!other.menu->isMenuFolded())
        other.menu->foldMenu();
    if (filter.menu->isMenuFolded())
        filter.menu->unfoldMenu();
    else
        filter.menu->foldMenu();
}

void UIPetManual::choose(Filter& filter, const UIControlButton& button) {
    // Tags count from 1. Tag 2 gives 0 + 2 - 1 = 1 for camp and 1 + 2 - 1 = 2 for profession; a
    // tag of 0 or less lifts the filter.
    const int id = button.getTag() > 0 ? filter.firstId + button.getTag() - 1 : any;
    filter.menu->foldMenu();
    filter.head->setTitleLabelString(id == any ? filter.headTitle : button.getTitleLabel()->getString());
    // Stores the new id and compares the old one in a single step. Choosing the same entry again
    // folds the menu but fetches nothing.
    if (std::exchange(filter.id, id) == id)
        return;

    getData();
    tabview->reloadData();
}

void UIPetManual::refreshBackdrops() {
    for (const Filter* filter : {&camp, &profession})
        filter->backdrop->setVisible(!filter->menu->isMenuFolded());
}

// The grid

void UIPetManual::getData() {
    lines.clear();
    client().petManualManager.getPets(lines, camp.id, profession.id);
}

unsigned UIPetManual::numberOfCellsInTableView(engine::TableView*) {
    return grid_rows(lines.size(), cardsPerRow);
}

void UIPetManual::onCellAtIndex(engine::TableCell* cell, unsigned index) {
    if (auto* row = dynamic_cast<UICellPetManual*>(cell))
        row->setContent(grid_row(lines, cardsPerRow, index));
}

} // namespace qelvo
