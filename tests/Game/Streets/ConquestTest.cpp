/*
 * Plays the attacks on other players, and at the end the follow lists, against the desktop server.
 * A test typically starts an attack through nearby(), lets scripted steps pass the time, and then
 * checks what the manager remembers, what is on the screen or which requests were sent. A
 * challenge may be decided at once or may have to wait first; the end of the countdown then sends
 * a second /world/challenge for the outcome, unless the wait was cancelled or cut short. Replies
 * replaced with answer_with or lost by a server cut must be arranged before the request they are
 * meant for.
 */
#include "Core/Protocols/Messages/Streets/Conquest.h"
#include "Core/Protocols/Messages/Fights/Videos.h"
#include "Core/Protocols/Messages/Login.h"
#include "Logic/DesignationSystem/DesignationManager.h"
#include "Logic/Fight/FightManager.h"
#include "Logic/Mission/MissionManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Scenes/SceneManager.h"
#include "StreetsGame.h"
#include "desktop/Server/World/Fights/Fight.h"
#include "desktop/Server/World/Social/Messages.h"
#include "desktop/Server/World/Streets/Relations.h"

using namespace qelvo;

namespace {

// A challenge holds the news of titles back as soon as it is asked for. If it starts no fight,
// they have to be let go again, unless another fight is running.
bool are_title_news_held() {
    return client().designationManager.getDesigTipTimeType() == DesigTipTimeType::afterFight;
}

// The reply to this challenge tells of a wait instead of an outcome. Returning once the countdown
// is above 0 makes sure that the reply has been taken in before a test cancels, shortens or sits
// out the wait.
bool begin_waiting(Game& game) {
    nearby().requestChallengePlayer(id_of(Trait::makesWait));
    return game.playUntil([] { return nearby().getConquerTime() > 0; });
}

} // namespace

TEST(Conquest, the_own_conqueror_counts_before_all_other_relationships) {
    using enum SuperiorSubordinateRelationship;
    const auto relationship = NearbyPlayerManager::getSuperiorSubordinateRealtionship;
    EXPECT_EQ(relationship(5, 7, 7, 5), superior);
    EXPECT_EQ(relationship(5, 7, 7, 0), subordinate);
    EXPECT_EQ(relationship(5, 0, 7, 0), SuperiorSubordinateRelationship::free);
    EXPECT_EQ(relationship(5, 9, 7, 0), conqueredByOther);
}

TEST(Conquest, a_waiting_challenge_counts_down_and_is_decided_without_a_fight_on_screen) {
    Game game;
    std::vector<int> seconds;
    nearby().onConquerTimeChanged += [&](int left) { seconds.push_back(left); };
    ASSERT_TRUE(begin_waiting(game));
    EXPECT_FALSE(are_title_news_held());

    // One at a time.
    nearby().requestChallengePlayer(id_of(Trait::weak));
    ASSERT_TRUE(game.play("until @NEARBY_NOT_CONQUER_TWO; tap btnOK"));
    EXPECT_EQ(nearby().getCurEnemyID(), id_of(Trait::makesWait));

    ASSERT_TRUE(game.play("wait 5; toast @NEARBY_WIN_PLAYER"));
    EXPECT_EQ(seconds.front(), 9);
    EXPECT_EQ(seconds.back(), 0);
    EXPECT_TRUE(nearby().isMySubordinate(id_of(Trait::makesWait)));
    EXPECT_EQ(client().sceneManager.getRunningSceneName(), "basecamp");
}

TEST(Conquest, a_wait_whose_outcome_got_lost_is_over) {
    Game game;
    ASSERT_TRUE(begin_waiting(game));
    // The path is cut at this point because the first challenge had to get through to start the
    // wait. The 12 seconds outlast the countdown from 9, so the second request, the one for the
    // outcome, is sent and loses its reply.
    ASSERT_TRUE(game.play("until \"00:0\"; server cut /world/challenge; wait 12; answer 0; server well"));
    EXPECT_TRUE(game.play("wait 1; no \"00:0\""));
    EXPECT_EQ(requests_to(game, "/world/challenge").size(), 2u);
}

