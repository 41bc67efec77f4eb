#pragma once

#include "Engine/Layout/NodeLoader.h"
#include "Engine/Nodes/Node.h"

namespace qelvo {

enum LayoutDirection { LAYOUT_ROW, LAYOUT_COLUMN };

/// Lines its children up and is as long as they are together: downwards in a column, else to the right.
/// Children that change their size, or leave, want a `doLayout`.
class UIAutoLayout : public engine::Node {
public:
    using Node::addChild;
    void addChild(engine::Node* child, int zOrder, int tag) override;

    void setLayoutDirection(LayoutDirection newDirection);
    LayoutDirection getLayoutDirection() const { return direction; }
    /// Its width counts for a column, its height for a row.
    void setOriginSize(engine::Size size);
    engine::Size getOriginSize() const { return originSize; }

    void doLayout();
    void sortAllChildren() override;

private:
    LayoutDirection direction = LAYOUT_COLUMN;
    engine::Size originSize;
};

/// `contentSize` is the origin size.
class UIAutoLayoutLoader : public engine::NodeLoader {
public:
    void onHandlePropTypeSize(engine::Node* node, std::string_view name, engine::Size value) override;
};

} // namespace qelvo
