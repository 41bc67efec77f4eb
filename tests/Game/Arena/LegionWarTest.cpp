/*
 * Plays the war of the legions through its manager, its windows and the world map, with replies
 * and news written as JSON. General information is asked for by the manager, the details of a war
 * also arrive as news, and fights get a computed script so that the game can show them. The
 * manager keeps what one message told it when the next leaves it out, at least for some fields, so
 * the order of messages within a test matters.
 */
#include "Core/Protocols/Messages/Arena/LegionWar.h"
#include "ArenaGame.h"
#include "Engine/Drawing/NineSlice.h"
#include "Engine/Drawing/Sprite.h"
#include "Logic/Managers/Arena/LegionWarManager.h"
#include "Logic/Map/WorldMapManager.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/Arena/AwardCells.h"
#include "Logic/UI/Ctrl/Arena/UILegion.h"
#include "Logic/UI/Guide/FunctionManager.h"
#include "Support/Messages.h"
#include "desktop/Driver/Target.h"
#include "desktop/Server/World/Fights/Fight.h"

using namespace qelvo;

namespace {

constexpr char generalInfo[] = "/legion_war/request_legion_war_general_info";
constexpr char reset[] = "/legion_war/request_reset_legion";

struct LegionWar : ArenaGame {
    // The reply must be in place before the manager asks, and settle waits until it has arrived.
    void receiveInfo(const std::string& json) {
        answer_with(game, generalInfo, json);
        war.requestLegionWarGeneralInfo();
        settle();
    }
    /// A fight that the player wins, with these keys beside it.
    void fight(const std::string& json, size_t stages = 1) {
        ResponseLegionWarFight reply;
        // The given keys are read first; ret and the script are set on top of them, so the
        // caller's JSON can't replace either.
        reply.parse(json);
        const auto outcome = qelvo::desktop::compute_fight(
            {.offense = {qelvo::desktop::team_of(account())}, .stages = {stages, {.pets = {{101}}}}});
        answer_with(
            game, "/legion_war/request_legion_fight", reply.set_ret(0).set_fight(outcome.script).write());
        war.requestLegionFight(0);
    }

    LegionWarManager& war = client().legionWarManager;
};

} // namespace

TEST_F(LegionWar, the_first_pair_names_the_enemy_and_pairs_outlast_the_war) {
    // A pair works in both directions, and an earlier one wins: [3, 7] makes 7 the enemy of 3, so
    // the later [5, 3] only gives 5 its enemy. The lone 9 has none, which reads as -1.
    receiveInfo(
        R"({"ret": 0, "legions": [{"legion_pair": [9]}, {"legion_pair": [3, 7]}, {"legion_pair": [5, 3]}],
                    "legion_ranks": [{"legion_id": 1, "win": 4}, {"legion_id": 99}]})");
    EXPECT_TRUE(war.getIsLegionWarBegins());

    // Without legions the war counts as over, but the pairs stay known.
    receiveInfo(R"({"ret": 0})");
    EXPECT_FALSE(war.getIsLegionWarBegins());
    for (const auto& [legion, enemy] : {std::pair{3, 7}, {7, 3}, {5, 3}, {9, -1}})
        EXPECT_EQ(war.getEnemyLegionId(legion), enemy) << legion;
    ASSERT_EQ(war.getLegionRanks().size(), 2u);
    EXPECT_EQ(war.getLegionRanks()[0].name, "Eagle Peaks");
    // A legion that the game's tables don't know keeps its place in the ranking, without a name.
    EXPECT_EQ(war.getLegionRanks()[1].name, "");
}

