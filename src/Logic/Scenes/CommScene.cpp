/*
 * Passes a fixed scene name to the scene manager in each switch method and keeps no state. The
 * fight also needs a place, which is chosen before the switch.
 */
#include "Logic/Scenes/CommScene.h"

#include "Engine/Textures/Textures.h"
#include "Logic/Scenes/FightScene.h"
#include "Logic/Scenes/SceneManager.h"
#include "Logic/Shortcuts.h"

namespace qelvo {

void CommScene::switchToComm() {
    client().sceneManager.switchTo("comm");
}
void CommScene::switchToLoading() {
    client().sceneManager.switchTo("loading");
}
void CommScene::switchToLogin() {
    client().sceneManager.switchTo("login");
}
void CommScene::switchToWorld() {
    client().sceneManager.switchTo("world");
}
void CommScene::switchToBasecamp() {
    client().sceneManager.switchTo("basecamp");
}

void CommScene::switchToFight() {
    std::shared_ptr<Scene> scene;
    client().sceneManager.find(scene, "fight");
    // The cast gives null for an empty pointer and for a scene of another class. Then no map is
    // chosen, but the switch is still requested.
    if (auto* fight = dynamic_cast<FightScene*>(scene.get()))
        fight->setMapInfo(1, false);
    client().sceneManager.switchTo("fight");
}

void CommScene::test() {
    engine::Textures::instance().printReport();
}

} // namespace qelvo
