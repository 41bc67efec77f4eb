/*
 * Takes missions, replays, sweeps and the endless tower from the request to the reward, and
 * compares the client with the account of the server running in the same test. A test may first
 * put a prepared reply on a path; it then enters through MissionManager and lets scripted steps
 * lead through the fight, the result and the way back. Two rules return throughout: news of titles
 * is held from the request until the matter has ended, however it ends, and rewards, prices and
 * souls are booked once.
 */
#include "Core/Protocols/Messages/Missions/MissionEntry.h"
#include "Core/Npc/NpcSetting.h"
#include "Engine/Director/Director.h"
#include "Engine/Input/TouchDispatcher.h"
#include "Logic/DesignationSystem/DesignationManager.h"
#include "Logic/Fight/FightController.h"
#include "Logic/Fight/FightManager.h"
#include "Logic/Managers/Tasks/TaskManager.h"
#include "Logic/Mission/EndlessMission.h"
#include "Logic/Mission/MissionManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Scenes/SceneManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/Task/VisibleTask.h"
#include "Logic/UI/UISystem.h"
#include "Logic/UI/UIWndBase.h"
#include "Logic/UI/Wnd/Missions/Endless/UISelectEnemyType.h"
#include "Logic/UI/Wnd/Missions/UISweepAward.h"
#include "Logic/WorldBroadcast.h"
#include "Support/Game.h"
#include "Support/ServerTalk.h"
#include "desktop/Server/World/Carnival/Souls.h"
#include "desktop/Server/World/Missions/MissionRecord.h"
#include "desktop/Server/World/Missions/Missions.h"

#include <algorithm>
#include <gtest/gtest.h>

using namespace qelvo;

namespace {

constexpr char enterPath[] = "/mission/request_enter_mission";
constexpr char floorPath[] = "/mission/request_enter_endless_mission";
// Goes from a running fight to the moment when the buttons of its result can be used: it taps one
// spot every half second until btnReturn is there, then waits a little longer. The result window
// is still open afterwards, so the caller chooses how to leave it.
constexpr char toTheButtons[] = "until battle_result; till btnReturn: tap 568 150 then wait 0.5; wait 0.4";

class MissionEntry : public testing::Test {
protected:
    // Counts from the start of the game, so the first entry is included: after one restart the
    // total is 2.
    long callsTo(const std::string& path) { return std::ssize(requests_to(game, path)); }

    // The request itself succeeds and the refusal lies in the reply, for example
    // {"mission":{"ret":1}}. A request that fails altogether is a separate case with its own test.
    void refuseWith(int ret) { answer_with(game, enterPath, text_format(R"({"mission":{"ret":%d}})", ret)); }

    // enterMission turns this on before any reply is there, and each way out of a mission has to
    // turn it off again. Tests therefore ask twice, right after the call and at the end.
    static bool titleNewsAreHeld() {
        return client().designationManager.getDesigTipTimeType() == DesigTipTimeType::afterFight;
    }

    Game game;
    // This reference and the next depend on the game, so they must stay declared below it.
    qelvo::desktop::GameServer& server = game.world.getServer();
    MissionManager& missions = client().missionManager;
};

} // namespace

TEST_F(MissionEntry, each_refusal_is_told_and_lets_the_title_news_through_again) {
    // The last row is a code without words of its own: the toast then has to contain the number in
    // brackets.
    const std::pair<int, std::string> cases[] = {{1, "@MISSION_NOT_OPEN"},
        {2, "@MISSION_CHARACTER_LEVEL_LOW"}, {5, "@MISSION_NO_FOLLOW_PET"}, {10, "@MISSION_TASK_NOT_DONE"},
        {16, "@MISSION_TASK_NO_TICKET"}, {13, "\"(13)\""}};

    for (const auto& [ret, words] : cases) {
        refuseWith(ret);
        missions.enterMission(1, 1, false);
        EXPECT_TRUE(titleNewsAreHeld());
        EXPECT_TRUE(game.play("toast " + words));
        EXPECT_FALSE(titleNewsAreHeld()) << ret;
    }
}

