/*
 * Checks the rules behind tasks without opening a window: how table rows are read, when an offer
 * can be accepted, how progress completes a task, and what maps, missions and the bag show for it.
 * Most tests write a few rows with taskTable, send records with tell() and then question the
 * manager. Loops over cases clear the tasks before each round, so that no state or progress is
 * carried from one case to the next. The two aliases name the same fixture and merely split the
 * tests into two suites.
 */
#include "Logic/Managers/Tasks/TaskBranchManager.h"
#include "TaskTest.h"

using namespace qelvo;
using testing::ElementsAre;
using testing::IsEmpty;

using TaskTables = TaskTest;
using TaskRules = TaskTest;

TEST_F(TaskTables, flags_are_set_by_any_number_but_minus_one_and_descriptions_are_indented) {
    // The text gets eight spaces in front, and the mark [t] turns into eight more.
    taskTable("task", "id|desc\n1|a[t]b\n");
    // A 0 counts as set; an empty cell and -1 don't. For hide the result is turned round: hide 0
    // gives shown false, an empty cell gives true.
    taskTable("task_type", "id|hint_style\n1|0\n2|\n3|-1\n");
    taskTable("accomplish_condition", "id|hide\n1|0\n2|\n");

    const TaskModule& tables = manager.getTaskModule();
    EXPECT_EQ(tables.getTaskInfoById(1).desc, "        a        b");
    EXPECT_TRUE(tables.getTaskTypeById(1).hint_style);
    EXPECT_FALSE(tables.getTaskTypeById(2).hint_style);
    EXPECT_FALSE(tables.getTaskTypeById(3).hint_style);
    EXPECT_FALSE(tables.getTaskProgressById(1).shown);
    EXPECT_TRUE(tables.getTaskProgressById(2).shown);
}

TEST_F(TaskTables, malformed_rows_are_dropped_whole) {
    // Row 1 gives two numbers for a pet where three are needed, and row 2 does so in its second
    // ticket. Either costs the whole row, valid coins included, and the lookup then answers with
    // id -1.
    taskTable(
        "task_reward", "id|coin|certain_pet|tickets\n1|5|101,2\n2|5||1,2,0;1,2\n3|5|101,2,1|1,2,0;1,1,1\n");
    // Chapter 1 names no npc and is dropped. The table has no column for y, so that coordinate of
    // chapter 2 is -1, and its picture is named after the chapter's id.
    taskTable("task_chapter", "chapter_id|npc|posx\n1||7\n2|4|7\n");

    const TaskModule& tables = manager.getTaskModule();
    EXPECT_EQ(tables.getTaskRewardById(1).id, -1);
    EXPECT_EQ(tables.getTaskRewardById(2).id, -1);
    EXPECT_EQ(tables.getTaskRewardById(3).tickets.size(), 2u);

    TaskChapter chapter;
    EXPECT_FALSE(tables.getTaskChapter(1, chapter));
    ASSERT_TRUE(tables.getTaskChapter(2, chapter));
    EXPECT_EQ(chapter.position, (engine::Point{7, -1}));
    EXPECT_THAT(chapter.smallImage, testing::EndsWith("_2.png"));
}

