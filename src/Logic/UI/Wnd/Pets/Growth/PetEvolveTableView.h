#pragma once

#include "Logic/UI/Ctrl/Pets/PetRows.h"

namespace qelvo {

struct NpcType;

/// The list of the evolve page and of the foster page, in which one pet is selected.
class PetEvolveTableView : public PetRows {
public:
    /// What sets the two pages apart.
    struct Rules {
        PetList (*listPets)();  // in their order
        int NpcType::*nextType; // what a pet becomes; below 1 it can't be chosen
    };

    explicit PetEvolveTableView(Rules rules) : rules(rules) {}

    /// After every change of the selection.
    std::function<void()> selectionHook;

    const std::shared_ptr<Npc>& getSelected() const { return selected; }
    /// The type that the pet would become, or 0.
    int nextTypeOf(const Npc& pet) const;

    /// Lists the player's pets anew, in their own order or `inPlace`. The selection stays if its pet is still
    /// among them, in the same form; else none is selected.
    void refresh(bool inPlace = false);
    /// The selected pet comes first.
    void sortNpc(npc_util::SortMode mode);
    void selectNpc(int index);
    void unselect() { changeSelected(selected, false); }

private:
    void fillRow(UICellPetCommon& row, int index) override;
    void select(int index) override;

    void changeSelected(std::shared_ptr<Npc> pet, bool on);
    void updateTableView(const std::shared_ptr<Npc>& pet, bool on);
    void showMarks(UICellPetCommon& row, const Npc& pet, bool on, bool animate) const;

    Rules rules;
    std::shared_ptr<Npc> selected;
};

/// The pets that can evolve: those that are ready first, last forms last.
PetList list_pets_to_evolve();
/// The pets that can be fostered, those that are ready first.
PetList list_pets_to_foster();

} // namespace qelvo
