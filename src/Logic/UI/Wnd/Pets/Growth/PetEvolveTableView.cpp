/*
 * Keeps the rows of the evolve and foster lists in step with the player's pets and holds the one
 * selected pet. The rules decide which pets are listed and which field of a type tells what it
 * turns into. A tap passes through select() and selectNpc() to changeSelected(), which touches
 * just the rows concerned and then runs selectionHook. The selection is held as a pet and not as a
 * row, so sorting doesn't disturb it, but refresh() has to look it up again in the new list.
 */
#include "Logic/UI/Wnd/Pets/Growth/PetEvolveTableView.h"

#include "Core/Npc/Npc.h"
#include "Foundation/Calls.h"
#include "Logic/Managers/Pets/Lists/NpcFilters.h"
#include "Logic/Managers/Pets/Lists/NpcGrowth.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Pets/UICellPetCommon.h"
#include "Logic/UI/Lists/UITableView.h"

#include <map>

namespace qelvo {

using namespace npc_util;

namespace {

void sort_npc_for_evolve(PetList& pets) {
    // False sorts before true, so the conditions are negated: pets with a next form lead, among
    // them those that meet the condition, then those that follow the player. best_first settles
    // what is left.
    sort_by_key(pets, [](const std::shared_ptr<Npc>& pet) {
        return std::tuple(pet->getType().evolve_next < 1, !if_meet_evolve_condition(pet), !is_following(pet),
            best_first(*pet));
    });
}

} // namespace

PetList list_pets_to_evolve() {
    PetList pets;
    filter_evolve_npc(client().player.getPets().getAll(), pets);
    sort_npc_for_evolve(pets);
    return pets;
}

PetList list_pets_to_foster() {
    PetList pets;
    filter_foster_npc(client().player.getPets().getAll(), pets);

    // The condition searches the whole bag. Pets of one type differ in it only where one of them would count
    // among its own sacrifices, so it is asked twice for a type at most.
    std::map<std::pair<int, bool>, bool> ready;
    sort_by_key(pets, [&ready](const std::shared_ptr<Npc>& pet) {
        const int typeId = pet->getType().type_id;
        // A new key starts out as false and is settled just below. Ten pets of one type that could
        // all be sacrificed share one search of the bag.
        const auto [known, isNew] = ready.try_emplace({typeId, can_be_sacrificed(pet, typeId, 0, nullptr)});
        if (isNew)
            known->second = if_meet_foster_condition(pet);
        return std::tuple(!known->second, best_first(*pet));
    });
    return pets;
}

int PetEvolveTableView::nextTypeOf(const Npc& pet) const {
    return std::max(pet.getType().*rules.nextType, 0);
}

void PetEvolveTableView::refresh(bool inPlace) {
    const PetList former = std::exchange(pets, rules.listPets());
    if (inPlace)
        sort_npc_by_specialNpc(pets, former);
    // Another page may have eaten the selected pet. After a sync it is another object, or has become a pet
    // that the player never chose.
    selected = petAt(getIndexFromData(selected));
    table->reloadData(inPlace);
    call_copy(selectionHook);
}

void PetEvolveTableView::sortNpc(SortMode mode) {
    sort_npc_for_sort_common(pets, {selected}, {}, mode);
    showSorted();
}

void PetEvolveTableView::fillRow(UICellPetCommon& row, int index) {
    const std::shared_ptr<Npc> pet = petAt(index);
    row.setBtnDetailVisible(true);
    row.setContent(pet, ShowAbilityMode::abilities);
    row.setFollow(get_follow_position(pet));
    showMarks(row, *pet, selected && selected->id == pet->id, false);
}

void PetEvolveTableView::showMarks(UICellPetCommon& row, const Npc& pet, bool on, bool animate) const {
    const bool isLastForm = nextTypeOf(pet) == 0;
    // A last form never gets the check mark, even if it is the selected pet. Its badge is set
    // after disCheck(), which would otherwise have the last word.
    if (on && !isLastForm)
        row.setCheckState({.checked = true, .animate = animate});
    else
        row.disCheck(animate);
    if (isLastForm)
        row.setCheckState({.badge = "EVOLVE_MAX_ICON", .blinks = true});
    row.setMaskVisible(isLastForm);
    row.setSelectBox(on ? CellSelectState::ticked : CellSelectState::empty);
}

void PetEvolveTableView::select(int index) {
    if (nextTypeOf(*petAt(index)) != 0)
        selectNpc(index);
}

void PetEvolveTableView::selectNpc(int index) {
    const std::shared_ptr<Npc> pet = petAt(index);
    // Choosing the selected pet again changes nothing, so the hook doesn't run for it.
    if (!pet || (selected && selected->id == pet->id))
        return;
    // Only the former row's marks are taken off here. Going through changeSelected() would run the
    // hook once more, with no pet selected.
    updateTableView(selected, false);
    changeSelected(pet, true);
}

// The hook runs on each call, even if unselect() finds nothing selected.
void PetEvolveTableView::changeSelected(std::shared_ptr<Npc> pet, bool on) {
    updateTableView(pet, on);
    selected = on ? std::move(pet) : nullptr;
    call_copy(selectionHook);
}

void PetEvolveTableView::updateTableView(const std::shared_ptr<Npc>& pet, bool on) {
    // A pet without a cell at the moment is passed over; fillRow() gives it the same marks when
    // its row is filled.
    if (UICellPetCommon* row = cellAtIndex(getIndexFromData(pet)))
        showMarks(*row, *pet, on, true);
}

} // namespace qelvo