TEST_F(LegionWar, a_change_needs_the_servers_leave_and_the_players_yes) {
    // Neither ret is 0, yet the legion in the reply is taken over.
    receiveInfo(R"({"ret": 3, "current_legion_id": 0})");
    receiveInfo(R"({"ret": 1, "current_legion_id": 2})");
    EXPECT_EQ(war.getCurrentLegionId(), 2);
    // The ret of the latest general information decides: after 1 the game refuses by itself and
    // doesn't even ask the player.
    war.requestResetLegion();
    ASSERT_TRUE(play("toast @LEGION_WAR_LEADER_CAN_NOT_CHANGE; no msg_box"));

    receiveInfo(R"({"ret": 0, "current_legion_id": 2, "new_legion_id": 3})");
    answer_with(game, reset, R"({"ret": 0})");
    war.requestResetLegion();
    ASSERT_TRUE(play("tap @BUTTON_CANCEL; wait 1"));
    // Cancelling sends nothing, so the one request found further down belongs to the second
    // attempt.
    EXPECT_TRUE(requests_to(game, reset).empty());

    war.requestResetLegion();
    ASSERT_TRUE(play("tap @BUTTON_OK; toast @LEGION_WAR_CHANGE_LEGION_SUCCESS"));
    EXPECT_EQ(requests_to(game, reset), std::vector<std::string>{R"({"new_legion_id":3})"});
    EXPECT_EQ(war.getCurrentLegionId(), 2); // the reply named no other
}

TEST_F(LegionWar, after_a_lost_reply_the_map_shows_the_new_legion) {
    ASSERT_TRUE(play("tap onClickBtnWorld; until star_diagram; tap onBtnThroneClicked; wait 1"));
    ASSERT_TRUE(play("tap btnResetLocation; until \"join Eagle Peaks\"; server cut " + std::string(reset)));
    ASSERT_TRUE(play("tap @BUTTON_OK; answer 0; server well; wait 0.5"));
    // The server made the change although its reply was lost. The game has to ask for the general
    // information again, or the map would still show the old legion.
    EXPECT_EQ(war.getLegionName(war.getCurrentLegionId()), "Eagle Peaks");
    EXPECT_TRUE(play("tap btnResetLocation; toast @LEGION_WAR_CANNOT_CHANGE"));
}

TEST_F(LegionWar, map_and_ranking_left_open_overnight_show_the_new_day) {
    answer_with(game, generalInfo, R"({"ret": 2, "legion_ranks": [{"legion_id": 0}]})");
    ASSERT_TRUE(play("tap onClickBtnWorld; until star_diagram; tap onBtnThroneClicked; wait 1"));
    ASSERT_TRUE(play("tap btnResetLocation; toast @LEGION_WAR_HAS_FIGHT; tap btnLegionRank; wait 1"));
    // Replaced before the game leaves and returns, so the open windows can get the new ranking
    // only by asking again on their own.
    answer_with(game, generalInfo, R"({"ret": 0, "new_legion_id": 1, "legion_ranks": [{"legion_id": 1}]})");
    ASSERT_TRUE(play("leave; return; expect UICellWorldBossRank has Eagle Peaks"));
    EXPECT_TRUE(play("tap 130 300; gone world_boss_rank; tap btnResetLocation; until \"join Eagle Peaks\""));
}

TEST_F(LegionWar, details_rank_by_order_keep_long_ids_and_name_a_deputy) {
    // This id is 2^53 + 1, which a double can't hold: passing through one would turn it into
    // 9007199254740992. The rank follows the place in the list, so the second entry is 2 despite
    // its higher score. The empty second side gets -1 as leader and the name of a deputy.
    hear_news("legion_war_detail", R"({"legions": [
        {"leader": {"player_id": 9007199254740993}, "rank_list": [{"score": 1}, {"score": 50}]}, {}],
        "self": {"fight_type": 2}})");
    // These news name no legions, which leaves the two sides as they were, while the new
    // description is taken.
    hear_news("legion_war_detail", R"({"on_going": true, "desc": "Later", "self": {"fight_type": 3}})");

    const auto& sides = war.getLegionWarDetail();
    ASSERT_EQ(sides.size(), 2u);
    EXPECT_EQ(sides[0].leaderPlayerId, 9007199254740993);
    EXPECT_EQ(sides[0].rankList.at(1).rank, 2);
    EXPECT_EQ(sides[1].leaderPlayerId, -1);
    EXPECT_EQ(sides[1].leaderName, text("LEGION_WAR_PROXY_LEADER"));
    EXPECT_EQ(war.getLegionWarInfo(), "Later");
    EXPECT_EQ(war.getLegionFightType(), LEGION_FIGHT_LEADER);
}

