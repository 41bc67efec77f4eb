/*
 * Starts the whole game in this process and drives it frame by frame from scripted steps. The
 * constructor sets up Java, the clock, storage and the world before it plays the first steps;
 * after that `play` and `playUntil` advance the game through `frame`.
 */
#include "Support/Game.h"
#include "BuildPaths.h"

#include "Engine/Base/Clock.h"
#include "Engine/Director/Director.h"
#include "Engine/Files/Files.h"
#include "Engine/Files/UserStore.h"
#include "Engine/Host/Host.h"
#include "Engine/Rendering/Renderer.h"
#include "Logic/GameMain/GameDelegate.h"
#include "Logic/GameMain/GameMain.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Support/JavaTest.h"
#include "desktop/Application/Overlay.h"
#include "desktop/Driver/SteppedTime.h"
#include "desktop/Driver/Troubles.h"

#include <stdexcept>

namespace qelvo {

Game::Game(const std::string& steps) {
    if (engine::ApplicationDelegate::instance())
        throw std::logic_error("one game for each process: choose one test with --gtest_filter");
    // The home option counts only if this call starts the machine, as `start_java` leaves a
    // running one as it is.
    if (!start_java({"-Dtovik.home=" + home.path()}))
        throw std::runtime_error("the Java side doesn't start");

    // With the clock's own speed at 0, time moves only by the steps that `frame` takes.
    engine::Clock::instance().setSpeed(0);
    ::desktop::fix_chances_and_date(1);
    engine::Director::instance().renderer().setGLEnabled(false);
    engine::UserStore::instance().open(home.path("store.json"));
    engine::host::surface_created(1136, 640, [] {
        ApplicationMain();
        new GameDelegate; // lives as long as the process
    });
    world.introduce(home.path("server"));
    engine::Files::instance().searchFirst(home.path("server"));

    // Steps are tried as the phone's first and as the world's second. This must be set before
    // `play` reads a script with such steps.
    driver.readOthers = [this](const std::string& verb, const ::desktop::Words& words) {
        const ::desktop::Step step = ::desktop::read_phone_step(verb, words, nullptr);
        return step ? step : ::desktop::read_world_step(verb, words, world);
    };
    if (!play(steps))
        throw std::runtime_error("the game didn't come as far as " + steps);
}

// Runs before the members are destroyed, so the world and the home directory still exist during
// the shutdown.
Game::~Game() {
    engine::Director::instance().shutDown();
}

bool Game::play(const std::string& steps) {
    if (!driver.add(::desktop::read_script(steps, SOURCE_DIR "/tours")))
        return false;
    while (driver.beforeFrame(::desktop::stepSeconds) && !driver.isIdle())
        frame();
    // The loop also ends when the driver stops early, and only an idle driver has finished its
    // steps.
    return driver.isIdle();
}

void Game::frame() {
    ::desktop::step_time(&world);
    ::desktop::overlay::follow_scene();
    engine::host::draw_frame();
}

bool Game::playUntil(const std::function<bool()>& done) {
    // `done` is asked before each frame, so no frame runs if it holds already.
    for (int frames = 0; frames < 3600 && !done(); ++frames)
        frame();
    return done();
}

// The player must already be known to the world, as the result of the search is dereferenced.
desktop::Account& Game::account() {
    return *world.find(static_cast<long long>(client().player.getPlayerId()));
}

} // namespace qelvo
