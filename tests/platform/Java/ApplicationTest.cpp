/*
 * Dialogs, support screens and films are driven through the Java side, with answer(), tap() and
 * step() from the fixture in place of a player and the frame loop. Callbacks append words to one
 * shared log, so a single string shows which of them ran, how often and in what order. Reading the
 * log before and after step() or watch() tells a callback that waits for a frame from one that is
 * called at once.
 */
#include "BuildPaths.h"
#include "Engine/Nodes/SceneNode.h"
#include "Support/JavaTest.h"
#include "desktop/Application/Overlay.h"
#include "platform/Application/Applications.h"
#include "platform/Application/MoviePlayer.h"
#include "platform/Application/Native.h"
#include "platform/Application/UMeng.h"
#include "platform/Publisher/Vensolix.h"

#include <string>

using namespace qelvo;

namespace {

const std::string film = BUILD_DIR "/content/client/movies/arrival_hero.mp4";

struct ApplicationTest : JavaTest {
    /// As a tour would.
    void watch(float seconds) {
        // Time is counted in frames, not read from a clock: watch(14) makes about 840 steps,
        // however long they take.
        for (float time = 0; time < seconds; time += 1.f / 60) {
            desktop::overlay::follow_scene();
            desktop::overlay::await_video();
            step();
        }
    }

    std::string log;
};

} // namespace

TEST_F(ApplicationTest, facts_come_from_the_java_side) {
    EXPECT_EQ(applications::get_application_identifier(), "com.qelvo.tovik");
    EXPECT_EQ(applications::get_resources_dir(), BUILD_DIR "/content");
    EXPECT_TRUE(applications::get_external_resources_dirs().empty());
    EXPECT_EQ(applications::get_expansion_apk_file_path(), "");
}

TEST_F(ApplicationTest, dialogs_are_answered_once_in_a_later_frame_the_newest_first) {
    native::message_box(
        "Exit", "Really?", [&](int button) { log += "box " + std::to_string(button) + " "; }, {"Yes", "No"});
    native::alert(
        "News", "宠物 🐉", [&] { log += "alert "; }, "OK");
    // The alert is the newest, so 0 is its only button. The box below it has buttons 0 and 1: it
    // refuses 2, takes 1, and then nothing is left to answer.
    EXPECT_TRUE(answer(0));
    EXPECT_FALSE(answer(2));
    EXPECT_TRUE(answer(1));
    EXPECT_FALSE(answer(0));
    EXPECT_EQ(log, "");
    step();
    EXPECT_EQ(log, "alert box 1 ");
}

TEST_F(ApplicationTest, a_dialog_covers_the_game_until_a_button_is_tapped) {
    native::message_box("Exit", "Really?", [&](int button) { log += std::to_string(button); }, {"Yes", "No"});
    desktop::overlay::follow_scene();
    ASSERT_EQ(scene->getChildren().size(), 1u);
    tap({20, 20});
    step();
    EXPECT_EQ(log, "");

    // The second button stands at the right, at a height that depends on the text.
    for (float y = 0; y < 640; y += 20)
        tap({710, y});
    // More than one of the 32 taps may hit the button, yet the log must hold a single answer.
    step();
    EXPECT_EQ(log, "1");
    EXPECT_FALSE(answer(0));
}

TEST_F(ApplicationTest, feedback_forum_and_service_reach_their_screens_on_the_java_side) {
    UMeng::showFeedBack();
    EXPECT_TRUE(answer(0));
    Vensolix::getSingleton().showForum();
    EXPECT_TRUE(answer(0));
    Vensolix::getSingleton().showService();
    EXPECT_TRUE(answer(0));
    EXPECT_FALSE(answer(0));
}

TEST_F(ApplicationTest, a_video_ends_by_itself_or_when_it_is_tapped) {
    MoviePlayer player;
    player.onVideoBegan += [&] { log += "began "; };
    player.onVideoTouched += [&] { log += "touched "; };
    player.onVideoFinished += [&] { log += "finished "; };
    player.play(film);
    EXPECT_EQ(log, "");
    // The film lasts 15 seconds: 14 leave it running, 2 more pass its end.
    watch(14);
    EXPECT_EQ(log, "began ");
    watch(2);
    EXPECT_EQ(log, "began finished ");

    log.clear();
    player.play(film);
    watch(0.5f);
    tap({500, 300});
    watch(0.1f);
    EXPECT_EQ(log, "began touched finished ");

    log.clear();
    player.play(film);
    // Resuming a film that already plays must not begin it twice, and stop() must keep
    // onVideoFinished silent even after the film's full length.
    player.resume();
    player.stop();
    watch(16);
    EXPECT_EQ(log, "began ");
}

TEST_F(ApplicationTest, a_video_that_cannot_be_played_ends_at_once) {
    MoviePlayer player;
    player.onVideoFinished += [&] { log += "finished"; };
    player.play("nowhere.mp4");
    watch(0.1f);
    EXPECT_EQ(log, "finished");
}

TEST_F(ApplicationTest, the_end_of_an_old_movie_player_leaves_the_next_movie_alone) {
    auto* first = new MoviePlayer;
    MoviePlayer next;
    next.onVideoFinished += [&] { log += "finished"; };
    next.play(film);
    // The first player never played anything, so its destructor must not stop the film that the
    // other has started meanwhile.
    delete first;
    watch(16);
    EXPECT_EQ(log, "finished");
}