TEST_F(MissionEntry, too_little_vitality_only_warns_but_too_many_pets_stop_the_request) {
    refuseWith(3);
    client().player.getVP().setValue(1);
    // The limit equals the number of pets owned, which is still allowed, so this request goes out.
    // Lowering it by one below puts the player over the limit.
    NpcSetting::getSingleton().max_pet_num = client().player.getPets().size();
    missions.enterMission(1, 1, false);
    ASSERT_TRUE(game.play("toast @MISSION_NO_VP; wait 1"));
    EXPECT_EQ(callsTo(enterPath), 1);

    --NpcSetting::getSingleton().max_pet_num;
    missions.enterMission(1, 1, true);
    ASSERT_TRUE(game.play("toast @MISSION_PET_NUM_OVERFLOW; wait 1"));
    // Still the one request from before: the second attempt ended in the client and never reached
    // the server.
    EXPECT_EQ(callsTo(enterPath), 1);
    EXPECT_FALSE(titleNewsAreHeld());
}

TEST_F(MissionEntry, the_mission_of_a_task_is_open_only_while_that_is_under_way) {
    const auto bridgeWatch = client().taskManager.getVisibleTask(22);
    ASSERT_TRUE(bridgeWatch);
    // The order of the rows matters. Each pass begins by checking that no request has gone out
    // yet, so the state that lets the player in must come last.
    const std::pair<TaskState, const char*> cases[] = {
        {TaskState::acceptable, R"(toast "Bridge Watch")"},
        {TaskState::completed, "toast @TASK_OF_MISSION_COMPLETED"},
        {TaskState::performed, "scene fight"},
    };
    for (const auto& [state, steps] : cases) {
        EXPECT_EQ(callsTo(enterPath), 0);
        bridgeWatch->setState(state);
        missions.enterMission(2, 3, false);
        EXPECT_TRUE(game.play(steps));
    }
}

TEST_F(MissionEntry, a_closed_island_a_refused_sweep_and_a_tower_without_runs_tell_why) {
    EXPECT_TRUE(missions.isCanEnterChapter(1));
    // Asking is not without effect: a refusal also raises the toast expected in the next line.
    EXPECT_FALSE(missions.isCanEnterChapter(4));
    EXPECT_TRUE(game.play(R"(toast "Thick mist")"));

    answer_with(game, "/mission/slaughter_mission", R"({"ret":6})");
    missions.sweepMission(1, 1, 1);
    EXPECT_TRUE(game.play("toast @SWEEP_NO_COUNT; no sweep_award"));

    missions.getEndlessMissionInfo().setRemainTimes(0);
    missions.enterEndlessMission();
    EXPECT_TRUE(game.play("toast @MISSION_NO_ENTER_TIMES; no select_enemy_type"));
}

TEST_F(MissionEntry, a_reward_whose_fight_cannot_be_played_is_taken_all_the_same) {
    const int pets = client().player.getPets().size();
    // The fight is empty and cannot be shown, yet the reward brings two stars and one pet. Mission
    // 302 is section 2 of chapter 3, the one entered below.
    answer_with(game, enterPath, R"({"mission": {"ret": 0, "mission_id": 302}, "fight": {},
        "reward": {"star": 2, "pets": [{"id": 77, "type_id": 101, "level": 1}]}})");
    ASSERT_TRUE(game.play("allow \"createFight\""));
    missions.enterMission(3, 2, false);
    ASSERT_TRUE(game.play("wait 2"));

    EXPECT_EQ(client().sceneManager.getRunningSceneName(), "basecamp");
    EXPECT_FALSE(titleNewsAreHeld());
    EXPECT_EQ(missions.getStarLevel(3, 2), 2);
    EXPECT_EQ(client().player.getPets().size(), pets + 1);
}

TEST_F(MissionEntry, a_request_that_fails_lets_the_title_news_through_again) {
    // Here the reply carries no ret at all, so the hold must be lifted by the handling of failed
    // requests and not by that of refusals.
    server.on(enterPath, qelvo::desktop::GameReply{.errorCode = 1});
    missions.enterMission(1, 1, false);
    EXPECT_TRUE(titleNewsAreHeld());
    ASSERT_TRUE(game.play("wait 2"));
    EXPECT_FALSE(titleNewsAreHeld());
}

