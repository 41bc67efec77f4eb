/*
 * Sends the map from one chapter to another by raising onGotoMissionChapter and follows the way it
 * takes with scripted waits. An island that is already open must only change its difficulty, while
 * a jump to a different one closes it and passes over the sea.
 */
#include "Engine/Director/Director.h"
#include "Engine/Director/Scheduler.h"
#include "Logic/Mission/MissionManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/UISystem.h"
#include "Logic/UI/Wnd/Missions/UIMissionChapter.h"
#include "Logic/WorldBroadcast.h"
#include "Support/Game.h"

#include <gtest/gtest.h>

using namespace qelvo;

namespace {

void jump_to(int areaId, MissionDifficulty difficulty) {
    client().getWorldBroadcast()->onGotoMissionChapter(
        MissionManager::getDifficultyChapterId(areaId, difficulty));
}

// The result is dereferenced unchecked, so call this only while mission_chapter is open.
UIMissionChapter& chapter() {
    return *client().uiSystem.getWnd<UIMissionChapter>("mission_chapter");
}

} // namespace

TEST(IslandJump, changes_only_the_difficulty_of_an_open_island_and_reaches_another_by_way_of_the_sea) {
    Game game;
    jump_to(1, MissionDifficulty::normal);
    ASSERT_TRUE(game.play("until section:101; gone missionNameCard"));

    jump_to(1, MissionDifficulty::hard);
    // A way by the sea would bring island:1 into view; here it must not appear.
    EXPECT_TRUE(game.play("wait 0.1; no island:1"));
    EXPECT_EQ(chapter().getDifficulty(), MissionDifficulty::hard);

    jump_to(2, MissionDifficulty::normal);
    // The order of the waits is the point: island:1 has to come into view before the first section
    // of the second island does.
    EXPECT_TRUE(game.play("until island:1; until section:201; gone missionNameCard"));
    EXPECT_EQ(chapter().getChapterIdOffset(), 2);
    EXPECT_TRUE(game.play("tap onClickBtnCastle; gone mission_chapter; until island:2"));
}

TEST(IslandJump, lets_the_open_island_fade_out_also_when_frames_are_short) {
    Game game;
    jump_to(1, MissionDifficulty::normal);
    ASSERT_TRUE(game.play("until section:101; gone missionNameCard"));
    int closed = 0;
    // Declared after the counter, so the listener that writes to it is destroyed first.
    Subscriptions listeners;
    listeners.listen(client().getWorldBroadcast()->onMissionChapterHidden, [&closed] { ++closed; });

    // Halves the time each frame adds, which makes the frames short for everything the scheduler
    // drives. It is set once the first island stands open, so only the fading out and what follows
    // are slowed.
    engine::Director::instance().scheduler().setTimeScale(0.5f);
    jump_to(2, MissionDifficulty::normal);
    EXPECT_TRUE(game.play("until section:201"));
    EXPECT_EQ(closed, 1);
}