TEST(Conquest, a_wait_whose_end_got_lost_leads_to_no_new_challenge) {
    Game game;
    for (const auto end : {&Conquest::requestCancelChallenge, &Conquest::requestRemoveChallengeCD}) {
        ASSERT_TRUE(begin_waiting(game));
        ASSERT_TRUE(
            game.play("until \"00:0\"; server cut /world/cancel_challenge /world/remove_challenge_cd"));
        (nearby().*end)();
        // The reply to the cancel or the removal is lost, but the countdown must stop all the
        // same. Waiting 12 seconds gives a countdown left running the time to reach 0 and send its
        // request.
        EXPECT_TRUE(game.play("answer 0; server well; wait 1; no \"00:0\"; wait 12"));
    }
    EXPECT_EQ(requests_to(game, "/world/challenge").size(), 2u);
}

TEST(Conquest, a_cancelled_challenge_is_not_asked_for_again) {
    Game game;
    ASSERT_TRUE(begin_waiting(game));
    nearby().requestCancelChallenge();
    ASSERT_TRUE(game.play("wait 13"));
    EXPECT_EQ(nearby().getCurEnemyID(), 0);
    EXPECT_EQ(requests_to(game, "/world/challenge").size(), 1u);

    nearby().requestCancelChallenge();
    EXPECT_TRUE(game.play("toast @NEARBY_NOT_CANCEL_CONQUER"));
}

TEST(Conquest, ending_the_wait_shows_the_fight) {
    Game game;
    ASSERT_TRUE(begin_waiting(game));
    nearby().requestRemoveChallengeCD();
    ASSERT_TRUE(game.play("scene fight; until battle_result"));
    // The outcome comes in the reply to the removal, so no second challenge is sent to fetch it.
    EXPECT_EQ(requests_to(game, "/world/challenge").size(), 1u);
}

TEST(Conquest, a_refusal_in_place_of_the_awaited_outcome_ends_the_wait_too) {
    Game game;
    ASSERT_TRUE(begin_waiting(game));
    // The outer ret belongs to the removal and the inner one to the challenge. The inner 9 is the
    // refusal that has to be shown and has to end the wait, even though the outer code is 0.
    answer_with(game, "/world/remove_challenge_cd", R"({"ret":0,"challenge_info":{"challenge":{"ret":9}}})");
    nearby().requestRemoveChallengeCD();
    ASSERT_TRUE(game.play("toast @NEARBY_ENEMY_LEVEL_LOW; wait 13"));
    EXPECT_EQ(requests_to(game, "/world/challenge").size(), 1u);
}

TEST(Conquest, a_conquest_has_the_souls_of_its_script) {
    Game game;
    using namespace qelvo::desktop;
    FightOutcome duel = compute_fight(
        {.offense = {team_of(game.account())}, .stages = {team_of(made_up_player(Trait::weak))}});
    duel.script.set_soul_info(ResponseSoulInfoBody().set_valid(1).set_current(2).set_max(9));
    ResponseChallengePlayerData won;
    won.set_ret(ResponseConquerPlayerData::ok);
    answer_with(game, "/world/challenge",
        ResponseChallengePlayer().set_challenge(won).set_fight(duel.script).write());
    nearby().requestChallengePlayer(id_of(Trait::weak));
    EXPECT_TRUE(game.play("until fight_scene/soulBar"));
}

TEST(Conquest, the_power_that_a_win_brings_is_kept) {
    Game game;
    const auto before = client().player.getPowerPoint();
    nearby().requestChallengePlayer(id_of(Trait::weak));
    ASSERT_TRUE(
        game.play("until battle_result; tap onBtnOk; scene basecamp; tap onClickBtnPlayerInfo; wait 1"));
    EXPECT_EQ(client().player.getPowerPoint(), before + 12);
}

