#pragma once

#include "Logic/Managers/Pets/Lists/NpcKinds.h"
#include "Logic/Managers/Pets/Lists/NpcSort.h"
#include "Logic/UI/Lists/UITabViewCtrl.h"

#include <initializer_list>

namespace qelvo {

class UICellPetCommon;
class UIPullDownMenu;

/// A table with a `UICellPetCommon` for each pet of a list. A window says how rows are marked and what a tap
/// on one does.
class PetRows : public UITabViewCtrl {
public:
    void attachTo(UITableView& newTable);

    const PetList& getPets() const { return pets; }
    /// By identity. -1 for null and for a pet that isn't listed.
    int getIndexFromData(const std::shared_ptr<Npc>& pet) const;
    /// Null for a row that can't be seen.
    UICellPetCommon* cellAtIndex(int index) const;

    unsigned numberOfCellsInTableView(engine::TableView*) override;
    void onCellAtIndex(engine::TableCell* cell, unsigned index) override;
    void onTabCellTouched(UICellBase* cell) override;

protected:
    // Both get an index within the list.
    virtual void fillRow(UICellPetCommon& row, int index) = 0;
    virtual void select(int index) = 0;

    /// Null beyond the list.
    std::shared_ptr<Npc> petAt(int index) const;
    /// Lights the row up and ticks its box, or the opposite.
    static void tick(UICellPetCommon& row, bool ticked, bool animate);
    /// Shows a new order: the rows drop in from above.
    void showSorted();

    UITableView* table = nullptr;
    PetList pets;
};

/// Fills a menu with texts of the string table, the first being its title.
void init_menu(
    UIPullDownMenu& menu, std::initializer_list<const char*> keys, std::function<void(int)> onChosen);
/// The orders that every list of pets offers.
void init_sort_menu(UIPullDownMenu& menu, std::function<void(npc_util::SortMode)> onChosen);

/// "12/200": so many, and what the player's bag holds.
std::string capacity_text(int count);

} // namespace qelvo
