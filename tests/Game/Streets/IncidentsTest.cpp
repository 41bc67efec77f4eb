#include "Logic/Incident/IncidentManager.h"
#include "StreetsGame.h"

using namespace qelvo;

namespace {

constexpr char awardPath[] = "/incident/request_incident_award";
constexpr int trader = 1, volcano = 6, bandit = 7;
constexpr char toTheHandIn[] = "tap incident:1; play ways/talk; "
                               "tap button0; until \"Pay 500\"";

IncidentManager& incidents() {
    return *client().getIncidentManager();
}

bool is_held(int id) {
    return incidents().getIncidentById(id).id == id;
}

/// The server lists no incident any more.
bool withdraw_all(Game& game) {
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
    incidents().gotoNextStep(bandit, 701, 99);
    ASSERT_TRUE(game.playUntil([&] { return replays == 1; }));

    ASSERT_TRUE(withdraw_all(game));
    EXPECT_FALSE(is_held(bandit));
}

TEST(Incidents, known_refusals_end_an_incident_and_others_keep_it_from_being_withdrawn) {
    Game game;
    answer(game, awardPath, R"({"ret":7})");
    incidents().gotoNextStep(bandit, 701, 99);
    ASSERT_TRUE(game.play("wait 0.5"));
    answer(game, awardPath, R"({"ret":3})");
    incidents().gotoNextStep(volcano, 601, 99);
    ASSERT_TRUE(game.play("gone incident:6"));
    EXPECT_EQ(requests(game, awardPath).back(), R"({"incident_id":6,"steps":[601]})");

    ASSERT_TRUE(withdraw_all(game));
    EXPECT_TRUE(is_held(bandit));
    EXPECT_FALSE(is_held(volcano) || is_held(trader));
}

TEST(Incidents, a_hand_in_whose_reply_is_unreadable_can_be_answered_again) {
    Game game;
    answer(game, "/incident/request_incident_submit", "rubbish");
    ASSERT_TRUE(game.play(toTheHandIn));
    ASSERT_TRUE(game.play("allow \"failed\"; tap button0; wait 1; tap button2; gone incident_select"));
    EXPECT_EQ(incidents().getIncidentById(trader).currentStepId, 101);
    EXPECT_TRUE(incidents().getIncidentById(trader).completedSteps.empty());
}

TEST(Incidents, the_choice_of_a_withdrawn_incident_can_be_closed) {
    Game game;
    ASSERT_TRUE(game.play(toTheHandIn));
    ASSERT_TRUE(withdraw_all(game));
    EXPECT_TRUE(game.play("tap button0; gone incident_select"));
    EXPECT_TRUE(requests(game, "/incident/request_incident_submit").empty());
}

TEST(Incidents, figures_leave_with_their_place_and_come_back_with_it) {
    Game game;
    ASSERT_TRUE(game.play("until incident:1"));
    ASSERT_TRUE(go_to_streets(game));
    EXPECT_TRUE(game.play("no incident:1; tap onClickBtnCastle; until incident:1"));

    client().worldMapManager.switchToWorldSceneWithLocation({29.3, 121.6}, 12);
    EXPECT_TRUE(game.play("tap incident:12; until star_pet_award"));
}
