/*
 * Declares a push button made of a background picture and a title, which init creates and
 * setContentSize keeps fitted to the button.
 */
#pragma once

#include "Engine/Controls/Control.h"

#include <string_view>

namespace qelvo::engine {
class LabelTTF;
class NineSlice;
} // namespace qelvo::engine

namespace gallery {

/// The simplest push button on the engine's control base.
class Button : public qelvo::engine::Control {
public:
    bool init() override { return init("OK", {140, 56}); }
    bool init(std::string_view title, qelvo::engine::Size size);

    void setContentSize(qelvo::engine::Size size) override;
    void setHighlighted(bool highlighted) override;
    // Draws nothing itself, as the picture and the title are child nodes.
    void draw() override {}

    bool onTouchBegan(qelvo::engine::Touch& touch) override;
    void onTouchMoved(qelvo::engine::Touch& touch) override;
    void onTouchEnded(qelvo::engine::Touch& touch) override;
    void onTouchCancelled(qelvo::engine::Touch& touch) override;

private:
    // Both stay null while the base's init runs, and setContentSize relies on that.
    qelvo::engine::NineSlice* background_ = nullptr;
    qelvo::engine::LabelTTF* title_ = nullptr;
};

} // namespace gallery
