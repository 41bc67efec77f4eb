// Frames in which a finger moves a map. Limits: 0.5 ms a frame, and none over 16 ms when tiles come in.

#include "Engine/Director/Director.h"
#include "Engine/Input/TouchDispatcher.h"
#include "Engine/Textures/Textures.h"
#include "Logic/Shortcuts.h"
#include "Logic/WorldBroadcast.h"
#include "Support/Game.h"

#include <benchmark/benchmark.h>
#include <chrono>
#include <cmath>

using namespace qelvo;

namespace {

Game& game() {
    static Game game;
    return game;
}

/// To and fro over all of the map, which has no tiles at first but those that it shows.
void drag_about(benchmark::State& state, engine::Point reach) {
    using Clock = std::chrono::steady_clock;
    constexpr engine::Point start{568, 200};
    engine::Director& director = engine::Director::instance();
    engine::Textures::instance().removeUnused();

    director.touches().began(0, start);
    Clock::duration longest{};
    float time = 0;
    for (auto _ : state) {
        const Clock::time_point before = Clock::now();
        time += 1 / 60.f;
        director.touches().moved(
            0, start + engine::Point{reach.x * std::sin(time), reach.y * std::sin(time * 1.7f)});
        director.step(1 / 60.f);
        longest = std::max(longest, Clock::now() - before);
    }
    director.touches().cancelled(0);
    state.counters["longest_ms"] = std::chrono::duration<double, std::milli>(longest).count();
}

void turning_the_island_map(benchmark::State& state) {
    game();
    drag_about(state, {1200, 0});
}
BENCHMARK(turning_the_island_map)->Unit(benchmark::kMicrosecond)->Iterations(2000);

void dragging_a_chapter_map(benchmark::State& state) {
    Game& playing = game();
    client().getWorldBroadcast()->onGotoMissionChapter(1);
    if (!playing.play("until section:101; wait 4"))
        return state.SkipWithError("the chapter didn't open");
    drag_about(state, {400, 250});
}
BENCHMARK(dragging_a_chapter_map)->Unit(benchmark::kMicrosecond)->Iterations(2000);

} // namespace

BENCHMARK_MAIN();
