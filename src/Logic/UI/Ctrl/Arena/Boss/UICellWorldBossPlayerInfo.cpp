/*
 * Fills a row with a lender's name and the cards of the pets on offer, and remembers which card
 * was tapped. setCell clears that memory, then hands each offer to setPet, which looks up the
 * pet's looks and passes them to the card. A tap only stores its slot, which is read through
 * getSelectIndex.
 */
#include "Logic/UI/Ctrl/Arena/Boss/UICellWorldBossPlayerInfo.h"

#include "Core/Npc/Npc.h"
#include "Foundation/StyleString/AsTyped.h"
#include "Logic/Award/AwardPreview.h"
#include "Logic/Managers/Arena/Boss/WorldBossLenders.h"
#include "Logic/Managers/Arena/Boss/WorldBossManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Arena/Boss/UICellWorldBossPlayerDetail.h"
#include "Logic/UI/Ctrl/Texts/UIStyleLabelTTF.h"
#include "Logic/UI/Ctrl/UIControlButton.h"

#include <algorithm>

namespace qelvo {

namespace {

// Counts bytes, not characters, and covers the whole line with the words around the name. At three
// bytes each, 16 characters take 48 bytes and a 17th no longer fits.
constexpr size_t nameBytes = 49;

} // namespace

UICellWorldBossPlayerInfo::UICellWorldBossPlayerInfo() {
    bind("labelPlayerName", labelPlayerName);
    // Numbering in the layout starts at 1, in the array at 0: slot 0 is playerDetail1, btnPlayer1
    // and onBtnClickedPlayer1.
    bind("playerDetail%d", playerDetail, 1);
    bind("btnPlayer%d", btnPlayer, 1);
    for (int slot = 0; slot < slotCount; ++slot)
        on(text_format("onBtnClickedPlayer%d", slot + 1), [this, slot] { setSelectIndex(slot); });
}

void UICellWorldBossPlayerInfo::onLoaded() {
    for (UIControlButton* button : btnPlayer)
        button->setMoveClickable(false); // the list gets the touch too
}

void UICellWorldBossPlayerInfo::setCell(const NpcOfCell& row) {
    const std::string name = as_typed(row.name);
    // The unlimited mark is no real count, so it picks a text that has no number in it.
    labelPlayerName->setString(
        cut_utf8(row.count == NpcOfCell::unlimited ? text("WORLD_BOSS_PLAYER_NAME_NOTIMES", name)
                                                   : text("WORLD_BOSS_PLAYER_NAME", name, row.count),
            nameBytes));

    // A tap on the row's former content must not count as a choice among the new pets.
    selectIndex = noSlot;
    for (int slot = 0; slot < slotCount; ++slot) {
        // With two pets, slots 0 and 1 are filled and slot 2 is hidden. Pets beyond the third are
        // not shown.
        const bool taken = slot < std::ssize(row.pets);
        playerDetail[slot]->setVisible(taken);
        if (taken)
            setPet(*playerDetail[slot], row.pets[slot]);
    }
}

void UICellWorldBossPlayerInfo::setPet(UICellWorldBossPlayerDetail& card, const CellPets& offer) {
    // The offer must name a pet type that has a profession, as both are dereferenced below.
    const std::shared_ptr<Npc> pet = display_pet(offer.typeId, offer.level);
    card.setLv(offer.level);
    card.setPet(pet->getPortrait());
    card.setPetName(pet->getName());
    card.setStarCount(pet->getType().star_level);
    card.setCostIcon("AWARD_ICON_COIN");
    card.setCost(offer.costText);

    const ProfessionType& profession = *pet->getType().profession;
    card.setProfessionInfo(profession.name, profession.desc);
    card.setProfession(profession.icon);

    const auto& team = client().worldBossManager.getFightTeam();
    // Compares the id of the very pet, not its type, so a twin of a team member stays unmarked.
    // The team is read only now; later changes come through setBattleNowShowAtIndex.
    card.showBattleNow(std::ranges::count(team, offer.petId, &FightTeam::petId) > 0);
}

void UICellWorldBossPlayerInfo::setBattleNowShowAtIndex(int slot, bool visible) {
    // The range test also takes in noSlot, so a result of getSelectIndex can be passed on
    // unchecked.
    if (slot >= 0 && slot < slotCount)
        playerDetail[slot]->showBattleNow(visible);
}

} // namespace qelvo
