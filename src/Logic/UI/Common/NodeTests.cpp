/*
 * Works out where a node lies on the screen, finds a node by a path of tags, and adds up finger
 * movement to tell taps from drags.
 */
#include "Logic/UI/Common/NodeTests.h"

#include "Engine/Input/Touch.h"
#include "Engine/Nodes/Node.h"

#include <cmath>

namespace qelvo {

engine::Rect world_rect(const engine::Node* node) {
    const engine::Point corner = node->convertToWorldSpace({});
    engine::Size size = node->getContentSize();
    // Starts with the node's own scale and goes up to the root. A width of 100 at scale 0.5 under
    // a parent at scale 2 comes out as 100 again. The node must not be null, as it is used before
    // this loop.
    for (; node; node = node->getParent()) {
        size.width *= node->getScaleX();
        size.height *= node->getScaleY();
    }
    return {corner.x, corner.y, size.width, size.height};
}

engine::Node* recursiveChildByTags(engine::Node* node, std::span<const int> tags) {
    for (const int tag : tags) {
        // Also covers a null start. With no tags at all the start node itself is returned.
        if (!node)
            break;
        node = node->getChildByTag(tag);
    }
    return node;
}

void TapTest::move(const engine::Touch& touch) {
    const engine::Point step = touch.getDelta();
    // Distances add up, so moving back doesn't make a drag a tap again. The fraction is cut off at
    // each move: steps of (3, 2) and (4, 0.5) give 5 and then 9, which is still a tap.
    way = static_cast<int>(static_cast<float>(way) + std::abs(step.x) + std::abs(step.y));
}

} // namespace qelvo
