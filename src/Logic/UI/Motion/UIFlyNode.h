#pragma once

#include "Engine/Nodes/Node.h"
#include "Foundation/Event.h"

namespace qelvo {

enum FlyDirection { FLY_LEFT_TO_RIGHT, FLY_RIGHT_TO_LEFT };
enum FlyToward { FLY_IN, FLY_OUT };

/// A panel that flies in from one side of its parent, and out at one. See FlyPopup for windows.
class UIFlyNode : public engine::Node {
public:
    /// It is out.
    Event<> flyOutEvent;

    /// Where it stands now is its place.
    void initStatus() { place = getPosition(); }
    /// Does nothing while it is flying.
    void fly(FlyDirection direction, FlyToward toward);

    /// Just outside the parent.
    engine::Point getLeftPosition() const;
    engine::Point getRightPosition() const;

private:
    // Each puts the panel where its flight begins.
    engine::NodeAction* createFlyIn(FlyDirection direction);
    engine::NodeAction* createFlyOut(FlyDirection direction);
    engine::NodeAction* createFlyInLeftToRight() { return flyInFrom(getLeftPosition()); }
    engine::NodeAction* createFlyInRightToLeft() { return flyInFrom(getRightPosition()); }
    engine::NodeAction* createFlyOutLeftToRightAction() { return flyOutTo(getRightPosition()); }
    engine::NodeAction* createFlyOutRightToLeftAction() { return flyOutTo(getLeftPosition()); }
    engine::NodeAction* flyInFrom(engine::Point outside);
    engine::NodeAction* flyOutTo(engine::Point outside);

    engine::Point place;
};

} // namespace qelvo
