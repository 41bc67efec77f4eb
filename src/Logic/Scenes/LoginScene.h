#pragma once

#include "Logic/Scenes/Scene.h"

namespace qelvo {

/// Where the player chooses a zone and logs in. There is nothing to choose so far.
class LoginScene : public Scene {
protected:
    void prepareLoadResources() override {}
    void initOnce() override {}
    void onEnterScene() override { setBackGroundVisible(true); }
    void onExitScene() override {}
};

} // namespace qelvo