TEST_F(MissionEntry, the_reward_of_a_fight_that_breaks_off_is_taken) {
    missions.enterMission(3, 2, false);
    ASSERT_TRUE(game.play("scene fight; wait 2"));
    // Breaks the fight off from outside, before any result has been shown. The server has booked
    // the reward by then, so the client must end up with as many pets as the account.
    client().getWorldBroadcast()->onFightExit();
    ASSERT_TRUE(game.play("scene basecamp; wait 2"));

    EXPECT_FALSE(titleNewsAreHeld());
    EXPECT_EQ(client().player.getPets().size(), std::ssize(game.account().pets));
}

TEST_F(MissionEntry, stars_pets_and_the_next_section_come_only_when_the_fight_has_been_shown) {
    std::vector<int> raised;
    client().getWorldBroadcast()->onSectionStarRaised +=
        [&raised](int chapter, int section, int before, int now) {
            raised = {chapter, section, before, now};
        };
    const int pets = client().player.getPets().size();

    missions.enterMission(3, 2, false);
    ASSERT_TRUE(game.play("scene fight; wait 2"));
    // The server has already settled the fight, but while it is being shown the client must keep
    // the old state: no stars, the next section closed and the same number of pets.
    EXPECT_EQ(missions.getCurMissionType(), MissionType::common);
    EXPECT_EQ(missions.getStarLevel(3, 2), 0);
    EXPECT_FALSE(missions.isMissionOpen(3, 3));
    EXPECT_EQ(client().player.getPets().size(), pets);

    ASSERT_TRUE(game.play(toTheButtons));
    // The stars are taken from the account and not written down as a number, so the test does not
    // depend on how well the fight went.
    EXPECT_EQ(raised, (std::vector{3, 2, 0, qelvo::desktop::stars_of(game.account(), 302)}));
    EXPECT_TRUE(missions.isMissionOpen(3, 3));
    EXPECT_EQ(client().player.getPets().size(), std::ssize(game.account().pets));
    EXPECT_EQ(client().player.getCharacter().npc->getXP(), game.account().character->getXP());

    ASSERT_TRUE(game.play("tap btnReturn; scene basecamp"));
    EXPECT_EQ(missions.getCurMissionType(), MissionType::none);
}

TEST_F(MissionEntry, fighting_again_is_paid_once_however_slow_the_line_and_however_often_the_player_taps) {
    missions.enterMission(1, 3, false);
    ASSERT_TRUE(game.play(toTheButtons) && game.play("server late 1; tap btnRestart"));

    // Read when the first fight is paid for and the second is not yet, so exactly one vpCost may
    // be missing at the end.
    const int vitality = game.account().vp;
    const UIWndBase& result = *client().uiSystem.getWnd("battle_result");
    // The places are kept, not the buttons, so the loop can go on tapping there after the result
    // window has gone.
    const engine::Point buttons[] = {result.getMember("btnRestart")->convertToWorldSpaceAR({}),
        result.getMember("btnReturn")->convertToWorldSpaceAR({})};
    auto& touches = engine::Director::instance().touches();
    // Both buttons are tapped each time the condition is checked. It is met only when the scene of
    // the fight is open and a second request has gone out, so the taps go on through the whole
    // slow change.
    ASSERT_TRUE(game.playUntil([&] {
        for (const engine::Point& button : buttons) {
            touches.began(0, button);
            touches.ended(0, button);
        }
        return client().uiSystem.isWndOpening("fight_scene") && callsTo(enterPath) > 1;
    }));
    ASSERT_TRUE(game.play("wait 3; expect lblStage has 1/"));
    // The first entry and one restart, no matter how many taps fell in between.
    EXPECT_EQ(callsTo(enterPath), 2);
    EXPECT_EQ(game.account().vp, vitality - missions.getMissionSummary(1, 3)->vpCost);
}

