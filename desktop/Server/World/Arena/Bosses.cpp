/*
 * Builds the world boss's messages from two fixed tables, one of bosses and one of prize bands for
 * ranks. settings() turns each boss into a description and adds prices and daily limits,
 * rank_rewards() does the same for the bands, and team_of() makes a fighting team from a boss's
 * entry. An entry's place in the boss table decides its id and its map, so reordering the table
 * renumbers the bosses.
 */
#include "desktop/Server/World/Arena/Bosses.h"

#include <span>

namespace qelvo::desktop::boss_rules {

namespace {

// Boss 1 is on map 5 and each later one on the next, so boss 6 is on map 10.
constexpr int firstMap = 5;

std::vector<ResponseRewardPets> describe_pets(const std::vector<PetGift>& gifts) {
    std::vector<ResponseRewardPets> pets;
    for (const PetGift& gift : gifts)
        pets.push_back(
            ResponseRewardPets().set_type_id(gift.typeId).set_level(gift.level).set_count(gift.count));
    return pets;
}

std::vector<ResponseRewardDesigExp> describe_exp(int series, int exp) {
    // Series 0 stands for no experience and gives an empty list.
    if (series == 0)
        return {};
    return {ResponseRewardDesigExp().set_series_id(series).set_exp(exp)};
}

ResponseBossInfo describe_boss(const Boss& boss, int id) {
    ResponseBossInfo info;
    info.set_id(id).set_map_id(firstMap + id - 1).set_show_image_id(boss.face).set_require(boss.condition);
    for (const FightPet& pet : boss.fighters)
        info.add_enemy_list(
            ResponseBossTeamMember().set_pos(pet.slot).set_type_id(pet.typeId).set_level(pet.level));

    // The surprise pet goes out as a mere flag, which doesn't tell from how many families it
    // comes: the 4 of the second boss becomes true, the default 0 false.
    return info.set_require_reward(ResponseBossReward()
                                       .set_coin(boss.reward.coin)
                                       .set_round(boss.rounds)
                                       .set_diamond(boss.reward.diamond)
                                       .set_sp(boss.reward.skillPoints)
                                       .set_credit(boss.reward.credit)
                                       .set_random_pet(boss.randomPetFamilies > 0)
                                       .set_desig_exp(describe_exp(boss.series, boss.seriesExp))
                                       .set_pets(describe_pets(boss.reward.pets)));
}

std::vector<ResponseBuyFightSpend> describe_prices(std::span<const int> diamonds) {
    std::vector<ResponseBuyFightSpend> prices;
    for (int number = 0; const int price : diamonds)
        prices.push_back(ResponseBuyFightSpend().set_time(++number).set_spend(price));
    return prices;
}

} // namespace

// Built on the first call and kept until the program ends, so references to its entries stay
// valid. Fields left out of an entry take the defaults of Boss, such as no rounds and no surprise.
const std::vector<Boss>& bosses() {
    // The team with which a veteran begins beats the third, and not the fourth.
    static const std::vector<Boss> all = {
        {.face = 403,
            .condition = "Old Grove has crawled out of the rift. Beat him and both his saplings.",
            .fighters = {{102, 8, 0}, {102, 8, 2}, {403, 10, 4}},
            .strength = 104,
            .reward = {.coin = 3000, .diamond = 10},
            .rounds = 1},
        {.face = 503,
            .condition = "The Tide Lord floods the streets. Send him and his bubbles back.",
            .fighters = {{202, 13, 0}, {202, 13, 1}, {202, 13, 2}, {503, 15, 4}},
            .strength = 65,
            .reward = {.skillPoints = 2, .pets = {{2002, 1, 2}, {2031, 1, 3}}},
            .randomPetFamilies = 4},
        {.face = 603,
            .condition = "Ninefire and her whole pack. Bring the strongest help you can find.",
            .fighters = {{302, 18, 0}, {302, 18, 1}, {302, 18, 2}, {602, 19, 3}, {603, 21, 4}, {602, 19, 5}},
            .strength = 48,
            .reward = {.coin = 12'000, .credit = 50},
            .series = 1,
            .seriesExp = 40},
        {.face = 703,
            .condition = "The Grove Stag heals the forest around him. Strike faster than it grows.",
            .fighters = {{403, 25, 0}, {403, 25, 2}, {103, 26, 3}, {703, 28, 4}, {103, 26, 5}},
            .strength = 52,
            .reward = {.diamond = 40, .pets = {{2032, 1, 2}}},
            .series = 2,
            .seriesExp = 60},
        {.face = 903,
            .condition = "The Lava King never fights alone. Outlast his guard.",
            .fighters = {{803, 33, 0}, {803, 33, 1}, {803, 33, 2}, {903, 36, 4}},
            .strength = 42,
            .reward = {.coin = 30'000, .pets = {{801}}},
            .rounds = 2},
        {.face = 1003,
            .condition = "The Sky Warden opened the rift. Close it.",
            .fighters = {{903, 42, 0}, {903, 42, 2}, {1003, 45, 4}},
            .strength = 52,
            .reward = {.diamond = 100, .skillPoints = 10, .pets = {{1001}}}},
    };
    return all;
}

FightTeam team_of(const Boss& boss) {
    // The bonus is the distance from 100 percent: strength 104 adds 4 to hp and attack, and 48
    // takes away 52. Speed is left alone.
    const int more = boss.strength - 100;
    return {.pets = boss.fighters, .bonus = {.hp = more, .attack = more}};
}

ResponseWorldBossSeting settings(bool inSeason) {
    ResponseWorldBossSeting news;
    news.set_data_version(dataVersion)
        .set_longitude(place.longitudeInMillionths())
        .set_latitude(place.latitudeInMillionths());
    // Out of season the hours shrink to 3 till 4, instead of 0 till 24; the rest of the message
    // stays the same.
    news.set_start_time(inSeason ? 0 : 3).set_end_time(inSeason ? 24 : 4).set_icon_show_level(enterLevel);
    for (int id = 0; const Boss& boss : bosses())
        news.add_boss_list(describe_boss(boss, ++id));

    // The number of purchases is the length of the price list, so adding a price adds a purchase.
    // Three purchases of 2 fights each come on top of the 5 fights, which makes 11 a day.
    return news.set_total_fight_num(fights)
        .set_total_conqueror_num(conquerorHelps)
        .set_total_player_num(helperHelps)
        .set_total_buy_fight_num(std::size(fightPrices))
        .set_buy_fight_num(fightsPerPurchase)
        .set_buy_fight_num_spend(describe_prices(fightPrices))
        .set_player_refresh_num(freeRefreshes)
        .set_total_diamond_refresh_num(std::size(refreshPrices))
        .set_diamond_refresh_spend(describe_prices(refreshPrices));
}

// Sorted by lastRank. A band starts right behind the one before it, so the entry with 6 covers
// ranks 4 to 6.
const std::vector<Band>& bands() {
    static const std::vector<Band> all = {
        {1, "Rank 1", {.coin = 50'000, .diamond = 200, .pets = {{901}}}, false, 100},
        {3, "Ranks 2 and 3", {.coin = 30'000, .diamond = 100}, true, 60},
        {6, "Ranks 4 to 6", {.coin = 15'000, .diamond = 50, .vp = 20}, false, 0},
        {100, "All other hunters", {.coin = 5000, .vp = 10}, false, 0},
    };
    return all;
}

ResponseRankReward rank_rewards() {
    ResponseRankReward news;
    // A band names no series, so series 1 is filled in when it has experience: rank 1 sends 100
    // for it, while ranks 4 to 6 pass series 0 and send an empty list.
    for (const Band& band : bands())
        news.add_reward_list(ResponseRankRewardInfo()
                                 .set_ranking(band.lastRank)
                                 .set_desc(band.name)
                                 .set_coin(band.reward.coin)
                                 .set_diamond(band.reward.diamond)
                                 .set_vp(band.reward.vp)
                                 .set_pets(describe_pets(band.reward.pets))
                                 .set_random_pet(band.randomPet)
                                 .set_desig_exp(describe_exp(band.seriesExp > 0 ? 1 : 0, band.seriesExp)));
    return news;
}

} // namespace qelvo::desktop::boss_rules
