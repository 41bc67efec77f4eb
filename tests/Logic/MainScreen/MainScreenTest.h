#pragma once

#include "Logic/Client.h"
#include "Logic/Scenes/SceneManager.h"
#include "Support/WindowTest.h"

namespace qelvo {

/// The base camp as after a login, with a hero of level 12. What hangs on the stage is the game's own scene.
class MainScreenTest : public WindowTest {
protected:
    explicit MainScreenTest(float screenWidth = 1136);
    ~MainScreenTest() override;

    void go(const char* sceneName);

    Client& client = Client::getSingleton();
    SceneManager& scenes = client.sceneManager;
};

} // namespace qelvo
