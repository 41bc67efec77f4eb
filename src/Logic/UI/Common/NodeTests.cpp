#include "Logic/UI/Common/NodeTests.h"

#include "Engine/Controls/ScrollView.h"
#include "Engine/Input/Touch.h"

#include <cmath>

namespace qelvo {

bool all_visible(const engine::Node* node) {
    for (; node; node = node->getParent())
        if (!node->isVisible())
            return false;
    return true;
}

bool covers(const engine::Node* node, engine::Point world) {
    const engine::Node* parent = node->getParent();
    return node->boundingBox().contains(parent ? parent->convertToNodeSpace(world) : world);
}

bool inside_scroll_views(const engine::Node* node, engine::Point world) {
    for (node = node->getParent(); node; node = node->getParent()) {
        if (!dynamic_cast<const engine::ScrollView*>(node))
            continue;
        const engine::Size size = node->getContentSize();
        if (!engine::Rect{0, 0, size.width, size.height}.contains(node->convertToNodeSpace(world)))
            return false;
    }
    return true;
}

engine::Rect world_rect(const engine::Node* node) {
    const engine::Point corner = node->convertToWorldSpace({});
    engine::Size size = node->getContentSize();
    for (; node; node = node->getParent()) {
        size.width *= node->getScaleX();
        size.height *= node->getScaleY();
    }
    return {corner.x, corner.y, size.width, size.height};
}

engine::Node* recursiveChildByTags(engine::Node* node, std::span<const int> tags) {
    for (const int tag : tags) {
        if (!node)
            break;
        node = node->getChildByTag(tag);
    }
    return node;
}

void TapTest::move(const engine::Touch& touch) {
    const engine::Point step = touch.getDelta();
    way = static_cast<int>(static_cast<float>(way) + std::abs(step.x) + std::abs(step.y));
}

} // namespace qelvo