TEST_F(TaskRules, an_offer_is_acceptable_when_its_condition_holds) {
    player.getCoin().setValue(100);
    player.getDiamond().setValue(5);
    player.setPowerPoint(40);
    player.setTotalChargeDiamonds(60);
    // The id serves as the level too, so the pets have levels 11 and 12.
    for (const int id : {11, 12})
        player.getPets().add(client().npcModule.createNpc(id, 101, id, 0), false);
    player.getFollowingPetIds() = {11};
    taskTable("task", "id|accept_condition_id\n1|1\n");
    // Limit 1 asks for two pets of level 11 and finds both. Limit 2 asks for two of level 12 and
    // finds one. Limit 3 names no number and is not met, nor is limit 99, which has no row.
    taskTable("pet_limit", "id|level|num\n1|11|2\n2|12|2\n3||\n");

    // Each text is the type and parameter of condition 1. Type 0 compares the hero's level 9, 3
    // the power of 40, 4 the 100 coins, 5 the 5 diamonds and 6 the 60 charged ones. Having exactly
    // the amount is enough, so most pairs sit on both sides of that border. An empty or negative
    // amount fails.
    const std::pair<const char*, bool> cases[] = {
        {"0|9", true},
        {"0|10", false},
        {"0|", false},
        {"1|0", false},
        {"2|1", true},
        {"2|999999", false},
        {"3|40", true},
        {"3|41", false},
        {"4|100", true},
        {"4|101", false},
        {"4|-1", false},
        {"5|5", true},
        {"5|6", false},
        {"6|60", true},
        {"6|61", false},
        {"7|0", true},
        {"7|1", false},
        {"8|1", true},
        {"8|2", false},
        {"8|3", false},
        {"8|99", false},
        {"9|77,0,0", false},
        {"9|1", false},
    };
    for (const auto& [condition, holds] : cases) {
        taskTable("accept_condition", std::string("id|type|params\n1|") + condition + "\n");
        manager.clearAllTasks();
        tell({offer(1)});
        EXPECT_EQ(task(1).getState(), holds ? TaskState::acceptable : TaskState::unacceptable) << condition;
    }
}

TEST_F(TaskRules, an_accept_time_waives_the_conditions_but_not_the_hours) {
    taskTable("task", "id|accept_condition_id|accept_time_id\n1|1|1\n2|1|2\n");
    // This condition fails by itself, as "1|0" does in the cases above, so only the accept time
    // can make task 1 acceptable. Task 2 differs from it in nothing but its hours.
    taskTable("accept_condition", "id|type|params\n1|1|0\n");
    tell({offer(1).set_accept_time(1), offer(2).set_accept_time(1)});

    EXPECT_EQ(task(1).getState(), TaskState::acceptable);
    EXPECT_EQ(task(2).getState(), TaskState::unacceptable);
}

TEST_F(TaskRules, a_task_completes_with_its_last_step_and_one_without_steps_at_once) {
    taskTable("task", "id|accomplish_condition_id\n1|1,2\n2|\n");
    taskTable("accomplish_condition", "id|type|dest_progress\n1|10|5\n2|13|1\n");
    std::vector<int> completed;
    // The listener ignores the state, so any other change that is reported would show up in the
    // list as well.
    listeners.listen(manager.taskStateChanged, [&](int id, TaskState) { completed.push_back(id); });

    tell({accepted(1, {{1, 2}}), accepted(2)});
    EXPECT_THAT(completed, ElementsAre(2));

    // Step 1 goes from 2 to 5, a gain of 3, and step 2 reaches its goal in the same record. Only
    // both together complete the task.
    tell({accepted(1, {{1, 5}, {2, 1}})});
    EXPECT_THAT(completed, ElementsAre(2, 1));
    EXPECT_EQ(task(1).getProgress(1).addition, 3);
    EXPECT_EQ(task(1).getProgress(2).addition, 0) << "visits show no gain";

    // Makes a task just for showing. It has no steps and so would count as completed at once, but
    // must not report that to the listeners.
    VisibleTask::forDisplay(2, TaskState::performed);
    EXPECT_THAT(completed, ElementsAre(2, 1));
}

TEST_F(TaskRules, records_are_merged_into_the_list) {
    taskTable("task", "id|accept_chapter_id|accomplish_chapter_id|accomplish_condition_id\n"
                      "1|1|2|101\n2|1|2|101\n3|1|2|101\n4|1|2|101\n5|1|2|101\n");
    // Task 99 has no row and is left out. An offer is listed in the chapter that gives it, the
    // finished task 3 in the one that rewards it, and task 2, still under way, in both.
    tell({offer(1), accepted(2), accepted(3, {{101, 1}}), offer(4), offer(99)});
    // The second list doesn't mention tasks 1 to 3, and they stay. Task 4 is closed and goes.
    // Record 5 has no step list at all, not even the empty one that offer() sets, and adds
    // nothing.
    tell({ResponseTask().set_task_id(4).set_closed(true), ResponseTask().set_task_id(5)});

    EXPECT_THAT(ids(manager.getVisibleTasks(1)), ElementsAre(1, 2));
    EXPECT_THAT(ids(manager.getVisibleTasks(2)), ElementsAre(2, 3));
    EXPECT_THAT(ids(manager.getAcceptedTasks()), ElementsAre(2, 3));
}

