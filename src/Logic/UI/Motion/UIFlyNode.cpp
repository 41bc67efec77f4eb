#include "Logic/UI/Motion/UIFlyNode.h"

#include "Engine/Actions/Actions.h"

namespace qelvo {

namespace {

constexpr int flyTag = 1;
constexpr float inSeconds = 0.3f, outSeconds = 0.4f;

} // namespace

void UIFlyNode::fly(FlyDirection direction, FlyToward toward) {
    if (getActionByTag(flyTag))
        return;
    const bool rightwards = direction == FLY_LEFT_TO_RIGHT;
    if (toward == FLY_IN) {
        setPosition(rightwards ? getLeftPosition() : getRightPosition());
        runAction(engine::move_to(inSeconds, place))->setTag(flyTag);
        return;
    }
    setPosition(place);
    runAction(
        engine::sequence({engine::move_to(outSeconds, rightwards ? getRightPosition() : getLeftPosition()),
            engine::call([this] { flyOutEvent(); })}))
        ->setTag(flyTag);
}

engine::Point UIFlyNode::getLeftPosition() const {
    return {-getContentSize().width * (1 - getAnchorPoint().x), place.y};
}

engine::Point UIFlyNode::getRightPosition() const {
    if (!getParent())
        return place;
    return {getParent()->getContentSize().width + getContentSize().width * getAnchorPoint().x, place.y};
}

} // namespace qelvo
