// Plays a tour, halts at every screen that it comes to, and counts the frames that allocate while
// nobody touches it: bench_rest [TOUR]. Goal: none but those in which something begins or ends, such as a
// clock's next second or a pet's next pose. So few are expected, and more than one in ten is a miss.

#include "BuildPaths.h"
#include "Engine/Director/Director.h"
#include "Engine/Host/Desktop/OffscreenView.h"
#include "Engine/Host/Host.h"
#include "Engine/Rendering/Renderer.h"
#include "Logic/Fight/FightManager.h"
#include "Logic/Scenes/SceneManager.h"
#include "Logic/Shortcuts.h"
#include "Support/CountAllocations.h"
#include "Support/Game.h"
#include "desktop/Driver/SteppedTime.h"
#include "desktop/Driver/Target.h"

#include <cstdio>
#include <set>

using namespace qelvo;

namespace {

constexpr int framesToSettle = 300, framesCounted = 600;

/// The open windows that haven't been seen in this scene yet, which they now have.
std::string new_windows(std::set<std::string>& seen) {
    const std::string scene = client().sceneManager.getRunningSceneName();
    std::string names;
    for (const std::string& window : ::desktop::open_windows())
        if (seen.insert(scene + ' ' + window).second && window != "network")
            names += ' ' + window;
    return names.empty() ? "" : scene + ':' + names;
}

/// Prints a row. False for a miss.
bool rest(Game& game, const std::string& name) {
    for (int i = 0; i < framesToSettle; ++i)
        game.frame();

    int allocating = 0;
    for (int i = 0; i < framesCounted; ++i) {
        ::desktop::step_time(&game.world);
        const size_t before = allocation_count;
        engine::host::draw_frame();
        allocating += allocation_count != before;
    }
    const bool isGood = allocating <= framesCounted / 10;
    std::fprintf(stderr, "%-44s %3d of %d frames allocate%s %4u draw calls\n", name.c_str(), allocating,
        framesCounted, isGood ? ", " : "! ", engine::Director::instance().renderer().getDrawCalls());
    return isGood;
}

/// Both teams stand on the field, as while the story speaks.
bool rest_in_a_waiting_fight(Game& game) {
    if (!game.play("exhibition 1; scene fight"))
        return false;
    client().getFightManager()->getFightController()->transitHook = [] {};
    return game.play("until fight_scene") && rest(game, "a fight that waits");
}

} // namespace

int main(int count, char** arguments) {
    std::freopen("/dev/null", "w", stdout); // the game's log
    const std::string steps =
        count > 1 ? std::string("play ") + arguments[1] : "play ways/camp; play ways/all_windows";

    Game game("until selectedCell");
    // Islands are hit by their pixels, which takes GL.
    const auto view = engine::OffscreenView::create(1136, 640);
    engine::Director::instance().renderer().setGLEnabled(true);
    engine::Director::instance().renderer().setWindowSeen(false);

    std::set<std::string> seen{"fight fight_scene"}; // a fight that is being played doesn't rest
    bool isGood = true;
    for (const ::desktop::ScriptLine& step : ::desktop::read_script(steps, SOURCE_DIR "/tours")) {
        if (step.text == "restart") // would take another process
            break;
        if (step.text.starts_with("shot ")) // nobody takes pictures here
            continue;
        // Only where the tour waits for something itself, so never with a finger down.
        const bool isWaiting = step.text.starts_with("until ") || step.text.starts_with("wait ");
        if (!game.play(step.text))
            return 2;
        if (const std::string screen = isWaiting ? new_windows(seen) : ""; !screen.empty())
            isGood &= rest(game, screen);
    }
    if (count == 1) {
        isGood &= rest(game, "the island map");
        isGood &= rest_in_a_waiting_fight(game);
    }
    return isGood ? 0 : 1;
}
