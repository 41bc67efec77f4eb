/*
 * Keeps scenes under their names and moves the game between them. `insert` hangs handlers on a
 * scene that pass its entry and exit on to the manager's events and the world broadcast.
 * `switchTo` notes the running scene as the previous one, has the target built and hands it to the
 * director, which is also asked for the running scene.
 */
#include "Logic/Scenes/SceneManager.h"

#include "Engine/Director/Director.h"
#include "Foundation/Log.h"
#include "Foundation/Values.h"
#include "Logic/Scenes/Scene.h"
#include "Logic/Shortcuts.h"
#include "Logic/WorldBroadcast.h"

#include <cstdio>
#include <utility>

namespace qelvo {

void SceneManager::insert(const std::string& name, std::shared_ptr<Scene> scene) {
    scene->setName(name);
    scene->enterEvent += [this](Scene& entered) {
        sceneEntered(entered);
        client().getWorldBroadcast()->onSceneEnter(entered);
    };
    scene->exitEvent += [this](Scene& exited) {
        sceneExited(exited);
        exited.clearAllUnusedResource();
        client().getWorldBroadcast()->onSceneExit(exited);
    };
    scenes.emplace(name, std::move(scene));
}

bool SceneManager::find(std::shared_ptr<Scene>& scene, const std::string& name) const {
    return copy_from(scenes, name, scene);
}

bool SceneManager::remove(const std::string& name) {
    return scenes.erase(name) > 0;
}
void SceneManager::removeAll() {
    scenes.clear();
}

void SceneManager::switchTo(const std::string& name) {
    std::printf("switch to scene : %s\n", name.c_str());

    std::shared_ptr<Scene> scene;
    if (name == getRunningSceneName() || !find(scene, name))
        return;
    prevSceneName = getRunningSceneName();
    scene->init();
    engine::Director::instance().replaceScene(scene.get());
}

void SceneManager::popToPrevScene() {
    if (!check(!prevSceneName.empty(), {"SceneManager", 105, "popToPrevScene"}))
        return;
    // `switchTo` overwrites `prevSceneName`, so it gets the name as a separate string. Going back
    // from B to A makes it note B as previous; the clearing below removes that, and a second call
    // does not bounce to B.
    switchTo(std::exchange(prevSceneName, {}));
    prevSceneName.clear();
}

bool SceneManager::getRunningScene(std::shared_ptr<Scene>& scene) const {
    const std::string& name = getRunningSceneName();
    return !name.empty() && find(scene, name);
}

const std::string& SceneManager::getRunningSceneName() const {
    // Static because the function returns a reference. It also serves when the running scene is
    // not a `Scene`.
    static const std::string none;
    const auto* running = dynamic_cast<const Scene*>(engine::Director::instance().getRunningScene());
    return running ? running->getName() : none;
}

} // namespace qelvo
