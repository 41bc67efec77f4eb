/*
 * Checks how tasks are accepted, pushed, committed and given up when the server refuses, loses
 * replies or sends no news. Tests call TaskManager directly, then wait for a toast or for a state
 * that the client reaches after its next sync. The server's account and the client's player are
 * separate, so a change to the account is seen by the client only once it has been told. A last
 * test walks through the tables and checks that tasks and dialogues refer only to entries that
 * exist.
 */
#include "Core/Npc/NpcSetting.h"
#include "Core/Protocols/Messages/Tasks/Tasks.h"
#include "Engine/Files/Files.h"
#include "Logic/Managers/Tasks/PlotManager.h"
#include "Logic/Managers/Tasks/TaskManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/Task/TaskModule.h"
#include "Logic/Task/VisibleTask.h"
#include "Support/Game.h"
#include "Support/ServerTalk.h"
#include "desktop/Server/World/Tasks/TaskBook.h"

#include <gtest/gtest.h>

using namespace qelvo;

namespace {

// The step ids begin with the id of their task: 601 to 603 are steps of task 6.
constexpr int captainsPrice = 6, coins = 601, diamonds = 602, pet = 603;
constexpr int theFlame = 7;

TaskManager& tasks() {
    return client().taskManager;
}

/// A veteran who has this task under way.
struct GameWithTask : Game {
    explicit GameWithTask(int taskId) {
        // Indexing is enough to create the entry on the server's side. The client learns of it by
        // a sync, which the skipped time allows for.
        account().record<qelvo::desktop::TaskRecord>().accepted[taskId];
        // EXPECT is used because ASSERT returns from the function, which a constructor does not
        // allow. A test therefore goes on even if the task never got under way.
        EXPECT_TRUE(play("skip 60") && playUntil([taskId] { return tasks().isTaskGoing(taskId, false); }));
    }

    // True when the toast with this key appears, so each call both sends the step and checks the
    // reason given.
    bool refuses(int stepId, std::vector<long long> pets, const std::string& key) {
        tasks().pushTaskStep(captainsPrice, stepId, std::move(pets), -1);
        return play("toast @" + key);
    }
};

} // namespace

TEST(TaskRequests, a_refused_step_tells_why_and_costs_nothing) {
    GameWithTask game(captainsPrice);
    qelvo::desktop::Account& account = game.account();
    // Too little for either price. The coins are compared again at the end, to show that no
    // refused step took anything.
    account.coin = 299;
    account.diamond = 4;
    const long long tooRare = account.addPet(901, 1).id;

    EXPECT_TRUE(game.refuses(coins, {}, "TASK_NO_ENOUGH_COIN"));
    EXPECT_TRUE(game.refuses(diamonds, {}, "TASK_NO_ENOUGH_DIAMOND"));
    // The first pet of the team follows the player, so it can't be given away. The last check
    // makes sure that it still follows.
    EXPECT_TRUE(game.refuses(pet, {account.team[0]}, "TASK_PET_IS_FOLLOWING"));
    EXPECT_TRUE(game.refuses(pet, {987654}, "TASK_PET_NOT_EXIST"));
    EXPECT_TRUE(game.refuses(pet, {tooRare}, "TASK_PET_NOT_FIT"));
    EXPECT_TRUE(game.refuses(101, {}, "TASK_CLOSED"));
    EXPECT_EQ(account.coin, 299);
    EXPECT_TRUE(client().player.getFollowingPets()[0]);
}

TEST(TaskRequests, a_step_that_the_server_has_as_done_is_done) {
    GameWithTask game(captainsPrice);
    // Code 3 is treated as success: the server has the step already, so the client marks it done
    // instead of complaining.
    answer_with(game, "/task/step_push", R"({"ret": 3})");

    tasks().pushTaskStep(captainsPrice, coins, {}, -1);
    EXPECT_TRUE(
        game.playUntil([] { return tasks().getVisibleTask(captainsPrice)->getProgress(coins).isDone(); }));
}

TEST(TaskRequests, a_refusal_brings_the_list_up_to_date) {
    Game game;
    // Puts a task into the client's list that the server does not offer. The refusal makes the
    // client fetch the list anew, and the task disappears.
    tasks().setAllVisibleTasks({ResponseTask().set_task_id(1).set_task_steps({})}, false);

    tasks().acceptTask(1);
    EXPECT_TRUE(game.play("toast @TASK_ACCEPT_FAILE"));
    EXPECT_TRUE(game.playUntil([] { return !tasks().getVisibleTask(1); }));
    tasks().giveUpTask(1);
    EXPECT_TRUE(game.play("toast @TASK_GIVE_UP_FAILE"));
    tasks().commitTask(22);
    EXPECT_TRUE(game.play("toast @TASK_COMMIT_FAILE"));
}

TEST(TaskRequests, only_pets_fill_the_bag_that_stops_a_commit) {
    Game game;
    // A reference to the setting itself, so changing room changes the limit at once.
    int& room = NpcSetting::getSingleton().max_pet_num;
    // getAll also holds materials, which size leaves out. Without any in the bag the test could
    // not tell the two counts apart.
    ASSERT_GT(std::ssize(client().player.getPets().getAll()), client().player.getPets().size())
        << "materials";

    // The bag is now exactly full of pets. One place more, and the same commit goes through
    // although the materials are still there.
    room = client().player.getPets().size();
    tasks().commitTask(13);
    EXPECT_TRUE(game.play("toast @TASK_PET_FULL_COMMIT"));
    ++room;
    tasks().commitTask(13);
    EXPECT_TRUE(game.play("toast @TASK_COMMIT_SUCCESS"));
}

