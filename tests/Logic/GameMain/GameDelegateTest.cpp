/*
 * Starts the game's delegate against a test stage and checks what it does with window, timers and
 * music. The delegate is called either directly or by the host when a surface is created, and its
 * effects are read from the director, the device and the audio, which outlive it.
 */
#include "Logic/GameMain/GameDelegate.h"

#include "Engine/Audio/Audio.h"
#include "Engine/Director/Director.h"
#include "Engine/Host/Host.h"
#include "Engine/Rendering/Renderer.h"
#include "Foundation/Device/Device.h"
#include "Foundation/Time/Application.h"
#include "Logic/GameMain/GameMain.h"
#include "Support/Stage/StageTest.h"

#include <memory>

using namespace qelvo;
using engine::Director;
using engine::Size;

namespace {

struct GameDelegateTest : engine::StageTest {
    // Runs before the destructor of StageTest, so the renderer drops what belongs to its context
    // while the stage is still there.
    ~GameDelegateTest() override { engine::Renderer::contextLost(); }
};

} // namespace

TEST_F(GameDelegateTest, the_design_size_follows_the_shape_of_the_window) {
    // At 3:2 the design is still 1136 wide, while at 4:3 it becomes 960 by 640, so the change lies
    // between these two shapes.
    const struct {
        Size window, design;
    } cases[] = {
        {{1136, 640}, {1136, 640}},
        {{960, 640}, {1136, 640}},
        {{1024, 768}, {960, 640}},
    };
    GameDelegate game;
    for (const auto& [window, design] : cases) {
        Director::instance().setFrameSize(window);
        EXPECT_TRUE(game.applicationDidFinishLaunching());
        EXPECT_EQ(Director::instance().getWinSize(), design);
    }
}

TEST_F(GameDelegateTest, the_game_starts_once_and_its_timers_run_with_the_frames) {
    std::unique_ptr<GameDelegate> game;
    // The delegate is kept outside the callback because it has to live on after surface_created
    // has returned.
    const auto launch = [&] {
        ApplicationMain();
        game = std::make_unique<GameDelegate>();
    };
    Device& device = *Device::getCurrentDevice();
    ASSERT_TRUE(engine::host::surface_created(1136, 640, launch));
    EXPECT_TRUE(device.isAutoRotate());
    const engine::Node* timers = Director::instance().getNotificationNode();
    ASSERT_TRUE(timers);

    bool rang = false;
    // The timeout is a single frame, and a tenth of a second is enough for it if the frames drive
    // the timers.
    Application::getSingleton().setTimeout(FPS(1), [&] { rang = true; });
    play(0.1f);
    EXPECT_TRUE(rang);

    // Serves as a mark: the first launch has switched this on, so a second start of the game would
    // do it again. The unchanged timer node below shows the same.
    device.setAutoRotate(false);
    device.onInit();
    device.onLaunch();
    ASSERT_TRUE(engine::host::surface_created(1136, 640, launch));
    EXPECT_FALSE(device.isAutoRotate());
    EXPECT_EQ(Director::instance().getNotificationNode(), timers);
}

TEST_F(GameDelegateTest, the_music_waits_while_the_game_is_in_the_background) {
    engine::Audio::use(nullptr);
    engine::Audio::instance().playMusic("music", true);
    GameDelegate game;
    game.applicationDidEnterBackground();
    EXPECT_FALSE(engine::Audio::instance().isMusicPlaying());
    // Nobody calls playMusic again, so the delegate itself must take up the music that it has
    // stopped.
    game.applicationWillEnterForeground();
    EXPECT_TRUE(engine::Audio::instance().isMusicPlaying());
}
