// With 500 designations. Limits: 0.1 ms for the fight point under a title, 2 ms for the window's list.

#include "Logic/DesignationSystem/DesignationManager.h"
#include "Logic/DesignationSystem/DesignationModule.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Support/Game.h"

#include <benchmark/benchmark.h>

using namespace qelvo;

namespace {

// Builds a table of 500 titles and the player's progress on them, then times the fight point under
// an equipped title and the sifting of the window's list. Both benchmarks go through
// prepared_manager(), which needs the Game first, then the tables, and last the equipped title.
// The player and the managers are shared through client(), so the second benchmark meets the state
// of the first and loads its titles over it.
constexpr int designationCount = 500;

/// The game's other tables, and titles of which every second is gained.
void load_many_designations() {
    std::string rows =
        "id\tseries_id\tname\ttype\tgrade\tsort_level\tusage_scenario_id\tacquire_condition_ids\t"
        "special_effect_ids\tbase_fight_func\n";
    for (int id = 1; id <= designationCount; ++id) {
        // The sort level jumps about instead of following the id: ids 1, 2 and 3 get 37, 74 and
        // 10.
        rows += text_format(
            "%d\t1\tKeeper of the Lighthouse %d\t%d\t%d\t%d\t1\t101,401\t1,2,6\tdesignation_fight_rare\n", id,
            id, id % 5, id % 3, id * 37 % 101);
        PlayerDesignation own;
        own.setDesigData({id, 0});
        own.setAcquireConditionData({101, 10});
        // Odd ids get 10 for condition 401 and even ids get 0, so only the odd titles fulfil both
        // conditions that their row names.
        own.setAcquireConditionData({401, id % 2 * 10});
        client().player.setDesignationInfo(own);
    }

    DesignationModule::DesignationTabFile tables;
    // Only this table comes from the text above; the others are opened from the game's files, and
    // all must be filled before init() takes them.
    tables.designations.read(rows);
    tables.usageScenarios.open("common/settings/designation/usage_scenario.txt");
    tables.conditions.open("common/settings/designation/designation_condition.txt");
    tables.specialEffects.open("common/settings/designation/special_effect.txt");
    tables.series.open("common/settings/designation/designation_series.txt");
    tables.npcKinds.open("common/settings/designation/designation_npc_kind.txt");
    tables.characters.open("common/settings/character/character.txt");
    client().designationModule.init(tables);
}

DesignationManager& prepared_manager() {
    static Game game;
    load_many_designations();
    // Title 499 is odd and so among the gained ones; 500 wouldn't be.
    client().designationManager.setEquipedDesigID(designationCount - 1);
    return client().designationManager;
}

void fight_point_under_a_title(benchmark::State& state) {
    // A title that adds nothing would leave a fast but meaningless time, so the benchmark reports
    // an error before its loop.
    if (prepared_manager().getEquipedDesigFightPoint() == 0)
        return state.SkipWithError("the title adds nothing");
    for (auto _ : state)
        benchmark::DoNotOptimize(client().player.getFightPoint());
}

void list_of_the_window(benchmark::State& state) {
    const DesignationManager& manager = prepared_manager();
    // The row count shows in the report how long the sifted list was.
    for (auto _ : state)
        state.counters["rows"] = manager.siftDesignation(DESIG_SERIES_PVE, DesignationType::all).size();
}

BENCHMARK(fight_point_under_a_title)->Unit(benchmark::kMicrosecond);
BENCHMARK(list_of_the_window)->Unit(benchmark::kMicrosecond);

} // namespace

BENCHMARK_MAIN();
