/*
 * Drags a layer with one finger and scales it with two. Touches are kept by id from `onTouchBegan`
 * to `onTouchEnded`, and their number decides whether a move drags or pinches. A pinch measures
 * from its beginning: the fingers' starts and `startScale` are taken once, while `pinching` is
 * set, so a change in the number of fingers has to clear that flag.
 */
#include "Logic/UI/Layers/UIZoomLayer.h"

#include "Engine/Input/Touch.h"
#include "Foundation/Calls.h"
#include "Foundation/Values.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace qelvo {

bool UIZoomLayer::init() {
    if (!Layer::init())
        return false;
    setTouchMode(TouchMode::oneByOne);
    setTouchEnabled(true);
    ignoreAnchorPointForPosition(true);
    return true;
}

void UIZoomLayer::setMinScale(float scale) {
    minScale = scale;
    setScaleX(getScaleX());
    setScaleY(getScaleY());
}

void UIZoomLayer::setMaxScale(float scale) {
    maxScale = scale;
    setScaleX(getScaleX());
    setScaleY(getScaleY());
}

void UIZoomLayer::resetScale(float scale) {
    // The next move with two fingers then measures from the new scale.
    pinching = false;
    setScale(scale);
}

bool UIZoomLayer::onTouchBegan(engine::Touch& touch) {
    if (!covers(touch.getLocation()))
        return false;
    touches[touch.getID()] = {touch.getLocation(), touch.getLocation()};
    // A third finger ends the pinch. Once it is lifted, the next move starts a new one from where
    // the two others are.
    pinching = pinching && touches.size() == 2;
    call_copy(onTouchDown, convertTouchToNodeSpace(touch));
    return true;
}

void UIZoomLayer::onTouchMoved(engine::Touch& touch) {
    const engine::Point location = touch.getLocation();
    auto* found = find_in(touches, touch.getID());
    // Some devices report a stray touch in the corner.
    if (!found || (std::abs(location.x) < 0.0001f && std::abs(location.y) < 0.0001f))
        return;

    found->current = location;
    moved = touches.size() != 2;
    if (!moved)
        return pinch();
    pinching = false;
    onTouchesMoving(touch);
}

void UIZoomLayer::onTouchesMoving(engine::Touch& touch) {
    setPosition(getPosition() + touch.getDelta());
}

void UIZoomLayer::pinch() {
    MultiTouchPoint& one = touches.begin()->second;
    MultiTouchPoint& other = touches.rbegin()->second;
    // The first move only fixes the start: both distances are then equal, so the factor is 1.
    if (!std::exchange(pinching, true)) {
        one.start = one.current;
        other.start = other.current;
        beginPinch((one.start + other.start) / 2);
    }

    const float apart = distance(one.start, other.start);
    if (apart == 0)
        return;
    const float before = getScale();
    // At a start scale of 1.5, fingers that go from 100 to 200 apart ask for 3, which is then held
    // between the bounds.
    setScale(std::clamp(startScale * distance(one.current, other.current) / apart, minScale, maxScale));
    zoomed = true;
    call_copy(onScaleChanged, before, getScale());
}

/// The layer grows about the point between the fingers; what lies there must not jump.
void UIZoomLayer::beginPinch(engine::Point middle) {
    startScale = getScale();
    const engine::Point before = getAnchorPointInPoints();
    const engine::Point place = convertToNodeSpace(middle);
    setAnchorPoint({place.x / getContentSize().width, place.y / getContentSize().height});
    // Scaling works about the anchor, so moving that shifts a scaled layer. At scale 2, an anchor
    // 100 further right would draw it 100 further left, and the position makes up for this. At
    // scale 1 nothing shifts.
    setPosition(getPosition() + (getAnchorPointInPoints() - before) * (startScale - 1));
}

void UIZoomLayer::onTouchEnded(engine::Touch& touch) {
    // The callbacks below may let go of the layer.
    const engine::KeepAlive self(this);
    touches.erase(touch.getID());
    pinching = pinching && touches.size() == 2;
    // The end of a zoom waits for the last finger, the end of a move for the first one lifted.
    // Both flags are cleared before their callbacks run.
    if (touches.empty() && std::exchange(zoomed, false))
        call_copy(onZoomEnded);
    if (std::exchange(moved, false))
        call_copy(onMoveEnded);
}

} // namespace qelvo
