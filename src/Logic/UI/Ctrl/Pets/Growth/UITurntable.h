#pragma once

#include "Logic/UI/UIWndBase.h"

#include <array>
#include <memory>

namespace qelvo::engine {
class ParticleSystem;
} // namespace qelvo::engine

namespace qelvo {

class Npc;
class NpcFigure;

/// The stage of an upgrade: a turning disc with the pet that eats in its middle and its food around it.
/// In the layout, the children of `layerNpcFigure` with tags 0 to 6 are the slots' places on the unflattened
/// circle, and those of `layerShade` with tags 0 and 1 the discs.
class UITurntable : public UIWndBase {
public:
    static constexpr int slotCount = 7; // the first is the eater's

    UITurntable();

    /// The slot's figure leaves in any case; a new one comes for a pet with `show`.
    void setNpcFigure(const std::shared_ptr<Npc>& pet, int slot, bool show);
    /// Hears which slot's figure was tapped.
    void setCancelNpcFunc(std::function<void(int slot)> function) { onCancel = std::move(function); }

    /// Whether the next meal ends with a new level.
    void isUpgrade(bool levelRises) { levelRise = levelRises; }
    /// The food turns into sparks that fly into the eater. Nothing happens without one.
    void runUpgradeAction();
    void cleanParticles();
    void refresh() {}

    void onEnter() override;
    void update(float dt) override;
    void onTouchEnded(engine::Touch& touch) override;

private:
    struct Slot {
        std::shared_ptr<NpcFigure> figure;
        std::shared_ptr<engine::ParticleSystem> particles;
    };

    void onHide() override;

    /// Where the slot has turned to.
    engine::Point placeOf(int slot) const;
    void placeFigures();
    void addBurst(engine::Point heart);
    void addSpark(int slot, engine::Point heart);
    void showLevelUp();
    void cleanLevelUp();

    engine::Node* layerShade = nullptr;
    engine::Node* layerNpcFigure = nullptr;

    std::array<Slot, slotCount> slots;
    engine::Ref<engine::Node> levelUpSprite;
    std::function<void(int)> onCancel;
    engine::Affine turn;
    float angle = 0; // degrees
    bool levelRise = false;
};

} // namespace qelvo