TEST_F(TaskRules, the_first_open_step_says_what_a_task_shows) {
    taskTable(
        "accomplish_condition", "id|type|param|dest_progress\n1|19|101|1\n2|4|5|1\n3|17|-1|1\n4|17|1|1\n");
    // The order of the steps decides: with "1,2" the first open step gives performed, with "2,1"
    // handIn. Step 3 alone gives performed and turns to choice only with step 4 behind it.
    const std::pair<const char*, TaskState> cases[] = {{"1,2", TaskState::performed},
        {"2,1", TaskState::handIn}, {"3,4", TaskState::choice}, {"3", TaskState::performed},
        {"1,4", TaskState::performed}};

    for (const auto& [steps, shown] : cases) {
        taskTable("task", std::string("id|accomplish_condition_id\n1|") + steps + "\n");
        manager.clearAllTasks();
        tell({accepted(1)});
        EXPECT_EQ(task(1).getDisplayState(), shown) << steps;
    }
    // The last case, shown as performed in a chapter, reads gotoPerformed in this mode. The
    // display state thus depends on the window's mode as well as on the task.
    manager.setTaskPointMode(TaskManager::WindowMode::acceptedTasks);
    EXPECT_EQ(task(1).getDisplayState(), TaskState::gotoPerformed);
}

TEST_F(TaskRules, a_story_hears_of_a_value_when_the_step_has_just_reached_it) {
    // record is what the task list brings, progress what setProgress makes of it afterwards, and
    // value what the story asks about. For type 10, going from 2 to 3 fires value 3, but a record
    // that already stood at 3 doesn't, and a jump from 0 to 3 doesn't fire the 2 it passed. For
    // type 18, -1 fires while the record is short of the goal.
    constexpr struct {
        int type;
        const char* hide;
        int record, progress, value;
        bool fires;
    } cases[] = {
        // The goal is 3.
        {8, "", 0, 0, 0, true},
        {8, "", 0, 3, 2, true},
        {14, "", 2, 3, 2, false},
        {14, "", 0, 1, 2, false},
        {10, "", 2, 2, 2, true},
        {10, "", 2, 3, 3, true},
        {10, "", 3, 3, 3, false},
        {19, "1", 3, 3, 3, true},
        {10, "", 0, 3, 2, false},
        {13, "1", 3, 3, 3, false},
        {15, "", 2, 3, 3, true},
        {18, "", 0, 1, 1, false},
        {18, "", 1, 1, -1, true},
        {18, "", 2, 3, -1, true},
        {18, "", 3, 3, -1, false},
        {17, "", 0, 0, 0, true},
        {17, "", 0, 3, 2, true},
        {17, "", 0, 3, 1, false},
        {17, "", 3, 3, 2, false},
    };
    // Task 40 has chosen 2 in step 1. So the finished steps of type 17 below fire for value 2 and
    // not for 1.
    manager.getBranchManager().setChoice(40, 1, 2);
    taskTable("task", "id|accomplish_condition_id\n40|1\n");

    for (const auto& each : cases) {
        taskTable("accomplish_condition",
            text_format("id|type|hide|dest_progress\n1|%d|%s|3\n", each.type, each.hide));
        manager.clearAllTasks();
        manager.setAllVisibleTasks({accepted(40, {{1, each.record}})}, true);
        manager.setProgress(40, 1, each.progress, false);
        // The pointer difference prints the index of the case that failed.
        EXPECT_EQ(task(40).checkProgress(1, each.value), each.fires) << &each - cases;
    }
}

