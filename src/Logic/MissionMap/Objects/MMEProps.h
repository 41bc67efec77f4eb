#pragma once

#include "Logic/MissionMap/Objects/MMEDisplayBaseNode.h"

/// The figures that stay where they are put.
namespace qelvo {

/// A glowing box that opens when it is tapped. It goes once it is open and its award has come, in either
/// order.
class MMEDropBox : public MMEDisplayBaseNode {
public:
    bool init() override;
    void onEnter() override;
    void onExit() override;
    void processAwardEffect(int coins, int diamonds) override;

private:
    void updateTouchPriority() override { leadNearestLayerBy(6); }
    void callOnClicked() override;

    void startLightAction();
    void refreshSprite();
    void noticeActionCompleted();

    int pendingActions = 0; // of opening and award
};

/// Plays its animation once, and its show is over.
class MMEAutoDisplayover : public MMEDisplayBaseNode {
public:
    bool init() override;
    void onEnter() override;
    void onExit() override;
};

/// Erupts for ever.
class MMEVolcano : public MMEDisplayBaseNode {
public:
    bool init() override;
    void onEnter() override;
    void onExit() override;

private:
    void resumeActions();

    engine::Sprite* eruption = nullptr; // a child
};

/// A shadow whose figure isn't there.
class MMEShadowNpc : public MMEDisplayBaseNode {
public:
    void prepared() override { startAction(); }

private:
    void startAction();
};

/// Flashes over the first island, where it puts itself.
class MMEFirstFlash : public engine::Node {
public:
    bool init() override;
    void onEnter() override;
    void onExit() override;

private:
    engine::Sprite* flash = nullptr; // a child
};

} // namespace qelvo
