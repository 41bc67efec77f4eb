/*
 * Checks what scenes do when they are entered and left: the time scale of fights, the ways of the
 * switchboard and the use of GPS. Scenes are put into the Client's SceneManager under a name, and
 * a switch is checked after one step.
 */
#include "Engine/Director/Director.h"
#include "Engine/Director/Scheduler.h"
#include "Foundation/Device/Device.h"
#include "Logic/Client.h"
#include "Logic/Scenes/BasecampScene.h"
#include "Logic/Scenes/CommScene.h"
#include "Logic/Scenes/FightScene.h"
#include "Logic/Scenes/SceneManager.h"
#include "Logic/Scenes/WorldScene.h"
#include "Logic/WorldBroadcast.h"
#include "Support/Stage/WindowTest.h"
#include "platform/Map/Gps.h"

#include <gtest/gtest.h>

using namespace qelvo;

namespace {

class GameScenesTest : public WindowTest {
protected:
    ~GameScenesTest() override {
        // The director is shut down before the scenes it may still be running are removed. Both
        // outlive the test.
        engine::Director::instance().shutDown();
        scenes.removeAll();
    }

    void go(const char* name) {
        scenes.switchTo(name);
        step();
        EXPECT_EQ(scenes.getRunningSceneName(), name);
    }

    SceneManager& scenes = Client::getSingleton().sceneManager;
};

struct FakeGps : Gps {
    bool openGps() override { return isOpen = true; }
    // The assignment itself is false, so closing reports true.
    bool closeGps() override { return !(isOpen = false); }
    bool isOpen = false;
};

} // namespace

TEST_F(GameScenesTest, only_fights_run_faster) {
    const auto fight = scenes.insert<FightScene>("fight");
    scenes.insert<BasecampScene>("basecamp");
    const auto timeScale = [] { return engine::Director::instance().scheduler().getTimeScale(); };

    go("fight");
    EXPECT_FLOAT_EQ(timeScale(), 1.5f);
    // Speed 2 gives a scale of 3, so one unit is worth 1.5. A negative speed becomes 0 and stops
    // the time, yet the next scene gets its scale of 1 back.
    fight->setFightSpeed(2);
    EXPECT_FLOAT_EQ(timeScale(), 3);
    fight->setFightSpeed(-1);
    EXPECT_FLOAT_EQ(timeScale(), 0);
    EXPECT_EQ(fight->getFightSpeed(), 0);
    go("basecamp");
    EXPECT_FLOAT_EQ(timeScale(), 1);
}

TEST_F(GameScenesTest, the_switchboard_leads_to_other_scenes_and_back) {
    const auto board = scenes.insert<CommScene>("comm");
    scenes.insert<FightScene>("fight");
    scenes.insert<BasecampScene>("basecamp");
    const std::pair<void (CommScene::*)(), const char*> ways[] = {{&CommScene::switchToComm, "comm"},
        {&CommScene::switchToFight, "fight"}, {&CommScene::switchToBasecamp, "basecamp"}};
    for (const auto& [way, name] : ways) {
        // The last way is called on board while the fight is running, so the switchboard need not
        // be the running scene.
        std::invoke(way, *board);
        step();
        EXPECT_EQ(scenes.getRunningSceneName(), name);
    }
}

TEST_F(GameScenesTest, the_phone_looks_where_it_is_only_while_the_streets_are_seen) {
    const auto gps = std::make_shared<FakeGps>();
    Device& device = *Device::getCurrentDevice();
    device.initGps(gps);
    scenes.insert<WorldScene>("world");
    scenes.insert<BasecampScene>("basecamp");

    go("world");
    EXPECT_TRUE(gps->isOpen);
    device.onEnterBackground();
    EXPECT_FALSE(gps->isOpen);
    device.onEnterForeground();
    EXPECT_TRUE(gps->isOpen);

    go("basecamp");
    EXPECT_FALSE(gps->isOpen);
    // Returning to the foreground opens the GPS again only in the world scene.
    device.onEnterForeground();
    EXPECT_FALSE(gps->isOpen);
    // The device is shared and would otherwise keep the fake.
    device.destroyGps();
}
