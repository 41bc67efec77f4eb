/*
 * Plays incidents step by step against a scripted server and checks which requests go out, which
 * step an incident stands at and whether the client still holds it. Each test starts its own Game,
 * sets canned replies, then moves an incident on by taps, by gotoNextStep or by firing onNextStep,
 * while play scripts let time pass. Replies have to be in place before the step that asks for
 * them. Other tests set up single step objects without the manager and collect what they report
 * through onStepCompleted.
 */
#include "Logic/DesignationSystem/DesignationManager.h"
#include "Logic/Incident/IncidentManager.h"
#include "Logic/Incident/Step/IncidentStepAcceptTask.h"
#include "Logic/Incident/Step/IncidentStepDeduct.h"
#include "Logic/Incident/Step/IncidentStepDialog.h"
#include "Logic/Incident/Step/IncidentStepDisplay.h"
#include "Logic/Incident/Step/IncidentStepFight.h"
#include "Logic/Incident/Step/IncidentStepSubmit.h"
#include "Logic/Managers/Tasks/PlotManager.h"
#include "Logic/UI/UISystem.h"
#include "Logic/UI/Wnd/Streets/UIIncidentSelect.h"
#include "Logic/WorldBroadcast.h"
#include "StreetsGame.h"
#include "Support/Files/TableOverride.h"

using namespace qelvo;

namespace {

constexpr char awardPath[] = "/incident/request_incident_award";
constexpr char tollPath[] = "/incident/request_incident_deduct";
constexpr char fightPath[] = "/incident/request_incident_fight";
// Incident ids. Play scripts spell them out, as in incident:7, and the step ids below begin with
// them: 701 is a step of the bandit, 601 one of the volcano.
constexpr int trader = 1, eagle = 3, dolphin = 4, volcano = 6, bandit = 7;
// Stops with the choice in view and nothing handed in yet, so a test can still set the reply to
// the submit request, or withdraw the incident, before it taps button0.
constexpr char toTheHandIn[] = "tap incident:1; play ways/talk; "
                               "tap button0; until \"Pay 500\"";

IncidentManager& incidents() {
    return *client().getIncidentManager();
}

// getIncidentById gives back an incident even when the asked one is gone, so only comparing the
// ids tells whether it is held.
bool is_held(int id) {
    return incidents().getIncidentById(id).id == id;
}

// Means something only while the incident is held, for the same reason as in is_held.
int step_of(int id) {
    return incidents().getIncidentById(id).currentStepId;
}

void open_bandits_chapter(Game& game) {
    client().getWorldBroadcast()->onGotoMissionChapter(1);
    game.play("until incident:7");
}

/// Like a tap, which without GL can't hit his pixels.
void meet_bandit() {
    // Reports step 701 as done with result 1, which leads on to the toll at 702, then the dialogue
    // at 703 and the fight at 704.
    incidents().gotoNextStep(bandit, 701, 1);
}

/// The server lists no incident any more.
bool withdraw_all(Game& game) {
    // The follow list is only a carrier: the empty incident_list travels as a notification on its
    // reply.
    game.world.getServer().on("/follow/request_list",
        qelvo::desktop::GameReply{.notifications = {{"incident_list", R"({"incident_list":[]})"}}});
    nearby().requestFollowList(false);
    return game.play("wait 0.5");
}

} // namespace

TEST(Incidents, an_error_in_the_envelope_plays_the_last_step_again) {
    Game game;
    int replays = 0;
    incidents().onNextStep += [&](const Incident&) { ++replays; };
    game.world.getServer().on(awardPath, qelvo::desktop::GameReply{.errorCode = 1});
    // Result 99 goes from step 701 straight to the award request, so the failing reply is met
    // without playing the steps between.
    incidents().gotoNextStep(bandit, 701, 99);
    ASSERT_TRUE(game.playUntil([&] { return replays == 1; }));

    // No award is left open after such an error, so an empty list from the server still takes the
    // incident away. An unknown refusal code, tested further down, prevents that.
    ASSERT_TRUE(withdraw_all(game));
    EXPECT_FALSE(is_held(bandit));
}

