/*
 * Moves a panel between its recorded place and a point just outside its parent. fly picks one of
 * four flights, whose helper first sets the panel at the starting point and then returns the
 * movement to run. initStatus has to record the place beforehand, since every flight starts or
 * ends there.
 */
#include "Logic/UI/Motion/UIFlyNode.h"

#include "Engine/Actions/Actions.h"

namespace qelvo {

namespace {

constexpr int flyTag = 1;
constexpr float inSeconds = 0.3f, outSeconds = 0.4f;

} // namespace

void UIFlyNode::fly(FlyDirection direction, FlyToward toward) {
    // Tested before a flight is created, because creating one already moves the panel.
    if (!getActionByTag(flyTag))
        runAction(toward == FLY_IN ? createFlyIn(direction) : createFlyOut(direction))->setTag(flyTag);
}

engine::NodeAction* UIFlyNode::createFlyIn(FlyDirection direction) {
    return direction == FLY_LEFT_TO_RIGHT ? createFlyInLeftToRight() : createFlyInRightToLeft();
}

engine::NodeAction* UIFlyNode::createFlyOut(FlyDirection direction) {
    return direction == FLY_LEFT_TO_RIGHT ? createFlyOutLeftToRightAction() : createFlyOutRightToLeftAction();
}

engine::NodeAction* UIFlyNode::flyInFrom(engine::Point outside) {
    setPosition(outside);
    return engine::move_to(inSeconds, place);
}

engine::NodeAction* UIFlyNode::flyOutTo(engine::Point outside) {
    setPosition(place);
    return engine::sequence({engine::move_to(outSeconds, outside), engine::call([this] { flyOutEvent(); })});
}

engine::Point UIFlyNode::getLeftPosition() const {
    // A width of 200 with anchor 0.5 gives x = -100: the panel's right edge touches the parent's
    // left.
    return {-getContentSize().width * (1 - getAnchorPoint().x), place.y};
}

engine::Point UIFlyNode::getRightPosition() const {
    if (!getParent())
        return place;
    return {getParent()->getContentSize().width + getContentSize().width * getAnchorPoint().x, place.y};
}

} // namespace qelvo
