/*
 * Follows the fight against a world boss from the entry check through the choice of boss and team
 * to the battle, its result and its reward. Tests prepare answers with answer_with(), push changes
 * with hear_news(), work the windows through play() scripts and then read the manager, the
 * player's pets or the requests that went out. The fixture's win() runs a whole fight up to its
 * result window, and leaveResult() must follow before another fight can start from the selection.
 */
#include "Core/Protocols/Messages/Arena/WorldBoss.h"
#include "ArenaGame.h"
#include "Engine/Drawing/Sprite.h"
#include "Logic/Managers/Arena/Boss/WorldBossManager.h"
#include "Logic/Player/Player.h"
#include "Logic/UI/UISystem.h"
#include "Logic/WorldBroadcast.h"
#include "desktop/Driver/Target.h"
#include "desktop/Server/World/Arena/Bosses.h"
#include "desktop/Server/World/Roster.h"
#include "desktop/Server/World/Streets/Relations.h"

using namespace qelvo;
namespace server = qelvo::desktop;

namespace {

constexpr char challenge[] = "/abyss_invasion/request_challenge";

struct WorldBoss : ArenaGame {
    // Boss index 0 is chosen from the start, so requestBossFight() has a boss to name; in the
    // settings used here it has id 1.
    WorldBoss() { boss.setNowSelectBossIdx(0); }

    // Adds one member of player 5. Source and position are not set here; the challenge request
    // shows source 1 and positions handed out by the manager.
    void pick(long long petId) {
        FightTeam member{.playerId = 5, .petId = petId};
        boss.setFightTeam(member);
    }
    /// Plays a fight of so many stages, which the player wins, up to its result. `meanwhile` runs
    /// while the request is on its way.
    void win(
        const std::string& json, size_t stages = 1, const std::function<void()>& meanwhile = [] {}) {
        ResponseWorldBossFight reply;
        reply.parse(json);
        // The script is reckoned from the account's real team against `stages` like opponents, so
        // the battle scene gets something that it can play to the end.
        const auto outcome = server::compute_fight(
            {.offense = {server::team_of(account())}, .stages = {stages, {.pets = {{101}}}}});
        answer_with(game, challenge, reply.set_ret(0).set_fight(outcome.script).write());
        pick(2);
        boss.requestBossFight();
        // The request is out but its reply has not been handled yet; play() below lets it arrive.
        meanwhile();
        ASSERT_TRUE(play("until battle_result; wait 1"));
    }
    void leaveResult() {
        client().getWorldBroadcast()->onBattleResultClosed();
        ASSERT_TRUE(play("until boss_selection"));
    }

    WorldBossManager& boss = client().worldBossManager;
};

} // namespace

TEST_F(WorldBoss, the_entry_check_tells_why_not_and_always_stores_the_level) {
    // Code 3 comes last because it opens boss_selection, and the other cases expect that window to
    // be absent. The level is stored for refusals too: code 2 gives 32, which its toast names.
    const std::pair<int, const char*> cases[] = {{1, "toast @WORLD_BOSS_DATA_TIME_OUT; no boss_selection"},
        {2, "toast \"level 32\"; no boss_selection"}, {9, "no boss_selection"}, {3, "until boss_selection"}};
    for (const auto& [ret, expected] : cases) {
        answer_with(
            game, "/abyss_invasion/request_check", text_format(R"({"ret": %d, "level": %d})", ret, 30 + ret));
        boss.onClickWorldBoss();
        settle();
        EXPECT_TRUE(play(expected)) << ret;
        EXPECT_EQ(boss.getEnterLevel(), 30 + ret);
    }
    EXPECT_FALSE(boss.getIsTimeStart());
}