TEST_F(TaskRules, a_step_has_been_told_of_once_the_mission_is_over) {
    tell({accepted(1, {{101, 1}})});

    EXPECT_TRUE(manager.chekTaskProgress(1, 101, 1));
    // Asking twice shows that the question itself uses nothing up. It takes
    // clearRecordAfterMission() to end it, although the progress stays at 1.
    EXPECT_TRUE(manager.chekTaskProgress(1, 101, 1));
    manager.clearRecordAfterMission();
    EXPECT_FALSE(manager.chekTaskProgress(1, 101, 1));
}

TEST_F(TaskRules, a_mission_serves_the_step_that_owns_it_before_those_that_only_name_it) {
    // Step 1 merely names mission 101, while step 4 has it among its exclusive ones, so task 2
    // wins although task 1 comes first. Step 2 is hidden and step 3 done, which leaves nothing for
    // missions 102 and 103.
    taskTable("task", "id|name|accomplish_condition_id\n1|Named|1\n2|Owner|2,3,4\n3|Later|5\n");
    taskTable("accomplish_condition",
        "id|dest_progress|hide|task_mission_ids|exclusive_mission_ids|change_fight_team_ids\n"
        "1|1||101\n2|1|1|102\n3|1||103\n4|1|||101,104|1\n5|1|||104,105|1,1\n");
    tell({accepted(1), accepted(2, {{3, 1}}), accepted(3)});

    std::vector<TaskProgress> steps;
    int stepId = -1, taskId = -1;
    ASSERT_TRUE(manager.getTaskProgressOfMission(101, steps, stepId, taskId));
    EXPECT_EQ(std::pair(taskId, stepId), std::pair(2, 4));
    EXPECT_EQ(steps.size(), 2u) << "done ones too, but no hidden one";
    EXPECT_FALSE(manager.getTaskProgressOfMission(102, steps, stepId, taskId));
    EXPECT_FALSE(manager.getTaskProgressOfMission(103, steps, stepId, taskId));

    // Lists of different lengths end the search for enemies, but not that for a map.
    std::vector<int> teams;
    int map = -1;
    // Step 4 lists two missions but one team, so the search for 104 stops there, even though step
    // 5 would pair it with a team. Mission 105 is found in step 5, where both lists have two
    // entries.
    EXPECT_FALSE(manager.getTeamId(104, teams));
    EXPECT_TRUE(manager.getMapId(104, map));
    EXPECT_TRUE(manager.getTeamId(105, teams));
    EXPECT_THAT(teams, ElementsAre(9001));
}

TEST_F(TaskRules, a_pet_limit_asks_for_all_that_it_names) {
    // The arguments are id, kind and level. The empty entry at the end must be passed over by
    // every limit.
    const TaskManager::Pets pets{client().npcModule.createNpc(1, 101, 5, 0),
        client().npcModule.createNpc(2, 302, 20, 0), client().npcModule.createNpc(3, 2001, 1, 0), nullptr};
    player.getFollowingPetIds() = {2};
    const std::pair<const char*, std::vector<long long>> cases[] = {{"level|6", {2}},
        {"npc_type_id|101", {1}}, {"camp|2", {2}}, {"profession|2", {1, 3}}, {"star_level|1", {1, 3}},
        {"evolve_level|2", {2}}, {"pet_type|1,2", {3}}, {"kind|@Str{KIND_COMMON}", {1, 2}}};

    TaskManager::Pets out;
    for (const auto& [cell, fitting] : cases) {
        // The part before the bar becomes the column and the part after it the value, so a table
        // holds one limit at a time. The 4 under num comes back as the number of pets asked for,
        // however few fit.
        const std::string both = cell;
        const size_t bar = both.find('|');
        taskTable("pet_limit", "id|num|" + both.substr(0, bar) + "\n1|4" + both.substr(bar) + "\n");
        EXPECT_EQ(manager.petLimitFilter(1, pets, out, false), 4);
        std::vector<long long> found;
        for (const auto& pet : out)
            found.push_back(pet->id);
        EXPECT_EQ(found, fitting) << cell;
    }

    // An unknown limit gives -1 and leaves out as the last case filled it, with pets 1 and 2. The
    // next call replaces the list and, with true, drops pet 2, which follows the hero.
    EXPECT_EQ(manager.petLimitFilter(9, pets, out, false), -1);
    EXPECT_EQ(out.size(), 2u);
    manager.petLimitFilter(1, pets, out, true);
    EXPECT_EQ(out.size(), 1u) << "without the one in the team";
}

