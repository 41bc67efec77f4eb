/*
 * Measures what the action system costs per pass and sets it against a plain loop that writes the
 * same three values to the same number of nodes. Building the nodes and starting the long actions
 * happen before the timed loops, so those two benchmarks time only the stepping or the writing. A
 * last benchmark times the opposite case, in which short sequences start, run out and are released
 * within each pass.
 */
#include "Engine/Actions/Actions.h"
#include "Engine/Actions/ActionManager.h"
#include "Engine/Nodes/ColorNode.h"

#include <benchmark/benchmark.h>

using namespace qelvo::engine;

namespace {

using Nodes = std::vector<Ref<ColorNode>>;

Nodes make_nodes() {
    Nodes nodes;
    for (int i = 0; i < 5000; ++i) {
        nodes.push_back(Ref<ColorNode>::adopt(new ColorNode));
        nodes.back()->resume();
    }
    return nodes;
}

/// 5,000 nodes that each move, turn and fade; the time is that of one pass.
void step_three_actions_each(benchmark::State& state, IntervalAction* (*shape)(IntervalAction*)) {
    // Declared before the manager and so destroyed after it, as the manager is handed only raw
    // pointers to the nodes.
    const Nodes nodes = make_nodes();
    ActionManager manager;
    // At 1/60 s a step, 1e6 s last for 60 million steps, so no action ends while it is timed.
    for (const auto& node : nodes)
        for (IntervalAction* action : {move_by(1e6f, {100, 0}), rotate_by(1e6f, 360), fade_to(1e6f, 0)})
            manager.add(shape(action), node.get(), false);
    empty_autorelease_pool();
    for (auto _ : state)
        manager.step(1 / 60.f);
}

/// The limit: the same changes made by a plain loop.
void set_three_values_each(benchmark::State& state) {
    const Nodes nodes = make_nodes();
    float value = 0;
    for (auto _ : state) {
        value += 0.01f;
        for (const auto& node : nodes) {
            node->setPosition({value, 0});
            node->setRotation(value);
            node->setOpacity(static_cast<uint8_t>(value));
        }
    }
}

IntervalAction* plain(IntervalAction* action) {
    return action;
}
// Puts an ease, a sequence and an endless repeat around the action, so the difference from `plain`
// is the price of these layers.
IntervalAction* eased_for_ever(IntervalAction* action) {
    return repeat_forever(sequence({ease_in(action, 2)}));
}

BENCHMARK(set_three_values_each)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(step_three_actions_each, plain, plain)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(step_three_actions_each, eased_for_ever, eased_for_ever)->Unit(benchmark::kMicrosecond);

/// What a window does all the time: 1,000 nodes start a short sequence and finish it.
void start_and_finish(benchmark::State& state) {
    const Nodes nodes = make_nodes();
    ActionManager manager;
    for (auto _ : state) {
        for (size_t i = 0; i < 1000; ++i)
            manager.add(sequence({delay(0.1f), move_by(0.1f, {1, 0}), call({})}), nodes[i].get(), false);
        // Four steps of 0.1 s are twice the 0.2 s that a sequence lasts, so all are over before
        // the next pass starts new ones on the same nodes.
        for (int i = 0; i < 4; ++i)
            manager.step(0.1f);
        empty_autorelease_pool();
    }
}
BENCHMARK(start_and_finish)->Unit(benchmark::kMicrosecond);

} // namespace

BENCHMARK_MAIN();
