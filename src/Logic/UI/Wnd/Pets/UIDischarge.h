#pragma once

#include "Logic/Managers/Pets/NpcDischargeManager.h"
#include "Logic/UI/UIWndBase.h"

namespace qelvo {

/// One kind of pet or material that comes back for a discharged pet.
class UIDischargeProduct : public UIWndBase {
public:
    /// Gets the control's tag.
    std::function<void(int tag)> onClick;

    UIDischargeProduct();

    void setContent(const DischargeProduct::Entry& entry);

    void onLoaded() override { setTouchShield(false); }

private:
    engine::Sprite* sprIcon = nullptr;
    engine::LabelTTF* lblValue = nullptr;
};

/// "discharge": what giving a pet up would bring, and the button that does it. The request is its opener's.
class UIDischarge : public UIWndBase {
public:
    UIDischarge();

    /// False, with nothing new to see, when nothing can be said about this pet.
    bool setContent(const std::shared_ptr<Npc>& newPet);
    void setOnClick(std::function<void(const std::shared_ptr<Npc>&)> handler) {
        onConfirm = std::move(handler);
    }

    void onLoaded() override;
    /// A tap beside the panel closes the window.
    void onTouchEnded(engine::Touch& touch) override;

private:
    void showProducts();
    void showProductDetail(int index) const;

    engine::Node* layerMain = nullptr;
    UIControlButton* btnDisharge = nullptr;
    engine::Node* layerProduct = nullptr;
    UIStyleLabelTTF* lblCoin = nullptr;

    std::shared_ptr<Npc> pet;
    DischargeProduct product;
    engine::Point productPlace; // of the layer, when it is full
    std::function<void(const std::shared_ptr<Npc>&)> onConfirm;
};

} // namespace qelvo