TEST_F(TaskRules, the_most_pressing_mark_wins_and_bubbles_stay_off_the_islands) {
    // Task 2 hides its mark from level 9 on, which the hero has, and so gets noMark; task 1 does
    // so only from 10. Book 3 makes an offer a daily one. Task 4 has no steps and is finished as
    // soon as it is accepted.
    taskTable("task",
        "id|accept_chapter_id|accomplish_chapter_id|min_level_to_hide|book_id|difficulty_id|accomplish_"
        "condition_id\n"
        "1|11|11|10|1\n2|12|12|9|1\n3|13|13||3\n4|14|13||1||\n5|15|15||1|2|1,2\n6|15|15||1|1|3,4,5\n");
    taskTable("accomplish_condition",
        "id|type|param|dest_progress|hide|task_mission_ids\n"
        "1|10||1||101,102\n2|10||1|1|103\n3|10||1||102\n4|19|201|1\n5|11|16|1\n");
    tell({offer(1), offer(2), offer(3), accepted(5), accepted(6)});

    EXPECT_EQ(manager.getChapterHintState(11), HintState::accept);
    EXPECT_EQ(manager.getChapterHintState(12), HintState::noMark);
    EXPECT_EQ(manager.getChapterHintState(13), HintState::acceptDaily);
    EXPECT_EQ(manager.getChapterHintState(16), HintState::finished);
    EXPECT_EQ(manager.getMissionHintState(101), HintState::elite);
    // Tasks 5 and 6 both lead to mission 102; the fight of task 6 outranks the elite one of task
    // 5. Mission 103 belongs to a hidden step and shows nothing.
    EXPECT_EQ(manager.getMissionHintState(102), HintState::fight);
    EXPECT_EQ(manager.getMissionHintState(103), HintState::none);
    EXPECT_EQ(manager.getIslandHintState(2), HintState::visit);
    // Island 12 is missing because its only hint is noMark.
    EXPECT_THAT(manager.getIslandsWithHint(), ElementsAre(1, 2, 11, 13, 16));

    // Chapter 13 now has a daily offer and a finished task, and the finished one wins.
    tell({accepted(4)});
    EXPECT_EQ(manager.getChapterHintState(13), HintState::finished);
}

TEST_F(TaskRules, the_bag_lists_gains_first_and_after_a_fight_only_once) {
    const auto texts = [this](bool inMission, int chapter) {
        std::vector<std::string> list;
        for (const auto& row : manager.getBagCellInfo(inMission, chapter))
            list.push_back(row.text + row.stateText + (row.addition ? " +" : ""));
        return list;
    };
    tell({accepted(4), accepted(22), accepted(1, {{101, 1}}), accepted(21)});
    // A second record is needed for a gain: step 2101 goes from 0 to 1, which moves task 21 to the
    // top with its plus sign.
    tell({accepted(21, {{2101, 1}})});

    EXPECT_THAT(
        texts(false, -1), ElementsAre("Beach Patrol", "Beach or meadow wins(1/2) +", "Footprints in the Sand",
                              "Reward at Maple's House", "Thief in the Wood", "Catch the thief(0/1)",
                              "Bridge Watch", "Win on Cinder Bridge(0/1)"));
    EXPECT_THAT(texts(false, 2), ElementsAre("Bridge Watch", "Win on Cinder Bridge(0/1)"));
    EXPECT_THAT(texts(false, 3), IsEmpty());
    // The order of these two calls matters. The first shows the gain of task 21 together with the
    // finished task 1, four rows in all, and uses the gain up. The second has only the finished
    // task left.
    EXPECT_EQ(texts(true, -1).size(), 4u);
    EXPECT_THAT(texts(true, -1), ElementsAre("Footprints in the Sand", "Reward at Maple's House"));
}
