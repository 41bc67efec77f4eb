/*
 * Matches a property's name against the few that its handler knows and passes the value to the
 * node's setter. A name that matches none is logged and its value dropped, so the node keeps what
 * it had. Overriding loaders hand the names they don't know down to these handlers, which have no
 * base to ask further. Names count only within their kind: "tag" is known as an integer, but
 * reported when it comes as a float.
 */
#include "Engine/Layout/NodeLoader.h"

#include "Engine/Base/Log.h"
#include "Engine/Nodes/ColorNode.h"

namespace qelvo::engine {

namespace {

// The view need not end in a zero, so its length goes along as the precision, which printf-style
// formats want as an int.
void unexpected(std::string_view name) {
    log("Unexpected property: '%.*s'!\n", static_cast<int>(name.size()), name.data());
}

} // namespace

Node* NodeLoader::createNode() {
    return create<Node>();
}

void NodeLoader::onHandlePropTypePosition(Node* node, std::string_view name, Point value) {
    if (name == "position")
        node->setPosition(value);
    else
        unexpected(name);
}

void NodeLoader::onHandlePropTypeSize(Node* node, std::string_view name, Size value) {
    if (name == "contentSize")
        node->setContentSize(value);
    else
        unexpected(name);
}

void NodeLoader::onHandlePropTypePoint(Node* node, std::string_view name, Point value) {
    if (name == "anchor")
        node->setAnchorPoint(value);
    else
        unexpected(name);
}

void NodeLoader::onHandlePropTypeScale(Node* node, std::string_view name, Point value) {
    if (name != "scale")
        return unexpected(name);
    // Equal factors, such as 0.5 and 0.5, take one call; 0.5 and 2 are set axis by axis.
    if (value.x == value.y)
        return node->setScale(value.x);
    node->setScaleX(value.x);
    node->setScaleY(value.y);
}

void NodeLoader::onHandlePropTypeFloat(Node* node, std::string_view name, float value) {
    if (name == "rotation")
        node->setRotation(value);
    else
        unexpected(name);
}

void NodeLoader::onHandlePropTypeInteger(Node* node, std::string_view name, int value) {
    if (name == "tag")
        node->setTag(value);
    else if (name == "zOrder")
        node->setZOrder(value);
    else
        unexpected(name);
}

void NodeLoader::onHandlePropTypeCheck(Node* node, std::string_view name, bool value) {
    if (name == "visible")
        node->setVisible(value);
    else if (name == "ignoreAnchor")
        node->ignoreAnchorPointForPosition(value);
    else
        unexpected(name);
}

// Colour and opacity work for every node that has them.

void NodeLoader::onHandlePropTypeColor3(Node* node, std::string_view name, Color3 value) {
    // Null for a node without colour of its own; then even "color" is reported as unexpected and
    // the value is dropped.
    ColorNode* colored = color_node(node);
    if (colored && name == "color")
        colored->setColor(value);
    else
        unexpected(name);
}

void NodeLoader::onHandlePropTypeByte(Node* node, std::string_view name, uint8_t value) {
    ColorNode* colored = color_node(node);
    if (colored && name == "opacity")
        colored->setOpacity(value);
    else
        unexpected(name);
}

// Plain nodes have no properties of these kinds.

void NodeLoader::onHandlePropTypeFloatScale(Node*, std::string_view name, float) {
    unexpected(name);
}
void NodeLoader::onHandlePropTypeIntegerList(Node*, std::string_view name, int) {
    unexpected(name);
}
void NodeLoader::onHandlePropTypeInsets(Node*, std::string_view name, float, float, float, float) {
    unexpected(name);
}
void NodeLoader::onHandlePropTypeText(Node*, std::string_view name, std::string_view) {
    unexpected(name);
}
void NodeLoader::onHandlePropTypeFontTTF(Node*, std::string_view name, std::string_view) {
    unexpected(name);
}
void NodeLoader::onHandlePropTypeSpriteFrame(Node*, std::string_view name, SpriteFrame*) {
    unexpected(name);
}
void NodeLoader::onHandlePropTypeBlendFunc(Node*, std::string_view name, Blend) {
    unexpected(name);
}
void NodeLoader::onHandlePropTypeFlip(Node*, std::string_view name, bool, bool) {
    unexpected(name);
}
void NodeLoader::onHandlePropTypeLayoutFile(Node*, std::string_view name, Node*) {
    // The finished layout is not attached to the node here; a loader that wants it has to override
    // this handler.
    unexpected(name);
}

} // namespace qelvo::engine
