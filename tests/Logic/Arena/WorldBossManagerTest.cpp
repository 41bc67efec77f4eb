/*
 * Checks the state kept for the world boss: the fight team with its positions and rents, and what
 * the replies about settings, purchases, helpers and the conqueror turn into. The fixture gives
 * each test a new manager, fills it with add() or settings(), and reads the team back with team().
 */
#include "Logic/Managers/Arena/Boss/WorldBossManager.h"

#include "Core/Protocols/Messages/Arena/WorldBoss.h"
#include "Support/Messages.h"
#include "Support/Pets.h"

#include <climits>
#include <gtest/gtest.h>

using namespace qelvo;

namespace {

struct WorldBoss : testing::Test {
    // Returns the position the pet got, or a code if it was refused, such as -2 for a pet that is
    // already in.
    int add(long long petId, int rent = 0) {
        FightTeam member{.petId = petId, .spend = rent};
        return boss.setFightTeam(member);
    }
    /// Pets and their positions, in the team's order.
    std::vector<std::pair<long long, int>> team() const {
        std::vector<std::pair<long long, int>> members;
        for (const FightTeam& member : boss.getFightTeam())
            members.emplace_back(member.petId, member.pos);
        return members;
    }
    void settings(const std::string& json) { boss.setBossInfoList(message<ResponseWorldBossSeting>(json)); }

    WorldBossManager boss;
};

} // namespace

TEST_F(WorldBoss, a_new_member_fills_the_first_gap_and_stands_last_in_the_list) {
    add(10, 100), add(11, 250), add(12);
    EXPECT_EQ(boss.getRentnumber(), 350);

    // Pet 10 leaves position 0. Pet 13 takes that position but is listed after 11 and 12.
    boss.cancaleFightTeam(0);
    EXPECT_EQ(add(13), 0);
    EXPECT_EQ(team(), (decltype(team()){{11, 1}, {12, 2}, {13, 0}}));
}

TEST_F(WorldBoss, rents_too_large_to_add_up_never_look_cheap) {
    add(10, INT_MAX), add(11, INT_MAX), add(12, 5);
    // The sum stops at INT_MAX; if it wrapped round, it could come out small or negative.
    EXPECT_EQ(boss.getRentnumber(), INT_MAX);
}

TEST_F(WorldBoss, a_member_is_recognised_before_a_full_team_is_refused) {
    add(10), add(11), add(12);
    EXPECT_EQ(add(11), -2);
    // This id has the same lower 32 bits as 11, so comparing ids as int would wrongly find a
    // member.
    EXPECT_EQ(add(11 + (1LL << 32)), WorldBossManager::teamIsFull);
    EXPECT_EQ(team().size(), 3u);
}

TEST_F(WorldBoss, swapping_moves_into_gaps_and_sorts_the_team) {
    add(10), add(11);
    // Position 2 is empty, so pet 10 simply moves there and is then listed behind 11.
    boss.fightTeamSwap(0, 2);
    EXPECT_EQ(team(), (decltype(team()){{11, 1}, {10, 2}}));
    // Starts from the gap: 11 moves from 1 to 0. The next swap then exchanges it with 10 at
    // position 2.
    boss.fightTeamSwap(0, 1);
    boss.fightTeamSwap(2, 0);
    EXPECT_EQ(team(), (decltype(team()){{10, 0}, {11, 2}}));
}

TEST_F(WorldBoss, settings_replace_the_old_ones_and_put_the_marker_on_whole_degrees) {
    settings(R"({"boss_list": [{"id": 1}], "buy_fight_num_spend": [{"time": 1, "spend": 5}]})");
    // Names neither bosses nor prices, so those of the first reply have to be gone.
    settings(R"({"latitude": -500000, "longitude": 120999999})");

    EXPECT_FALSE(boss.findBoss(0));
    EXPECT_EQ(boss.getNextFightPrice(), -1);
    // The reply counts millionths of a degree, and the fraction is cut towards zero: -0.5 becomes
    // 0, not -1, and 120.999999 becomes 120.
    EXPECT_EQ(boss.getWorldBossEnter().position, (engine::Point{0, 120}));
}

TEST_F(WorldBoss, the_next_price_is_the_last_that_names_it_else_the_last_of_all) {
    settings(R"({"buy_fight_num_spend": [{"time": 1, "spend": 5}, {"time": 2, "spend": 6},
                                         {"time": 2, "spend": 7}, {"time": 3, "spend": 8}]})");
    // The price sought is that of purchase bought + 1. After 1 it is the second, listed with 6 and
    // 7, and the later entry wins. After 9 no entry fits, so the last one, 8, holds.
    for (const auto& [bought, price] : {std::pair{0, 5}, {1, 7}, {2, 8}, {9, 8}}) {
        boss.setEasyChangeData(ResponseEasyChangeData().set_cur_buy_fight_num(bought));
        EXPECT_EQ(boss.getNextFightPrice(), price) << bought;
    }
}

TEST_F(WorldBoss, a_helper_who_is_listed_twice_has_helped_for_both_entries) {
    settings(R"({"total_player_num": 5})");
    boss.setHelpPlayer(
        message<ResponseWorldBossPlayer>(R"({"player_list": [{"player_id": 7, "cur_player_num": 1},
        {"player_id": 8, "cur_player_num": 4}, {"player_id": 7, "cur_player_num": 2}]})"));
    // Player 7 helped 1 + 2 times, which leaves 2 of 5.
    EXPECT_EQ(boss.getHelperTimesLeft(7), 2);
}

TEST_F(WorldBoss, nobody_as_conqueror_has_neither_name_nor_pets) {
    // The id -1 means nobody, whatever else the reply says.
    boss.setConqueror(message<ResponseWorldBossConqueror>(
        R"({"player_id": -1, "name": "Ivy", "conqueror_pet_list": [{"pet_id": 1}]})"));
    EXPECT_EQ(boss.getWorldBossConqueror().get_name(), "");
    EXPECT_TRUE(boss.getWorldBossConqueror().get_conqueror_pet_list().empty());
}

TEST_F(WorldBoss, a_reward_shows_in_a_fixed_order_without_nothings_and_unknown_pets) {
    add_up_formulas();
    load_pets();
    settings(R"({"boss_list": [{"require_reward": {"pets": [{"type_id": 77777}, {"type_id": 101, "count": 3}],
        "desig_exp": [{"series_id": 3, "exp": 0}], "random_pet": true, "credit": 4, "coin": 0, "round": 2}}]})");

    const std::vector<StarReward> rewards = boss.getStarReward(0);
    // The coin of 0 and the unknown pet 77777 are left out, but the designation experience stays
    // even with 0.
    ASSERT_EQ(rewards.size(), 5u);
    EXPECT_EQ(rewards[0].icon + rewards[0].text, "AWARD_ICON_POUND2");
    EXPECT_EQ(rewards[1].icon + rewards[1].text, "ICON_CREDIT_INCREASE4");
    EXPECT_EQ(rewards[2].icon, "TASK_REWARD_ICON_PET");
    EXPECT_EQ(rewards[3].icon + rewards[3].text, "DESIG_EXP_PVP0");
    EXPECT_EQ(rewards[4].text, rewards[4].name + "x3");
    // There is only one boss, so index 1 has no reward.
    EXPECT_TRUE(boss.getStarReward(1).empty());
}
