/*
 * Runs the list of the upgrade page together with the slots for the target and its feed. A tap
 * goes through select() and checkUpgrade() to setSlot(), which brings the turntable, the rows and
 * the listeners of onChanged up to date. What a row offers depends on the slots: without a target
 * the pets are judged as targets, with one as feed. initData() has to come before refresh() and
 * setSlot(), which use the table and the turntable unchecked.
 */
#include "Logic/UI/Wnd/Pets/Growth/PetUpgradeTableView.h"

#include "Core/Npc/EvolveLevel.h"
#include "Core/Npc/Npc.h"
#include "Core/Npc/NpcModule.h"
#include "Foundation/Calls.h"
#include "Foundation/Values.h"
#include "Logic/Managers/Pets/Lists/NpcFilters.h"
#include "Logic/Managers/Pets/Meal.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Pets/UICellPetCommon.h"
#include "Logic/UI/Lists/UITableView.h"

#include <algorithm>

namespace qelvo {

using namespace npc_util;

namespace {

const char* badge_of(int slot) {
    return slot == 0 ? "ICON_LEVEL_UP_TARGET" : "ICON_OBLATION";
}

} // namespace

void PetUpgradeTableView::initData(UITableView& newTable, UITurntable& newTurntable) {
    attachTo(newTable);
    turntable = &newTurntable;
}

// The list

void PetUpgradeTableView::refresh(bool inPlace) {
    const PetList former = std::exchange(pets, {});
    filter_upgarde_npc(client().player.getPets().getAll(), pets);

    // After a sync the same pets are other objects.
    for (int slot = 0; std::shared_ptr<Npc> & held : slots) {
        // The condition also assigns: the slot takes the pet's new object, or null if it is no
        // longer listed. Only in the latter case does the turntable have to drop its figure.
        if (held && !(held = petAt(getIndexFromData(held))))
            turntable->setNpcFigure(nullptr, slot, false);
        ++slot;
    }

    // The slots must be settled by now, for sortList() asks for the target and for the slot of
    // each pet.
    if (inPlace)
        sort_npc_by_specialNpc(pets, former);
    else
        sortList();
    table->reloadData(inPlace);
    call_copy(onChanged);
}

void PetUpgradeTableView::sortList() {
    const auto asTarget = [](const std::shared_ptr<Npc>& pet) {
        return std::tuple(!is_can_upgrade(pet), is_at_level_cap(*pet), !is_following(pet), best_first(*pet));
    };
    // Cheap feed comes first: experience pets, then few stars, then low evolve levels and levels.
    // Stars are compared before levels, so a two-star pet at level 10 precedes a three-star pet at
    // level 1 if the earlier keys are equal. Followers, which lead the targets, stand back here
    // because ableSelectNpc() refuses them as feed. ~id reverses the order of ids without
    // overflow: 5 gives -6 and comes before 3, which gives -4.
    const auto asFeed = [this](const std::shared_ptr<Npc>& pet) {
        const NpcType& type = pet->getType();
        return std::tuple(slotOf(pet), !is_can_feed(pet), is_following(pet), is_at_level_cap(*pet),
            !is_exp_pet(pet), type.star_level, pet->getEvolveLevel().evolve_level, pet->getLevel(),
            -type.type_id, ~pet->id);
    };

    if (getTarget())
        sort_by_key(pets, asFeed);
    else
        sort_by_key(pets, asTarget);
}

void PetUpgradeTableView::sortNpc(SortMode mode) {
    PetList last;
    // Collects the pets that can't be upgraded, to be passed on as the group for the end of the
    // list, as the slots are for its front.
    std::ranges::remove_copy_if(pets, std::back_inserter(last), is_can_upgrade);
    sort_npc_for_sort_common(pets, slots, last, mode);
    showSorted();
}

void PetUpgradeTableView::fillRow(UICellPetCommon& row, int index) {
    const std::shared_ptr<Npc> pet = petAt(index);
    const int slot = slotOf(pet);
    row.setSelectBoxVisible(true);
    row.setBtnDetailVisible(true);
    // Once there is a target, the other rows show what they are worth as feed; the target keeps
    // its abilities.
    row.setContent(pet, getTarget() && slot != 0 ? ShowAbilityMode::xp : ShowAbilityMode::abilities);
    row.setFollow(get_follow_position(pet));

    const auto warn = [&row](const char* badge) { row.setCheckState({.badge = badge, .blinks = true}); };
    if (slot != noSlot) {
        row.setCheckState({.badge = badge_of(slot), .blinks = slot == 0, .checked = true});
        row.setMaskVisible(false);
        row.setSelectBox(CellSelectState::ticked);
        // checkUpgrade() lets no pet at its cap into the first slot, so this one has reached the
        // cap since it was put there.
        if (slot == 0 && is_at_level_cap(*pet))
            warn("LEVEL_MAX_ICON");
        return;
    }

    row.disCheck(false);
    // Sets the mask and the box first; the cases below then correct the mask.
    showAvailability(row, pet);
    if (is_at_level_cap(*pet)) {
        warn("LEVEL_MAX_ICON");
        if (!getTarget())
            row.setMaskVisible(true);
    } else if (pet->getLevel() >= pet_level_limit()) {
        // The pet has room below its own cap but has reached the player's limit. It is shown
        // without a mask whatever showAvailability() decided, while the select box stays as that
        // left it.
        warn("LEVEL_LIMIT_ICON");
        row.setMaskVisible(false);
    }
}

void PetUpgradeTableView::showAvailability(UICellPetCommon& row, const std::shared_ptr<Npc>& pet) const {
    const bool available = ableSelectNpc(pet) && !isFull();
    row.setMaskVisible(!available);
    row.setSelectBox(available ? CellSelectState::empty : CellSelectState::notSelectable);
}

// The slots

PetList PetUpgradeTableView::getFeeds() const {
    PetList feeds;
    // Starts behind the target and drops free slots, so the result may be shorter than the row of
    // feed slots, or empty.
    std::remove_copy(slots.begin() + 1, slots.end(), std::back_inserter(feeds), nullptr);
    return feeds;
}

bool PetUpgradeTableView::isFull() const {
    // The target's slot counts too: with all feed in place but no target, this is still false.
    return !contains(slots, nullptr);
}

bool PetUpgradeTableView::exceedsLevelLimit() const {
    const PetList feeds = getFeeds();
    // Reaching the limit is allowed, passing it is not: with a limit of 30, a meal that leads to
    // level 30 is fine and one that leads to 31 exceeds it.
    return getTarget() && !feeds.empty() &&
           getTarget()->expectsLevel(Meal(*getTarget(), feeds).xp).first > pet_level_limit();
}

bool PetUpgradeTableView::ableSelectNpc(const std::shared_ptr<Npc>& pet) const {
    if (!getTarget())
        return is_can_upgrade(pet);
    // The target passes as well, since tapping it is how the player takes it out again.
    return (is_can_feed(pet) && !is_following(pet)) || pet->id == getTarget()->id;
}

void PetUpgradeTableView::select(int index) {
    if (const std::shared_ptr<Npc> pet = petAt(index); ableSelectNpc(pet))
        checkUpgrade(pet);
}

void PetUpgradeTableView::checkUpgrade(const std::shared_ptr<Npc>& pet) {
    if (const int slot = slotOf(pet); slot != noSlot)
        return setSlot(slot, nullptr);

    // The search starts at the target's slot. If the slots hold A and B and A is taken out, the
    // next pet goes to A's place and becomes the target, provided onChanged has left the slots
    // alone. A pet at its level cap is turned away there, but may serve as feed.
    const auto free = std::find(slots.begin(), slots.end(), nullptr);
    if (free != slots.end() && (getTarget() || !is_at_level_cap(*pet)))
        setSlot(static_cast<int>(free - slots.begin()), pet);
}

void PetUpgradeTableView::setSlot(int slot, const std::shared_ptr<Npc>& pet) {
    const std::shared_ptr<Npc> former = std::exchange(slots[static_cast<size_t>(slot)], pet);
    // Emptying a free slot is no change, so neither the turntable nor onChanged hears of it.
    if (!former && !pet)
        return;
    turntable->setNpcFigure(pet, slot, true);

    if (UICellPetCommon* row = cellAtIndex(getIndexFromData(former)))
        row->disCheck(true);
    if (UICellPetCommon* row = cellAtIndex(getIndexFromData(pet))) {
        row->setCheckState({.badge = badge_of(slot), .checked = true, .animate = true});
        row->setSelectBox(CellSelectState::ticked);
    }
    // One slot can change what all other rows offer, by bringing or removing the target or by
    // taking the last free place. Rows of pets in slots are left out, since they carry their marks
    // already.
    table->refreshCellInViewportWithFunc([this](UICellBase* cell) {
        auto* row = dynamic_cast<UICellPetCommon*>(cell);
        const std::shared_ptr<Npc> shown = row ? petAt(static_cast<int>(row->getIdx())) : nullptr;
        if (shown && slotOf(shown) == noSlot)
            showAvailability(*row, shown);
    });

    call_copy(onChanged);
}

// onChanged runs once for each slot that held a pet, so its listener sees the feed shrink step by
// step.
void PetUpgradeTableView::clearFeeds() {
    for (int slot = 1; slot < UITurntable::slotCount; ++slot)
        setSlot(slot, nullptr);
}

void PetUpgradeTableView::clearSlots() {
    // If there was a target, onChanged runs here while the feed is still in its slots.
    setSlot(0, nullptr);
    clearFeeds();
}

// Filling by itself

PetList PetUpgradeTableView::candidatesFor(AutoFill kind) const {
    PetList all = pets, candidates;
    if (kind == AutoFill::expPets)
        filter_exp_npc(all, candidates);
    else if (kind != AutoFill::none)
        filter_sacrifice_npc_by_star(all, candidates, getTarget(), static_cast<int>(kind) - 1);
    return candidates;
}

void PetUpgradeTableView::autoFillPet(AutoFill kind) {
    // A list of its own, so the loop below isn't upset if onChanged lists the pets anew.
    const PetList candidates = candidatesFor(kind);
    if (candidates.empty() || !getTarget())
        return;

    for (const auto& pet : candidates) {
        if (isFull())
            break;
        if (slotOf(pet) != noSlot || !is_can_feed(pet))
            continue;
        // The pet is put in on trial, and the same call takes it out again if the meal is now too
        // big. With a limit of 30 and pets that lead to 28, 30 and 31, the third goes back.
        // Filling ends there, even if a smaller pet further on would still fit.
        checkUpgrade(pet);
        if (exceedsLevelLimit()) {
            checkUpgrade(pet);
            break;
        }
    }

    if (getFeeds().empty())
        toast_level_limit();
    // setSlot() leaves the order of the rows alone; this sorts them by their new slots before they
    // slide in.
    refresh();
    table->playEffect(EFFECT_IN, TOP_TO_BOTTOM);
}

void toast_level_limit() {
    toast("UPGRADE_PET_LEVEL_LIMIT", client().npcModule.getMaxLevelThanRole());
}

} // namespace qelvo
