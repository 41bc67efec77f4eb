/*
 * Connects a list of pets with a table: it reports the number of rows, hands each visible row to
 * `fillRow` and each tap to `select`, which the derived windows supply. Both are called only with
 * an index inside the list. The menu and text helpers at the end serve the same windows.
 */
#include "Logic/UI/Ctrl/Pets/PetRows.h"

#include "Core/Npc/Npc.h"
#include "Core/Npc/NpcSetting.h"
#include "Foundation/Values.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Menus/UIPullDownMenu.h"
#include "Logic/UI/Ctrl/Pets/UICellPetCommon.h"
#include "Logic/UI/Lists/UITableView.h"

#include <algorithm>

namespace qelvo {

// Has to come before `cellAtIndex` and `showSorted`, which use `table` without a check.
void PetRows::attachTo(UITableView& newTable) {
    table = &newTable;
    UITabViewCtrl::attachTo(newTable);
}

int PetRows::getIndexFromData(const std::shared_ptr<Npc>& pet) const {
    if (!pet)
        return -1;
    // Compares identities and not pointers, so another object for the same pet finds its row too.
    // The list itself must not hold null.
    const auto found =
        std::ranges::find_if(pets, [wanted = identity_of(*pet)](const std::shared_ptr<Npc>& listed) {
            return identity_of(*listed) == wanted;
        });
    return found == pets.end() ? -1 : static_cast<int>(found - pets.begin());
}

std::shared_ptr<Npc> PetRows::petAt(int index) const {
    return value_at(pets, index);
}

UICellPetCommon* PetRows::cellAtIndex(int index) const {
    return table->cellInView<UICellPetCommon>(index);
}

unsigned PetRows::numberOfCellsInTableView(engine::TableView*) {
    return static_cast<unsigned>(pets.size());
}

void PetRows::onCellAtIndex(engine::TableCell* cell, unsigned index) {
    // A cell of another class, or an index past the end of the list, is left as it is.
    if (auto* row = dynamic_cast<UICellPetCommon*>(cell); row && index < pets.size())
        fillRow(*row, static_cast<int>(index));
}

void PetRows::onTabCellTouched(UICellBase* cell) {
    if (cell->getIdx() < pets.size())
        select(static_cast<int>(cell->getIdx()));
}

// Sets box and light together, so the two can't disagree. A row that has just come into view is
// best set without `animate`, since it has no earlier place to move from.
void PetRows::tick(UICellPetCommon& row, bool ticked, bool animate) {
    row.setSelectBox(ticked ? CellSelectState::ticked : CellSelectState::empty);
    if (ticked)
        row.setCheckState({.checked = true, .animate = animate});
    else
        row.disCheck(animate);
}

void PetRows::showSorted() {
    // The rows must be reloaded first, so that the effect plays on the new order.
    table->reloadData();
    table->playEffect(EFFECT_IN, TOP_TO_BOTTOM);
}

void init_menu(
    UIPullDownMenu& menu, std::initializer_list<const char*> keys, std::function<void(int)> onChosen) {
    std::vector<std::string> texts;
    for (const char* key : keys)
        texts.push_back(text(key));
    menu.initMenu(texts);
    menu.setCallBackFunc(std::move(onChosen));
}

// The choice is cast to `SortMode` as it is, so the order of the keys has to follow the values of
// that enum. A new order needs its key in the matching place.
void init_sort_menu(UIPullDownMenu& menu, std::function<void(npc_util::SortMode)> onChosen) {
    init_menu(menu,
        {"PET_SORT", "PET_STAR_SORT_DOWN", "PET_STAR_SORT_UP", "PET_FIGHT_POINT", "PET_COIN_PET",
            "PET_EXP_PET"},
        [onChosen = std::move(onChosen)](int choice) { onChosen(static_cast<npc_util::SortMode>(choice)); });
}

std::string capacity_text(int count) {
    return text_format("%d/%d", count, NpcSetting::getSingleton().max_pet_num);
}

} // namespace qelvo
