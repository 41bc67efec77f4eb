#include "Content.h"
#include "Logic/Task/TaskRecords.h"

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