TEST(Incidents, an_award_that_was_lost_is_asked_for_ever_less_often_without_paying_the_last_step_anew) {
    Game game;
    game.world.getServer().on(awardPath, qelvo::desktop::GameReply{.errorCode = 1});
    incidents().gotoNextStep(bandit, 701, 1);
    // The toll at 702 is now the last step done. Were it played again after the failed award, a
    // request to tollPath would betray it at the end of the test.
    incidents().gotoNextStep(bandit, 702, 99);
    client().getWorldBroadcast()->onGotoMissionChapter(1);
    // Requests fall at about 0, 5 and 15 seconds. A further doubling puts the next at about 35,
    // outside these 30 seconds, hence three.
    ASSERT_TRUE(game.play("wait 30"));
    EXPECT_EQ(requests_to(game, awardPath).size(), 3u); // after pauses of 5 and 10 seconds
    EXPECT_TRUE(is_held(bandit));

    // Code 3 is a refusal that ends an incident, so the next repeat lets the bandit go.
    answer_with(game, awardPath, R"({"ret":3})");
    EXPECT_TRUE(game.playUntil([] { return !is_held(bandit); }));
    EXPECT_TRUE(requests_to(game, tollPath).empty());
}

TEST(Incidents, known_refusals_end_an_incident_and_others_keep_it_from_being_withdrawn) {
    Game game;
    // Code 7 is not among the refusals that end an incident, so the bandit's award stays open.
    answer_with(game, awardPath, R"({"ret":7})");
    incidents().gotoNextStep(bandit, 701, 99);
    ASSERT_TRUE(game.play("wait 0.5"));
    answer_with(game, awardPath, R"({"ret":3})");
    incidents().gotoNextStep(volcano, 601, 99);
    ASSERT_TRUE(game.play("gone incident:6"));
    // The award request names the steps done so far. Only 601 was completed here.
    EXPECT_EQ(requests_to(game, awardPath).back(), R"({"incident_id":6,"steps":[601]})");

    // The empty list drops the trader, who never came as far as an award, which proves that it
    // took effect. The bandit stays because his award is still open.
    ASSERT_TRUE(withdraw_all(game));
    EXPECT_TRUE(is_held(bandit));
    EXPECT_FALSE(is_held(volcano) || is_held(trader));
}

TEST(Incidents, a_hand_in_whose_reply_is_unreadable_can_be_answered_again) {
    Game game;
    answer_with(game, "/incident/request_incident_submit", "rubbish");
    ASSERT_TRUE(game.play(toTheHandIn));
    // The first tap sends the hand-in and gets the unreadable reply. That button2 works a second
    // later shows the window accepts answers again; it closes the choice and leaves the step at
    // 101.
    ASSERT_TRUE(game.play("allow \"failed\"; tap button0; wait 1; tap button2; gone incident_select"));
    EXPECT_EQ(incidents().getIncidentById(trader).currentStepId, 101);
    EXPECT_TRUE(incidents().getIncidentById(trader).completedSteps.empty());
}

TEST(Incidents, a_refused_hand_in_tells_why_and_is_not_counted) {
    Game game;
    ASSERT_TRUE(game.play(toTheHandIn));
    answer_with(game, "/incident/request_incident_submit", R"({"ret":2})");
    EXPECT_TRUE(game.play("tap button0; toast @TASK_NO_ENOUGH_COIN"));
    // A counted hand-in would move the incident towards its award, so silence on this path shows
    // that the refusal was not taken for success.
    EXPECT_TRUE(requests_to(game, awardPath).empty());
}

TEST(Incidents, a_refused_toll_begins_the_incident_again_and_a_refused_task_drops_it) {
    Game game;
    answer_with(game, tollPath, R"({"ret":4})");
    answer_with(game, "/incident/request_incident_open_task", R"({"ret":3})");
    IncidentStepSetting step;
    // One action is enough to make the step ask the server. With none it would send nothing.
    step.actionIds = {1};
    std::vector<int> results;
    const auto begin = [&](IncidentShowBase& show) {
        // The request goes out during set-up, but its reply is handled only while play runs, so
        // the callback may be set afterwards.
        show.setupIncidentStep(bandit, step);
        show.onStepCompleted = [&](int, int, int result) { results.push_back(result); };
    };

    IncidentStepDeduct toll;
    begin(toll);
    EXPECT_TRUE(game.play("toast @INCIDENT_VERIFICATION_FAILED"));
    IncidentStepAcceptTask task;
    begin(task);
    EXPECT_TRUE(game.play("toast @INCIDENT_NOT_OPEN"));
    // The refusals differ in their results: the toll asks the manager to begin the incident again,
    // the task asks it to drop the incident.
    EXPECT_EQ(results, (std::vector{IncidentManager::beginAgain, IncidentManager::dropIncident}));
}

