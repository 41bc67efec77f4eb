#pragma once

#include "Logic/UI/UICellBase.h"

#include <memory>

namespace qelvo::engine {
class ColorLayer;
} // namespace qelvo::engine

namespace qelvo {

class Npc;
class UIStarBar;

/// A pet's head in the frame of its stage of evolution, with its stars.
class UICellPetManualHead : public UICellBase {
public:
    UICellPetManualHead();

    const char* getName() const override { return "cell_pet_manual_head"; }

    /// Null, and a pet of an unknown type, change nothing.
    void setContent(const std::shared_ptr<Npc>& newPet);
    /// Shows it as the chosen one.
    void setCheck(bool on);
    void setStarBarVisible(bool visible);
    /// On, a tap opens the pet's details. Off at first.
    void setDetailEnabled(bool enabled);

    void onLoaded() override;

private:
    void onBtnDetailClicked();

    engine::ColorLayer* layerBack = nullptr;
    engine::NineSlice* spr9Highlight = nullptr;
    engine::Sprite* sprWhirlpool = nullptr;
    engine::Sprite* sprHead = nullptr;
    engine::Sprite* sprIconBox = nullptr;
    UIStarBar* starBar = nullptr;
    UIControlButton* btnDetail = nullptr;

    std::shared_ptr<Npc> pet;
    bool detailEnabled = false;
};

} // namespace qelvo
