// The pet windows with 500 pets in the bag.

#include "Core/Npc/Npc.h"
#include "Core/Protocols/Messages/Pets/Pets.h"
#include "Engine/Base/Counted.h"
#include "Logic/Managers/Pets/PetChanges.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Lists/UITableView.h"
#include "Logic/UI/UISystem.h"
#include "Logic/UI/UIWndBase.h"
#include "Logic/UI/Wnd/Pets/Growth/PetEvolveTableView.h"
#include "Support/CountAllocations.h"
#include "Support/Game.h"

#include <benchmark/benchmark.h>

using namespace qelvo;

namespace {

// Times opening the pet windows, building two pet lists and scrolling the bag, all on one Game
// that is made at the first call and kept until the process ends. Each benchmark begins here,
// which replaces the pets with the same 500, so none depends on what an earlier one left. The pets
// spread over 30 types and levels 1 to 39: i = 14 gives id 16, type 503 and level 15.
Game& with_full_bag() {
    static Game game;
    std::vector<ResponseNpc> pets;
    for (int i = 0; i < 500; ++i)
        pets.push_back(
            ResponseNpc().set_npc_id(2 + i).set_type_id(i % 10 * 100 + 101 + i % 3).set_level(1 + i % 39));
    replace_pets(pets);
    return game;
}

/// The goal is 10 ms.
void open_window(benchmark::State& state, const char* name) {
    Game& game = with_full_bag();
    for (auto _ : state) {
        client().uiSystem.openWnd(name);

        // Closing the window and running a frame stay off the clock, yet must happen each round so
        // that the next openWnd starts with the window closed.
        state.PauseTiming();
        client().uiSystem.closeWnd(name);
        game.frame();
        state.ResumeTiming();
    }
}
// The fixed count of 50 keeps the library from choosing the number of rounds by itself.
BENCHMARK_CAPTURE(open_window, bag, "pet_detail_sale")->Iterations(50)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(open_window, upgrade, "pet_upgrade")->Iterations(50)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(open_window, evolve, "pet_evolve")->Iterations(50)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(open_window, foster, "pet_foster")->Iterations(50)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(open_window, team, "team")->Iterations(50)->Unit(benchmark::kMillisecond);

/// The goal is 2 ms. The bag's own sorts are in pets.cpp.
void list_and_sort(benchmark::State& state, PetList (*list)()) {
    with_full_bag();
    for (auto _ : state)
        benchmark::DoNotOptimize(list());
}
BENCHMARK_CAPTURE(list_and_sort, evolve, list_pets_to_evolve)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(list_and_sort, foster, list_pets_to_foster)->Unit(benchmark::kMillisecond);

/// Through rows that were shown before, which should allocate nothing.
void scroll_the_bag(benchmark::State& state) {
    with_full_bag();
    auto* table =
        dynamic_cast<UITableView*>(client().uiSystem.openWnd("pet_detail_sale")->getMember("tabviewPets"));
    const float rowHeight = table->getCellSize().height;
    int row = 0;
    const auto scrollOn = [&] {
        // The first rows are left out: the chosen one starts its glow whenever it comes into view.
        row = (row + 1) % 400;
        // The extra half row stops the view between two rows. Offsets run from 5.5 rows at row 0
        // to 404.5 at row 399, then jump back.
        table->setContentOffset(table->minContainerOffset() + engine::Point{0, rowHeight * (5.5f + row)});
        // No frame runs in these loops, so the pool is emptied by hand; otherwise autoreleased
        // objects would pile up from step to step.
        engine::empty_autorelease_pool();
    };
    // 4,000 steps are ten full rounds of the 400 positions, so each has been shown before counting
    // starts, and row is back at 0.
    for (int i = 0; i < 4000; ++i)
        scrollOn();

    const size_t before = allocation_count;
    for (auto _ : state)
        scrollOn();
    // kAvgIterations divides the total by the number of rounds, so the report shows allocations
    // per scroll step.
    state.counters["allocations"] = {
        static_cast<double>(allocation_count - before), benchmark::Counter::kAvgIterations};
    client().uiSystem.closeWnd("pet_detail_sale");
}
BENCHMARK(scroll_the_bag)->Unit(benchmark::kMicrosecond);

} // namespace

BENCHMARK_MAIN();
