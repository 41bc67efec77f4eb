/*
 * Shows up to four bobbing arrows at the edges of the parent. They are created hidden, and each
 * call of `updateHints` states which are wanted; an arrow is touched only if its state changes or
 * if all have to start together. The node must have a parent by then, whose size gives the places.
 */
#include "Logic/MissionMap/TaskDirectionHint.h"

#include "Engine/Actions/Actions.h"
#include "Engine/Drawing/Sprite.h"
#include "Logic/UI/Common/Pictures.h"

namespace qelvo {

namespace {

constexpr float bobSeconds = 1, bobWay = 50;
constexpr float topMargin = 50; // keeps the upper arrow clear of the top bar

// In the order of the directions: left, right, top, bottom. Each anchor lies on the arrow's outer
// edge, so the whole arrow extends inwards from its position.
constexpr struct {
    const char* picture;
    engine::Point anchor;
} looks[] = {
    {"MAP_ISLAND_DIRECTION_HINT_A", {0, 0.5f}},
    {"MAP_ISLAND_DIRECTION_HINT_B", {1, 0.5f}},
    {"MAP_ISLAND_DIRECTION_HINT_C", {0.5f, 1}},
    {"MAP_ISLAND_DIRECTION_HINT_D", {0.5f, 0}},
};

} // namespace

bool TaskDirectionHint::init() {
    if (!Node::init())
        return false;
    initHints();
    return true;
}

void TaskDirectionHint::initHints() {
    for (size_t direction = 0; direction < arrows.size(); ++direction) {
        engine::Sprite* arrow = arrows[direction] = engine::create<engine::Sprite>();
        load_picture_key(arrow, looks[direction].picture);
        arrow->setAnchorPoint(looks[direction].anchor);
        arrow->setVisible(false);
        addChild(arrow);
    }
}

bool TaskDirectionHint::isShown(HintDirection direction) const {
    return arrows[direction]->isVisible();
}

void TaskDirectionHint::updateHints(bool showLeft, bool showRight, bool showTop, bool showBottom) {
    // One newly wanted arrow restarts all the wanted ones, so that they bob in step. If left is
    // shown and top is added, left starts again too; if arrows are only hidden, the others go on
    // undisturbed.
    const bool force = needForceUpdateHint({showLeft, showRight, showTop, showBottom});
    const auto [width, height] = getParent()->getContentSize();

    updateHint(left, showLeft, {0, height / 3}, {bobWay, 0}, force);
    updateHint(right, showRight, {width, height / 3}, {-bobWay, 0}, force);
    updateHint(top, showTop, {width / 2, height - topMargin}, {0, -bobWay}, force);
    updateHint(bottom, showBottom, {width / 2, 0}, {0, bobWay}, force);
}

bool TaskDirectionHint::needForceUpdateHint(const Wanted& wanted) const {
    for (size_t direction = 0; direction < arrows.size(); ++direction)
        if (wanted[direction] && !arrows[direction]->isVisible())
            return true;
    return false;
}

void TaskDirectionHint::updateHint(
    HintDirection direction, bool show, engine::Point position, engine::Point bob, bool force) {
    engine::Sprite* arrow = arrows[direction];
    if (!force && arrow->isVisible() == show)
        return;

    arrow->setVisible(show);
    arrow->stopAllActions();
    if (!show)
        return;
    // The old bob may have been stopped halfway, so the arrow is put back before it starts again.
    // The two moves cancel out, 50 points in and 50 back in two seconds, so it doesn't drift.
    arrow->setPosition(position);
    arrow->runAction(engine::repeat_forever(
        engine::sequence({engine::move_by(bobSeconds, bob), engine::move_by(bobSeconds, -bob)})));
}

} // namespace qelvo