TEST(Conquest, a_conqueror_takes_a_tribute_until_beaten) {
    Game game;
    const auto tributeFor = [&game](long long enemy) {
        nearby().requestChallengePlayer(enemy);
        EXPECT_TRUE(game.play("until battle_result; tap onBtnOk; scene basecamp"));
        bool won = false;
        std::string line;
        int credit = 0, power = 0, tribute = 0;
        long long beaten = 0;
        nearby().getFightResult(won, line, credit, power, tribute, beaten);
        EXPECT_TRUE(won);
        return tribute;
    };
    const qelvo::desktop::Relations& relations = qelvo::desktop::relations(game.account());
    const auto& roster = qelvo::desktop::roster();
    // Picks the weakest player without a special trait whom the account does not rule yet, so the
    // weak one beaten first is left out.
    const auto free = std::ranges::find_if(roster.rbegin(), roster.rend(), [&relations](const auto& player) {
        return player.trait == Trait::none && !relations.rules(player.id);
    });

    EXPECT_EQ(tributeFor(id_of(Trait::weak)), 0);
    ASSERT_NE(relations.conqueror, 0); // the first win has drawn somebody
    // Now that the account has a conqueror, a win carries a tribute of 3. The win over the
    // conqueror in the next line ends that rule and carries none.
    EXPECT_EQ(tributeFor(free->id), 3);
    EXPECT_EQ(tributeFor(relations.conqueror), 0);
}

TEST(Conquest, the_login_takes_up_a_challenge_that_still_waits) {
    Game game;
    ASSERT_TRUE(begin_waiting(game));
    ResponsePlayer login;
    game.world.loggingIn(game.account(), login);

    // A manager apart from the one that sent the challenge, so what it knows of the wait can come
    // from the login reply alone.
    NearbyPlayerManager afterRestart;
    afterRestart.loadLastConquerInfo(login);
    EXPECT_EQ(afterRestart.getCurEnemyID(), id_of(Trait::makesWait));
    EXPECT_GE(afterRestart.getConquerTime(), 9);
    int left = -1;
    afterRestart.onConquerTimeChanged += [&](int seconds) { left = seconds; };
    EXPECT_TRUE(game.playUntil([&] { return left == 5; }));
}

TEST(Conquest, a_waiting_challenge_is_decided_after_the_fight_that_is_on_the_screen) {
    Game game;
    ASSERT_TRUE(begin_waiting(game));
    // Put in place after begin_waiting, whose challenge needs the real reply. This one is for the
    // request that follows the end of the wait.
    answer_with(game, "/world/challenge",
        R"({"challenge":{"ret":11,"enemy_name":"Pip","enemy_conqueror_name":"Orion"}})");
    client().missionManager.enterMission(3, 2, false);
    // The wait of 9 seconds ends within these 13, while the mission's fight is still on. The
    // single challenge counted below shows that asking for the outcome is put off until the fight
    // has been left.
    ASSERT_TRUE(game.play("scene fight; wait 13; until battle_result; no msg_box"));
    EXPECT_EQ(requests_to(game, "/world/challenge").size(), 1u);

    ASSERT_TRUE(game.play("till btnReturn: tap 568 150 then wait 0.5; tap btnReturn; scene basecamp"));
    EXPECT_TRUE(game.play("until msg_box; tap btnOK; expect fight_enemy_conqueror has Orion"));
}

TEST(Conquest, a_wait_that_ends_during_a_counterattack_leaves_its_result_alone_and_is_decided_afterwards) {
    Game game;
    ASSERT_TRUE(begin_waiting(game));
    // Uses up 8 of the 9 seconds, so the countdown reaches 0 while the counterattack is on the
    // screen.
    ASSERT_TRUE(game.play("wait 8"));
    qelvo::desktop::relations(game.account()).conqueror = id_of(Trait::strong);
    // Empty until a result is announced, so the comparison with false below fails both for a win
    // and for no result at all.
    std::optional<bool> won;
    nearby().onConquestFightResult += [&](bool win, const std::string&) { won = win; };
    nearby().requestCounterattackPlayer(id_of(Trait::strong));
    ASSERT_TRUE(game.play("until battle_result; wait 3"));
    EXPECT_EQ(won, false);

    ASSERT_TRUE(game.play("tap onBtnOk; scene basecamp; toast @NEARBY_WIN_PLAYER"));
    EXPECT_TRUE(nearby().isMySubordinate(id_of(Trait::makesWait)));
}

