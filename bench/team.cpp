// The character's skills: each of these should take less than 1 ms.

#include "Logic/Managers/Team/CharacterSkillManager.h"
#include "Logic/Managers/Team/StagedSkills.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Team/UISkillTree.h"
#include "Logic/UI/UISystem.h"
#include "Support/Game.h"

#include <benchmark/benchmark.h>

using namespace qelvo;

namespace {

// Keeps one game alive for both benchmarks, since the static is built by the first call and later
// calls do nothing. One benchmark stages a raise, the other redraws an open window.
void start_game() {
    static Game game;
}

void raise_with_all_prerequisites(benchmark::State& state) {
    constexpr int inferno = 308; // needs seven other skills
    start_game();
    for (auto _ : state) {
        // A new stage for each pass: on a used one the seven others would already be raised.
        StagedSkills staged(client().characterSkillManager);
        if (!staged.upgradeSkill(inferno, 1, {.skillPoints = 100, .coins = 100'000, .characterLevel = 25}))
            return state.SkipWithError("the raise was refused");
    }
}
BENCHMARK(raise_with_all_prerequisites)->Unit(benchmark::kMicrosecond);

void refresh_the_tree(benchmark::State& state) {
    start_game();
    auto* tree =
        dynamic_cast<UISkillTree*>(client().uiSystem.openWnd("character_skill")->getMember("skillTree0"));
    for (auto _ : state) {
        // Goes round the series, 1, 2 and so on and back to 1 after the last, so each refresh
        // shows another one.
        tree->setSeriesID(tree->getSeriesID() % CharacterSkillManager::seriesCount + 1);
        tree->updateSkillTree();
    }
}
BENCHMARK(refresh_the_tree)->Unit(benchmark::kMicrosecond);

} // namespace

BENCHMARK_MAIN();