TEST_F(MissionEntry, a_refused_second_fight_leads_out_of_the_scene_and_the_souls_count_once) {
    missions.enterMission(1, 3, false);
    ASSERT_TRUE(game.play(toTheButtons));

    // Set only now, since the first fight had to be let in.
    refuseWith(6);
    ASSERT_TRUE(game.play("tap btnRestart; until msg_box; until @MISSION_NO_ENTER_TIMES; tap @BUTTON_OK"));
    ASSERT_TRUE(game.play("scene basecamp; wait 1"));
    // The souls went out with the first fight. Neither the refused restart nor the way back to the
    // camp may send them again.
    EXPECT_EQ(callsTo("/mission/submit_soul"), 1);
}

TEST_F(MissionEntry, souls_are_handed_in_before_a_replay_and_not_again_after_it) {
    missions.enterMission(1, 3, false);
    ASSERT_TRUE(game.play(toTheButtons) && game.play("tap btnReplay; gone battle_result; wait 1"));
    // The replay shows the same fight once more, so its souls are handed in before it starts and
    // the count must stay at 1 to the end.
    EXPECT_EQ(callsTo("/mission/submit_soul"), 1);

    ASSERT_TRUE(game.play(toTheButtons) && game.play("tap btnReturn; scene basecamp; wait 1"));
    EXPECT_EQ(callsTo("/mission/submit_soul"), 1);
}

TEST_F(MissionEntry, souls_are_gone_when_more_were_spent_than_collected) {
    // A reference into the account, so it follows what the server books later, while before keeps
    // the amount from the start.
    const int& souls = game.account().record<qelvo::desktop::Souls>().current;
    const int before = souls;
    missions.enterMission(3, 2, false);
    ASSERT_TRUE(game.play("until battle_result"));

    int left = 0, most = 0;
    // Has to be asked while the fight still exists, which is why it comes before the way back. The
    // check that follows makes sure this fight did spend more than it gained.
    client().getFightManager()->getFightController()->getSoulCount(left, most);
    EXPECT_LT(left, before);
    ASSERT_TRUE(
        game.play("till btnReturn: tap 568 150 then wait 0.5; tap btnReturn; scene basecamp; wait 1"));
    EXPECT_EQ(souls, left);
}

TEST_F(MissionEntry, diamonds_stand_in_for_vitality_and_cost_more_the_next_time) {
    game.account().vp = 0;
    const int diamonds = game.account().diamond;
    missions.enterMission(1, 1, true);
    ASSERT_TRUE(game.play("scene fight"));

    // With no vitality on the account the entry costs 5 diamonds. The client must also have
    // counted this payment, as the next price depends on it.
    EXPECT_EQ(game.account().diamond, diamonds - 5);
    EXPECT_EQ(client().player.getExpressPayInfo().normalVpPays, 1);
}

TEST_F(MissionEntry, a_floor_whose_window_has_gone_is_fought_all_the_same) {
    missions.enterEndlessMission();
    ASSERT_TRUE(game.play("until select_enemy_type"));

    auto* choice = client().uiSystem.getWnd<UISelectEnemyType>("select_enemy_type");
    choice->onClickBtnOption(1);
    // Hidden straight after the choice, before the reply can be there. The floor must start
    // without the window that asked for it.
    choice->hide();
    ASSERT_TRUE(game.play("until \"Spiral Tower, floor 1\"") && game.play(toTheButtons));
    ASSERT_TRUE(game.play("tap btnReturn; until select_self_buff"));
    EXPECT_EQ(client().player.getPets().size(), std::ssize(game.account().pets));
    EXPECT_EQ(client().player.getCharacter().npc->getXP(), game.account().character->getXP());
}

TEST_F(MissionEntry, a_lost_floor_ends_the_climb_and_uses_its_entry_up) {
    auto& record = game.account().record<qelvo::desktop::MissionRecord>();
    // A climb with eleven floors behind it, so the next is the twelfth, which these pets are
    // expected to lose. One entry for the tower is already used today.
    record.run.emplace().floors = 11;
    record.today.entries[107] = 1;

    missions.enterEndlessMission();
    ASSERT_TRUE(game.play("tap select_enemy_type/onClickBtnOption1; until battle_result; until sprLose"));
    ASSERT_TRUE(game.play("no btnRestart; tap btnFailStrategy; until setting; wait 1"));
    EXPECT_EQ(missions.getEndlessMissionInfo().getMissionCount(), 0);
    EXPECT_EQ(missions.getEndlessMissionInfo().getRemainTimes(), 2);
}

