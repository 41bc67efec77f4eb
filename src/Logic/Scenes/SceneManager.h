#pragma once

#include "Foundation/Event.h"
#include "Foundation/FinalClass.h"
#include "Foundation/SharedObject.h"

#include <memory>
#include <string>
#include <unordered_map>

namespace qelvo {

class Scene;

/// The game's scenes by name, and the way from one to the next.
class SceneManager : private virtual FinalClass<SceneManager, true> {
public:
    Event<Scene&> sceneEntered;
    Event<Scene&> sceneExited;

    /// Builds a scene of class T and keeps it. A name that is taken stays with the scene that has it.
    template<class T> std::shared_ptr<T> insert(const std::string& name) {
        auto scene = make_shared_ccobject_with_init<T>();
        insert(name, scene);
        return scene;
    }
    void insert(const std::string& name, std::shared_ptr<Scene> scene);
    /// False, with `scene` unchanged, for an unknown name.
    bool find(std::shared_ptr<Scene>& scene, const std::string& name) const;
    bool remove(const std::string& name);
    void removeAll();

    /// Shows the scene from the next frame on. Does nothing for an unknown one, nor for the running one.
    void switchTo(const std::string& name);
    /// Back to where the latest switch came from. Works once for each switch.
    void popToPrevScene();

    /// False before the first scene runs.
    bool getRunningScene(std::shared_ptr<Scene>& scene) const;
    /// Empty before the first scene runs. A switch counts once it has happened.
    const std::string& getRunningSceneName() const;
    const std::string& getPrevSceneName() const { return prevSceneName; }

private:
    std::unordered_map<std::string, std::shared_ptr<Scene>> scenes;
    std::string prevSceneName;
};

} // namespace qelvo
