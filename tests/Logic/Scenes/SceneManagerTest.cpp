/*
 * Runs a SceneManager with two scenes whose lifecycle calls append to a shared trace, and compares
 * that trace or the running scene's name with what is expected. A switch is asked for with
 * switchTo and carried out by the next step of the stage, which is why go does both. The trace is
 * global so that scenes and captureless lambdas can write to it; tests clear it before the part
 * they look at.
 */
#include "Logic/Scenes/SceneManager.h"

#include "Engine/Director/Director.h"
#include "Logic/Client.h"
#include "Logic/Scenes/Scene.h"
#include "Logic/WorldBroadcast.h"
#include "Support/Stage/StageTest.h"

#include <gmock/gmock.h>

using namespace qelvo;
using testing::ElementsAre;

namespace {

std::vector<std::string> trace;

struct TracedScene : Scene {
    void log(const char* what) { trace.push_back(getName() + " " + what); }

    void prepareLoadResources() override { log("prepares"); }
    void initOnce() override { trace.push_back("built"); }
    void onEnterScene() override { log("enters"); }
    void onExitScene() override { log("exits"); }
};

class SceneManagerTest : public engine::StageTest {
protected:
    SceneManagerTest() {
        // Cleared before the scenes go in, because insert already builds them and the first test
        // expects both "built" entries.
        trace.clear();
        for (const char* name : {"basecamp", "fight"})
            scenes.insert<TracedScene>(name);
    }
    // A destructor's body runs ahead of its members' destruction, so the director shuts down while
    // the scene manager still exists.
    ~SceneManagerTest() override { engine::Director::instance().shutDown(); }

    void go(const char* name) {
        scenes.switchTo(name);
        step();
    }

    SceneManager scenes;
};

} // namespace

TEST_F(SceneManagerTest, a_switch_runs_through_both_scenes_in_order) {
    EXPECT_THAT(trace, ElementsAre("built", "built"));
    go("basecamp");
    trace.clear();

    std::shared_ptr<Scene> fight;
    ASSERT_TRUE(scenes.find(fight, "fight"));
    fight->pushEnterSceneEvent([] { trace.push_back("once"); });
    fight->enterEvent += [](Scene&) { trace.push_back("enter event"); };
    fight->afterEnterEvent += [](Scene&) { trace.push_back("after enter event"); };
    auto& broadcast = *Client::getSingleton().getWorldBroadcast();
    // The broadcast is reached through the Client singleton and not owned by the fixture, so the
    // listener's number is kept to take it off at the end.
    const int heard =
        broadcast.onSceneExit + [](Scene& scene) { trace.push_back("left " + scene.getName()); };

    scenes.switchTo("fight");
    EXPECT_EQ(scenes.getRunningSceneName(), "basecamp");
    step();
    EXPECT_EQ(scenes.getRunningSceneName(), "fight");
    EXPECT_THAT(trace, ElementsAre("basecamp exits", "left basecamp", "fight prepares", "enter event",
                           "fight enters", "once", "after enter event"));

    go("basecamp");
    trace.clear();
    go("fight");
    EXPECT_THAT(trace, testing::Not(testing::Contains("once")));
    broadcast.onSceneExit.removeEventListener(heard);
}

TEST_F(SceneManagerTest, a_fight_returns_to_where_it_started_once) {
    go("basecamp");
    go("fight");
    // Switching to the running scene must not make fight its own previous scene, and an unknown
    // name must change nothing.
    go("fight");
    go("nowhere");
    EXPECT_EQ(scenes.getRunningSceneName(), "fight");
    EXPECT_EQ(scenes.getPrevSceneName(), "basecamp");

    scenes.popToPrevScene();
    step();
    EXPECT_EQ(scenes.getRunningSceneName(), "basecamp");
    // The first return used up the way back. Had it stored fight as the previous scene, this one
    // would lead there.
    scenes.popToPrevScene();
    step();
    EXPECT_EQ(scenes.getRunningSceneName(), "basecamp");
}

TEST_F(SceneManagerTest, a_scene_taken_down_is_built_again_at_the_next_switch) {
    std::shared_ptr<Scene> fight;
    ASSERT_TRUE(scenes.find(fight, "fight"));
    trace.clear();
    go("fight");
    EXPECT_THAT(trace, testing::Not(testing::Contains("built")));
    go("basecamp");
    fight->destroyAll();
    EXPECT_THAT(fight->getChildren(), testing::IsEmpty());
    go("fight");
    // The trace has run since before the first fight, so the single entry comes from the switch
    // after destroyAll.
    EXPECT_THAT(trace, testing::Contains("built").Times(1));
    fight->setBackGroundVisible(true);
}

TEST_F(SceneManagerTest, a_taken_name_stays_with_its_scene) {
    std::shared_ptr<Scene> first, found;
    ASSERT_TRUE(scenes.find(first, "fight"));
    scenes.insert<TracedScene>("fight");
    ASSERT_TRUE(scenes.find(found, "fight"));
    EXPECT_EQ(found, first);
}

TEST_F(SceneManagerTest, the_windows_move_from_scene_to_scene) {
    const auto windows = make_shared_ccobject<engine::Node>();
    std::shared_ptr<Scene> from, to;
    ASSERT_TRUE(scenes.find(from, "basecamp") && scenes.find(to, "fight"));
    from->setUIRootNode(windows.get());
    to->setUIRootNode(windows.get());
    EXPECT_EQ(windows->getParent(), to.get());
    // Null takes nothing away: the windows stay with the scene that had them last.
    to->setUIRootNode(nullptr);
    EXPECT_EQ(windows->getParent(), to.get());
}