TEST_F(MissionEntry, the_souls_of_a_floor_are_handed_in_before_the_next_is_chosen) {
    missions.enterEndlessMission();
    ASSERT_TRUE(game.play("tap select_enemy_type/onClickBtnOption0") && game.play(toTheButtons));
    ASSERT_TRUE(game.play("tap btnReturn; until select_self_buff; wait 1"));
    EXPECT_EQ(callsTo("/mission/submit_soul"), 1);
    // Only the first floor has been requested so far, which shows that the souls did not wait for
    // the next one.
    EXPECT_EQ(callsTo(floorPath), 1);
}

TEST_F(MissionEntry, a_second_floor_that_cannot_be_played_leads_out_of_the_scene) {
    missions.enterEndlessMission();
    ASSERT_TRUE(game.play("tap select_enemy_type/onClickBtnOption0") && game.play(toTheButtons));

    // Prepared after the first floor, so only the second gets an empty fight. The player is in the
    // scene of the tower by then and has to be led back to the camp.
    answer_with(game, floorPath, R"({"mission":{"ret":0,"mission_id":107},"reward":{},"fight":{}})");
    ASSERT_TRUE(game.play("allow \"createFight\"; tap btnReturn; tap select_self_buff/onClickBtnOption0"));
    EXPECT_TRUE(game.play("tap select_enemy_type/onClickBtnOption0; scene basecamp"));
}

TEST_F(MissionEntry, a_floor_whose_reply_was_lost_costs_no_blessing) {
    missions.enterEndlessMission();
    ASSERT_TRUE(game.play("tap select_enemy_type/onClickBtnOption0") && game.play(toTheButtons));
    ASSERT_TRUE(game.play("tap btnReturn; tap select_self_buff/onClickBtnOption0; server cut"));
    ASSERT_TRUE(game.play("tap select_enemy_type/onClickBtnOption0; answer 0; server well"));
    // Floor 3 and not 2: the server had counted the floor whose reply never arrived.
    ASSERT_TRUE(game.play("expect lblFloorNum is Floor 3"));

    ASSERT_TRUE(game.play("tap select_enemy_type/onClickBtnOption0; until \"Spiral Tower, floor 3\""));
    // Two blessings are on the record although the player tapped select_self_buff only once,
    // because the floor with the lost reply led straight to the next choice of enemies.
    EXPECT_EQ(game.account().record<qelvo::desktop::MissionRecord>().run->blessings.size(), 2u);
}

TEST_F(MissionEntry, a_choice_left_open_overnight_begins_no_new_climb) {
    const char* const night = "leave; tomorrow; return; ";
    auto& record = game.account().record<qelvo::desktop::MissionRecord>();
    // Lets the day change while some window is open, then plays the given steps. Whatever was on
    // screen, the account must have neither a climb under way nor an entry used on the new day.
    const auto overnight = [&](const std::string& steps) {
        EXPECT_TRUE(game.play(night + steps)) << steps;
        EXPECT_FALSE(record.run);
        EXPECT_EQ(record.today.entries[107], 0);
    };

    missions.enterEndlessMission();
    ASSERT_TRUE(game.play("until select_enemy_type"));
    overnight("wait 1; expect lblFloorNum is Floor 1");

    ASSERT_TRUE(game.play("tap select_enemy_type/onClickBtnOption0") && game.play(toTheButtons));
    // The night falls on the result of a floor. Leaving it must lead to the camp, as a blessing
    // would belong to yesterday's climb.
    overnight("tap btnReturn; scene basecamp; wait 1; no select_self_buff");
    // The next ones begin with a sweep.
    missions.enterEndlessMission();
    ASSERT_TRUE(game.play("until sweep_award"));
    overnight("wait 1; close sweep_award; wait 1; no select_self_buff");
    missions.enterEndlessMission();
    ASSERT_TRUE(game.play("until sweep_award; close sweep_award; until select_self_buff"));
    overnight("gone select_self_buff");
    missions.enterEndlessMission();
    ASSERT_TRUE(game.play("until sweep_award; close sweep_award; tap select_self_buff/onClickBtnOption0"));
    ASSERT_TRUE(game.play("tap select_enemy_type/onClickBtnOption0") && game.play(toTheButtons));
    ASSERT_TRUE(game.play("tap btnReturn; tap select_self_buff/onClickBtnOption0; until select_enemy_type"));
    // Here the blessing was already chosen and only the choice of enemies is open. It has to close
    // and the scene must end with it.
    overnight("scene basecamp; no select_enemy_type");
}

