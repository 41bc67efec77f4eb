#pragma once

#include "Engine/Input/TouchHandler.h"
#include "Engine/Nodes/Node.h"
#include "Logic/Task/TaskState.h"
#include "Logic/UI/Common/NodeTests.h"

namespace qelvo::engine {
class Sprite;
} // namespace qelvo::engine

namespace qelvo {

class UITaskHintIcon;

/// What makes an island of the painted map answer: its shape, which can't be seen but tapped, and its badges.
/// Touches go on to the map below, so that a drag that begins on an island still turns it.
class MissionIslandArea : public engine::Node, public engine::TouchHandler {
public:
    /// Where the island's centre lies.
    enum IslandPos { onScreen, leftOfScreen, rightOfScreen };

    std::function<void(int areaId)> onClicked;

    void setIslandAreaId(int id) { areaId = id; }
    int getIslandAreaId() const { return areaId; }
    /// The picture of its shape; null makes it untouchable.
    void setTexture(const char* path);

    void setState(HintState state);
    void setHintRotation(float degrees);
    /// It sparkles while a reputation award waits.
    void setReputationAwardHint(bool waiting);

    IslandPos getIslandPos() const;
    bool isTouchInside(const engine::Touch& touch) const;
    void processOnClicked();

    bool init() override;
    void onEnter() override;
    void onExit() override;
    bool onTouchBegan(engine::Touch& touch) override;
    void onTouchMoved(engine::Touch& touch) override { tap.move(touch); }
    void onTouchEnded(engine::Touch& touch) override;
    void onTouchCancelled(engine::Touch&) override {}
    engine::Node* touchNode() override { return this; }

private:
    engine::Point center() const;

    // Children.
    engine::Sprite* shape = nullptr;
    UITaskHintIcon* badge = nullptr; // null when its layout can't be read

    int areaId = 0;
    TapTest tap;
};

} // namespace qelvo
