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
    /// What can be seen of a window's members and buttons, by member name or handler. Null when it can't.
    static engine::Node* part(const char* name);
    template<class T> static T& part(const char* name) { return dynamic_cast<T&>(*part(name)); }
    static std::string textOf(const char* name);
    /// Taps the middle of a part, and lets half a second pass.
    void tapOn(const char* name);

    Client& client = Client::getSingleton();
    SceneManager& scenes = client.sceneManager;
};

} // namespace qelvo
