/*
 * Plays dialogues and trigger chains from small tables and reads the lines off the dialogue
 * window. useTriggers loads the chains, stage() or a change of a task's state starts one, and
 * touch() turns to the next line. goOn is handed over with the request and counts in wentOn how
 * often the story gives control back, which should be once per request. Auto-play is off at the
 * start, so that lines wait for a touch unless a test turns it on.
 */
#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Nodes/SceneNode.h"
#include "Logic/Managers/MusicManager.h"
#include "Logic/Managers/Tasks/PlotManager.h"
#include "Logic/Managers/Tasks/TriggerManager.h"
#include "Logic/UI/Ctrl/Texts/UIStyleLabelTTF.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/UIWndBase.h"
#include "Support/Stage/HeardSounds.h"
#include "TaskTest.h"

using namespace qelvo;
using testing::ElementsAre;

namespace {

constexpr char window[] = "plot_dialog";

class Story : public TaskTest {
protected:
    // Dialogue 4 has key lines at "c" and "e", 5 meets the unknown speaker 777 in its middle, and
    // 6 begins with him. The empty trigger_out replaces the game's table, so that a change of
    // state starts no story that the test didn't write.
    Story() {
        table("client/settings/plot/dialog.txt", "dialog_id|speaker_id_left|key_content|content\n"
                                                 "1|0||one\n2|0||two\n3|0||three\n"
                                                 "4|0||a\n4|0||b\n4|0|1|c\n4|0||d\n4|0|1|e\n"
                                                 "5|0||fine\n5|777||stranger\n5|0||never\n"
                                                 "6|777||stranger\n");
        plots.setAutoPlay(false);
        useTriggers("trigger_out", "");
    }
    // The callback may be goOn, which captures this fixture, so the manager must not keep it
    // beyond the fixture's life.
    ~Story() override { plots.setOnFinished(nullptr); }

    // Rows with the same id form one chain, and the first of them carries the condition that
    // starts it. Other trigger tables stay as they were, so a test can fill two by calling this
    // twice.
    void useTriggers(const std::string& name, const std::string& rows) {
        table("client/settings/trigger/" + name + ".txt",
            "id|trigger_type|task_state|mission|task|plot_type|plot_id\n" + rows);
        triggers.init();
        triggers.recordCurrentTask(0);
    }

    /// Empty while no dialogue plays.
    std::string line() {
        if (!plots.isPlotShowing())
            return "";
        return dynamic_cast<UIStyleLabelTTF&>(*ui.getWnd(window)->getMember("lblContent")).getString();
    }
    void touch() {
        tap({568, 320});
        step();
    }
    // The event goes straight to the button, so neither its place nor a window above it matters.
    void click(const char* button) {
        dynamic_cast<UIControlButton&>(*ui.getWnd(window)->getMember(button))
            .sendEvent(engine::Control::touchUpInside);
    }
    // The limit of 20 lines lets a dialogue that never ends fail the comparison instead of hanging
    // the test.
    std::vector<std::string> readToTheEnd() {
        std::vector<std::string> read;
        for (; plots.isPlotShowing() && read.size() < 20; touch())
            read.push_back(line());
        return read;
    }
    // The result tells whether a chain took the event. Where it is false, goOn is not expected to
    // have run.
    bool stage(int mission, int code) {
        bool handled = false;
        triggers.missionStageEvent(mission, code, handled, goOn);
        return handled;
    }

    PlotManager& plots = client().plotManager;
    TriggerManager& triggers = client().triggerManager;
    int wentOn = 0;
    std::function<void()> goOn = [this] { ++wentOn; };
};

} // namespace

TEST_F(Story, a_chain_plays_its_rows_in_order_and_passes_over_what_is_missing) {
    // Dialogue 2 plays first. The items numbered 404 don't exist, and dialogue 6 ends at its
    // unknown speaker before showing a line, so dialogue 1 is the next thing seen. The first row
    // asks for mission 101 with code 0, which is why code 1 and mission 102 start nothing.
    useTriggers("trigger_mission", "1|2||101,0||0|2\n1|0||||0|404\n1|||||2|404\n1|||||3|404\n1|||||5|404\n"
                                   "1|||||6|404\n1|||||0|6\n1|||||0|1\n");
    EXPECT_FALSE(stage(101, 1));
    EXPECT_FALSE(stage(102, 0));

    EXPECT_TRUE(stage(101, 0));
    EXPECT_EQ(wentOn, 0);
    EXPECT_THAT(readToTheEnd(), ElementsAre("two", "one"));
    play(1);
    EXPECT_EQ(wentOn, 1);
    EXPECT_FALSE(ui.isWndOpening(window));
}

