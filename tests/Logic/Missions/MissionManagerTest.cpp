/*
 * Feeds a mission manager with small tables and with messages as JSON, then asks it what it has
 * learnt. The tables are written to a temporary folder that is searched first, and they must be
 * there before init() reads them; the messages then change what the tables set up. Events are
 * caught by counting or by collecting words, since it matters as much when something is announced
 * as what is stored. The player and the script engine are shared with the rest of the client,
 * unlike the manager.
 */
#include "Logic/Mission/MissionManager.h"

#include "Core/Protocols/Messages/Missions/Missions.h"
#include "Core/Scripts/ScriptCalculator.h"
#include "Engine/Files/Files.h"
#include "Logic/Managers/Carnival/AwardsManager.h"
#include "Logic/Mission/EndlessMission.h"
#include "Logic/Mission/MissionChapterSet.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Missions/EntryButtons.h"
#include "Support/Files/TableText.h"
#include "Support/Files/TempDir.h"
#include "Support/Messages.h"
#include "Support/Pets.h"

#include <algorithm>
#include <gtest/gtest.h>

using namespace qelvo;

namespace {

/// A manager of its own, over a few small tables that go before the game's.
class MissionManagerTest : public testing::Test {
protected:
    MissionManagerTest() {
        add_up_formulas();
        load_pets();
        client().awardsManager.init();

        // Each row has its purpose: 25 claims the same section as 21, 26 has no section at all,
        // and 24 is in chapter 101, which is area 1 at medium difficulty.
        table("common/settings/mission/mission.txt",
            "mission_id|chapter_id|section_id|mission_type|name|drop_out_pet_id\n"
            "21|1|1|1|Beach|0,5,-1,7\n"
            "22|1|4|2|Spring\n"
            "23|2|1|3|Tower\n"
            "24|101|1|4|Grotto\n"
            "25|1|1|1|Twin\n"
            "26|3||1|Nowhere\n");
        // Phase 2 stands before phase 1 on purpose, to show that the phases are not sorted.
        table("common/settings/mission/phase.txt", "mission_id|phase_id|team_id\n21|2|1\n21|1|2\n");
        table("common/settings/mission/team.txt", "team_id|enemy1_id|enemy2_id|enemy2_level|enemy5_id\n"
                                                  "1|0|101|7|201\n"
                                                  "2|301\n");
        table("common/settings/mission/star.txt", "mission_id|star|require_desc|next_mission_id|star_reward\n"
                                                  "21|1|Win|22,24|22001\n"
                                                  "21|2|Win well||22007\n"
                                                  "21|3|Win fast||22016\n");
        table("client/settings/mission/mission_story.txt", "chapter_id|section_id|story\n1|1|x[t]y\n");
        table("client/settings/mission/section_pos.txt", "chapter_id|section_id|pos_x|pos_y\n1|1|30|40\n");

        // Has to come before init(), or the manager would read the game's own tables.
        engine::Files::instance().searchFirst(files.path());
        EXPECT_TRUE(missions.init());
    }

    // Rows are written with bars, which become the tabs of a table file.
    void table(const char* path, std::string rows) { files.write(path, with_tabs(std::move(rows), '|')); }

    // Takes the inside of the list only, so an empty string makes a message with an empty list.
    void tellMissions(const std::string& list) {
        missions.processMissionList(
            message<ResponseNotificationMissionList>(R"({"missions":[)" + list + "]}"));
    }

    void tellActivities(const std::string& list) {
        missions.processActivityMissionList(
            message<ResponseActivityMissionList>(R"({"missions":[)" + list + "]}"));
    }

    TempDir files;
    MissionManager missions;
};

} // namespace

