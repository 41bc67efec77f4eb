// 2,000 missions: loading them, and what a chapter's map and a section's card ask about them.

#include "Core/Protocols/Messages/Missions/Missions.h"
#include "Engine/Files/Files.h"
#include "Foundation/TextFormat.h"
#include "Logic/Mission/MissionManager.h"
#include "Support/Files/TempDir.h"
#include "Support/Pets.h"

#include <benchmark/benchmark.h>

using namespace qelvo;

namespace {

// Writes mission and phase tables to a temporary directory, records progress for the same
// missions, and times a MissionManager that works on them. A ManyMissions has to exist before
// init() runs, since its constructor puts the directory into the file search. The first benchmark
// times the loading itself, while the other two load once outside the loop and time queries alone.
constexpr int sectionsPerChapter = 10;

/// Tables of so many missions, which go before the game's while this lives.
struct ManyMissions {
    explicit ManyMissions(int count) {
        std::string missions = "mission_id\tchapter_id\tsection_id\tmission_type\tname\n";
        std::string phases = "mission_id\tphase_id\tteam_id\n";
        for (int i = 0; i < count; ++i) {
            // With ten sections to a chapter, i = 25 becomes mission 1025 in chapter 3, section 6.
            const int id = 1000 + i;
            missions += text_format(
                "%d\t%d\t%d\t1\tMission\n", id, 1 + i / sectionsPerChapter, 1 + i % sectionsPerChapter);
            for (int phase = 1; phase <= 3; ++phase)
                phases += text_format("%d\t%d\t%d\n", id, phase, 1050 + phase);
            // Stars cycle through 0 to 3, so the progress holds every count in that range.
            news.add_missions(ResponseMission().set_mission_id(id).set_star(i % 4).set_vp(5));
        }
        files.write("common/settings/mission/mission.txt", missions);
        files.write("common/settings/mission/phase.txt", phases);

        add_up_formulas();
        load_pets();
        // Comes after both tables are written, so whoever searches this directory finds them
        // complete.
        engine::Files::instance().searchFirst(files.path());
    }

    TempDir files;
    ResponseNotificationMissionList news;
};

void load_tables_and_progress(benchmark::State& state) {
    const ManyMissions content(2000);
    for (auto _ : state) {
        // A new manager each round makes init() start from nothing; its destruction is timed too.
        MissionManager missions;
        missions.init();
        missions.processMissionList(content.news);
    }
}
BENCHMARK(load_tables_and_progress)->Unit(benchmark::kMillisecond);

/// Should take as long among 2,000 missions as among 20.
void icons_of_a_chapter(benchmark::State& state) {
    const ManyMissions content(static_cast<int>(state.range(0)));
    MissionManager missions;
    missions.init();
    missions.processMissionList(content.news);

    for (auto _ : state) {
        std::map<int, MissionSummary> summaries;
        // Chapter 2 holds missions 1010 to 1019 with either argument, so only the missions around
        // them grow in number.
        missions.getMissionSummaryInChapter(summaries, 2);
        for (const auto& [sectionId, summary] : summaries)
            benchmark::DoNotOptimize(missions.getMissionID(2, sectionId));
        benchmark::DoNotOptimize(missions.isChapterOpen(102));
    }
}
BENCHMARK(icons_of_a_chapter)->Arg(20)->Arg(2000)->Unit(benchmark::kMicrosecond);

void enemies_of_a_section(benchmark::State& state) {
    const ManyMissions content(2000);
    MissionManager missions;
    missions.init();

    for (auto _ : state) {
        std::vector<MissionPreviewData> enemies;
        // Chapter 150, section 5 is mission 2494, from i = 1494, and its three phases name teams
        // 1051 to 1053.
        missions.getMissionPreviewDatas(enemies, 150, 5);
        benchmark::DoNotOptimize(enemies);
    }
}
BENCHMARK(enemies_of_a_section)->Unit(benchmark::kMicrosecond);

} // namespace

BENCHMARK_MAIN();
