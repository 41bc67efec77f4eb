#pragma once

#include "Foundation/Subscriptions.h"
#include "Logic/Scenes/Scene.h"

#include <memory>

namespace qelvo {

class WorldMapController;

/// The streets around the player. The phone's GPS runs only while they are in sight.
class WorldScene : public Scene {
public:
    WorldScene();
    ~WorldScene() override;

    /// Null before the scene is built.
    WorldMapController* getWorldMapController() const { return map.get(); }

    void destroyAll() override;

protected:
    void initOnce() override;
    void onEnterScene() override;
    void onExitScene() override;

private:
    /// The GL context is a new one, and the tiles have lost their pictures.
    void onComebackToForeground();

    std::unique_ptr<WorldMapController> map;
    Subscriptions forEver, whileShown;
};

} // namespace qelvo