// Areas run from 1 to 100, so the hundreds belong to the lower difficulty: 200 is area 100 plus
// 100 for medium, and not area 0 at hard. Each case is also turned back into its chapter id.
TEST(MissionIds, a_chapter_id_is_its_area_plus_a_hundred_for_each_difficulty) {
    using enum MissionDifficulty;
    const std::tuple<int, int, MissionDifficulty> cases[] = {
        {1, 1, normal}, {100, 100, normal}, {101, 1, medium}, {200, 100, medium}, {201, 1, hard}};

    for (const auto& [chapterId, wantedArea, wantedDifficulty] : cases) {
        int areaId = 0;
        MissionDifficulty difficulty{};
        MissionManager::getChapterOffsetAndDifficulty(chapterId, areaId, difficulty);
        EXPECT_EQ(areaId, wantedArea) << chapterId;
        EXPECT_EQ(difficulty, wantedDifficulty) << chapterId;
        EXPECT_EQ(MissionManager::getDifficultyChapterId(areaId, difficulty), chapterId);
    }
}

TEST_F(MissionManagerTest, the_first_row_of_a_section_wins_and_only_the_endless_one_begins_open) {
    EXPECT_EQ(missions.getMissionID(1, 1), 21);
    // Entries of zero or less are dropped from "0,5,-1,7".
    EXPECT_EQ(missions.getMissionSection(1, 1)->getDropOutPetID(), (std::vector{5, 7}));
    EXPECT_FALSE(missions.isChapterOpen(1));
    EXPECT_TRUE(missions.isChapterOpen(2));
}

TEST_F(MissionManagerTest, what_does_not_exist_answers_its_default) {
    int chapterId = 8, sectionId = 9;
    EXPECT_FALSE(missions.getChapterAndSectionID(99, chapterId, sectionId));
    // An unknown mission leaves the caller's values as they were, while a known one without a
    // section overwrites them with -1. After false, neither may be used.
    EXPECT_EQ(sectionId, 9);
    EXPECT_FALSE(missions.getChapterAndSectionID(26, chapterId, sectionId));
    EXPECT_EQ(sectionId, -1);

    EXPECT_EQ(missions.getChapterOfMission(99), -1);
    EXPECT_EQ(missions.getTicketCost(1, 9), -1);
    EXPECT_EQ(missions.getMissionSummary(99), nullptr);
    // Asked by chapter and section, it answers with a closed summary and not with null, as it does
    // for an unknown mission id.
    EXPECT_FALSE(missions.getMissionSummary(1, 9)->isOpen);
    EXPECT_EQ(missions.getAreaNotic(77), text("MISSION_LOCKED"));
}

TEST_F(MissionManagerTest, the_list_is_announced_once_both_kinds_have_come) {
    std::string heard;
    missions.missionListEvent += [&heard] { heard += "list "; };
    missions.activityMissionListEvent += [&heard] { heard += "activities "; };

    // Mission 99 is unknown and skipped, and 21 after it still gets its stars. They can be read at
    // once, though nothing is announced yet.
    tellMissions(R"({"mission_id":99},{"mission_id":21,"star":2,"vp":5})");
    EXPECT_EQ(heard, "");
    EXPECT_EQ(missions.getStarLevel(1, 1), 2);

    tellActivities("");
    tellMissions("");
    // The first activity list, even an empty one, releases both events; from then on a mission
    // list is announced by itself.
    EXPECT_EQ(heard, "list activities list ");
}

TEST_F(MissionManagerTest, an_activity_that_has_been_open_is_never_closed_again) {
    tellActivities(R"({"mission_id":22,"is_open":false,"remain_time":60})");
    EXPECT_FALSE(missions.isMissionOpen(1, 4));

    tellActivities(R"({"mission_id":22,"is_open":true})");
    // Only the closing is ignored; the progress in the same message is still taken over.
    tellActivities(R"({"mission_id":22,"is_open":false,"complete":2,"total":3})");
    EXPECT_TRUE(missions.isMissionOpen(1, 4));
    EXPECT_EQ(missions.getMissionCompleteNum(1, 4), 2);
}

