/*
 * Checks what the player sees of tasks: the "tasks" window with its books, buttons and rewards,
 * the bag's list, and the bubble over a place on the map. Records sent with tell() change the
 * manager, and the open window or control is then read through its named members. Where the window
 * opens and what it selects come from the chapter, mode and task id set in the manager, so these
 * have to be set before openWnd.
 */
#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Drawing/Sprite.h"
#include "Engine/Nodes/SceneNode.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/Tasks/UITaskBag.h"
#include "Logic/UI/Ctrl/Tasks/UITaskHintIcon.h"
#include "Logic/UI/Lists/UITableView.h"
#include "Logic/UI/Wnd/Tasks/TaskBooks.h"
#include "Logic/UI/Wnd/Tasks/TaskRewardStrip.h"
#include "Logic/WorldBroadcast.h"
#include "TaskTest.h"

using namespace qelvo;
using testing::ElementsAre;

namespace {

class TaskWindow : public TaskTest {
protected:
    // The second of play lets the window finish opening before its buttons are tapped or read.
    void openTaskPoint() {
        manager.setTaskPointChapterId(1);
        ui.openWnd("tasks");
        play(1);
    }
    engine::Node& part(const char* name) { return *ui.getWnd("tasks")->getMember(name); }
    std::string title() { return dynamic_cast<engine::LabelTTF&>(part("lblTitle")).getString(); }

    void tapButton(const char* name) {
        const engine::Node& button = part(name);
        // A node's position is given in its parent's space, so it is the parent that converts it
        // for the tap.
        tap(button.getParent()->convertToWorldSpace(button.getPosition()));
    }

    // The result follows the order of the names here, not the order on the screen.
    std::vector<std::string> buttons() {
        std::vector<std::string> shown;
        for (const char* name : {"btnAccept", "btnGiveUp", "btnFinish", "btnHandIn", "btnChoice", "btnGoto"})
            if (part(name).isVisible())
                shown.push_back(name);
        return shown;
    }
};

} // namespace

TEST_F(TaskWindow, books_that_offer_nothing_yet_come_last_and_each_knows_its_most_urgent_page) {
    // Book 2 holds tasks 5, 4 and 3 on pages 1, 2 and 3. Task 3 has no steps, so accepting it
    // completes it: the book comes first and its most urgent page is index 2. Book 1 has only an
    // offer that can't be accepted yet and goes last despite its lower id.
    taskTable("task", "id|book_id|page_id|accept_condition_id\n1|1|1|10\n2|3|1\n3|2|3\n4|2|2\n5|2|1|10\n");
    tell({offer(1), offer(2), accepted(3), offer(4), offer(5)});

    const std::vector<TaskBookData> books = group_into_books(manager.getVisibleTasks(-1));
    ASSERT_EQ(books.size(), 3u);
    EXPECT_THAT(ids(books[0].tasks), ElementsAre(5, 4, 3));
    EXPECT_EQ(books[0].state, TaskState::completed);
    EXPECT_EQ(books[0].mostUrgent(), 2u);
    EXPECT_EQ(books[2].id, 1);
}

TEST_F(TaskWindow, the_buttons_follow_the_selected_task_and_a_new_task_takes_the_selection) {
    tell({offer(1)});
    openTaskPoint();
    EXPECT_THAT(buttons(), ElementsAre("btnAccept"));
    tell({accepted(1)});
    EXPECT_THAT(buttons(), ElementsAre("btnGiveUp"));
    tell({accepted(1, {{101, 1}})});
    EXPECT_THAT(buttons(), ElementsAre("btnFinish"));

    // Two tasks arrive at once, and the selection goes to task 16, which is under way and can be
    // handed in, rather than to the offer.
    tell({offer(21), accepted(16)});
    EXPECT_EQ(title(), "The Patron's Favour");
    EXPECT_THAT(buttons(), ElementsAre("btnGiveUp", "btnHandIn"));

    manager.clearAllTasks();
    tell({});
    EXPECT_EQ(title(), "");
    EXPECT_THAT(buttons(), testing::IsEmpty());
    EXPECT_TRUE(part("layerNoTask").isVisible());
}

