#include "Content.h"
#include "Logic/Managers/Tasks/TriggerManager.h"
#include "Logic/Task/TaskRecords.h"

#include <map>

using namespace qelvo;

using TaskContent = ContentTest;

TEST_F(TaskContent, every_page_of_a_book_belongs_to_one_task) {
    std::set<std::pair<int, int>> pages;
    open("task/task").forEach([&pages](const TabRow& row) {
        if (!pages.insert({row.getInt("book_id", 0), row.getInt("page_id", 0)}).second)
            report("task/task", row, "another row has its page");
    });
}

TEST_F(TaskContent, every_way_to_be_offered_is_known) {
    const std::set<std::string> known = {"", "daily", "invitation", "incident"};
    forEachCell({"task/task", "offered"}, [&known](const std::string& offered, const TabRow& row) {
        if (!known.contains(offered))
            report("task/task", row, "offered is '" + offered + "'");
    });
}

// A step that neither the player reports nor the server counts never ends.
TEST_F(TaskContent, every_step_can_be_done) {
    const std::set<std::string> counted = {
        "wins", "floors", "upgrades", "incidents", "arena", "level", "power"};
    const std::set<int> reported = {TaskProgress::handInCoins, TaskProgress::handInDiamonds,
        TaskProgress::handInPets, TaskProgress::visitChapter, TaskProgress::seekPerson, TaskProgress::choice,
        TaskProgress::visitMission, TaskProgress::changeAvatar};
    forEachCell({"task/accomplish_condition", "counts"}, [&](const std::string& counts, const TabRow& row) {
        const int type = row.getInt("type", 0);
        if (reported.contains(type) ? !counts.empty() : !counted.contains(counts))
            report("task/accomplish_condition", row,
                "type " + std::to_string(type) + " doesn't go with counts '" + counts + "'");
        else if (counts == "wins" && row.getInts("task_mission_ids").empty())
            report("task/accomplish_condition", row, "task_mission_ids doesn't say where the wins count");
    });
}

TEST_F(TaskContent, chains_of_the_story_play_what_is_there) {
    using Chain = TriggerManager::TriggerInfo;
    std::map<int, std::set<std::string>> known = {{Chain::dialogue, valuesOf({"plot/dialog", "dialog_id"})},
        {Chain::movie, valuesOf({"trigger/movies", "id"})},
        {Chain::guide, valuesOf({"guide/guide", "guide_id"})},
        {Chain::prop, valuesOf({"trigger/props", "id"})},
        {Chain::branch, valuesOf({"task/make_choice", "id"})}};
    const std::set<std::string> tasks = valuesOf({"task/task", "id"});
    for (const std::string table :
        {"trigger/trigger_out", "trigger/trigger_mission", "trigger/trigger_progress"})
        forEachCell({table, "plot_id"}, [&](const std::string& plot, const TabRow& row) {
            if (!known[row.getInt("plot_type", -1)].contains(plot))
                report(table, row, "there is no plot " + plot + " of its type");
            for (const std::vector<int>& task : row.getArrays<int>("task"))
                if (!tasks.contains(std::to_string(task[0])))
                    report(table, row, "there is no task " + std::to_string(task[0]));
        });
}
