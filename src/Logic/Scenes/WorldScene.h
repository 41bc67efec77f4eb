#pragma once

#include "Foundation/Subscriptions.h"
#include "Logic/Map/WorldMapController.h"
#include "Logic/Scenes/Scene.h"

namespace qelvo {

/// The streets around the player. The phone's GPS runs only while they are in sight.
class WorldScene : public Scene {
public:
    WorldMapController& getWorldMapController() { return map; }

    void destroyAll() override;

protected:
    void prepareLoadResources() override {}
    void initOnce() override;
    void onEnterScene() override;
    void onExitScene() override;

private:
    /// The GL context is a new one, and the tiles have lost their pictures.
    void onComebackToForeground();

    WorldMapController map;
    Subscriptions forEver, whileShown;
};

} // namespace qelvo