TEST_F(TaskWindow, a_second_tap_on_give_up_means_no_other_task) {
    tell({accepted(1), accepted(16), accepted(21)});
    manager.setTaskPointMode(TaskManager::WindowMode::acceptedTasks);
    manager.setTaskBagTaskId(16);
    ui.openWnd("tasks");
    play(1);

    // As after a request that never arrived.
    tapButton("btnGiveUp");
    manager.taskListChanged();
    EXPECT_EQ(title(), "The Patron's Favour");
    EXPECT_THAT(buttons(), ElementsAre("btnGiveUp"));

    // Now the task is really given up and the selection moves on. The button doesn't show for the
    // new task, so a hasty second tap hits nothing.
    tell({offer(16)});
    EXPECT_NE(title(), "The Patron's Favour");
    EXPECT_THAT(buttons(), testing::IsEmpty());
}

TEST_F(TaskWindow, a_task_that_was_accepted_after_giving_up_another_can_be_given_up) {
    tell({accepted(1)});
    openTaskPoint();
    tapButton("btnGiveUp");
    manager.clearAllTasks();
    tell({offer(21)});

    // The button that went away after giving up task 1 has to return once another task is
    // accepted.
    tapButton("btnAccept");
    tell({accepted(21)});
    EXPECT_THAT(buttons(), testing::Contains("btnGiveUp"));
}

TEST_F(TaskWindow, the_line_of_a_book_tells_nobody_of_its_state) {
    // A task without steps is completed as soon as it is under way, and so would be its copy in the line.
    taskTable("task", "id|book_id|page_id|accept_chapter_id|accept_condition_id|accomplish_condition_id\n"
                      "1|1|1|1|10\n2|1|2|1||101\n");
    tell({offer(1), accepted(2)});
    int told = 0;
    // The listener comes after tell(), so it counts only what opening the window reports.
    listeners.listen(manager.taskStateChanged, [&told](int, TaskState) { ++told; });

    openTaskPoint();
    EXPECT_THAT(buttons(), ElementsAre("btnGiveUp"));
    EXPECT_EQ(told, 0);
}

TEST_F(TaskWindow, opened_from_the_bag_it_selects_that_task_and_hands_nothing_in) {
    tell({accepted(1, {{101, 1}}), accepted(16), accepted(21)});
    manager.setTaskPointMode(TaskManager::WindowMode::acceptedTasks);
    manager.setTaskBagTaskId(16);
    ui.openWnd("tasks");

    EXPECT_EQ(title(), "The Patron's Favour");
    // In a chapter the same task also shows btnHandIn. In this mode neither that nor btnGoto
    // appears.
    EXPECT_THAT(buttons(), ElementsAre("btnGiveUp")) << "and there is no way to go outside the base camp";
    // The id is used up by opening, so the next window doesn't jump to the same task.
    EXPECT_EQ(manager.getTaskBagTaskId(), -1);
}

TEST_F(TaskWindow, the_bag_lists_all_tasks_again_when_a_change_of_scene_has_closed_the_chapter) {
    WorldBroadcast& news = *client().getWorldBroadcast();
    // The chapter is set through the broadcast rather than on the manager, so the link between the
    // two is tested as well. A bag chapter of -1 stands for all chapters.
    news.onMissionChapterChanged(2);
    EXPECT_EQ(manager.getTaskBagChapterId(), 2);
    news.onMissionChapterHidden();
    EXPECT_EQ(manager.getTaskBagChapterId(), -1);
}

TEST_F(TaskWindow, rewards_come_in_their_order_and_stay_centred) {
    // The pet entry 101,2,1 becomes "Sprout x2". The third number of a ticket decides how it
    // reads: 1,3,0 is three tickets, 1,1,1 one more place in the pocket.
    taskTable("task_reward", "id|coin|diamond|exp|sp|vp|reward_id|certain_pet|tickets|mission_buff_id\n"
                             "1|1|2|3|4|5|1|101,2,1|1,3,0;1,1,1|2\n2|1|0|3||||99999,1,1\n");
    std::vector<std::string> values;
    for (const PromisedReward& each : list_rewards(manager.getTaskModule().getTaskRewardById(1))) {
        EXPECT_TRUE(load_picture(engine::create<engine::Sprite>(), each.iconPath)) << each.value;
        values.push_back(each.value);
    }
    EXPECT_THAT(values, ElementsAre("+1", "+2", "+3", "+4", "+5", text("TASK_RANDOM_PET"), "Sprout x2",
                            "Grotto ticket x3", "Ticket pocket +1", testing::EndsWith("+25%")));

    tell({offer(1)});
    openTaskPoint();
    const float withFive = part("layerReward").getPosition().x;
    // As a new task, 2 takes the selection. Its reward row is shorter, so the layer has to shift
    // by 60 to stay in the middle.
    tell({offer(2)});
    EXPECT_EQ(part("layerReward").getPosition().x, withFive + 60);
}

