#pragma once

#include "Engine/Nodes/Layer.h"

#include <string>

namespace qelvo {

/// The place where a fight is played: a far picture, and before it the ground, on whose layer everything of
/// the fight stands. The camera moves sideways, the far picture at a fifth of its speed.
class FightMap : public engine::Node {
public:
    /// A row of the table of fight maps.
    struct MapInfo {
        int mapId = 0;
        int musicId = 1;
        std::string near, far; // pictures
        float nearScale = 1, farScale = 1;
        int weatherId = 0; // an effect; below 1 is none
    };

    bool init() override;
    /// Puts up the pictures and the weather, with the camera at the start.
    bool initWithMapInfo(const MapInfo& info);
    void clearMapInfo();

    engine::Layer* getNearLayer() const { return nearLayer; }
    engine::Layer* getFarLayer() const { return farLayer; }
    /// Of the ground; 0 without one.
    float getWidth() const { return width; }

    /// The point is the screen's left edge on the map. The camera never leaves the ground.
    void moveCameraImmediately(engine::Point point);
    /// In points a second. Returns the seconds that it takes.
    float moveCameraGradually(engine::Point point, float speed);

    // No map has a mask or a grey look.
    void showMask(bool) {}
    void setMapGrey(bool) {}

private:
    struct Camera {
        engine::Point near, far; // the layers' positions
    };
    Camera cameraAt(engine::Point point) const;

    engine::Layer* nearLayer = nullptr;
    engine::Layer* farLayer = nullptr;
    engine::Node* weatherNode = nullptr;
    float width = 0;
};

} // namespace qelvo
