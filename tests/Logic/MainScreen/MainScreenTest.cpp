/*
 * Builds the stage for the main screen tests and implements the helpers they share. The
 * constructor sizes the screen, loads the tables, gives the player a hero and fixed amounts, then
 * registers both scenes and enters the base camp. The client is a singleton that outlives each
 * fixture, so the destructor takes the scenes out again. The helpers find parts by name, tap them
 * and let time pass until the screen has settled.
 */
#include "MainScreenTest.h"

#include "Core/Npc/NpcModule.h"
#include "Core/Represent/AnimationManager.h"
#include "Core/Represent/ParticleManager.h"
#include "Engine/Director/Director.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Foundation/IO/File/TabFile/TabFile.h"
#include "Logic/Managers/Pets/StrongMananger.h"
#include "Logic/Player/Player.h"
#include "Logic/Scenes/BasecampScene.h"
#include "Logic/Scenes/WorldScene.h"
#include "Logic/UI/Common/NodeTests.h"
#include "Support/Pets.h"
#include "desktop/Driver/FindNode.h"

namespace qelvo {

namespace {

// The checks are not fatal, as this runs within a constructor: a table that can't be read is
// reported and the set-up goes on.
template<class Manager> void load(Manager& manager, const char* path) {
    TabFile table;
    EXPECT_TRUE(table.open(path));
    EXPECT_TRUE(manager.init(table));
}

} // namespace

MainScreenTest::MainScreenTest(float screenWidth) {
    auto& director = engine::Director::instance();
    // Frame and design resolution are equal, so one unit of the design is one pixel of the frame
    // at any width.
    director.setFrameSize({screenWidth, 640});
    director.setDesignResolution({screenWidth, 640}, engine::Director::Fit::showAll);

    add_up_formulas();
    load_pets();
    load(client.animationManager, "client/settings/represent/animations.txt");
    load(client.particleManager, "client/settings/represent/particles.txt");
    // The static variable makes init run once per process, however many fixtures are built. The
    // comma only supplies a value to initialise it with.
    [[maybe_unused]] static const bool once = (client.strongManager.init(), true);

    Player& player = client.player;
    player.getCharacter().setNpc(client.npcModule.createNpc(1, 1, 12, 0));
    player.setPlayerName("小橙子");
    player.getVP().setMaxValue(100);
    player.getVP().setValue(86);
    player.getCP().setMaxValue(30);
    player.getCP().setValue(12);
    player.getCoin().setValue(128'560);
    player.getDiamond().setValue(1'280);

    // Each scene is handed the windows of the test when it is entered. The handlers must be added
    // before go below, or the first entry would miss them.
    const auto takeWindows = [this](Scene& entered) { entered.setUIRootNode(ui.getUIRootNode()); };
    scenes.insert<BasecampScene>("basecamp")->enterEvent += takeWindows;
    scenes.insert<WorldScene>("world")->enterEvent += takeWindows;
    go("basecamp");
}

MainScreenTest::~MainScreenTest() {
    engine::Director::instance().shutDown();
    scenes.removeAll();
}

void MainScreenTest::go(const char* sceneName) {
    scenes.switchTo(sceneName);
    play(0.5f);
    EXPECT_EQ(scenes.getRunningSceneName(), sceneName);
}

engine::Node* MainScreenTest::part(const char* name) {
    return ::desktop::find_node(name);
}

std::string MainScreenTest::textOf(const char* name) {
    // The label must be visible: part<T> dereferences what it finds, and its cast throws
    // std::bad_cast for a node of another type.
    return part<engine::LabelTTF>(name).getString();
}

void MainScreenTest::tapOn(const char* name) {
    engine::Node* node = part(name);
    // A missing part ends only this function. The calling test goes on and fails at its next
    // check.
    ASSERT_TRUE(node) << name;
    tap(world_rect(node).center());
    play(0.5f);
}

} // namespace qelvo