TEST(Conquest, a_counterattack_wins_no_subordinate_and_the_next_challenge_does) {
    Game game;
    answer_with(game, "/world/counterattack", R"({"conquer":{"ret":11,"enemy_level":3}})");
    nearby().requestCounterattackPlayer(71);
    ASSERT_TRUE(game.play("tap btnOK; gone msg_box"));
    EXPECT_FALSE(nearby().isMySubordinate(71));

    // This enemy has no pets, so the win comes as a message without a fight. It must count as a
    // conquest although the counterattack before it did not.
    nearby().requestChallengePlayer(id_of(Trait::petless));
    ASSERT_TRUE(game.play("until msg_box"));
    EXPECT_TRUE(nearby().isMySubordinate(id_of(Trait::petless)));
}

TEST(
    Conquest, an_enemy_whose_conqueror_is_not_fought_stays_theirs_and_a_refused_second_try_leaves_the_fight) {
    Game game;
    const long long enemy = id_of(Trait::conqueredByAnother);
    nearby().requestChallengePlayer(enemy);
    // The enemy is beaten but has a conqueror, who would have to be fought next. Option 1 declines
    // that, so the enemy stays with them; option 0, used in the tests below, fights on.
    ASSERT_TRUE(game.play("until fight_enemy_conqueror; no battle_result; tap onClickBtnOption1"));
    ASSERT_TRUE(game.play("gone fight_enemy_conqueror; until @NEARBY_WIN_BUT_NOSELECT"));
    EXPECT_FALSE(nearby().isMySubordinate(enemy));

    answer_with(game, "/world/challenge", R"({"challenge":{"ret":14}})");
    nearby().restartFightHandler();
    EXPECT_TRUE(game.play("scene basecamp"));
    EXPECT_EQ(requests_to(game, "/world/challenge").size(), 2u);
}

TEST(Conquest, a_fight_against_the_conqueror_that_cannot_be_played_leads_out_of_the_fight_scene) {
    Game game;
    nearby().requestChallengePlayer(id_of(Trait::conqueredByAnother));
    // The reply carries a result but nothing that could be played. It may be set after the
    // challenge because it serves another path, which is asked once option 0 is tapped.
    answer_with(game, "/world/conquer", R"({"conquer":{"ret":0},"fight":{"fight_result":1}})");
    EXPECT_TRUE(game.play("until fight_enemy_conqueror; tap onClickBtnOption0; scene basecamp"));
}

