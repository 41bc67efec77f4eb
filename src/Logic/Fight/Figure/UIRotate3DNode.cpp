/*
 * A timer advances the angle, and each step rebuilds a transform that turns the node and then
 * flattens it.
 */
#include "Logic/Fight/Figure/UIRotate3DNode.h"

#include <numbers>

namespace qelvo {

void UIRotate3DNode::setEnable(bool on) {
    if (!on) {
        unschedule("turn");
        return;
    }
    turn();
    schedule("turn", interval, [this](float) { turn(); });
}

void UIRotate3DNode::turn() {
    angle = (angle + step) % 360;

    const auto [x, y] = getPosition();
    const float radians = static_cast<float>(angle) * std::numbers::pi_v<float> / 180;
    // The scaling follows the rotation, so the squashed axes stay put while the content turns.
    setAdditionalTransform(
        engine::Affine().translated(-x, -y).rotated(radians).scaled(xScale, yScale).translated(x, y));
}

} // namespace qelvo
