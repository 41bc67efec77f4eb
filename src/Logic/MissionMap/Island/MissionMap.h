#pragma once

#include "Engine/Nodes/Layer.h"
#include "Foundation/Event.h"
#include "Logic/MissionMap/FrameWorker.h"

#include <array>
#include <string>

namespace qelvo::engine {
class Sprite;
} // namespace qelvo::engine

namespace qelvo {

/// The sea with its islands: a strip of tiles that turns about a point far below the screen, like the rim of
/// a huge wheel. A finger turns it and gives it momentum. Only the tiles on the screen are drawn.
class MissionMap : public engine::Layer {
public:
    static constexpr int rows = 3, columns = 10;
    static constexpr float initialRotation = -3.54973f, minRotation = -18.853f, maxRotation = 11.9049f;

    Event<> rotationChanged;

    /// Brings the tiles into the texture cache, one a frame; with `visibleNow` those on the screen at once.
    void loadMapTextures(bool visibleNow);
    void unloadMapTextures();
    /// Looks again which tiles are on the screen: in the next frame, or at once.
    void setTileDirty() { tileDirty = true; }
    void refreshMapTextures();
    /// Rows count from the top. A tile near a corner of the screen may count although it just misses it.
    bool isTileInScreen(int row, int column) const;

    /// Turns a point of the strip to the middle of the screen, as far as the limits let it. While another
    /// turn runs nothing happens, and `done` isn't called.
    void rotateToIslandPosition(engine::Point island, std::function<void()> done);
    void cancelRotation();

    bool init() override;
    void update(float dt) override;
    void setRotation(float degrees) override;
    void setRotationX(float degrees) override;
    void setRotationY(float degrees) override;
    void onEnter() override;
    void onExit() override;
    bool onTouchBegan(engine::Touch& touch) override;
    void onTouchMoved(engine::Touch& touch) override;
    void onTouchEnded(engine::Touch& touch) override;
    void onTouchCancelled(engine::Touch& touch) override;

private:
    static constexpr float neverRefreshed = -1'000'000;

    static std::string tilePath(int index);
    void onRotated(float degrees);
    /// Within the limits. Returns how far it really turned.
    float turnBy(float degrees);
    void deaccelerateRotating();
    bool rotateBackToBorder();
    void onRotateBackComplete() { rotating = false; }
    void onEaseRotateOver() { rotateBackToBorder(); }

    std::array<engine::Sprite*, rows* columns> tiles = {}; // children, row by row
    FrameWorker worker;
    bool tileDirty = true;
    float refreshedRotation = neverRefreshed;

    bool rotating = false;           // by an action; fingers have no say meanwhile
    std::array<float, 2> steps = {}; // the last two moves of the finger, in degrees
    size_t olderStep = 0;
};

} // namespace qelvo
