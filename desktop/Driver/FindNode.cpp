/*
 * Finds the node that a tour calls by name, and the point at which to touch it. The search goes
 * down from the running scene, last children first, until it meets a window with a name; from
 * there on members and handlers are compared, first children first. A window without a match lets
 * the search go on behind it.
 */
#include "desktop/Driver/FindNode.h"

#include "Engine/Controls/Control.h"
#include "Engine/Director/Director.h"
#include "Engine/Nodes/Scene.h"
#include "Logic/UI/UIWndBase.h"

using namespace qelvo;
using engine::Node;

namespace desktop {

namespace {

// Climbs past the root only if no ancestor is hidden.
bool is_visible(const Node* node) {
    while (node && node->isVisible())
        node = node->getParent();
    return !node;
}

Node* find_in_window(Node& node, std::string_view name) {
    if (!node.isVisible())
        return nullptr;
    if (const auto* control = dynamic_cast<engine::Control*>(&node); control && control->calls(name))
        return &node;
    // A member may hang anywhere, also under a hidden parent that this walk hasn't passed, so its
    // ancestors are checked as well.
    if (const auto* owner = dynamic_cast<UIBase*>(&node))
        if (Node* member = owner->getMember(name); member && is_visible(member))
            return member;
    for (Node* child : node.getChildren())
        if (Node* found = find_in_window(*child, name))
            return found;
    return nullptr;
}

/// Controls are windows without a name.
bool is_window(const Node& node) {
    const auto* window = dynamic_cast<const UIWndBase*>(&node);
    return window && !window->getWndName().empty();
}

Node* find_in_stage(Node& node, std::string_view name) {
    if (is_window(node))
        return find_in_window(node, name);
    const auto& children = node.getChildren();
    for (auto child = children.rbegin(); child != children.rend(); ++child)
        if (Node* found = (*child)->isVisible() ? find_in_stage(**child, name) : nullptr)
            return found;
    return nullptr;
}

} // namespace

Node* find_node(std::string_view name) {
    Node* scene = engine::Director::instance().getRunningScene();
    return scene ? find_in_stage(*scene, name) : nullptr;
}

engine::Point middle_of(const engine::Node& node) {
    const engine::Size size = node.getContentSize();
    const engine::Point design = node.convertToWorldSpace({size.width / 2, size.height / 2});
    const engine::Director& director = engine::Director::instance();
    // Only the corner of this empty rectangle matters. Its y counts from below: 100 in a frame 640
    // high becomes 540.
    const engine::Rect place = director.convertToSurface({design.x, design.y, 0, 0});
    return {place.x, director.getFrameSize().height - place.y};
}

} // namespace desktop