TEST_F(WorldBoss, only_a_new_version_of_the_settings_closes_the_windows) {
    ASSERT_TRUE(play("open boss_selection; open worldbosschallenge; open worldbossplayerinfo; wait 1"));
    // The first news changes a number but not the version: the value is taken over and the windows
    // stay. The second brings another version and closes all three.
    ResponseWorldBossSeting settings = server::boss_rules::settings(true);
    hear_news("abyss_invasion_setting", settings.set_buy_fight_num(7).write());
    ASSERT_TRUE(play("wait 1; until worldbossplayerinfo"));
    EXPECT_EQ(boss.getWorldBossSeting().get_buy_fight_num(), 7);

    hear_news("abyss_invasion_setting", R"({"data_version": "next"})");
    ASSERT_TRUE(play("toast @WORLD_BOSS_DATA_TIME_OUT_TIPS; wait 1"));
    for (const char* window : {"boss_selection", "worldbosschallenge", "worldbossplayerinfo"})
        EXPECT_FALSE(client().uiSystem.isWndOpening(window)) << window;
}

TEST_F(WorldBoss, leaving_the_challenge_while_it_slides_in_frees_the_choice_of_bosses) {
    // Set by hand to the state of a running slide. No time passes between opening and closing, so
    // the slide cannot end by itself and closing has to give the choice back.
    boss.setIsActionOver(false);
    client().uiSystem.openWnd("worldbosschallenge");
    client().uiSystem.closeWnd("worldbosschallenge");
    EXPECT_TRUE(boss.getIsActionOver());
}

TEST_F(WorldBoss, bosses_without_looks_or_progress_or_place_still_show_what_there_is) {
    // One figure is left of three enemies: position 6 has no place, type 77777 has no looks, and
    // the one at position 5 is drawn.
    hear_news("abyss_invasion_setting", R"({"boss_list": [{"id": 1, "show_image_id": 77777, "enemy_list": [
        {"pos": 6, "type_id": 101}, {"pos": 1, "type_id": 77777}, {"pos": 5, "type_id": 101, "level": 1}]}]})");
    hear_news("abyss_invasion_num_info", "{}");
    EXPECT_TRUE(play("open boss_selection; wait 1; open worldbosschallenge; wait 1; "
                     "expect labelFinishState is Not reached yet; expect labelRound is Round 0; "
                     "expect monsters/NpcFigure count 1"));
}

TEST_F(WorldBoss, a_boss_comes_to_life_when_the_news_say_that_the_player_has_got_that_far) {
    ASSERT_TRUE(play("open boss_selection; wait 1; expect boss_selection/NpcFigure count 1"));
    // A copy of what the client already knows, with boss 2 added as met, so the news differs from
    // the present state in that one point.
    ResponseEasyChangeData news = boss.getWorldBossEasyChangeData();
    news.add_boss_meet(EasyChangedataBossList().set_id(2).set_is_meet(true));
    hear_news("abyss_invasion_num_info", news.write());
    EXPECT_TRUE(play("expect boss_selection/NpcFigure count 2; expect boss_selection/ZqSprite count 4"));
}

TEST_F(WorldBoss, the_challenge_names_the_members_in_their_order_with_doubled_positions) {
    answer_with(game, challenge, R"({"ret": 11})");
    pick(20), pick(21), pick(22);
    // Frees the first place, which 23 then takes although it stands last in the list. Positions
    // are doubled on the way out: 21 at 1 is sent as 2, 22 at 2 as 4, and 23 at 0 as 0.
    boss.cancaleFightTeam(0);
    pick(23);
    boss.requestBossFight();
    ASSERT_TRUE(play("toast @WORLD_BOSS_NO_COIN"));

    EXPECT_EQ(requests_to(game, challenge).at(0),
        R"({"data_version":"rift-1","id":1,"pet_list":[{"player_id":5,"pet_id":21,"source":1,"pos":2},)"
        R"({"player_id":5,"pet_id":22,"source":1,"pos":4},{"player_id":5,"pet_id":23,"source":1,"pos":0}]})");
}

