/// 10,000 frame timers that are due in one tick. The limit is a plain loop over as many std::functions.

#include "Engine/Base/Clock.h"
#include "Foundation/Time/Application.h"

#include <benchmark/benchmark.h>

#include <functional>
#include <vector>

using namespace qelvo;

namespace {

// Measures what the application adds to the bare calls when many timers fall due together. The
// plain loop sets the limit; the others run the same number of callbacks through ticks, with the
// clock moved by hand.
constexpr int timers = 10'000;
int calls = 0;

void limit_plain_functions(benchmark::State& state) {
    // The counter gives the callback something to do, and the comparison yields the false that
    // keeps an interval running.
    std::vector<std::function<bool()>> functions(timers, [] { return ++calls == 0; });
    for (auto _ : state) {
        for (const auto& function : functions)
            benchmark::DoNotOptimize(function());
    }
    state.SetItemsProcessed(state.iterations() * timers);
}
BENCHMARK(limit_plain_functions);

void next_frame(Application& application) {
    engine::Clock::instance().advance(0.02);
    application.tick();
}

void intervals_in_one_tick(benchmark::State& state) {
    auto& application = Application::getSingleton();
    // Stops the clock's own movement, so that only next_frame advances it.
    engine::Clock::instance().setSpeed(0);
    bool end = false;
    for (int i = 0; i < timers; ++i)
        application.setInterval(FPS(1), [&end] { return ++calls == 0 || end; });
    // The first tick with the new timers stays outside the measurement.
    next_frame(application);
    for (auto _ : state)
        next_frame(application);
    state.SetItemsProcessed(state.iterations() * timers);
    // The callbacks hold a reference to this local variable, so they must end before the function
    // returns.
    end = true;
    next_frame(application);
}
BENCHMARK(intervals_in_one_tick);

/// Each timer's whole life: started, taken in, run and dropped.
void timeouts_started_and_run(benchmark::State& state) {
    auto& application = Application::getSingleton();
    engine::Clock::instance().setSpeed(0);
    for (auto _ : state) {
        for (int i = 0; i < timers; ++i)
            application.setTimeout(FPS(1), [] { ++calls; });
        next_frame(application);
        next_frame(application);
    }
    state.SetItemsProcessed(state.iterations() * timers);
}
BENCHMARK(timeouts_started_and_run);

} // namespace

BENCHMARK_MAIN();