TEST(Conquest, whoever_fights_on_in_vain_reads_why_before_the_fight_scene_closes) {
    Game game;
    constexpr char ok[] = "tap btnOK", close[] = "tap msg_box/onClickBtnClose";
    const struct {
        int ret;
        const char *message, *wayOut;
    } cases[] = {
        {ResponseConquerPlayerData::noConqueror, "until @NEARBY_ENEMY_NO_CONQUEROR", close},
        {ResponseConquerPlayerData::isProtected, "until @NEARBY_PROTECT_NOT_CONQUER", ok},
        {ResponseConquerPlayerData::noPoints, "until @NOT_ENOUGH_CP", ok},
        {ResponseConquerPlayerData::enemyHasNoPet, "until @NEARBY_ENEMY_NO_PET_SUCCESS", close},
    };
    const auto servesAnother = [&game](const qelvo::desktop::MadeUpPlayer& player) {
        const long long conqueror = conqueror_of(player, game.account()).id;
        return !player.team.empty() && conqueror != 0 && conqueror != game.account().id;
    };
    auto enemy = qelvo::desktop::roster().rbegin(); // the weakest first
    for (const auto& [ret, message, wayOut] : cases) {
        // Goes on from where the last case stopped, so each case gets a new enemy. The roster must
        // hold at least four players with pets and a conqueror other than the account, one for
        // each case.
        while (!servesAnother(*enemy))
            ++enemy;
        answer_with(game, "/world/conquer", text_format(R"({"conquer":{"ret":%d}})", ret));
        nearby().requestChallengePlayer((enemy++)->id);
        ASSERT_TRUE(game.play("until fight_enemy_conqueror; tap onClickBtnOption0"));
        ASSERT_TRUE(game.play(message)) << ret;
        // The message must still stand after a second, with the fight scene behind it; leaving the
        // scene at once would take the reason away unread.
        ASSERT_TRUE(game.play("wait 1; until msg_box"));
        EXPECT_TRUE(is_in_fight_scene()) << ret;
        ASSERT_TRUE(game.play(wayOut) && game.play("scene basecamp; wait 1; no msg_box")) << ret;
    }
}

TEST(Conquest, whoever_fights_on_again_after_an_unseen_win_hears_of_it) {
    Game game;
    nearby().requestChallengePlayer(id_of(Trait::conqueredByAnother));
    // The server has already decided this attack when its reply is lost. Fighting on a second time
    // is therefore answered with the message for an enemy who is already one's own.
    ASSERT_TRUE(game.play("until fight_enemy_conqueror; server cut /world/conquer; tap onClickBtnOption0"));
    EXPECT_TRUE(game.play(
        "answer 0; server well; tap onClickBtnOption0; expect msg_box has @NEARBY_NOT_CONQUER_AGAIN"));
}

TEST(Conquest, every_kind_of_attack_tells_why_it_is_refused_and_forgets_its_enemy) {
    Game game;
    // The key names the object that holds ret in the reply: the second and third attacks share the
    // key conquer and differ in the path.
    const struct {
        const char *path, *key;
        std::function<void(long long)> attack;
    } attacks[] = {
        {"/world/challenge", "challenge", [](long long id) { nearby().requestChallengePlayer(id); }},
        {"/world/conquer", "conquer", [](long long id) { nearby().requestConquerPlayer(id); }},
        {"/world/counterattack", "conquer", [](long long id) { nearby().requestCounterattackPlayer(id); }},
    };
    // The steps also wait until the refusal's message is gone, so that the next round cannot take
    // an old one for its own.
    const std::pair<int, const char*> refusals[] = {
        {ResponseConquerPlayerData::noPoints, "until @MSG_BUY_CP; tap @BUTTON_CANCEL; gone msg_box"},
        {ResponseConquerPlayerData::alreadyMine, "until @NEARBY_NOT_CONQUER_AGAIN; tap btnOK; gone msg_box"},
        {ResponseConquerPlayerData::enemyLevelLow, "toast @NEARBY_ENEMY_LEVEL_LOW; gone UIToastNode"},
    };
    for (const auto& [path, key, attack] : attacks) {
        attack(static_cast<long long>(client().player.getPlayerId()));
        EXPECT_TRUE(game.play("until UIToastNode; gone UIToastNode"));
        EXPECT_TRUE(requests_to(game, path).empty()) << "one can't attack oneself";

        for (const auto& [ret, steps] : refusals) {
            answer_with(game, path, text_format(R"({"%s":{"ret":%d}})", key, ret));
            attack(71);
            EXPECT_TRUE(game.play(steps)) << path;
            EXPECT_EQ(nearby().getCurEnemyID(), 0) << path << ' ' << ret;
        }
    }
}