TEST_F(MissionManagerTest, tickets_replace_those_of_their_type_and_empty_news_tell_nobody) {
    int heard = 0;
    missions.ticketMissionEvent += [&heard] { ++heard; };
    const auto tell = [this](const char* json) {
        missions.processTicketMissionData(message<TicketMissionNotification>(json));
    };

    tell("{}");
    tell(R"({"tickets":[{"type":7,"count":2,"max":5}]})");
    // Mission 26 has no section and is passed over, without keeping 24 from its cost.
    tell(R"({"tickets":[{"type":7,"count":1,"max":5}],
             "missions":[{"mission_id":26},{"mission_id":24,"ticket_type":7,"ticket_cost":2}]})");

    const MissionTicketManager& tickets = client().player.getMissionTicketManager();
    // Three messages but two events: the empty one is not announced.
    EXPECT_EQ(heard, 2);
    // The second message replaces the ticket of type 7, so the count is 1 and not 3.
    EXPECT_EQ(tickets.getMissionTicket(7).count, 1);
    EXPECT_EQ(tickets.getMissionTicket(8).type, -1);
    EXPECT_EQ(missions.getTicketCost(101, 1), 2);
}

TEST_F(MissionManagerTest, only_a_run_that_has_not_begun_can_be_swept) {
    // Sends one message and answers whether the run can be swept then. That takes the permission,
    // at least one remaining time and a mission count of zero.
    const auto tell = [this](const char* json) {
        missions.processEndlessMission(message<ResponseNotificationEndlessMission>(json));
        return missions.getEndlessMissionInfo().canEnterSlaughterMissionEndless();
    };

    EXPECT_TRUE(tell(R"({"can_slaughter":true,"remain_times":2})"));
    EXPECT_FALSE(tell(R"({"can_slaughter":true,"remain_times":0})"));
    EXPECT_FALSE(tell(R"({"can_slaughter":true,"remain_times":2,"mission_count":1})"));
    // Fields missing from a message keep their values: the count of 1 from the message before
    // still forbids it.
    EXPECT_FALSE(tell(R"({"can_slaughter":true,"remain_times":2,"vp":12})")) << "the count stays";
    EXPECT_EQ(missions.getMissionSummary(23)->vpCost, 12);
}

TEST_F(MissionManagerTest, a_summary_follows_its_section_and_stands_where_the_normal_one_does) {
    const MissionSummary* summary = missions.getMissionSummary(24);
    // The position table has a row only for chapter 1, so chapter 101 takes the place of the same
    // section in its normal chapter.
    EXPECT_EQ(summary->position, (engine::Point{30, 40}));
    EXPECT_FALSE(summary->isOpen);

    const MissionSummary* told = nullptr;
    missions.missionOpenEvent += [&told](const MissionSummary& opened) { told = &opened; };
    missions.openMission(24, 9);
    // Compares addresses: the event passes on the very summary that was handed out before, so a
    // pointer kept by a caller sees the change.
    EXPECT_EQ(told, summary);
    EXPECT_TRUE(summary->isOpen);
    EXPECT_EQ(summary->vpCost, 9);
}

TEST_F(MissionManagerTest, star_conditions_name_their_awards_and_follow_the_stars) {
    tellMissions(R"({"mission_id":21,"star":2})");
    const auto& stars = missions.getMissionStarCondition(1, 1);
    // The list is indexed below, so the test has to stop here if it is too short.
    ASSERT_EQ(stars.size(), 3u);
    // The first star opens missions 22 and 24, whose names are joined, each with a space after it.
    EXPECT_EQ(stars[0].willOpen, text("MISSION_OPEN") + ":Spring Grotto ");
    EXPECT_EQ(stars[0].lootType, MissionLoot::coin);
    EXPECT_EQ(stars[1].willOpen, "");
    EXPECT_FALSE(stars[1].awardName.empty());
    EXPECT_EQ(stars[2].awardIcon, "DESIG_EXP_PVE");
    // With two stars the first two conditions are met; the third follows once the message with
    // three arrives.
    EXPECT_TRUE(stars[1].achieved);
    EXPECT_FALSE(stars[2].achieved);

    tellMissions(R"({"mission_id":21,"star":3})");
    EXPECT_TRUE(missions.getMissionStarCondition(1, 1)[2].achieved);
}