TEST_F(TaskWindow, a_line_of_the_bag_points_to_where_its_task_goes_on) {
    std::string pointed;
    WorldBroadcast& news = *client().getWorldBroadcast();
    listeners.listen(news.onTaskHintInChapter, [&](int id, WorldBroadcast::HintMode mode) {
        pointed = text_format(mode == WorldBroadcast::HintMode::mission ? "mission %d" : "task point %d", id);
    });
    listeners.listen(news.onTaskHintOtherChapter, [&] { pointed = "elsewhere"; });

    auto* bag = control<UITaskBag>("task_bag");
    bag->setPosition(100, 500);
    bag->showAdditon(false);
    manager.setTaskBagOpen(true);
    // Task 2 leads to its mission and the finished task 1 to its task point. Task 5 depends on the
    // chapter shown: it is found in 1 but not in 2, and once step 501 is done it goes on elsewhere
    // even from chapter 1.
    const std::tuple<ResponseTask, int, const char*> cases[] = {
        {accepted(2), 1, "mission 102"},
        {accepted(1, {{101, 1}}), 1, "task point 1"},
        {accepted(5), 1, "task point 1"},
        {accepted(5), 2, "elsewhere"},
        {accepted(5, {{501, 1}}), 1, "elsewhere"},
    };
    for (const auto& [record, chapter, expected] : cases) {
        // Cleared each time, so that an answer from the case before can't pass for this one.
        pointed.clear();
        manager.clearAllTasks();
        manager.setTaskBagChapterId(chapter);
        tell({record});
        tap({150, 490});
        EXPECT_EQ(pointed, expected) << record.write();
    }
}

TEST_F(TaskWindow, the_bag_folds_away_with_the_rows_of_the_chapter_that_closes) {
    auto* bag = control<UITaskBag>("task_bag");
    bag->showAdditon(false);
    manager.setTaskBagOpen(true);
    manager.setTaskBagChapterId(1);
    tell({accepted(1), accepted(7)});
    manager.taskListChanged();
    const auto rows = [&] { return bag->getMember("tabview")->getContentSize().height; };
    const float ofTheChapter = rows();

    // The chapter is reset before the bag folds, which would bring in task 7 as well. While
    // folding, the list must keep its height; the longer list appears only when the bag unfolds
    // again.
    manager.setTaskBagChapterId(-1);
    bag->changeState();
    EXPECT_EQ(rows(), ofTheChapter);
    play(0.3f);
    EXPECT_FALSE(bag->isVisible());
    bag->changeState();
    EXPECT_GT(rows(), ofTheChapter);
}

TEST_F(TaskWindow, the_dots_of_a_bubble_come_one_a_second_and_go_together) {
    auto* icon = control<UITaskHintIcon>("task_hint_icon");
    EXPECT_FALSE(icon->isVisible());
    icon->setState(HintState::noMark);
    const auto& dots =
        dynamic_cast<UIBase&>(*icon->getMember("bubble")).getMember("sprBubble")->getChildren();

    std::vector<long> lit;
    // Half a second of lead puts each sample midway between two changes, so rounding can't tip the
    // count. At 0.5, 1.5, 2.5 and 3.5 seconds there are 0, 1, 2 and 3 dots, and then it starts
    // over.
    play(0.5f);
    for (int second = 0; second < 6; ++second, play(1))
        lit.push_back(
            std::count_if(dots.begin(), dots.end(), [](engine::Node* dot) { return dot->isVisible(); }));
    EXPECT_THAT(lit, ElementsAre(0, 1, 2, 3, 0, 1));
}