TEST_F(LegionWar, the_own_legion_stands_on_the_left_else_the_selected_one) {
    // Opening the window asks for the details; this bare reply leaves the two legions from the
    // news in place.
    answer_with(game, "/legion_war/request_legion_war_detail", R"({"ret": 0})");
    hear_news("legion_war_detail", R"({"legions": [{"legion_id": 0}, {"legion_id": 1}]})");
    const struct {
        int own, selected;
        // Legions 0 and 1 are at war. In the third case the player's legion 2 takes no part, so
        // the selected one stands on the left; in the last the selected one is missing too, and
        // the first of the list takes the place.
        const char* allies;
    } cases[] = {{1, 0, "Eagle"}, {0, 1, "Gull"}, {2, 1, "Eagle"}, {2, 3, "Gull"}};

    for (const auto& [own, selected, allies] : cases) {
        receiveInfo(text_format(R"({"ret": 0, "current_legion_id": %d})", own));
        war.setSelectedLegionId(selected);
        EXPECT_TRUE(play(text_format("open legion_war; expect lblAlliedLegionName has %s", allies))) << own;
    }
}

TEST_F(LegionWar, a_fight_against_an_unknown_kind_of_opponent_leads_back_without_a_result) {
    // Neither the opponent's type 2 nor the buff's type 6 is known to the windows: no buff is
    // shown, and the way back leads to the war without a result.
    fight(R"({"legion_type": 2, "damage": 70, "score": 3, "reward": {"coin": 5}, "buff": {"buff_type": 6}})");
    ASSERT_TRUE(play(
        "until fight_scene; wait 1; no scale9BuffBcg; scene basecamp; until legion_war; no battle_result"));

    // This reply has no damage, score or reward. The first two are still those of the earlier
    // fight, 70 and 3, but the coins are 0 and not the earlier 5.
    fight(R"({"legion_type": 1, "buff": {"buff_type": 7}})", 2);
    ASSERT_TRUE(play("until battle_result"));
    bool won = false;
    int damage = 0, score = 0, coin = 0, series = 0, exp = 0;
    war.getFightLeaderResult(won, damage, score);
    war.getFightPlayerResult(won, coin, series, exp);
    EXPECT_EQ(std::tuple(won, damage, score, coin, series), std::tuple(true, 70, 3, 0, 1));
    // The buff of the second fight has replaced the first one instead of joining it.
    ASSERT_EQ(war.getLegionBuffs().size(), 1u);
    EXPECT_EQ(war.getLegionBuffs()[0].buffType, 7);
}

TEST_F(LegionWar, an_award_shows_unknown_series_without_a_picture_and_unknown_pets_not_at_all) {
    const auto entries = UICellLegionWarAward::convertAward(message<LegionWarAward>(R"({"award": {
        "desig_exp": [{"series_id": 2, "exp": 10}, {"series_id": 3, "exp": 20}],
        "pets": [{"type_id": 77777, "count": 1}, {"type_id": 101, "level": 1, "count": 2}]}})"));
    // Two series and one pet: the pet with the unknown type is left out.
    ASSERT_EQ(entries.size(), 3u);
    EXPECT_NE(entries[0].iconPath, "");
    // Joining both texts checks two things at once, that there is no picture path and that the
    // amount is still shown.
    EXPECT_EQ(entries[1].iconPath + entries[1].amountText, "+20");
    EXPECT_TRUE(entries[2].amountText.ends_with("x2"));
}

TEST_F(LegionWar, a_throne_stays_shut_while_the_war_is_locked) {
    client().worldMapManager.switchToWorldSceneWithLocation(qelvo::desktop::home, 7);
    war.requestLegionWarGeneralInfo();
    ASSERT_TRUE(play("scene world; wait 2"));
    ASSERT_TRUE(war.getIsLegionWarBegins());
    // Locking comes after the war has begun and the map is up, so the lock alone can be what stops
    // the tap.
    client().functionManager.init(); // all is locked again
    EXPECT_TRUE(play("tap \"Eagle Peaks\"; toast @LEGION_WAR_LEGION_LOCKED; no legion_war"));
    // The lock is checked before the server is asked.
    EXPECT_TRUE(requests_to(game, "/legion_war/request_legion_war_detail").empty());
}