TEST(Incidents, a_toll_whose_outcome_nobody_knows_is_paid_again_only_when_the_player_says_so) {
    Game game;
    open_bandits_chapter(game);
    // Both an unreadable reply and a refusal must put the incident back to 701, where the player
    // can meet the bandit again.
    for (const char* reply : {"rubbish", R"({"ret":4})"}) {
        answer_with(game, tollPath, reply);
        const size_t before = requests_to(game, tollPath).size();
        meet_bandit();
        // Twenty seconds leave room for a repeat after 5 or 15 seconds, as the award has. The toll
        // must not get one, because it might be paid twice.
        ASSERT_TRUE(game.play("allow \"failed\"; wait 20; until incident:7"));
        EXPECT_EQ(requests_to(game, tollPath).size(), before + 1) << reply;
        EXPECT_EQ(step_of(bandit), 701) << reply;
    }

    // The server now lists the toll step 702 as done, so the next meeting goes on to the dialogue.
    // The two requests counted at the end are those of the two rounds above.
    const char* listed = R"({"incident_list":[{"incident_id":7,"delete_time":99999999,
        "desplay_end_time":99999999,"complete_key_steps":[{"step_id":702,"step_type":6}]}]})";
    hear_news("incident_list", listed);
    meet_bandit();
    ASSERT_TRUE(game.play("until plot_dialog"));
    EXPECT_EQ(requests_to(game, tollPath).size(), 2u);
}

TEST(Incidents, a_refused_fight_tells_why_and_leaves_the_incident_to_the_player) {
    Game game;
    open_bandits_chapter(game);
    // The reply names the incident and the step it belongs to, here the bandit's fight at 704.
    answer_with(game, fightPath, R"({"incident_id":7,"step_id":704,"ret":3})");
    meet_bandit();
    ASSERT_TRUE(game.play("play ways/talk; toast @INCIDENT_NOT_OPEN; until incident:7; wait 20"));
    EXPECT_EQ(requests_to(game, fightPath).size(), 1u);

    // The toll was paid at the first meeting, so the second plays the dialogue without another
    // payment: one request in all.
    meet_bandit();
    ASSERT_TRUE(game.play("until plot_dialog"));
    EXPECT_EQ(requests_to(game, tollPath).size(), 1u);
}

TEST(Incidents, a_toll_that_nobody_has_to_tap_for_is_asked_for_once) {
    Game game;
    // Step 301 becomes a toll, type 6, and result 1 leads from it to 302. Step 302 leads to 0,
    // which is the end.
    const TableOverride table("common/settings/incident/incident_step.txt",
        "step_id\ttype\taction_id\tnext_step\n301\t6\t1\t1,302\n302\t1\t5\t1,0\n");
    // The game is already up, so the settings must be loaded again for the replaced table to
    // count.
    IncidentSettings::getSingleton().init();
    answer_with(game, tollPath, R"({"ret":3})");
    // Firing onNextStep by hand starts the current step, with no tap on the map.
    const auto begin = [] { incidents().onNextStep(incidents().getIncidentById(eagle)); };
    begin();
    ASSERT_TRUE(game.play("wait 20; no incident:3"));

    // With 301 listed as done, beginning again shows the eagle from step 302 and sends no second
    // toll request.
    hear_news("incident_list", R"({"incident_list":[{"incident_id":3,"delete_time":99999999,
        "desplay_end_time":99999999,"complete_key_steps":[{"step_id":301,"step_type":6}]}]})");
    begin();
    ASSERT_TRUE(game.play("until incident:3"));
    EXPECT_EQ(requests_to(game, tollPath).size(), 1u);
}

