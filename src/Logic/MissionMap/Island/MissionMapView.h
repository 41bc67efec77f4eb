#pragma once

#include "Engine/Nodes/Layer.h"
#include "Foundation/Subscriptions.h"

namespace qelvo {

class MissionMap;
class TaskDirectionHint;

/// All of the island map: the turning strip, the sky, the layers of ocean, low and high sky, which turn along
/// at different speeds, and the arrows to islands off the screen. It zooms into an island when that opens.
class MissionMapView : public engine::Layer {
public:
    MissionMap& getMissionMap() const { return *map; }
    engine::Node* getHighSkyNode() const { return highSky; }
    engine::Node* getLowSkyNode() const { return lowSky; }
    engine::Node* getOceanNode() const { return ocean; }

    /// Turns a point of the strip to the middle of the screen, then zooms into it.
    void rotateToIslandPosition(engine::Point island);
    void scaleToIslandPosition(engine::Point island);
    void cancelRotateScaleActions();
    /// Zoomed in at once.
    void setBigScale();
    void setIslandHint(bool left, bool right);

    bool init() override;
    void onEnter() override;
    void onExit() override;
    void setScale(float scale) override;
    void setScaleX(float scale) override;
    void setScaleY(float scale) override;

private:
    void initMissionMap();
    void initSky();
    void initMapEffect();
    void initIslandHint();
    void setMapEffectProps(engine::Node& layer) const;
    void followRotation();

    /// A flash points to the first island until the player has been there.
    void refreshFlash();
    /// True once there is nothing more to wait for.
    bool onChapterShown(int areaId);
    void beginRandomSound();

    // Children.
    MissionMap* map = nullptr;
    engine::Node* ocean = nullptr;
    engine::Node* lowSky = nullptr;
    engine::Node* highSky = nullptr;
    TaskDirectionHint* directionHint = nullptr;

    bool firstFlash = false;
    Subscriptions subscriptions;
};

} // namespace qelvo
