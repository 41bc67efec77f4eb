#pragma once

#include "Logic/UI/UIWndBase.h"

#include <memory>

namespace qelvo::engine {
class ParticleSystem;
} // namespace qelvo::engine

namespace qelvo {

class UIProgressBar;

/// The gauge of the player's souls; layout "soul_bar". It follows the fight and the SoulManager by itself:
/// flashes when it grows, is red when it is full or souls were spent, and explains itself while it is held.
class UISoulBar : public UIWndBase {
public:
    UISoulBar();

    void setProgress(int value, int maximum, bool animate);

    void onLoaded() override;
    bool onTouchBegan(engine::Touch& touch) override;
    void onTouchEnded(engine::Touch& touch) override;
    void onTouchCancelled(engine::Touch& touch) override { onTouchEnded(touch); }

private:
    enum class BarState { blue, red };

    void checkState(int value, int maximum);
    void showState();
    void flash(int value, int maximum);

    engine::Sprite* sprLeftBtm = nullptr;
    UIProgressBar* progressBar = nullptr;
    engine::Layer* layerProgress = nullptr;
    engine::Sprite* sprProgress = nullptr;
    engine::Node* flashContainer = nullptr;

    std::shared_ptr<engine::ParticleSystem> flashParticle; // made at the first flash
    int lastValue = 0;
    BarState state = BarState::blue;
    float fullWidth = 0; // of the fill's picture
};

} // namespace qelvo
