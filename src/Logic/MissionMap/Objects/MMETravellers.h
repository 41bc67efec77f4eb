#pragma once

#include "Logic/MissionMap/Objects/MMEDisplayBaseNode.h"

#include <deque>

/// The figures that follow a route once: they fade in at its start, fade out at its end, and report that
/// their show is over. With fewer than two points they stand still.
namespace qelvo {

/// On any map, the streets included. It turns at each point.
class MMEAutoMove : public MMEDisplayBaseNode {
public:
    void prepared() override { startAction(); }

private:
    bool isOnStreets() const { return getContainerLayer() == IncidentContainerLayer::worldMap; }
    void startAction();
    engine::NodeAction* leg(engine::Point from, engine::Point to);
    void setRoute(engine::Point from, engine::Point to);
};

/// A ship with its wake.
class MMECorsair : public MMEDisplayBaseNode {
public:
    /// Its picture when it has no animation.
    void setCorsairImg(const std::string& path) { setSpritePath(path); }
    /// The wake grows over ten seconds.
    void showWave();
    void hideWave();
    void updateWaveFlipX();
    void resumeWaveAndSprite();
    void clearWaveAndSprite();

    bool init() override;
    void onEnter() override;
    void onExit() override;
    void update(float dt) override;
    void prepared() override { startAction(); }
    void processAwardEffect(int coins, int diamonds) override;

private:
    void startAction();

    engine::Sprite* wave = nullptr; // a child
    engine::Point lastPosition;
};

/// A ship under fire. Its show is over when the attack is.
class MMEAttackedShip : public MMECorsair {
public:
    void onEnter() override;
    void onExit() override;

private:
    void resumeActions();
};

/// Sends a corsair across the island map's sea now and then, by four routes in turn.
class MMECorsairController : public engine::Node {
public:
    void onEnter() override;
    void onExit() override;

private:
    using Ship = engine::Ref<MMECorsair>;

    void scheduleNext();
    void generate();
    void recycle(const Ship& ship);

    std::deque<Ship> idle, sailing;
    size_t nextSlot = 0;
};

} // namespace qelvo
