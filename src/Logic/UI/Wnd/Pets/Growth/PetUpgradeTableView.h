#pragma once

#include "Logic/UI/Ctrl/Pets/Growth/UITurntable.h"
#include "Logic/UI/Ctrl/Pets/PetRows.h"

namespace qelvo {

/// The list of the upgrade page, with the slots that its pets are put into: the first for the target, the
/// others for its feed. The turntable shows the slots.
class PetUpgradeTableView : public PetRows {
public:
    enum class AutoFill { none, expPets, oneStar, twoStars, threeStars, threeStarsEvolved };

    /// After every change of the slots and of the list. It may change both again.
    std::function<void()> onChanged;

    void initData(UITableView& newTable, UITurntable& newTurntable);

    const std::shared_ptr<Npc>& getTarget() const { return slots[0]; }
    /// In the order of the slots.
    PetList getFeeds() const;
    /// The feed would raise the target above what the player's character allows.
    bool exceedsLevelLimit() const;

    /// Lists the player's pets anew, in their own order or `inPlace`. A slot whose pet has gone is emptied.
    void refresh(bool inPlace = false);
    void sortNpc(npc_util::SortMode mode);
    /// Fills free slots as far as the level limit allows.
    void autoFillPet(AutoFill kind);
    void turnTableCancelSelect(int slot) { setSlot(slot, nullptr); }
    void clearFeeds();
    void clearSlots();

private:
    static constexpr int noSlot = npc_util::notListed;

    void fillRow(UICellPetCommon& row, int index) override;
    void select(int index) override;

    void sortList();
    PetList candidatesFor(AutoFill kind) const;
    bool ableSelectNpc(const std::shared_ptr<Npc>& pet) const;
    /// Takes the pet out of its slot, or puts it into the first free one.
    void checkUpgrade(const std::shared_ptr<Npc>& pet);
    void setSlot(int slot, const std::shared_ptr<Npc>& pet);
    int slotOf(const std::shared_ptr<Npc>& pet) const { return npc_util::get_index_from_npcVec(slots, pet); }
    bool isFull() const;
    void showAvailability(UICellPetCommon& row, const std::shared_ptr<Npc>& pet) const;

    UITurntable* turntable = nullptr;
    PetList slots = PetList(UITurntable::slotCount); // null is free
};

/// The toast for a meal that would go beyond the level limit.
void toast_level_limit();

} // namespace qelvo
