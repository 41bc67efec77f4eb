#pragma once

#include "Engine/Nodes/Layer.h"

#include <functional>
#include <map>

namespace qelvo {

/// Moves under one finger and zooms between two.
class UIZoomLayer : public engine::Layer {
public:
    std::function<void(float before, float now)> onScaleChanged;
    /// All fingers are off after a zoom, or one after a move.
    std::function<void()> onZoomEnded, onMoveEnded;
    /// In the layer's own space.
    std::function<void(engine::Point place)> onTouchDown;

    bool init() override;

    /// A derived class may hold these limits in its scale setters, which are called again here.
    void setMinScale(float scale);
    void setMaxScale(float scale);
    /// Ends a zoom; the limits don't count.
    void resetScale(float scale);

    /// One finger, or more than two, drag the layer.
    virtual void onTouchesMoving(engine::Touch& touch);

    bool onTouchBegan(engine::Touch& touch) override;
    void onTouchMoved(engine::Touch& touch) override;
    void onTouchEnded(engine::Touch& touch) override;
    void onTouchCancelled(engine::Touch& touch) override { onTouchEnded(touch); }

private:
    struct MultiTouchPoint {
        engine::Point start, current; // of the present pinch, on the screen
    };
    void beginPinch(engine::Point middle);
    void pinch();

    std::map<int, MultiTouchPoint> touches; // by the touch's id
    float minScale = 0.3f, maxScale = 3;
    float startScale = 1; // of the present pinch
    bool pinching = false, zoomed = false, moved = false;
};

} // namespace qelvo
