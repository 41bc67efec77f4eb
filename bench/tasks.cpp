// 5,000 tasks in the table and 200 visible. Limits: a change of the list with its marks and rows 2 ms,
// opening the task window 16 ms.

#include "Core/Protocols/Messages/Tasks/Tasks.h"
#include "Engine/Files/Files.h"
#include "Logic/Managers/Tasks/TaskManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/Task/TaskModule.h"
#include "Logic/UI/UISystem.h"
#include "Support/Game.h"

#include <benchmark/benchmark.h>

using namespace qelvo;

namespace {

constexpr int inTable = 5000, visible = 200;

/// Half of the visible tasks are under way, with two steps each; the others ask for fight points and pets.
struct ManyTasks {
    ManyTasks() {
        std::string table =
            "id\tbook_id\tpage_id\tdifficulty_id\taccept_chapter_id\taccomplish_chapter_id\t"
            "accept_condition_id\taccomplish_condition_id\taccomplish_reward_id\tname\tdesc\n";
        for (int id = 1; id <= inTable; ++id)
            table += text_format(
                "%d\t%d\t%d\t1\t1\t1\t4,6\t2101,301\t4\tTask %d\tSomething to do.\n", id, 1 + id % 3, id, id);
        files.write("common/settings/task/task.txt", table);
        engine::Files::instance().searchFirst(files.path());
        client().taskManager.getTaskModule().init();
        client().taskManager.clearAllTasks();

        for (int id = 1; id <= visible; ++id)
            news.push_back(
                ResponseTask()
                    .set_task_id(id * 20)
                    .set_accepted(id % 2 == 0)
                    .set_task_steps({ResponseTaskSteps().set_task_step_id(2101).set_task_step_progress(1)}));
        client().taskManager.setAllVisibleTasks(news, false);
    }

    Game game;
    TempDir files;
    std::vector<ResponseTask> news;
};

ManyTasks& many_tasks() {
    static ManyTasks tasks;
    return tasks;
}

void change_of_the_list(benchmark::State& state) {
    const ManyTasks& tasks = many_tasks();
    for (auto _ : state)
        client().taskManager.setAllVisibleTasks(tasks.news, false);
}
BENCHMARK(change_of_the_list)->Unit(benchmark::kMillisecond);

void opening_the_window(benchmark::State& state) {
    many_tasks();
    client().taskManager.setTaskPointChapterId(1);
    for (auto _ : state) {
        client().uiSystem.openWnd("tasks");
        client().uiSystem.closeWnd("tasks");
        many_tasks().game.frame(); // in which it is destroyed
    }
}
BENCHMARK(opening_the_window)->Unit(benchmark::kMillisecond);

} // namespace

BENCHMARK_MAIN();
