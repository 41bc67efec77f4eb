#pragma once

#include "Engine/Nodes/SceneNode.h"
#include "Foundation/Event.h"

#include <functional>
#include <string>

namespace qelvo::engine {
class Sprite;
} // namespace qelvo::engine

namespace qelvo {

/// One of the game's places, such as the login or the base camp. The SceneManager keeps them all by name.
class Scene : public engine::SceneNode {
public:
    /// In this order, with what the scene itself does in between:
    Event<Scene&> enterEvent;
    Event<Scene&> afterEnterEvent;
    Event<Scene&> exitEvent;

    /// Builds the scene, once; every switch to the scene makes sure of it.
    bool init() override;
    /// Takes the scene down, so that the next `init` builds it again. Subclasses first drop what is theirs.
    virtual void destroyAll();

    const std::string& getName() const { return name; }
    void setName(const std::string& newName) { name = newName; }

    /// The splash picture behind everything. Hidden at first.
    void setBackGroundVisible(bool visible);
    void fadeInBackground(float seconds);

    /// Takes the node that holds all windows away from the scene before. Null is fine.
    void setUIRootNode(engine::Node* node);

    /// Runs once, at the scene's next entry.
    void pushEnterSceneEvent(std::function<void()> callback);

    /// Frees the pictures that nothing shows any more.
    void clearAllUnusedResource();

    void onEnter() override;
    void onExit() override;

protected:
    /// What must be there before the scene is seen. Runs at each entry.
    virtual void prepareLoadResources() {}
    virtual void initOnce() {}
    virtual void onEnterScene() {}
    virtual void onExitScene() {}

private:
    std::string name;
    bool onceFlag = false; // the scene is built
    engine::Sprite* background = nullptr;
    Event<> enterSceneEvent;
};

} // namespace qelvo
