#pragma once

#include "Engine/Input/TouchHandler.h"
#include "Engine/Nodes/Node.h"

#include <functional>

namespace qelvo::engine {
class Sprite;
} // namespace qelvo::engine

namespace qelvo {

/// The look of an orb.
enum SoulType : int { SOUL_LARGE, SOUL_MIDDLE, SOUL_SMALL, SOUL_RARE };

/// An orb that floats over the field for a few seconds. A touch picks it up and raises `onSoulTouched`.
class SoulNode : public engine::Node, public engine::TouchHandler {
public:
    /// 0 for an unknown type.
    static int animationOf(int soulType);

    bool init() override;

    void setValue(int souls) { value = souls; }
    /// An orb of an unknown type keeps its size, and has no picture.
    void setSoulScaleByType(int soulType);
    void setDestroyedCallback(std::function<void()> callback) { onDestroyed = std::move(callback); }

    /// Sinks a little, rises, fades and is gone.
    void floating();
    void destroy();

    // It takes touches while it is on the stage.
    void onEnter() override;
    void onExit() override;
    bool onTouchBegan(engine::Touch& touch) override;
    void onTouchMoved(engine::Touch&) override {}
    void onTouchEnded(engine::Touch&) override {}
    void onTouchCancelled(engine::Touch&) override {}
    Node* touchNode() override { return this; }

private:
    engine::Sprite* sprite = nullptr;
    std::function<void()> onDestroyed;
    int value = 0;
    int animationId = 0;
    bool touched = false;
};

} // namespace qelvo