TEST_F(Story, a_movie_without_its_file_is_passed_over_and_leaves_no_curtain) {
    table("client/settings/trigger/movies.txt", "id|path\n1|client/movies/lost.mp4\n");
    useTriggers("trigger_mission", "1|2||101,0||2|1\n");
    // Counted before the chain starts, so a curtain left behind would show up as one node more.
    // The missing movie is the only item, so goOn runs before stage() returns.
    const size_t nodes = ui.getUIRootNode()->getChildren().size();

    EXPECT_TRUE(stage(101, 0));
    EXPECT_EQ(wentOn, 1);
    EXPECT_EQ(ui.getUIRootNode()->getChildren().size(), nodes);
}

TEST_F(Story, an_unknown_kind_of_item_ends_its_chain) {
    for (const int kind : {1, 4}) {
        // Unlike a missing item, an unknown kind stops the chain: "three" in the third row is
        // never read. The chain still calls goOn, once for each of the two kinds.
        useTriggers("trigger_mission", text_format("1|2||101,0||0|1\n1|||||%d|1\n1|||||0|3\n", kind));
        stage(101, 0);
        EXPECT_THAT(readToTheEnd(), ElementsAre("one"));
    }
    EXPECT_EQ(wentOn, 2);
}

TEST_F(Story, a_chain_that_starts_inside_another_leaves_it_whole) {
    useTriggers("trigger_out", "1|1|0||7|5|404\n");
    useTriggers("trigger_mission", "1|2||101,0||0|1\n1|||||0|2\n");
    stage(101, 0);
    // The second chain begins while "one" is on the screen and ends at once, as its only item is
    // missing. The first must still go on to "two".
    manager.taskStateChanged(7, TaskState::performed);

    EXPECT_THAT(readToTheEnd(), ElementsAre("one", "two"));
}

TEST_F(Story, a_task_starts_the_chain_of_its_new_state_but_never_by_being_completed) {
    // Task 8 has no row, and being completed starts none of the three. The state committed matches
    // the cell 1, hence dialogue 2.
    useTriggers("trigger_out", "1|1|0||7|0|1\n2|1|1||7|0|2\n3|1|3||7|0|3\n");

    manager.taskStateChanged(8, TaskState::performed);
    manager.taskStateChanged(7, TaskState::completed);
    EXPECT_EQ(line(), "");
    manager.taskStateChanged(7, TaskState::committed);
    EXPECT_THAT(readToTheEnd(), ElementsAre("two"));
}

TEST_F(Story, a_chain_about_one_step_waits_while_another_step_is_served) {
    useTriggers("trigger_mission", "1|2||101,0|21,2101,0|0|1\n");
    tell({accepted(1), accepted(21)});

    EXPECT_TRUE(stage(101, 0));
    readToTheEnd();
    // The argument is a mission, not a task: mission 101 serves task 1, so that becomes the
    // current task. The chain is about step 2101 of task 21 and therefore no longer starts.
    triggers.recordCurrentTask(101);
    EXPECT_EQ(triggers.getCurrentTaskId(), 1);
    EXPECT_FALSE(stage(101, 0));
}

TEST_F(Story, a_report_without_a_story_goes_on_at_once) {
    triggers.taskProgressEvent(99, 1, -1, goOn);
    EXPECT_EQ(wentOn, 1);
}

TEST_F(Story, skipping_stops_at_key_lines_but_not_at_the_last_one) {
    plots.startFromId(4, goOn);
    // From "a" the skip passes "b" and stops at the key line "c". The next touch carries the skip
    // on over "d" and "e", though "e" is a key line too, because it is the last. The second start
    // shows that skipping doesn't carry over to a new dialogue.
    click("btnSkip");
    EXPECT_THAT(readToTheEnd(), ElementsAre("c"));

    plots.startFromId(4, goOn);
    EXPECT_THAT(readToTheEnd(), ElementsAre("a", "b", "c", "d", "e"));
    EXPECT_EQ(wentOn, 2);
}

TEST_F(Story, a_dialogue_ends_at_an_unknown_speaker) {
    // The row after the unknown speaker is not played either, and goOn is called as after a normal
    // end.
    plots.startFromId(5, goOn);
    EXPECT_THAT(readToTheEnd(), ElementsAre("fine"));
    EXPECT_EQ(wentOn, 1);
}

TEST_F(Story, a_dialogue_that_is_closed_from_outside_lets_the_story_go_on_once) {
    plots.startFromId(4, goOn);
    ui.closeAllWnds();
    // Closing the window doesn't call goOn on the spot; it follows within the next second, and
    // just once.
    EXPECT_EQ(wentOn, 0);

    play(1);
    EXPECT_EQ(wentOn, 1);
    EXPECT_FALSE(plots.isPlotShowing());
}

