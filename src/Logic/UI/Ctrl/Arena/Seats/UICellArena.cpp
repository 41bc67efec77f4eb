/*
 * Spreads the seats of one row over its width and draws the row's part of the frame around a
 * layer. The frame is put together from rows: end pieces at the top and bottom, and side lines
 * stretched to fill the height between them. The arena id must be set before the seats, because
 * each seat keeps it for its tap.
 */
#include "Logic/UI/Ctrl/Arena/Seats/UICellArena.h"

#include "Engine/Drawing/NineSlice.h"
#include "Engine/Drawing/Sprite.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/Arena/Seats/UIArenaNode.h"

namespace qelvo {

namespace {

// Position marks the anchor, not the edge: at y 100 with the anchor 30 points up, the lower edge
// is at 70. Scale is not counted.
float lower_edge(const engine::Node& node) {
    return node.getPosition().y - node.getAnchorPointInPoints().y;
}

float upper_edge(const engine::Node& node) {
    return lower_edge(node) + node.getContentSize().height;
}

/// Stretches an upright line between two heights.
void span(engine::Sprite& line, float from, float to) {
    // With the anchor at the foot, the line starts at `from` and scaling lengthens it upwards
    // only.
    line.setAnchorPoint({0.5f, 0});
    line.setPositionY(from);
    if (const float height = line.getContentSize().height; height > 0)
        line.setScaleY((to - from) / height);
}

} // namespace

UICellArena::UICellArena() {
    bind("spr9Decorate", spr9Decorate);
    bind("sprLayer", sprLayer);
    bind("sprChallengeLayer", sprChallengeLayer);
    bind("nodeGroup", nodeGroup);
    bind("blueFrameTop", blueFrameTop);
    bind("blueFrameBtm", blueFrameBtm);
    bind("sprBlueLineLeft", sprBlueLineLeft);
    bind("sprBlueLineRight", sprBlueLineRight);
    bind("node%d", nodes);
}

void UICellArena::onLoaded() {
    for (int i = 0; i < ArenaLayer::seatsInRow; ++i)
        nodes[i]->setTag(i);
}

void UICellArena::setArenaNodes(const std::vector<ArenaNode>& seats, int first, int count) {
    // One gap more than there are seats leaves equal room at both ends: four seats in a width of
    // 500 stand at 100, 200, 300 and 400, and a single one at 250.
    const float pitch = nodeGroup->getContentSize().width / static_cast<float>(count + 1);
    for (int i = 0; i < ArenaLayer::seatsInRow; ++i) {
        UIArenaNode& node = *nodes[i];
        node.setVisible(i < count);
        if (i >= count)
            continue;
        node.setAnchorPoint({0.5f, 0});
        node.setPositionX(static_cast<float>(i + 1) * pitch);
        // The list must reach at least to first + count - 1, as the index is not checked.
        node.setSeat(seats[first + i], arenaId);
    }
}

void UICellArena::setLayerHintVisible(bool visible) {
    sprLayer->setVisible(visible);
}

void UICellArena::setLayerHintPath(const std::string& path) {
    load_picture(sprLayer, path);
}

void UICellArena::setDecorateVisible(bool visible) {
    spr9Decorate->setVisible(visible);
}

void UICellArena::setChallengeLayerVisible(bool visible) {
    sprChallengeLayer->setVisible(visible);
}

void UICellArena::setChallengeLayerAlignment(AlignmentType alignment) {
    // The same share sets anchor and height, which keeps the mark flush with the edge: at the top,
    // 1 puts its upper edge at the parent's upper edge; 0.5 centres it.
    const float share = alignment == AlignmentType::top ? 1 : alignment == AlignmentType::centre ? 0.5f : 0;
    sprChallengeLayer->setAnchorPoint({0.5f, share});
    sprChallengeLayer->setPositionY(share * sprChallengeLayer->getParent()->getContentSize().height);
}

void UICellArena::setBlueFrameState(BlueFrameState state) {
    using enum BlueFrameState;
    // A layer of one row is `whole` and has both ends; `first` has only the top and `last` only
    // the bottom. A `middle` row has side lines alone, and any other state shows nothing.
    const bool hasTop = state == whole || state == first;
    const bool hasBottom = state == whole || state == last;
    blueFrameTop->setVisible(hasTop);
    blueFrameBtm->setVisible(hasBottom);

    // Where an end piece is absent the line runs to the row's own edge, so that it can meet the
    // line of the next row.
    const float from = hasBottom ? upper_edge(*blueFrameBtm) : 0;
    const float to = hasTop ? lower_edge(*blueFrameTop) : nodeGroup->getContentSize().height;
    for (engine::Sprite* line : {sprBlueLineLeft, sprBlueLineRight}) {
        line->setVisible(hasTop || hasBottom || state == middle);
        span(*line, from, to);
    }
}

} // namespace qelvo