TEST(Conquest, the_conqueror_of_an_enemy_without_pets_is_offered_as_the_next_enemy) {
    Game game;
    answer_with(game, "/world/challenge",
        R"({"challenge":{"ret":11,"enemy_name":"Pip","enemy_conqueror_name":"Orion"}})");
    const long long enemy = id_of(Trait::conqueredByAnother);
    nearby().requestChallengePlayer(enemy);
    ASSERT_TRUE(game.play("tap btnOK; expect fight_enemy_conqueror has Orion"));
    EXPECT_FALSE(nearby().isMySubordinate(enemy));

    ASSERT_TRUE(game.play("tap onClickBtnOption0; gone fight_enemy_conqueror; wait 0.5"));
    // The body names the beaten enemy, not Orion, although it is Orion who is to be fought.
    EXPECT_EQ(requests_to(game, "/world/conquer"), std::vector{text_format(R"({"enemy_id":%lld})", enemy)});
}

TEST(Conquest, a_wait_that_only_the_server_knew_of_is_taken_up) {
    Game game;
    // The client asks for one enemy, and the reply names another, 71, with a wait of 5 seconds.
    // The client has to adopt that wait: after 7 seconds its latest request is for 71.
    answer_with(game, "/world/challenge", R"({"challenge":{"ret":3,"enemy_id":71,"wait_time":5}})");
    nearby().requestChallengePlayer(id_of(Trait::weak));
    ASSERT_TRUE(game.play("tap msg_box/onClickBtnClose; wait 7"));
    EXPECT_EQ(requests_to(game, "/world/challenge").back(), R"({"enemy_id":71})");
}

TEST(Conquest, the_replay_of_a_notice_ends_as_its_words_say) {
    using namespace qelvo::desktop;
    Game game;
    // The outcome is seen from the attacker's side, so conqueredYou goes with a won fight. The
    // weak attacker wins here and the strong one loses, so a replay that followed strength instead
    // of the notice would fail.
    const std::tuple<Notice, Trait, bool> cases[] = {
        {Notice::conqueredYou, Trait::weak, true}, {Notice::lostToYou, Trait::strong, false}};
    for (const auto& [notice, attacker, won] : cases) {
        notify(game.account(), notice, made_up_player(attacker), id_of(attacker));
        const auto replay = ask_server<ResponsePlayVideo>(game, "/video/request_play_video",
            RequestPlayVideo().set_video_type(1).set_video_id(id_of(attacker)));
        EXPECT_EQ(replay.get_fight().isWon(), won);
    }
}

TEST(Conquest, title_news_are_let_go_whenever_no_fight_starts) {
    Game game;
    for (const char* reply :
        {R"({"challenge":{"ret":19}})", R"({"challenge":{"ret":11,"enemy_name":"Pip"}})", "rubbish"}) {
        answer_with(game, "/world/challenge", reply);
        nearby().requestChallengePlayer(id_of(Trait::weak));
        EXPECT_TRUE(are_title_news_held());
        ASSERT_TRUE(game.play("allow \"failed\"; wait 1"));
        EXPECT_FALSE(are_title_news_held()) << reply;
    }
}

TEST(Conquest, title_news_wait_for_the_fight_that_runs_whatever_else_is_refused) {
    Game game;
    client().missionManager.enterMission(3, 2, false);
    ASSERT_TRUE(game.play("scene fight; wait 2"));
    for (const char* reply : {R"({"challenge":{"ret":19}})", "rubbish"}) {
        answer_with(game, "/world/challenge", reply);
        // Refused while the mission's fight runs. Letting the news go here would show them in the
        // middle of that fight.
        nearby().requestChallengePlayer(id_of(Trait::weak));
        ASSERT_TRUE(game.play("allow \"failed\"; wait 1"));
        EXPECT_TRUE(are_title_news_held()) << reply;
    }
}

TEST(Conquest, titles_gained_in_a_lost_fight_are_told_when_it_is_over) {
    Game game;
    nearby().requestChallengePlayer(id_of(Trait::strong));
    ASSERT_TRUE(game.play("scene fight"));
    hear_news("designation_exp", R"({"designation_exps": [{"series_id": 2, "delta_exp": 5}]})");
    ASSERT_TRUE(game.play("wait 2; no UIToastNode; until sprLose"));
    EXPECT_TRUE(game.play("toast @DESIG_EXP_GET_TIP"));
}

