#pragma once

#include "Logic/UI/UICellBase.h"

namespace qelvo {

class UICellWorldBossPlayerDetail;
struct CellPets;
struct NpcOfCell;

/// A player and up to three pets of theirs to choose from. It only notes which one was tapped: the list hears
/// of the same tap next, and asks.
class UICellWorldBossPlayerInfo : public UICellBase {
public:
    static constexpr int slotCount = 3, noSlot = -1;

    UICellWorldBossPlayerInfo();
    const char* getName() const override { return "cell_worldboss_playerinfo"; }
    void onLoaded() override;

    void setCell(const NpcOfCell& row);
    /// The mark of a pet that is in the team.
    void setBattleNowShowAtIndex(int slot, bool visible);
    void setSelectIndex(int slot) { selectIndex = slot; }
    int getSelectIndex() const { return selectIndex; }

private:
    static void setPet(UICellWorldBossPlayerDetail& card, const CellPets& offer);

    UIStyleLabelTTF* labelPlayerName = nullptr;
    UICellWorldBossPlayerDetail* playerDetail[slotCount] = {};
    UIControlButton* btnPlayer[slotCount] = {};
    int selectIndex = noSlot;
};

} // namespace qelvo