TEST_F(MissionManagerTest, the_preview_keeps_the_order_of_the_phases_and_skips_empty_slots) {
    std::vector<MissionPreviewData> enemies;
    missions.getMissionPreviewDatas(enemies, 1, 1);

    std::vector<std::array<int, 4>> found;
    for (const MissionPreviewData& enemy : enemies)
        found.push_back({enemy.wave, enemy.slot, enemy.typeId, enemy.level});
    // Phase 2 comes first, as in its table. Team 1 has 0 in its first place, so its enemies stand
    // in slots 1 and 4, counted from zero; a level that isn't given is 0.
    EXPECT_EQ(found, (std::vector<std::array<int, 4>>{{2, 1, 101, 7}, {2, 4, 201, 0}, {1, 0, 301, 0}}));
}

TEST_F(MissionManagerTest, a_story_is_indented_at_its_start_and_at_each_mark) {
    // The mark itself disappears and eight spaces take its place; a section without a story gets
    // no indent either.
    EXPECT_EQ(missions.getMissionStory(1, 1), "        x        y");
    EXPECT_EQ(missions.getMissionStory(1, 4), "");
}

TEST_F(MissionManagerTest, news_of_buffs_count_only_when_they_are_asked_for) {
    const auto tell = [this](const char* json) {
        missions.processMissionBuffList(message<ResponseNotificationMissionBuffList>(json));
    };

    tell(
        R"({"buff_list":[{"buff_type":2,"value":25,"count":3},{"buff_type":2,"value":50},{"buff_type":9}]})");
    // The message is only kept aside; updateMissionBuffData() makes it the current list.
    EXPECT_TRUE(missions.getAllMissionBuffs().empty());

    missions.updateMissionBuffData();
    MissionBuff buff;
    EXPECT_FALSE(missions.getMissionBuffsByType(MissionBuffType::petAbility, buff));
    ASSERT_TRUE(missions.getMissionBuffsByType(MissionBuffType::coin, buff));
    // Two buffs have this type, and the first in the list is the one returned.
    EXPECT_EQ(buff.text, text("BUFF_COIN", 25, 3));
    // The type 9 has no text of its own, but the buff stays in the list.
    EXPECT_EQ(missions.getAllMissionBuffs().back().text, "");

    // A message without the list changes nothing, while one with an empty list clears the buffs.
    tell("{}");
    missions.updateMissionBuffData();
    EXPECT_EQ(missions.getAllMissionBuffs().size(), 3u);

    tell(R"({"buff_list":[]})");
    missions.updateMissionBuffData();
    EXPECT_TRUE(missions.getAllMissionBuffs().empty());
}

TEST_F(MissionManagerTest, diamonds_pay_for_what_is_missing_unless_the_script_refuses) {
    struct Case {
        bool vitalityShort, entriesUsedUp;
        int vpAnswer, entryAnswer;
        int price;
        std::string refusal;
    };
    // Only what is missing is paid for: with both short, 20 and 30 make 50, and an answer for
    // something that isn't short is ignored, even a refusal. When both are refused, the entries
    // decide the message. A refusal leaves the price at 0.
    const Case cases[] = {
        {true, true, 20, 30, 50, ""},
        {true, false, 20, -1, 20, ""},
        {false, true, -2, 30, 30, ""},
        {true, true, 20, -1, 0, "MISSION_PAY_MAX"},
        {true, true, -2, -1, 0, "MISSION_PAY_MAX"},
        {true, true, -2, 30, 0, "MISSION_NO_VP"},
        {false, true, 20, -2, 0, "MISSION_PAY_MAX"},
        {true, false, -3, 0, -3, ""},
    };

    // This script answers with the number of payments so far.
    ScriptCalculator::getSingleton().setEngine({[](std::string_view) { return true; },
        [](const std::string&, std::span<const int> arguments) { return std::optional(arguments[0]); }});
    for (const Case& c : cases) {
        // As the script returns the count it is given, the counts set here become its answers.
        client().player.setExpressPayInfo({99, c.vpAnswer, c.entryAnswer});
        const DiamondEntry entry = DiamondEntry::forActivityMission(10, c.vitalityShort, c.entriesUsedUp);
        EXPECT_EQ(entry.price, c.price) << &c - cases;
        // The key is null when nothing is refused, and a string can't be compared with that.
        EXPECT_EQ(entry.refusalKey ? entry.refusalKey : "", c.refusal) << &c - cases;
    }
}