TEST_F(WorldBoss, an_earlier_reward_stays_readable_but_is_not_given_again) {
    NpcManager& pets = client().player.getPets();
    Npc& hero = *client().player.getCharacter().npc;
    win(R"({"reward": {"current_level": 25, "current_xp": 1, "reward": {"coin": 9},
                       "require_reward": {"pets": [{"id": 900, "type_id": 101, "level": 1}]}}})");
    ASSERT_TRUE(play("until star_pet_award"));
    leaveResult();
    // Removing the pet proves that it was given. With it gone and the experience moved from 1 to
    // 7, a second payment of the old reward would show in the checks below.
    ASSERT_TRUE(pets.remove(900));
    hero.upgrade(25, 7);

    win("{}");
    EXPECT_TRUE(play("no star_pet_award"));
    EXPECT_FALSE(pets.remove(900));
    EXPECT_EQ(hero.getXP(), 7);
    EXPECT_EQ(boss.getCommonReward().get_coin(), 9);
}

TEST_F(WorldBoss, a_fight_of_several_stages_is_played_to_its_end) {
    win("{}", 2);
    EXPECT_TRUE(boss.getFightResult());
}

TEST_F(WorldBoss, level_and_pets_are_the_players_although_the_fight_cannot_be_played) {
    const int pets = client().player.getPets().size();
    // The reply grants the fight but its script is empty. The reward must not depend on the battle
    // scene, so the level, the pet and the award window come without it.
    answer_with(game, challenge, R"({"ret": 0, "fight": {}, "reward": {"current_level": 31, "current_xp": 7,
        "require_reward": {"pets": [{"id": 77, "type_id": 101, "level": 1}]}}})");
    pick(2);
    boss.requestBossFight();
    EXPECT_TRUE(play("allow \"createFight\"; until star_pet_award; no fight_scene"));
    EXPECT_EQ(client().player.getCharacter().npc->getLevel(), 31);
    EXPECT_EQ(client().player.getPets().size(), pets + 1);
}

TEST_F(WorldBoss, a_conqueror_lends_pets_until_that_is_used_up) {
    // Has to be set before the window opens and asks who can lend. The second button of the row
    // then lends the conqueror's second pet, team[1].
    server::relations(account()).conqueror = server::roster().front().id;
    ASSERT_TRUE(
        play("have coin 5; open worldbossplayerinfo; wait 1; tap tabviewWorldBoss@2/btnPlayer2; wait 0.5"));
    ASSERT_EQ(boss.getFightTeam().size(), 1u);
    EXPECT_EQ(boss.getFightTeam()[0].source, FightTeam::conqueror);
    EXPECT_EQ(boss.getFightTeam()[0].petId, server::roster().front().team[1]->id);

    hear_news("abyss_invasion_num_info", R"({"cur_conqueror_num": 2})");
    EXPECT_TRUE(play("tap tabviewWorldBoss@2/btnPlayer1; toast @WORLD_BOSS_CONQUORER_TIMES_OUT"));
    EXPECT_EQ(boss.getFightTeam().size(), 1u);
}

TEST_F(WorldBoss, new_helpers_empty_the_whole_team_but_only_on_their_tab) {
    ASSERT_TRUE(
        play("open worldbossplayerinfo; wait 1; tap btnPlayer1; tap btnPlayer2; tap btnPlayer3; wait 0.5"));
    // The same empty news is sent on both tabs, so the tab alone decides whether the team is kept.
    hear_news("abyss_invasion_players_info", "{}");
    EXPECT_EQ(boss.getFightTeam().size(), 3u);

    ASSERT_TRUE(play("tap btnOther; wait 0.5"));
    hear_news("abyss_invasion_players_info", "{}");
    EXPECT_TRUE(boss.getFightTeam().empty());
    EXPECT_TRUE(play("no worldbossPets/NpcFigure"));
}

TEST_F(WorldBoss, a_fight_is_shown_although_new_settings_have_taken_its_boss_away) {
    // The new version arrives between request and reply. The boss can no longer be looked up, yet
    // the reply still has to lead to its fight.
    win("{}", 1, [] { hear_news("abyss_invasion_setting", R"({"data_version": "next"})"); });
    EXPECT_FALSE(boss.findBoss(0));
    EXPECT_TRUE(boss.getFightResult());
}