TEST(Incidents, a_fight_whose_reply_was_lost_is_asked_for_again_once_nothing_else_is_on) {
    Game game;
    open_bandits_chapter(game);
    answer_with(game, fightPath, "rubbish");
    meet_bandit();
    // The open setting window holds the repeat back, so after ten seconds there is still only the
    // first request.
    ASSERT_TRUE(game.play("allow \"failed\"; play ways/talk; open setting; wait 10"));
    EXPECT_EQ(requests_to(game, fightPath).size(), 1u);

    // Nor does it tear the player away from what is opened before the reply comes.
    answer_with(game, fightPath, R"({"incident_id":7,"step_id":704,"ret":0,"fight_result":0})");
    // The repeat goes out in the 1.2 seconds while nothing is open. Its reply is two seconds late
    // and finds the setting window open again, yet the win still counts and leads from 704 to 705.
    EXPECT_TRUE(game.play("server late 2; close setting; wait 1.2; open setting; toast @INCIDENT_FIGHT_WIN"));
    EXPECT_EQ(step_of(bandit), 705);
}

TEST(Incidents, fights_that_the_server_keeps_failing_are_asked_for_ever_less_often) {
    Game game;
    const TableOverride table("common/settings/incident/incident_step.txt",
        "step_id\ttype\taction_id\tnext_step\n301\t7\t2\t0,0\n401\t7\t2\t0,0\n");
    IncidentSettings::getSingleton().init();
    game.world.getServer().on(fightPath, qelvo::desktop::GameReply{.errorCode = 1});
    for (const int id : {eagle, dolphin})
        incidents().onNextStep(incidents().getIncidentById(id));
    ASSERT_TRUE(game.play("allow \"failed\"; answer 0; wait 60"));
    // With pauses of 5, 10 and 20 seconds each of the two fights asks about four times in a
    // minute, eight in all. A steady repeat every 5 seconds would make about 24 and break the
    // bound.
    EXPECT_LE(requests_to(game, fightPath).size(), 12u);

    // Both columns of next_step are 0, so result 0 leads to no further step and the incident ends.
    answer_with(game, fightPath, R"({"incident_id":3,"step_id":301,"ret":1,"fight_result":0})");
    EXPECT_TRUE(game.playUntil([] { return !is_held(eagle); }));
}

TEST(Incidents, a_task_whose_reply_was_lost_is_asked_for_again) {
    Game game;
    open_bandits_chapter(game);
    constexpr char taskPath[] = "/incident/request_incident_open_task";
    answer_with(game, taskPath, "rubbish");
    // News that the fight at 704 is over with result 0 lets the test go on to 705 without
    // fighting.
    hear_news("incident_list", R"({"incident_list":[{"incident_id":7,"delete_time":99999999,
        "desplay_end_time":99999999,"complete_key_steps":[{"step_id":704,"step_type":7,"fight_result":0}]}]})");
    meet_bandit();
    incidents().gotoNextStep(bandit, 705, 1);
    ASSERT_TRUE(game.play("allow \"failed\"; wait 0.5"));
    EXPECT_EQ(step_of(bandit), 706);

    // Code 1 together with a task id moves the incident on from 706 to 707, so it is no refusal
    // here.
    answer_with(game, taskPath, R"({"ret":1,"task_id":25001})");
    EXPECT_TRUE(game.playUntil([] { return step_of(bandit) == 707; }));
}

TEST(Incidents, a_dialogue_waits_for_the_end_of_another) {
    Game game;
    open_bandits_chapter(game);
    constexpr int other = 25003;
    client().plotManager.startFromId(other, {});
    meet_bandit();
    ASSERT_TRUE(game.playUntil([] { return step_of(bandit) == 703; }));
    ASSERT_TRUE(game.play("wait 0.5"));
    EXPECT_EQ(client().plotManager.getPlotId(), other);

    // The script first finishes the other dialogue. The bandit's own then opens and is tapped
    // through, which takes him from 703 to 704.
    EXPECT_TRUE(game.play("play ways/talk; wait 1.5; while plot_dialog: tap 568 300 then wait 0.35"));
    EXPECT_EQ(step_of(bandit), 704);
}

