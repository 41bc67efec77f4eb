#pragma once

#include "Logic/Scenes/Scene.h"

namespace qelvo {

/// A developer's switchboard to all scenes. The game doesn't register it; its name would be "comm".
class CommScene : public Scene {
public:
    void switchToComm();
    void switchToLoading();
    void switchToLogin();
    void switchToWorld();
    void switchToBasecamp();
    /// On the first map.
    void switchToFight();
    /// Prints which textures are loaded.
    void test();
};

} // namespace qelvo
