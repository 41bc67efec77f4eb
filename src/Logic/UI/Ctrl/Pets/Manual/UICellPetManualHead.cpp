/*
 * Shows a pet's icon, frame and stars, and can be marked as chosen. `setContent` sets the pet,
 * while the mark, the stars' visibility and the detail button are switched separately and survive
 * a change of pet. The button works only when it has been enabled and a pet has been set.
 */
#include "Logic/UI/Ctrl/Pets/Manual/UICellPetManualHead.h"

#include "Core/Npc/EvolveLevel.h"
#include "Core/Npc/Npc.h"
#include "Engine/Drawing/NineSlice.h"
#include "Engine/Drawing/Sprite.h"
#include "Logic/UI/Common/Colors.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Ctrl/UIStarBar.h"
#include "Logic/UI/Motion/Effects.h"
#include "Logic/UI/Wnd/Pets/UIPetLotteryPetDetail.h"

namespace qelvo {

UICellPetManualHead::UICellPetManualHead() {
    bind("layerBack", layerBack);
    bind("spr9Highlight", spr9Highlight);
    bind("sprWhirlpool", sprWhirlpool);
    bind("sprHead", sprHead);
    bind("sprIconBox", sprIconBox);
    bind("starBar", starBar);
    bind("btnDetail", btnDetail);
    on("onBtnDetailClicked", &UICellPetManualHead::onBtnDetailClicked);
}

// The cell starts unmarked, and the hidden button agrees with `detailEnabled`, which is false at
// first.
void UICellPetManualHead::onLoaded() {
    spr9Highlight->setVisible(false);
    sprWhirlpool->setVisible(false);
    btnDetail->setVisible(false);
}

void UICellPetManualHead::setContent(const std::shared_ptr<Npc>& newPet) {
    if (!newPet || newPet->getType().type_id == -1)
        return;
    pet = newPet;

    // The frame's picture depends on the pet's stage of evolution, the icon on the pet itself.
    replace_picture(sprIconBox, image_path("PET_MANUAL_ICON_BOX", pet->getEvolveLevel().evolve_level));
    replace_picture(sprHead, pet->getIcon());
    starBar->setStarCount(pet->getType().star_level);
}

void UICellPetManualHead::setCheck(bool on) {
    spr9Highlight->setVisible(on);
    sprWhirlpool->setVisible(on);
    layerBack->setColor(on ? engine::Color3{20, 30, 100} : colors::black);

    // Stops the former spin in either case, so that checking a cell twice doesn't put two spins on
    // one sprite.
    sprWhirlpool->stopAllActions();
    if (on)
        spin(sprWhirlpool, 5);
}

void UICellPetManualHead::setStarBarVisible(bool visible) {
    starBar->setVisible(visible);
}

void UICellPetManualHead::setDetailEnabled(bool enabled) {
    detailEnabled = enabled;
    btnDetail->setVisible(enabled);
}

void UICellPetManualHead::onBtnDetailClicked() {
    // Opens a pager with this pet as its single page.
    if (detailEnabled && pet)
        open_pet_pager({pet}, 0);
}

} // namespace qelvo