TEST(Incidents, the_choice_of_a_withdrawn_incident_can_be_closed) {
    Game game;
    ASSERT_TRUE(game.play(toTheHandIn));
    ASSERT_TRUE(withdraw_all(game));
    // The window outlives its incident. The tap has to close it all the same, and nothing may be
    // handed in for an incident that is no longer held.
    EXPECT_TRUE(game.play("tap button0; gone incident_select"));
    EXPECT_TRUE(requests_to(game, "/incident/request_incident_submit").empty());
}

TEST(Incidents, the_choice_window_tells_its_closing_once_and_a_closed_one_does_not_close_its_next_opening) {
    Game game;
    auto* window = client().uiSystem.getWnd<UIIncidentSelect>("incident_select");
    int closings = 0;
    window->setIncidentSelectionInfo({.tip = "Well?", .selections = {{1, "Yes"}}});
    window->afterHideCallback = [&] { ++closings; };
    // Showing the window right after hiding it overtakes the closing, so neither the callback nor
    // a late close may follow in the next three seconds.
    window->hide();
    window->show();
    ASSERT_TRUE(game.play("wait 3; until incident_select"));
    EXPECT_EQ(closings, 0);

    for (int round = 0; round < 2; ++round) {
        window->hide();
        ASSERT_TRUE(game.play("gone incident_select"));
        // The count is 1 in both rounds: the first real closing uses the callback up, and the
        // second has none to call.
        EXPECT_EQ(closings, 1);
        window->show();
    }
}

TEST(Incidents, steps_without_actions_do_nothing_but_a_dialogue_goes_on) {
    Game game;
    // The wait lets the requests of the start go out before the calls are counted, so that they
    // are not blamed on the steps.
    ASSERT_TRUE(game.play("allow \"assert failed\"; allow \"invalid plot id\"; wait 1"));
    const size_t before = game.world.getServer().calls().size();
    IncidentStepDisplay display;
    IncidentStepDialog dialog;
    IncidentStepSelection selection;
    IncidentStepSubmit submit;
    IncidentStepDeduct deduct;
    IncidentStepFight fight;

    std::vector<int> completed;
    int stepId = 0;
    for (IncidentShowBase* show :
        std::initializer_list<IncidentShowBase*>{&display, &dialog, &selection, &submit, &deduct, &fight}) {
        // A fresh setting has no action ids. The step ids run from 1 to 6 in the order of the
        // list, so the dialogue gets 2, the only one expected in completed.
        IncidentStepSetting step;
        step.stepId = ++stepId;
        show->setupIncidentStep(77, step);
        show->onStepCompleted = [&](int, int id, int) { completed.push_back(id); };
    }

    ASSERT_TRUE(game.play("wait 1; no incident:77; no incident_select"));
    EXPECT_EQ(completed, std::vector{dialog.getStepId()});
    EXPECT_EQ(game.world.getServer().calls().size(), before);
}

TEST(Incidents, title_news_are_let_go_when_no_fight_starts_even_after_the_show_has_gone) {
    Game game;
    const auto timing = [] { return client().designationManager.getDesigTipTimeType(); };
    answer_with(game, fightPath, R"({"incident_id":77,"step_id":1,"ret":4})");
    for (const bool withdrawn : {false, true}) {
        auto show = std::make_unique<IncidentStepFight>();
        // Setting up the fight already puts title news off until after it. If the fight never
        // starts, something must set the timing back, or the news would stay held.
        show->setupIncidentStep(77, {1, IncidentStepType::fight, {1}, {}});
        EXPECT_EQ(timing(), DesigTipTimeType::afterFight);
        // In the second round the show is destroyed before the refusal arrives, so the reset may
        // not depend on it being alive.
        if (withdrawn)
            show = nullptr;
        ASSERT_TRUE(game.play("wait 1"));
        EXPECT_EQ(timing(), DesigTipTimeType::atOnce);
    }
}

TEST(Incidents, figures_leave_with_their_place_and_come_back_with_it) {
    Game game;
    ASSERT_TRUE(game.play("until incident:1"));
    ASSERT_TRUE(go_to_streets(game));
    EXPECT_TRUE(game.play("no incident:1; tap onClickBtnCastle; until incident:1"));

    client().worldMapManager.switchToWorldSceneWithLocation({29.7, 118.5}, 12);
    EXPECT_TRUE(game.play("tap incident:12; until star_pet_award"));
}
