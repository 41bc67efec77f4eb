/*
 * Shows what would come back for a pet and hands the player's consent to the opener. `setContent`
 * asks the discharge manager for a preview and stores the pet and its products only when that
 * succeeds; the buttons and the detail pages read them later. The product icons are children of
 * one layer, and the tag of each is also its index in `product.npcs`, which is how a touched icon
 * leads to the right page of the pager.
 */
#include "Logic/UI/Wnd/Pets/UIDischarge.h"

#include "Core/Npc/NpcModule.h"
#include "Core/Npc/NpcType.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Input/Touch.h"
#include "Foundation/Calls.h"
#include "Logic/Award/AwardPreview.h"
#include "Logic/Managers/Pets/Lists/NpcKinds.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Nodes.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/Texts/UIStyleLabelTTF.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Wnd/Pets/UIPetLotteryPetDetail.h"

namespace qelvo {

namespace {

/// The products stand in two rows of three. One row, or less, moves to the middle.
engine::Point centering(size_t products, engine::Size room) {
    // In a layer 400 wide and 200 high, two products shift it by (100, -100), one by (200, -100),
    // and three by (0, -100). None, or more than three, leave it in place.
    if (products < 1 || products > 3)
        return {};
    return {room.width / 4 * static_cast<float>(3 - products), -room.height / 2};
}

} // namespace

UIDischargeProduct::UIDischargeProduct() {
    bind("sprIcon", sprIcon);
    bind("lblValue", lblValue);
    on("onClicked", [this] { call_copy(onClick, getTag()); });
}

void UIDischargeProduct::setContent(const DischargeProduct::Entry& entry) {
    const NpcType& type = client().npcModule.getNpcTypeById(entry.typeId);
    if (type.figure && load_picture(sprIcon, type.figure->icon))
        sprIcon->setScale(1);
    lblValue->setString(text_format("%sx%d", type.name, entry.count));
}

UIDischarge::UIDischarge() {
    bind("layerMain", layerMain);
    bind("btnDisharge", btnDisharge);
    bind("layerProduct", layerProduct);
    bind("lblCoin", lblCoin);
    on("onClickBtnDisharge", [this] { call_copy(onConfirm, pet); });
    on("onClickBtnCancel", [this] { hide(); });
}

void UIDischarge::onLoaded() {
    // Kept once, because `showProducts` adds its shift to this place. Adding to the current
    // position would move the layer further with each pet.
    productPlace = layerProduct->getPosition();
}

bool UIDischarge::setContent(const std::shared_ptr<Npc>& newPet) {
    DischargeProduct preview;
    if (!client().getNpcDischargeManager()->getDisCharge(newPet, preview))
        return false;
    pet = newPet;
    product = std::move(preview);

    lblCoin->setString(std::to_string(product.coin));
    showProducts();
    btnDisharge->setEnabled(!npc_util::is_following(pet), [] { toast("DISCHARGE_FOLLOWING"); });
    return true;
}

void UIDischarge::showProducts() {
    // Icons that an earlier pet needed and this one doesn't must not stay visible.
    hide_children(*layerProduct);

    for (int tag = 0; const DischargeProduct::Entry& entry : product.npcs) {
        // The tag advances even when there is no such icon, so later entries keep the tag that
        // equals their index.
        auto* icon = dynamic_cast<UIDischargeProduct*>(layerProduct->getChildByTag(tag++));
        if (!icon)
            continue;
        icon->setVisible(true);
        icon->setContent(entry);
        icon->onClick = [this](int index) { showProductDetail(index); };
    }
    layerProduct->setPosition(productPlace + centering(product.npcs.size(), layerProduct->getContentSize()));
}

void UIDischarge::showProductDetail(int index) const {
    // Built in the order of `product.npcs`, so the icon's tag is also the page to open.
    PetList returned;
    for (const DischargeProduct::Entry& entry : product.npcs)
        returned.push_back(display_pet(entry.typeId, entry.level));
    open_pet_pager(returned, index);
}

void UIDischarge::onTouchEnded(engine::Touch& touch) {
    // Both ends of the touch must lie outside: a drag that begins or ends on the panel leaves the
    // window open.
    if (!layerMain->covers(touch.getStartLocation()) && !layerMain->covers(touch.getLocation()))
        hide();
}

} // namespace qelvo
