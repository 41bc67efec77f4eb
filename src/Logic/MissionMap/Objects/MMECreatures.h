#pragma once

#include "Logic/MissionMap/Objects/MMEDisplayBaseNode.h"

#include <optional>

/// The animals of the island map.
namespace qelvo {

/// Swims from the first point of its route to the second, again and again, and is only seen when it jumps.
class MMEDolphin : public MMEDisplayBaseNode {
public:
    bool init() override;
    void onEnter() override;
    void onExit() override;

private:
    void startJump();
    void swimLoop();
    void stopAction();
};

/// Swims from the first point of its route to the second once, and spouts now and then.
class MMEWhale : public MMEDisplayBaseNode {
public:
    bool init() override;
    void onEnter() override;
    void onExit() override;

private:
    void resumeMoveActions();
    void resumeSwimActions();
};

/// Circles over the first island. It cries when a finger comes near.
class MMEEagle : public MMEDisplayBaseNode {
public:
    bool init() override;
    void onEnter() override;
    void onExit() override;
    void update(float dt) override;
    void prepared() override;
    bool onTouchBegan(engine::Touch& touch) override;

private:
    void initActions();
    void scheduleFlapWing();
    void unscheduleFlapWing();
    void glide();
    static void hoot();

    std::optional<engine::Point> lastPosition;
    bool flapping = false;
};

/// Comes up, jumps and dives, for ever.
class Fish : public engine::ColorNode {
public:
    bool init() override;
    void onEnter() override;
    void onExit() override;

private:
    // Each leads to the next.
    void fishDelayMoveIn();
    void fishMove();
    void fishJump();
    void fishDelayMoveOut();
    void fishMoveOut();

    engine::Sprite* sprite = nullptr; // a child
};

/// Seven fish, spread over the island map's sea.
class MMEFish : public engine::Node {
public:
    bool init() override;
};

} // namespace qelvo