TEST_F(Story, with_auto_play_a_touch_shows_the_whole_line_and_the_next_follows_a_second_later) {
    plots.setAutoPlay(true);
    plots.startFromId(4, goOn);
    // The touch completes the typing, and the wait of one second starts there: after 0.9 seconds
    // "a" still stands, after 1.1 it has given way to "b".
    touch();
    play(0.9f);
    EXPECT_EQ(line(), "a");
    play(0.2f);
    EXPECT_EQ(line(), "b");

    // A line that lay under a popup is typed anew when that has closed.
    touch();
    plots.setAutoPlay(false);
    play(5);
    EXPECT_EQ(line(), "b");
    plots.setAutoPlay(true);
    // Typing starts over here, so 1.1 seconds are not enough to leave "b". The touch completes the
    // line and starts the second anew.
    plots.resumeEvent();
    play(1.1f);
    EXPECT_EQ(line(), "b");
    touch();
    play(1.1f);
    EXPECT_EQ(line(), "c");

    touch();
    click("btnAutoPlay");
    play(5);
    EXPECT_EQ(line(), "c");

    // Some pauses end without a word.
    plots.setAutoPlay(true);
    play(1.1f);
    EXPECT_EQ(line(), "d");
    plots.setAutoPlay(false);
    play(5);
    EXPECT_EQ(line(), "d");
    plots.setAutoPlay(true);
    play(1.1f);
    EXPECT_EQ(line(), "e");
}

TEST_F(Story, a_line_without_words_goes_on_like_any_other) {
    table("client/settings/plot/dialog.txt", "dialog_id|speaker_id_left|content\n1|0|\n");
    plots.init();
    plots.setAutoPlay(true);

    // No touch follows, so auto-play alone has to get past the empty text.
    plots.startFromId(1, goOn);
    play(5);
    EXPECT_EQ(wentOn, 1);
}

TEST_F(Story, a_shake_moves_the_scene_and_ends_with_its_line) {
    table(
        "client/settings/plot/dialog.txt", "dialog_id|speaker_id_left|effect|content\n1|0|2|Boom\n1|0||Oh\n");
    plots.init();
    const engine::Point home = scene->getPosition();

    plots.startFromId(1, goOn);
    // Long enough to catch the scene away from its place. The touch then has to put it back
    // exactly, not just stop the movement.
    play(0.12f);
    EXPECT_NE(scene->getPosition(), home);
    touch();
    EXPECT_EQ(scene->getPosition(), home);
    readToTheEnd();
}

TEST_F(Story, lines_silence_the_music_or_bring_their_own_and_the_earlier_track_returns_at_the_end) {
    // Without a music_state, 3 turns the volume down to 0 and 4 brings it back to 1. With state 1
    // the number is a track to play, here 8.
    table("client/settings/plot/dialog.txt",
        "dialog_id|speaker_id_left|music_state|music_id\n1|0||3\n1|0||4\n1|0|1|8\n");
    plots.init();
    test::HeardSounds heard;
    MusicManager& music = *client().getMusicManager();
    ASSERT_TRUE(music.init());
    music.playBG(1, true, true);
    play(1);
    // Three seconds let a fade finish, so that the volume read is the final one.
    const auto afterTheFade = [this] {
        play(3);
        return engine::Audio::instance().getMusicVolume();
    };

    plots.startFromId(1, goOn);
    EXPECT_EQ(afterTheFade(), 0);
    touch();
    EXPECT_EQ(afterTheFade(), 1);
    touch();
    afterTheFade();
    touch();
    EXPECT_EQ(afterTheFade(), 1);

    using testing::EndsWith;
    // Other sounds share the log and are dropped. Three entries remain: silencing the track and
    // bringing it back starts nothing anew, whereas the end of the dialogue starts the earlier
    // track again.
    std::erase_if(heard.log, [](const std::string& sound) { return !sound.starts_with("music "); });
    EXPECT_THAT(
        heard.log, ElementsAre(EndsWith("base_camp.wav"), EndsWith("stars.wav"), EndsWith("base_camp.wav")));
}

TEST_F(Story, only_lines_with_the_marker_get_name_and_gendered_words) {
    table("client/settings/plot/auto_replace.txt", "replace|male|female\nhero|lad|lass\n");
    plots.init();
    player.setPlayerName("Wren");
    // The words are changed in place, so the lambda takes its own copy and returns that.
    const auto replaced = [this](std::string words, bool female) {
        player.getCharacter().gender = female;
        plots.replaceTitle(words);
        return words;
    };

    EXPECT_EQ(replaced("my hero", true), "my hero");
    EXPECT_EQ(replaced("^n, my hero", true), "Wren, my lass");
    EXPECT_EQ(replaced("^n, my hero", false), "Wren, my lad");
}
