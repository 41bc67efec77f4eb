/*
 * Measures, scales, shows and hides nodes on behalf of windows and controls. The functions keep no
 * state and act directly on the nodes they are given.
 */
#include "Logic/UI/Common/Nodes.h"

#include "Engine/Controls/ScrollView.h"

#include <algorithm>

namespace qelvo {

engine::Point middle_of(const engine::Node& node) {
    return {node.getContentSize().width / 2, node.getContentSize().height / 2};
}

void shrink_to_fit(engine::Node& node, engine::Size room) {
    // Dividing only when the side is too long keeps a side of 0 out of the division, and gives 1
    // for a room without limit.
    const auto scaleFor = [](float length, float most) { return length > most ? most / length : 1; };
    const engine::Size size = node.getContentSize();
    // The smaller factor makes both sides fit: 200 by 50 in a room of 100 by 100 gets 0.5. It
    // replaces the node's former scale.
    node.setScale(std::min(scaleFor(size.width, room.width), scaleFor(size.height, room.height)));
}

void fit_to_rows(engine::Node* board, const engine::ScrollView& list, float margin) {
    if (!board)
        return;
    // With a list 300 high and a margin of 10, rows of 120 make the board 140 high, and rows of
    // 500 make it 320.
    const float rows = std::min(list.getContainer()->getContentSize().height, list.getContentSize().height);
    board->setContentSize({board->getContentSize().width, rows + 2 * margin});
}

void set_visible(std::initializer_list<engine::Node*> nodes, bool visible) {
    // Unlike show_child, this takes no null nodes.
    for (engine::Node* node : nodes)
        node->setVisible(visible);
}

void hide_children(const engine::Node& parent) {
    // Only direct children are changed; deeper nodes keep their own flags.
    for (engine::Node* child : parent.getChildren())
        child->setVisible(false);
}

void show_child(const engine::Node& parent, int tag, bool visible) {
    if (engine::Node* child = parent.getChildByTag(tag))
        child->setVisible(visible);
}

} // namespace qelvo
