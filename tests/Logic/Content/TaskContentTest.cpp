/*
 * Checks that what the tables say about tasks can be played to its end: each task has a page and
 * steps, each step has somebody who moves it on, and each link of the story's chains leads to a
 * row that exists. The kinds of steps and links are tied here to the tables that their ids come
 * from. A new kind needs an entry in these maps, or its rows are reported.
 */
#include "Content.h"
#include "Logic/Managers/Tasks/TriggerManager.h"
#include "Logic/Task/TaskRecords.h"

#include <map>

using namespace qelvo;

using TaskContent = ContentTest;

TEST_F(TaskContent, every_task_has_a_page_of_its_own_and_steps) {
    // Book and page count together: page 3 may occur in two books, but only once in each.
    std::set<std::pair<int, int>> pages;
    open("task/task").forEach([&pages](const TabRow& row) {
        if (!pages.insert({row.getInt("book_id", 0), row.getInt("page_id", 0)}).second)
            report("task/task", row, "another row has its page");
        if (row.getInts("accomplish_condition_id").empty())
            report("task/task", row, "it has no steps");
    });
}

TEST_F(TaskContent, every_way_to_be_offered_is_known) {
    // An empty cell is among the known ones and therefore allowed. The words must match exactly,
    // so "Daily" would be reported.
    const std::set<std::string> known = {"", "daily", "invitation", "incident"};
    forEachCell({"task/task", "offered"}, [&known](const std::string& offered, const TabRow& row) {
        if (!known.contains(offered))
            report("task/task", row, "offered is '" + offered + "'");
    });
}

// A step that neither the player reports nor the server counts never ends.
TEST_F(TaskContent, every_step_can_be_done) {
    // The words that the column counts may hold for steps that the player doesn't report himself.
    const std::set<std::string> counted = {
        "wins", "floors", "upgrades", "incidents", "arena", "level", "power"};
    // What the player does, and the rows that its `param` names.
    const std::map<int, std::set<std::string>> done = {{TaskProgress::handInCoins, {}},
        {TaskProgress::handInDiamonds, {}}, {TaskProgress::changeAvatar, {}},
        {TaskProgress::handInPets, valuesOf({"task/pet_limit", "id"})},
        {TaskProgress::visitChapter, valuesOf({"task/task_chapter", "chapter_id"})},
        {TaskProgress::seekPerson, valuesOf({"task/seek_person", "id"})},
        {TaskProgress::choice, valuesOf({"task/make_choice", "id"})},
        {TaskProgress::visitMission, valuesOf({"mission/mission", "mission_id"})}};

    open("task/accomplish_condition").forEach([&](const TabRow& row) {
        const std::string type = row.getString("type", ""), counts = row.getString("counts", ""),
                          param = row.getString("param", "");
        // Reports and goes on, so one row can show several faults at once.
        const auto expect = [&row](bool good, const std::string& fault) {
            if (!good)
                report("task/accomplish_condition", row, fault);
        };
        const auto deed = done.find(row.getInt("type", 0));
        // A step belongs to exactly one side. If its type is one of the player's deeds, counts
        // must be empty. Otherwise counts must hold a known word, and an empty cell fails because
        // it isn't among them.
        expect(deed != done.end() ? counts.empty() : counted.contains(counts),
            "type " + type + " doesn't go with counts '" + counts + "'");
        // The test for the end has to come first, as there is no entry to read otherwise. An empty
        // set means that the param of this deed isn't looked up.
        expect(deed == done.end() || deed->second.empty() || deed->second.contains(param),
            "there is no param " + param + " for type " + type);
        // Wins are counted per mission, so a step that counts them has to name at least one.
        expect(counts != "wins" || !row.getInts("task_mission_ids").empty(),
            "task_mission_ids doesn't say where the wins count");
        // A missing number is read as 0 and fails like a written 0.
        expect(row.getInt("dest_progress", 0) > 0, "dest_progress doesn't say how often");
    });
}

TEST_F(TaskContent, chains_of_the_story_play_what_is_there) {
    using Chain = TriggerManager::TriggerInfo;
    // From the type of a plot to the ids that it may name. The same id can be right for one type
    // and wrong for another.
    std::map<int, std::set<std::string>> known = {{Chain::dialogue, valuesOf({"plot/dialog", "dialog_id"})},
        {Chain::movie, valuesOf({"trigger/movies", "id"})},
        {Chain::guide, valuesOf({"guide/guide", "guide_id"})},
        {Chain::prop, valuesOf({"trigger/props", "id"})},
        {Chain::branch, valuesOf({"task/make_choice", "id"})}};
    const std::set<std::string> tasks = valuesOf({"task/task", "id"});
    for (const std::string table :
        {"trigger/trigger_out", "trigger/trigger_mission", "trigger/trigger_progress"})
        forEachCell({table, "plot_id"}, [&](const std::string& plot, const TabRow& row) {
            // For a type that isn't in the map, also for the fallback -1, the brackets add an
            // empty set. It contains nothing, so the row is reported. This is why the map isn't
            // const.
            if (!known[row.getInt("plot_type", -1)].contains(plot))
                report(table, row, "there is no plot " + plot + " of its type");
            // Only the first number of each group is taken for a task and looked up.
            for (const std::vector<int>& task : row.getArrays<int>("task"))
                if (!tasks.contains(std::to_string(task[0])))
                    report(table, row, "there is no task " + std::to_string(task[0]));
        });
}
