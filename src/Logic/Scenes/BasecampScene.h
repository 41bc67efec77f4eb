#pragma once

#include "Logic/MissionMap/MissionMapViewController.h"
#include "Logic/Scenes/Scene.h"

namespace qelvo {

/// Home: the hub window over the island map.
class BasecampScene : public Scene {
public:
    /// While false, the base camp has no island map.
    static inline bool MAP_VIEW_SWITCH = true;

    MissionMapViewController& getMissionMap() { return missionMap; }

    // The layers that turn with the island map, for figures in its points.
    engine::Node* getMissionMapHighSkyNode() const;
    engine::Node* getMissionMapLowSkyNode() const;
    engine::Node* getMissionMapOceanNode() const;

    void update(float dt) override;

protected:
    void initOnce() override;
    void onEnterScene() override;
    void onExitScene() override;

private:
    /// The map is larger than the screen and shows its middle first.
    void adjustMapPos();

    MissionMapViewController missionMap;
    bool firstEntry = true;
};

} // namespace qelvo