TEST_F(MissionEntry, a_floor_that_the_day_ends_upon_stays_in_sight_and_is_the_last) {
    missions.enterEndlessMission();
    ASSERT_TRUE(game.play("tap select_enemy_type/onClickBtnOption0; until fight_scene; leave; tomorrow"));
    // The replies come 3 seconds late and the look is taken after 2, so the sync is still on its
    // way. No busy sign may cover the fight in the meantime.
    ASSERT_TRUE(
        game.play("server late 3; return; wait 2; no network; server well") && game.play(toTheButtons));
    EXPECT_TRUE(game.play("tap btnReturn; scene basecamp; no select_self_buff"));
}

TEST_F(MissionEntry, who_has_reached_the_top_is_told_before_the_scene_ends) {
    missions.enterEndlessMission();
    ASSERT_TRUE(game.play("tap select_enemy_type/onClickBtnOption0") && game.play(toTheButtons));
    // Changed on the server alone, between two floors. The client learns that there is no next
    // floor only from the reply to its request.
    game.account().record<qelvo::desktop::MissionRecord>().run->floors = 12;
    ASSERT_TRUE(game.play("tap btnReturn; tap select_self_buff/onClickBtnOption0"));
    // The extra second shows that the message stays: the scene may end only after the player has
    // confirmed it.
    ASSERT_TRUE(game.play("tap select_enemy_type/onClickBtnOption0; until @MISSION_NO_NEXT_MISSION; wait 1"));
    EXPECT_TRUE(game.play("until @MISSION_NO_NEXT_MISSION; tap @BUTTON_OK; scene basecamp"));
}

TEST_F(MissionEntry, no_blessing_covers_a_fight_that_begins_over_the_result_of_a_sweep) {
    // This reply makes the client show sweep_award, whose closing normally leads on to
    // select_self_buff.
    answer_with(game, floorPath, R"({"mission":{"ret":15,"mission_count":1},"reward":{}})");
    missions.getEndlessMissionInfo().setCanSlaughter(true);
    missions.enterEndlessMission();
    ASSERT_TRUE(game.play("until sweep_award"));

    // Starts an ordinary fight while sweep_award is open. The blessing that would follow that
    // window must not appear over the fight.
    missions.enterMission(1, 1, false);
    EXPECT_TRUE(game.play("until fight_scene; no select_self_buff"));
}

TEST_F(MissionEntry, what_follows_the_hiding_of_a_tower_window_follows_once) {
    answer_with(game, floorPath, R"({"mission":{"ret":15,"mission_count":1},"reward":{}})");
    int choices = 0;
    missions.selectOptionEvent += [&choices](const auto&, const auto&, const auto&) { ++choices; };
    missions.getEndlessMissionInfo().setCanSlaughter(true);
    missions.enterEndlessMission();
    ASSERT_TRUE(game.play("until sweep_award"));

    auto* swept = client().uiSystem.getWnd<UISweepAward>("sweep_award");
    // Announces the hiding by hand and then hides the window for real. Both lead to the same next
    // step, which must be taken only once.
    swept->hideEvent();
    swept->hide();
    EXPECT_EQ(choices, 1);

    int floors = 0;
    // The Ref keeps the window alive past the first hide, so calling hide a second time is valid.
    const engine::Ref<UISelectEnemyType> choice =
        client().uiSystem.getWnd<UISelectEnemyType>("select_enemy_type");
    choice->setHideCallBack([&floors] { ++floors; });
    choice->hide();
    choice->hide();
    EXPECT_EQ(floors, 1);
}
