/*
 * Sets children end to end in their sorted order and takes their total length as its own.
 * `sortAllChildren` does the work, but only if the children are marked unsorted; `doLayout` sets
 * that mark first, and adding a child or changing a setting goes through it.
 */
#include "Logic/UI/Layers/UIAutoLayout.h"

namespace qelvo {

void UIAutoLayout::addChild(engine::Node* child, int zOrder, int tag) {
    Node::addChild(child, zOrder, tag);
    doLayout();
}

void UIAutoLayout::setLayoutDirection(LayoutDirection newDirection) {
    direction = newDirection;
    doLayout();
}

void UIAutoLayout::setOriginSize(engine::Size size) {
    originSize = size;
    doLayout();
}

void UIAutoLayout::doLayout() {
    setChildrenUnsorted();
    sortAllChildren();
}

void UIAutoLayout::sortAllChildren() {
    // Without children, the size stays as it last was.
    if (!areChildrenUnsorted() || getChildren().empty())
        return;
    Node::sortAllChildren();

    const bool column = direction == LAYOUT_COLUMN;
    float length = 0;
    for (const engine::Node* child : getChildren())
        length += column ? child->getContentSize().height : child->getContentSize().width;
    setContentSize(column ? engine::Size{originSize.width, length} : engine::Size{length, originSize.height});

    // y grows upwards, so a column starts at its full length and steps down before it places:
    // heights 30 and 20 put the children at y 20 and 0. A row starts at 0 and steps after placing.
    engine::Point cursor{0, column ? length : 0};
    for (engine::Node* child : getChildren()) {
        const engine::Size size = child->getContentSize();
        // Makes the position mean the lower left corner, whatever the child's anchor is.
        child->ignoreAnchorPointForPosition(true);
        if (column)
            cursor.y -= size.height;
        child->setPosition(cursor);
        if (!column)
            cursor.x += size.width;
    }
}

void UIAutoLayoutLoader::onHandlePropTypeSize(engine::Node* node, std::string_view name, engine::Size value) {
    if (name == "contentSize")
        static_cast<UIAutoLayout*>(node)->setOriginSize(value);
    else
        NodeLoader::onHandlePropTypeSize(node, name, value);
}

} // namespace qelvo
