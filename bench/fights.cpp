// Fights without GL: the game's share of a frame on the fullest field, computing a fight, and playing it
// back. Goals: a frame under 0.5 ms and 100 draw calls; 1,000 fights played back in under a minute, which is
// 60 ms each.

#include "Core/Represent/AnimationManager.h"
#include "Engine/Director/Director.h"
#include "Engine/Rendering/Renderer.h"
#include "Engine/Textures/Textures.h"
#include "Logic/Shortcuts.h"
#include "Support/Stage/FightStage.h"
#include "desktop/Server/World/Fights/Exhibition.h"

#include <benchmark/benchmark.h>

using namespace qelvo;
using namespace qelvo::desktop;

namespace {

constexpr int snowyMap = 9;

/// Twelve pets with auras, particles, buffs and super skills, which last the fifteen rounds.
ResponseFightBody fullest_fight(int seed) {
    FightTeam team{.character = FightCharacter{1, 50, 0, {{310, 5}, {402, 5}}}};
    for (int slot = 0; const int type : {303, 703, 803, 903, 1003, 103})
        team.pets.push_back({type, 50, slot++, 1'000'000});
    return compute_fight({.offense = {team}, .stages = {team}, .souls = FightSouls{0, 100}}, seed).script;
}

void frame_of_the_fullest_field(benchmark::State& state) {
    FightStage stage;
    stage.load(fullest_fight(1), snowyMap);
    stage.controller().enterFight();
    stage.playUntil([&stage] { return stage.controller().currentRound() == 1; });

    for (auto _ : state)
        stage.frame();
    if (stage.controller().isFinished())
        state.SkipWithError("the fight was over too soon");
}
BENCHMARK(frame_of_the_fullest_field)->Iterations(6000)->Unit(benchmark::kMicrosecond);

/// Over whole fights, in which nobody picks up the souls.
void draw_calls_on_the_fullest_field(benchmark::State& state) {
    FightStage stage;
    stage.frameLength = 1.f / 15;
    unsigned most = 0;
    for (int seed = 1; auto _ : state) {
        stage.load(fullest_fight(seed++), snowyMap);
        stage.controller().enterFight();
        stage.frame();
        stage.playUntil([&] {
            most = std::max(most, engine::Director::instance().renderer().getDrawCalls());
            return !stage.isInFightScene();
        });
    }
    state.counters["most draw calls"] = most;
}
BENCHMARK(draw_calls_on_the_fullest_field)->Iterations(3)->Unit(benchmark::kSecond);

void computing_a_fight(benchmark::State& state) {
    const FightStage stage;
    for (int seed = 0; auto _ : state) {
        benchmark::DoNotOptimize(compute_fight(exhibition(seed), seed));
        ++seed;
    }
}
BENCHMARK(computing_a_fight)->Unit(benchmark::kMillisecond);

/// Computed and played at the fastest speed of a replay, at 30 frames a second, without a map.
void play_fights(benchmark::State& state, FightStage& stage) {
    stage.frameLength = 1.f / 30;
    for (int seed = 0; auto _ : state) {
        stage.load(compute_fight(exhibition(seed), seed).script, 0);
        stage.controller().stageBeginEvent += [&stage] { stage.controller().setFightSpeed(9.2f); };
        if (!stage.playThrough())
            state.SkipWithError("a fight hangs");
        ++seed;
    }
}

void a_fight_whose_pictures_are_in_memory(benchmark::State& state) {
    FightStage stage;
    std::vector<AnimationInfo> animations;
    client().animationManager.getAllAnimationInfo(animations);
    std::vector<engine::Ref<engine::Texture>> kept;
    for (const AnimationInfo& animation : animations)
        kept.emplace_back(client().animationManager.getAnimationTexture(animation.id));
    for (const char* sheet : {"client/images/kit.png", "client/images/fights/fights.png"})
        kept.emplace_back(engine::Textures::instance().load(sheet));
    play_fights(state, stage);
}
BENCHMARK(a_fight_whose_pictures_are_in_memory)
    ->Iterations(1000)
    ->Unit(benchmark::kMillisecond)
    ->UseRealTime();

/// As in the game. Here the fight outruns the loader's thread, so it waits for most pictures itself.
void a_fight_that_loads_its_pictures(benchmark::State& state) {
    FightStage stage;
    play_fights(state, stage);
}
BENCHMARK(a_fight_that_loads_its_pictures)->Iterations(50)->Unit(benchmark::kMillisecond)->UseRealTime();

} // namespace

BENCHMARK_MAIN();