TEST(Conquest, a_full_list_of_subordinates_drops_its_oldest_and_one_without_room_nothing) {
    Game game;
    answer_with(game, "/world/challenge", R"({"challenge":{"ret":11,"enemy_level":3}})");
    const auto beat = [&](long long id) {
        nearby().requestChallengePlayer(id);
        EXPECT_TRUE(game.play("tap btnOK; gone msg_box"));
        std::vector<long long> ids;
        for (const ResponseSubordinate& entry : nearby().getSubordinateList())
            ids.push_back(entry.get_player_id());
        return ids;
    };

    // With a limit of 0 the list still takes 71. With 2 it becomes 71, 72; beating 72 again
    // neither doubles it nor drops anyone; 73 then pushes out 71, the oldest.
    nearby().setMaxSubordinateNum(0);
    EXPECT_EQ(beat(71), (std::vector<long long>{71}));
    nearby().setMaxSubordinateNum(2);
    EXPECT_EQ(beat(72), (std::vector<long long>{71, 72}));
    EXPECT_EQ(beat(72), (std::vector<long long>{71, 72}));
    EXPECT_EQ(beat(73), (std::vector<long long>{72, 73}));
}

TEST(FollowLists, the_followed_are_good_for_an_hour_and_nobody_follows_themselves) {
    Game game;
    int announced = 0;
    nearby().onFollowListChanged += [&] { ++announced; };
    ASSERT_TRUE(game.play("server cut"));
    EXPECT_TRUE(nearby().requestFollowList(true));
    ASSERT_TRUE(game.play("answer 0; server well"));
    EXPECT_TRUE(nearby().requestFollowList(true)); // the hour begins with an answer
    // 1 and 3500 seconds make 3501, still within the 3600 for which the list is good, so the next
    // call asks for nothing. Another 100 make 3601, and the call after that sends a request.
    ASSERT_TRUE(game.play("wait 1; skip 3500"));
    EXPECT_FALSE(nearby().requestFollowList(true));
    EXPECT_EQ(announced, 3); // the lost one is asked for anew
    ASSERT_TRUE(game.play("skip 100"));
    EXPECT_TRUE(nearby().requestFollowList(true));

    EXPECT_FALSE(nearby().requestFollowPlayer(static_cast<long long>(client().player.getPlayerId())));
    nearby().requestFollowPlayer(nearby().getFollowList().front().get_player_id());
    EXPECT_TRUE(game.play("toast @NEARBY_NOT_FOLLOW_AGAIN"));
}

TEST(FollowLists, the_followed_are_asked_for_anew_after_a_lost_reply) {
    Game game;
    nearby().requestFollowList(true);
    ASSERT_TRUE(game.play("wait 1"));
    const long long first = nearby().getFollowList().front().get_player_id();
    // A lost reply to the delete makes the client ask for the list, so both paths are cut to keep
    // it from learning what the server did.
    ASSERT_TRUE(game.play("server cut /follow/delete /follow/request_list"));
    nearby().requestDeleteFollow(first);
    ASSERT_TRUE(game.play("answer 0; wait 1"));
    EXPECT_TRUE(nearby().isFollowedPlayer(first)); // the list's reply went astray, too

    ASSERT_TRUE(game.play("server well"));
    nearby().requestFollowList(true);
    EXPECT_TRUE(game.playUntil([first] { return !nearby().isFollowedPlayer(first); }));

    // This time the list's own path still works, so the client finds out without a further call
    // that the follow has gone through.
    ASSERT_TRUE(game.play("server cut /follow/follow"));
    nearby().requestFollowPlayer(first);
    ASSERT_TRUE(game.play("answer 0; server well"));
    EXPECT_TRUE(game.playUntil([first] { return nearby().isFollowedPlayer(first); }));
}