TEST_F(LegionWar, a_refused_war_closes_its_window_but_a_refused_refresh_does_not) {
    client().worldMapManager.switchToWorldSceneWithLocation(qelvo::desktop::home, 7);
    war.requestLegionWarGeneralInfo();
    ASSERT_TRUE(play("scene world; wait 2; tap \"Eagle Peaks\"; until legion_war; wait 1"));
    // From here on the server refuses the details. A refresh by hand only shows the toast, while
    // coming back to the game also closes the war and the window opened on top of it.
    answer_with(game, "/legion_war/request_legion_war_detail", R"({"ret": 2})");
    ASSERT_TRUE(
        play("tap onBtnRefreshClicked; toast @LEGION_WAR_LEGION_NOT_BEGIN; wait 1; until legion_war"));
    // The toast has to be gone first, since the next step waits for one with the same text.
    ASSERT_TRUE(play("gone UIToastNode; open legion_select_buff; leave; return"));
    ASSERT_TRUE(play("toast @LEGION_WAR_LEGION_NOT_BEGIN; gone legion_war; gone legion_select_buff"));
    ASSERT_TRUE(play("gone UIToastNode"));
    EXPECT_TRUE(play("tap \"Eagle Peaks\"; toast @LEGION_WAR_LEGION_NOT_BEGIN; gone legion_war"));
}

TEST_F(LegionWar, the_circle_of_a_throne_keeps_within_bounds_also_without_a_picture) {
    const engine::Ref marker = UILegion::create();
    const std::vector<engine::Node*>& parts = marker->getChildren();
    // Counted from the end of the children, so another part added on top of the name would shift
    // it. With fewer than three children the index wraps round and at throws.
    auto* circle = dynamic_cast<engine::Sprite*>(parts.at(parts.size() - 3)); // below name plate and name
    const auto scaleAt = [&](float radius) {
        // The radius takes effect on the circle when the scan starts, so the scale is read after
        // that.
        marker->setRadius(radius);
        marker->startScanAction();
        return circle->getScaleX();
    };

    const float ownRadius = circle->getContentSize().width / 2;
    // The scale is the wanted radius divided by the circle's own, kept between 0.3 and 5: ten
    // times the radius gives 5, a negative one 0.3.
    EXPECT_FLOAT_EQ(scaleAt(2 * ownRadius), 2);
    EXPECT_FLOAT_EQ(scaleAt(-ownRadius), 0.3f);
    EXPECT_FLOAT_EQ(scaleAt(10 * ownRadius), 5);
    clear_picture(circle);
    // The width is 0 now, so there is nothing to divide by and the scale falls back to 1.
    EXPECT_FLOAT_EQ(scaleAt(0), 1);
}

TEST_F(LegionWar, a_stand_in_leader_is_named_by_the_string_table) {
    const auto leader = [this](const char* name) {
        hear_news("legion_war_detail", text_format(R"({"legions": [{"leader": {"name": "%s"}}, {}]})", name));
        return war.getLegionWarDetail().front().leaderName;
    };
    EXPECT_EQ(leader("@Str{LEGION_WAR_PROXY_LEADER}"), text("LEGION_WAR_PROXY_LEADER"));
    // It begins like a reference to the string table but has no braces, so it stays a plain name.
    EXPECT_EQ(leader("@Strong"), "@Strong");
}

TEST_F(LegionWar, the_line_to_the_enemy_can_be_seen_on_small_screens) {
    ASSERT_TRUE(play("tap onClickBtnWorld; until star_diagram; tap onBtnThroneClicked; wait 1"));
    int lines = 0;
    for (const engine::Node* child : ::desktop::find_first("LegionView")->getChildren()) {
        if (!dynamic_cast<const engine::NineSlice*>(child))
            continue;
        ++lines;
        EXPECT_TRUE(child->isVisible());
        // The scaled height is what reaches the screen, so the line's own height alone wouldn't
        // tell whether it can be seen.
        EXPECT_GE(child->getContentSize().height * child->getScaleY(), 1.5f);
    }
    // Without this count the loop would also pass if the view held no line at all.
    EXPECT_EQ(lines, 1);
}
