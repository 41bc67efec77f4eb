/*
 * Carries a scene through building, entry, exit and teardown. `init` sets up the base node, a
 * hidden background and whatever `initOnce` adds, and `onceFlag` holds off a second build until
 * `destroyAll` resets it. Entry and exit run the subclass hooks and the events in a fixed order,
 * and callbacks pushed beforehand fire after `onEnterScene`.
 */
#include "Logic/Scenes/Scene.h"

#include "Engine/Actions/Actions.h"
#include "Engine/Drawing/Sprite.h"
#include "Engine/Textures/SpriteFrameCache.h"
#include "Engine/Textures/Textures.h"
#include "Logic/Managers/SoundManager.h"
#include "Logic/Scenes/PortraitBackground.h"
#include "Logic/Shortcuts.h"

#include <utility>

namespace qelvo {

namespace {

constexpr int backgroundZOrder = 10;
constexpr int uiZOrder = 100;
constexpr int fadeTag = 10001000;

} // namespace

bool Scene::init() {
    // The flag is set before the work starts, so a call from within `initOnce` also returns at
    // once.
    if (std::exchange(onceFlag, true))
        return true;
    engine::SceneNode::init();
    background = portrait_background("Default-568h@2x.png", getContentSize());
    background->setVisible(false);
    addChild(background, backgroundZOrder);
    initOnce();
    return true;
}

void Scene::destroyAll() {
    removeAllChildren();
    background = nullptr;
    onceFlag = false;
}

void Scene::setBackGroundVisible(bool visible) {
    background->setVisible(visible);
}

void Scene::fadeInBackground(float seconds) {
    // A fade still under way would go on changing the opacity alongside the new one.
    background->stopActionByTag(fadeTag);
    background->setOpacity(0);
    background->runAction(engine::fade_in(seconds))->setTag(fadeTag);
}

void Scene::setUIRootNode(engine::Node* node) {
    if (!node)
        return;
    // Holds the node while it has no parent, since leaving the old one may release the last other
    // reference.
    const engine::Ref<engine::Node> kept = node;
    node->removeFromParent(false);
    addChild(node, uiZOrder);
}

void Scene::pushEnterSceneEvent(std::function<void()> callback) {
    enterSceneEvent += std::move(callback);
}

void Scene::clearAllUnusedResource() {
    engine::SpriteFrameCache::instance().removeUnused();
    engine::Textures::instance().removeUnused();
}

void Scene::onEnter() {
    engine::SceneNode::onEnter();
    prepareLoadResources();
    enterEvent(*this);
    onEnterScene();
    enterSceneEvent();
    // Emptied after the call, or the callbacks would run again at the next entry.
    enterSceneEvent.removeAllEventListeners();
    afterEnterEvent(*this);
}

void Scene::onExit() {
    engine::SceneNode::onExit();
    onExitScene();
    client().getSoundManager()->clearSoundCache();
    exitEvent(*this);
}

} // namespace qelvo