TEST(TaskRequests, a_committed_task_leaves_marks_and_bag_although_no_news_closes_it) {
    Game game;
    // The canned reply agrees but brings no notification, so the client has to take the finished
    // task off the island's hint by itself.
    answer_with(game, "/task/commit", R"({"ret": 0})");
    ASSERT_EQ(tasks().getIslandHintState(1), HintState::finished);

    tasks().commitTask(13);
    EXPECT_TRUE(game.play("toast @TASK_COMMIT_SUCCESS; no star_pet_award"));
    EXPECT_EQ(tasks().getIslandHintState(1), HintState::accept);
}

TEST(TaskRequests, a_refused_answer_tells_why_and_the_question_is_not_asked_again) {
    GameWithTask game(theFlame);
    answer_with(game, "/task/step_push", R"({"ret": 9})");
    tasks().getVisibleTask(theFlame)->activeChoice();
    // The two seconds at the end give the question time to open again, which it must not do.
    EXPECT_TRUE(game.play("until incident_select; tap onSelectBtnClicked#2; toast @TASK_INVALID_CHOICE; "
                          "gone incident_select; wait 2; no incident_select"));
}

TEST(TaskRequests, an_answer_whose_reply_was_lost_still_gets_its_dialogue) {
    GameWithTask game(theFlame);
    tasks().getVisibleTask(theFlame)->activeChoice();
    // The answer goes out, but its reply is an error. The choice closes without a dialogue, which
    // follows only when the server is well and the client has caught up.
    ASSERT_TRUE(game.play("until incident_select; server status 500; tap onSelectBtnClicked#2; "
                          "gone incident_select; wait 2; no incident_select; no plot_dialog"));
    EXPECT_TRUE(game.play("server well; until \"no warmer place\""));
}

TEST(TaskRequests, the_story_hears_once_of_a_task_however_often_replies_are_lost) {
    constexpr int beachPatrol = 21;
    Game game("play ways/camp; open tasks");
    int told = 0;
    Subscriptions listeners;
    listeners.listen(tasks().taskStateChanged,
        [&told](int id, TaskState state) { told += id == beachPatrol && state == TaskState::performed; });

    for (const char* trouble : {"server cut", "server deaf"}) {
        SCOPED_TRACE(trouble);
        told = 0;
        ASSERT_TRUE(game.play(trouble));
        for (int lost = 0; lost < 2; ++lost) {
            tasks().acceptTask(beachPatrol);
            ASSERT_TRUE(game.play("answer 0"));
        }
        ASSERT_TRUE(game.play("server well"));
        tasks().acceptTask(beachPatrol); // before the game has caught up
        EXPECT_TRUE(game.play("wait 10"));
        EXPECT_EQ(told, 1);

        // Gives the task back so that the second kind of trouble starts from the same state.
        tasks().giveUpTask(beachPatrol);
        ASSERT_TRUE(game.playUntil([] { return !tasks().isTaskGoing(beachPatrol, false); }));
    }
}

TEST(TaskRequests, who_gave_up_a_search_unheard_may_look_everywhere_again) {
    constexpr int whereIsPip = 3, beach = 101;
    Game game("play ways/camp; have story 2");
    // visitMission succeeds only while the search is under way, so the acceptance is waited for
    // first. It must be true in both searches: a mark left over from the first would make the
    // second visit fail.
    const auto search = [&game] {
        tasks().acceptTask(whereIsPip);
        return game.playUntil([] { return tasks().isTaskGoing(whereIsPip, false); }) &&
               tasks().visitMission(beach);
    };
    ASSERT_TRUE(search());
    ASSERT_TRUE(game.play("wait 1; server cut"));
    tasks().giveUpTask(whereIsPip);
    ASSERT_TRUE(game.play("answer 0; server well"));
    ASSERT_TRUE(game.playUntil([] { return !tasks().isTaskGoing(whereIsPip, false); }));
    EXPECT_TRUE(search());
}

TEST(TaskContent, tasks_and_dialogues_name_only_what_exists) {
    Game game;
    const TaskModule& tables = tasks().getTaskModule();
    for (const auto& [id, task] : tables.getAllTaskInfo()) {
        SCOPED_TRACE(task.name);
        // Filled twice, so the picture checked below is that of the chapter in which the task is
        // accomplished.
        TaskChapter chapter;
        EXPECT_TRUE(tables.getTaskChapter(task.accept_chapter_id, chapter));
        EXPECT_TRUE(tables.getTaskChapter(task.accomplish_chapter_id, chapter));
        EXPECT_TRUE(engine::Files::instance().exists(chapter.smallImage));
        // These lookups give back an entry with id -1 when nothing is found, so a broken reference
        // shows up as -1.
        EXPECT_NE(tables.getTaskRewardById(task.accomplish_reward_id).id, -1);
        EXPECT_NE(tables.getTaskBook(task.book_id).id, -1);
        for (const int step : task.accomplish_condition_id)
            EXPECT_GE(tables.getTaskProgressById(step).dest_progress, 1);
        for (const int condition : task.accept_condition_id)
            EXPECT_NE(tables.getAcceptConditionById(condition).id, -1);
        for (const int earlier : task.relyon_task_id)
            EXPECT_NE(tables.getTaskInfoById(earlier).id, -1);
    }

    // An unknown speaker would end a dialogue without a word.
    for (int plot = 0; plot < 30'000; ++plot) {
        // Fresh for each plot, so an id without a dialogue leaves nothing to check.
        std::vector<PlotManager::DialogInfo> lines;
        PlotManager::SpeakerInfo speaker;
        client().plotManager.getDialogsByID(plot, lines);
        for (const auto& line : lines)
            for (const int id : {line.leftSpeaker, line.rightSpeaker})
                EXPECT_TRUE(id == PlotManager::none || client().plotManager.getSpeakerInfoByID(id, speaker))
                    << plot;
    }
}