TEST_F(WorldBoss, a_boss_tells_why_it_cannot_be_fought) {
    ASSERT_TRUE(play("open boss_selection; wait 1"));
    hear_news("abyss_invasion_num_info", R"({"total_fight_num": 0})");
    EXPECT_TRUE(play("expect lblRemainTimes is 0; tap node0 0 -50; toast @WORLD_BOSS_NO_FIGHT_TIMES"));

    // Code 9 lets nobody in but stores level 77, and that is the number which the toast names on
    // the next tap.
    answer_with(game, "/abyss_invasion/request_check", R"({"ret": 9, "level": 77})");
    boss.onClickWorldBoss();
    EXPECT_TRUE(play("wait 0.5; tap node0 0 -50; toast \"77\"; wait 2; no worldbosschallenge"));
}

TEST_F(WorldBoss, the_beam_takes_all_of_the_chosen_boss_and_brings_it_back) {
    ASSERT_TRUE(play("open boss_selection; wait 1"));
    // Refers to the very sprite in boss_selection and is read again after the challenge has
    // opened, so it relies on the figure being kept, not rebuilt.
    const auto& picture = dynamic_cast<engine::Sprite&>(*::desktop::find_first("NpcFigure/TintSprite"));
    ASSERT_TRUE(play("tap node0 0 -50; wait 1"));
    EXPECT_EQ(picture.getOpacity(), 0);
    ASSERT_TRUE(play("until worldbosschallenge; wait 1"));
    EXPECT_EQ(picture.getOpacity(), 255);
}

TEST_F(WorldBoss, fights_are_bought_only_with_diamonds_enough_and_purchases_left) {
    constexpr char buy[] = "tap onBtnAdd; tap onClickBtnSure; ";
    // One diamond short of the first price, 20. Both refusals come before a request is sent, as
    // the last check shows.
    ASSERT_TRUE(play("have diamond 19; open boss_selection; wait 1"));
    EXPECT_TRUE(play(std::string(buy) + "toast @NOT_ENOUGH_DIAMOND"));

    ASSERT_TRUE(play("have diamond 500; wait 1"));
    hear_news("abyss_invasion_num_info", R"({"cur_buy_fight_num": 3})");
    EXPECT_TRUE(play(std::string(buy) + "toast @WORLD_BOSS_BUY_NO_TIMES"));
    EXPECT_TRUE(requests_to(game, "/abyss_invasion/request_buy_fight_num").empty());
}

TEST_F(WorldBoss, an_open_offer_of_fights_follows_the_price) {
    // 30 diamonds pay for the first price but not for the 40 after one purchase, so the refusal
    // shows that the open window charges the new price.
    ASSERT_TRUE(play("have diamond 30; open boss_selection; wait 1; tap onBtnAdd; expect lblCost is 20"));
    hear_news("abyss_invasion_num_info", R"({"cur_buy_fight_num": 1})");
    EXPECT_TRUE(play("expect lblCost is 40; tap onClickBtnSure; toast @NOT_ENOUGH_DIAMOND"));
}

TEST_F(WorldBoss, dragging_a_member_onto_another_swaps_their_places) {
    ASSERT_TRUE(play("open worldbossplayerinfo; wait 1; tap btnPlayer1; tap btnPlayer2; wait 1"));
    const long long first = boss.getFightTeam().at(0).petId;
    ASSERT_TRUE(play("drag worldbossPets/point0 0 -40 to worldbossPets/point1 0 -40; wait 1"));
    // Both the order in the list and the stored position change: the first pet moves from index 0
    // to index 1 and gets pos 1.
    EXPECT_EQ(boss.getFightTeam().at(1).petId, first);
    EXPECT_EQ(boss.getFightTeam().at(1).pos, 1);
}
