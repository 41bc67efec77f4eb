// The player's hunt for the world bosses: fights, helpers, purchases and the ranking.
#include "Logic/Managers/Arena/Boss/WorldBossData.h"
#include "desktop/Server/World/Arena/Arena.h"
#include "desktop/Server/World/Arena/Bosses.h"
#include "desktop/Server/World/Carnival/Inbox.h"
#include "desktop/Server/World/Deeds.h"
#include "desktop/Server/World/Ranks/Designations.h"
#include "desktop/Server/World/Roster.h"
#include "desktop/Server/World/Streets/Relations.h"
#include "desktop/Server/World/World.h"

#include <algorithm>
#include <span>

namespace qelvo::desktop {

namespace {

using namespace boss_rules;
using Source = qelvo::FightTeam::Source;

constexpr int helpersOnOffer = 4;
/// Of the first players of the roster, who make up the ranking.
constexpr int rivalWins[] = {14, 11, 9, 7, 5, 3, 2, 1};

// What the account keeps of the hunt. Only `today` is replaced when a day begins; the bosses met,
// the rounds won and the shift of helpers last beyond it.
struct Hunt {
    static constexpr char key[] = "world_boss";

    struct Day {
        int fightsLeft = fights;
        int purchases = 0;
        int freeRefreshes = 0, paidRefreshes = 0;
        int wins = 0;
        int conquerorHelps = 0;
        // Counts fights, not lent pets: a helper who sends two pets into one fight has helped
        // once.
        std::map<long long, int> helps; // by helper

        void keep(Archive& archive) {
            archive("fights_left", fightsLeft)("purchases", purchases)("wins", wins);
            archive("free_refreshes", freeRefreshes)("paid_refreshes", paidRefreshes);
            archive("conqueror_helps", conquerorHelps)("helps", helps);
        }
    };

    Day today;
    // The highest boss id that may be challenged, and so also an index into the bosses. It has to
    // stay between 1 and their number, which is why those bounds go with it into the archive.
    int bossesMet = 1;
    std::map<int, int> rounds; // won, by boss
    int helperShift = 0;       // counts the changes of helpers

    int helpsOf(long long helperId) const {
        return today.helps.contains(helperId) ? today.helps.at(helperId) : 0;
    }
    // A rival with as many wins stays ahead. With 7 wins, the rivals with 14, 11, 9 and 7 are
    // counted, which makes rank 5; with none, all eight are, which makes rank 9.
    int ranking() const {
        return 1 + static_cast<int>(
                       std::ranges::count_if(rivalWins, [this](int wins) { return wins >= today.wins; }));
    }
    void keep(Archive& archive) {
        archive("today", today)("rounds", rounds)("helper_shift", helperShift);
        archive("bosses_met", bossesMet, 1, std::ssize(bosses()));
    }
};

const MadeUpPlayer* conqueror(const Account& account) {
    return made_up_player(relations(account).conqueror);
}

/// From strong and dear to weak and cheap.
std::vector<const MadeUpPlayer*> helpers(const Account& account) {
    // Each offer has its own stretch of 16 places in the roster. A shift of 0 picks places 1, 17,
    // 33 and 49, a shift of 15 picks 16, 32, 48 and 64, and a shift of 16 starts over. The roster
    // therefore needs at least 65 players, and its first one is not on offer here.
    constexpr int stride = 16;
    std::vector<const MadeUpPlayer*> players;
    for (int i = 0; i < helpersOnOffer; ++i) {
        const MadeUpPlayer* player = &roster()[1 + i * stride + account.record<Hunt>().helperShift % stride];
        // The conqueror comes by a way of their own, without rent, so they are left out here and
        // the offer can shrink to three.
        if (player != conqueror(account))
            players.push_back(player);
    }
    return players;
}

// In steps of 50 coins for each full 100 fight points: 1234 points cost 600. Below 200 points the
// price stays at 50, so that no pet is free.
int rent_of(const Npc& pet) {
    return std::max(pet.getFightPoint() / 100, 1) * 50;
}

// Type ids are built as family times 100 plus 1, so a draw of 3 gives type 301.
PetGift surprise_pet(int families) {
    return {dice().between(1, families) * 100 + 1};
}

// News

std::optional<JsonObject> tell_conqueror(Account& account) {
    // Without a conqueror the news still goes out, with the id -1 in place of a player.
    const MadeUpPlayer* lord = conqueror(account);
    if (!lord)
        return ResponseWorldBossConqueror().set_player_id(-1);

    ResponseWorldBossConqueror news;
    news.set_player_id(lord->id).set_name(lord->name);
    for (const std::shared_ptr<Npc>& pet : lord->team)
        news.add_conqueror_pet_list(ResponseWorldBossConquerorTeamMember()
                                        .set_type_id(pet->getType().type_id)
                                        .set_level(pet->getLevel())
                                        .set_pet_id(pet->id));
    return news;
}

std::optional<JsonObject> tell_helpers(Account& account) {
    const Hunt& hunt = account.record<Hunt>();
    ResponseWorldBossPlayer news;
    news.set_cur_player_refresh_num(hunt.today.freeRefreshes)
        .set_cur_diamond_refresh_num(hunt.today.paidRefreshes);

    for (const MadeUpPlayer* helper : helpers(account)) {
        ResponseWorldBossPlayerInfo info;
        info.set_player_id(helper->id).set_name(helper->name).set_cur_player_num(hunt.helpsOf(helper->id));
        for (const std::shared_ptr<Npc>& pet : helper->team)
            info.add_pet_list(ResponseWorldBossPlayerTeamMember()
                                  .set_type_id(pet->getType().type_id)
                                  .set_level(pet->getLevel())
                                  .set_pet_id(pet->id)
                                  .set_spend(rent_of(*pet)));
        news.add_player_list(info);
    }
    return news;
}

// The record can't be const here: looking up a boss in `rounds` adds it with 0 when it isn't there
// yet. The round told is the one to be fought next, so a boss never beaten is in round 1.
std::optional<JsonObject> tell_counters(Account& account) {
    Hunt& hunt = account.record<Hunt>();
    ResponseEasyChangeData news;
    news.set_total_fight_num(hunt.today.fightsLeft)
        .set_cur_conqueror_num(hunt.today.conquerorHelps)
        .set_ranking(hunt.ranking())
        .set_cur_buy_fight_num(hunt.today.purchases);
    for (int id = 1; id <= std::ssize(bosses()); ++id)
        news.add_boss_meet(ResponseEasyChangeDataBossList()
                               .set_id(id)
                               .set_is_meet(id <= hunt.bossesMet)
                               .set_round_num(hunt.rounds[id] + 1));
    return news;
}

// Entry, purchases, ranking

ResponseChenkEnter check_enter(Account& account, const RequestCheckEnter& request) {
    using enum ResponseChenkEnter::Ret;
    // The first condition that fails decides the answer, so an outdated client hears of that
    // before its level or the season matters.
    const int ret = request.get_data_version() != dataVersion    ? outdated
                    : account.character->getLevel() < enterLevel ? levelTooLow
                    : !is_in_season(account)                     ? notRunning
                                                                 : running;
    return ResponseChenkEnter().set_ret(ret).set_level(enterLevel);
}

/// Takes the next of the prices, and counts the purchase.
template<class Reply>
Reply purchase(Account& account, const RequestWorldBoss& request, std::span<const int> prices, int& bought) {
    // `bought` is both the count of purchases and the index of the next price, so the number of
    // prices is the limit for the day. The check for `soldOut` has to stay ahead of the check of
    // the diamonds, which already reads the next price.
    if (request.get_data_version() != dataVersion)
        return Reply().set_ret(Reply::outdated);
    if (!is_in_season(account))
        return Reply().set_ret(Reply::notRunning);
    if (bought >= std::ssize(prices))
        return Reply().set_ret(Reply::soldOut);
    if (account.diamond < prices[bought])
        return Reply().set_ret(Reply::tooFewDiamonds);

    // Pays the price at the old count and then raises the count, through the reference, in the
    // caller's record.
    account.diamond -= prices[bought++];
    return Reply().set_ret(Reply::bought);
}

// The purchase adds to the fights left, while its own count moves on to the next price. Both go
// back to their defaults with the new day.
ResponseBuyBossFightTimes buy_fights(Account& account, const RequestBuyBossFightTimes& request) {
    Hunt::Day& today = account.record<Hunt>().today;
    const auto reply = purchase<ResponseBuyBossFightTimes>(account, request, fightPrices, today.purchases);
    if (reply.get_ret() == reply.bought)
        today.fightsLeft += fightsPerPurchase;
    return reply;
}

// Paid and free refreshes have separate counts, but both move the same shift, which replaces the
// helpers on offer together rather than one at a time.
ResponseDiamondRefreshPlayer buy_refresh(Account& account, const RequestDiamondRefreshPlayer& request) {
    Hunt& hunt = account.record<Hunt>();
    const auto reply =
        purchase<ResponseDiamondRefreshPlayer>(account, request, refreshPrices, hunt.today.paidRefreshes);
    if (reply.get_ret() == reply.bought)
        ++hunt.helperShift;
    return reply;
}

ResponseFreeRefreshPlayer refresh(Account& account, const RequestFreeRefreshPlayer& request) {
    Hunt& hunt = account.record<Hunt>();
    using enum ResponseFreeRefreshPlayer::Ret;
    // The count and the shift change only on `refreshed`, so a refused request uses up nothing.
    const int ret = request.get_data_version() != dataVersion   ? outdated
                    : !is_in_season(account)                    ? notRunning
                    : hunt.today.freeRefreshes >= freeRefreshes ? noneLeft
                                                                : refreshed;
    if (ret == refreshed) {
        ++hunt.today.freeRefreshes;
        ++hunt.helperShift;
    }
    return ResponseFreeRefreshPlayer().set_ret(ret);
}

/// An Account or a MadeUpPlayer.
template<class Hunter>
ResponseWorldBossRankPlayerList describe_hunter(const Hunter& who, int powerRank, int wins) {
    // The round is derived from the wins of the day, not from the record's `rounds`: 7 wins show
    // as round 4.
    return ResponseWorldBossRankPlayerList()
        .set_player_id(who.id)
        .set_player_name(who.name)
        .set_character_type_id(who.character->getType().type_id)
        .set_level(who.character->getLevel())
        .set_avatar(who.avatar)
        .set_gender(who.gender)
        .set_title_id(title_of(powerRank))
        .set_round_num(1 + wins / 2)
        .set_win_num(wins);
}

/// At any level and in any season: the ranking of legions asks too.
ResponseWroldBossRank list_hunters(Account& account, const RequestWroldBossRank&) {
    std::vector<ResponseWorldBossRankPlayerList> hunters;
    // Rivals are the first eight of the roster, in the order of their wins from most to least. The
    // insertion below relies on that order.
    for (size_t i = 0; i < std::size(rivalWins); ++i)
        hunters.push_back(describe_hunter(roster()[i], rank_of(roster()[i], account), rivalWins[i]));
    // The player joins only after a win today. The rank less one is the index behind all rivals
    // with as many wins: with 7 wins that is 4, right before the rival with 5.
    if (const Hunt& hunt = account.record<Hunt>(); hunt.today.wins > 0)
        hunters.insert(hunters.begin() + hunt.ranking() - 1,
            describe_hunter(account, rank_of(account), hunt.today.wins));

    // Places are numbered only after the insertion, so the rivals behind the player move down by
    // one.
    for (int place = 0; auto& hunter : hunters)
        hunter.set_ranking(++place);
    return ResponseWroldBossRank().set_ret(ResponseWroldBossRank::listed).set_player_list(hunters);
}

// Settles the day that has ended, then clears it. The award depends on the wins in `today`, so the
// reset has to come last.
void begin_day(Account& account) {
    Hunt& hunt = account.record<Hunt>();
    if (hunt.today.wins > 0) {
        // Finds the first band whose last rank is not below the player's. The bands must be sorted
        // by last rank and reach at least rank 9, which a single win earns, because the result is
        // used without a check for the end.
        const Band& band = *std::ranges::lower_bound(bands(), hunt.ranking(), {}, &Band::lastRank);
        // A copy, so that the surprise pet goes to this award alone and not into the band.
        Reward reward = band.reward;
        if (band.randomPet)
            reward.pets.push_back(surprise_pet(8));
        if (band.seriesExp > 0)
            gain_series_exp(account, 1, band.seriesExp);
        post_award(account, {forBossRank, hunt.ranking()}, reward);
    }
    hunt.today = {};
    // A new day brings other helpers too, without counting as a refresh.
    ++hunt.helperShift;
}

// The challenge

using Refusal = ResponseWorldBossFight;

/// The team that the player has asked for, and what it costs.
struct Party {
    FightTeam team;
    int rent = 0;
    bool withConqueror = false;
    // As sets, these count a helper once however many pets they lend, and show when a pet is asked
    // for twice.
    std::set<long long> helperIds, petIds;

    /// `ok`, or why this one can't come.
    int add(const Account& account, const RequestPetInfo& member);
};

int Party::add(const Account& account, const RequestPetInfo& member) {
    // Checks one member against the record as it was before the fight. Helps of this same party
    // are not counted yet, so one helper can lend several pets while below the limit.
    const Hunt& hunt = account.record<Hunt>();
    const MadeUpPlayer* owner = made_up_player(member.get_player_id());
    std::shared_ptr<Npc> pet;
    // Looks for the pet in the team of a made-up owner. For a pet of the player's own, the result
    // is replaced below by a search of the account.
    if (owner)
        for (const std::shared_ptr<Npc>& each : owner->team)
            if (each->id == member.get_pet_id())
                pet = each;

    switch (member.get_source()) {
    case Source::own:
        pet = account.find(member.get_pet_id());
        break;
    case Source::conqueror:
        // The test for no owner is needed although the comparison follows: without a conqueror
        // both sides would be null and equal.
        if (!owner || owner != conqueror(account))
            return Refusal::helperGone;
        if (hunt.today.conquerorHelps >= conquerorHelps)
            return Refusal::conquerorTired;
        withConqueror = true;
        break;
    default:
        // Offered helpers are never null, so an unknown owner is refused here too, and the lines
        // below may use `owner` freely.
        if (std::ranges::count(helpers(account), owner) == 0)
            return Refusal::helperGone;
        if (hunt.helpsOf(owner->id) >= helperHelps)
            return Refusal::helperTired;
        helperIds.insert(owner->id);
        // A pet that wasn't found adds no rent yet; the check after the switch then refuses the
        // party.
        rent += pet ? rent_of(*pet) : 0;
    }
    // The null check comes first because the insertion reads the pet's id. The insertion fails for
    // a pet already in the party, which is refused as missing.
    if (!pet || !petIds.insert(pet->id).second)
        return Refusal::petMissing;

    const int slot = member.get_pos();
    // Only slots 0, 2 and 4 are open, each to one pet, so a party has three at most.
    if ((slot != 0 && slot != 2 && slot != 4) || std::ranges::count(team.pets, slot, &FightPet::slot) > 0)
        return Refusal::badPosition;
    team.pets.push_back({pet->getType().type_id, pet->getLevel(), slot});
    return Refusal::ok;
}

// Goes from the cheap general checks to the members, and ends with the rent, whose sum is known
// only when all have been added. Callers take any value but zero as a refusal, so `Refusal::ok`
// has to be 0.
int gather(Party& party, const Account& account, const RequestWorldBossFight& request) {
    const Hunt& hunt = account.record<Hunt>();
    if (request.get_data_version() != dataVersion)
        return Refusal::outdated;
    if (!is_in_season(account) || account.character->getLevel() < enterLevel)
        return Refusal::closed;
    if (hunt.today.fightsLeft < 1)
        return Refusal::noFights;
    // This range also protects `challenge` and `reward_win`, which use the id less one as an
    // index.
    if (request.get_id() < 1 || request.get_id() > hunt.bossesMet)
        return Refusal::bossUnknown;

    // Takes the player's team for all that isn't pets, and then fills in the pets of the request.
    party.team = team_of(account);
    party.team.pets.clear();
    for (const RequestPetInfo& member : request.get_pet_list())
        if (const int refusal = party.add(account, member))
            return refusal;
    if (party.team.pets.empty())
        return Refusal::noPets;
    return account.coin < party.rent ? Refusal::noRent : Refusal::ok;
}

ResponseRequireReward reward_win(Account& account, int bossId) {
    const Boss& boss = bosses()[bossId - 1];
    Hunt& hunt = account.record<Hunt>();
    ++hunt.today.wins;
    // A boss that names no rounds still counts as one, so each win moves its round on.
    hunt.rounds[bossId] += std::max(boss.rounds, 1);
    // Meets the next boss, but never goes back or past the last. With 3 met, beating boss 1 leaves
    // 3 and beating boss 3 makes it 4; beating the last changes nothing.
    hunt.bossesMet = std::clamp<int>(bossId + 1, hunt.bossesMet, std::ssize(bosses()));
    did(account, {Deed::bossBeaten, bossId});

    // A copy again, since the surprise pet belongs to this win and not to the boss.
    Reward reward = boss.reward;
    if (boss.randomPetFamilies > 0)
        reward.pets.push_back(surprise_pet(boss.randomPetFamilies));
    const Granted granted = grant(account, reward);

    ResponseRequireReward message;
    message.set_round(boss.rounds).set_coin(reward.coin).set_diamond(reward.diamond);
    message.set_sp(reward.skillPoints).set_credit(reward.credit);
    if (boss.series != 0) {
        gain_series_exp(account, boss.series, boss.seriesExp);
        message.add_desig_exp(ResponseRewardDesigExp().set_series_id(boss.series).set_exp(boss.seriesExp));
    }
    // Built from what `grant` returned, not from the reward, so the message shows the pets the
    // account was given.
    if (!granted.pets.empty())
        message.set_pets(granted.petsAs<ResponseFightRewardPets>());
    for (const MaterialInfo& material : granted.materials)
        message.add_material(
            ResponseFightMaterial().set_type_id(material.get_type_id()).set_count(material.get_count()));
    return message;
}

ResponseWorldBossFight challenge(Account& account, const RequestWorldBossFight& request) {
    Party party;
    if (const int refusal = gather(party, account, request))
        return ResponseWorldBossFight().set_ret(refusal);

    // Fight, helps and rent are spent before the outcome is known, so a defeat costs as much as a
    // victory.
    Hunt::Day& today = account.record<Hunt>().today;
    --today.fightsLeft;
    // Adds 1 or 0: the conqueror has helped once, even with several pets.
    today.conquerorHelps += party.withConqueror;
    for (const long long helperId : party.helperIds)
        ++today.helps[helperId];
    account.coin -= party.rent;

    const int bossId = request.get_id();
    const FightOutcome outcome =
        compute_fight({.offense = {party.team}, .stages = {boss_rules::team_of(bosses()[bossId - 1])}});
    did(account, {Deed::bossFought});

    ResponseReward reward;
    if (outcome.won)
        reward.set_require_reward(reward_win(account, bossId));
    // Paid win or lose, on top of the boss's own reward. Against boss 3 a win brings 120 xp and
    // 1500 coins, a defeat 15 and 150.
    const Reward wages{.xp = (outcome.won ? 40 : 5) * bossId, .coin = (outcome.won ? 500 : 50) * bossId};
    // Granted after the boss's reward, so the level and xp in the reply come from the last grant
    // of the fight.
    const Granted granted = grant(account, wages);
    reward.set_reward(ResponseRewardCommon().set_coin(wages.coin).set_xp(wages.xp));
    reward.set_current_level(granted.level).set_current_xp(granted.xp);
    return ResponseWorldBossFight().set_ret(Refusal::ok).set_fight(outcome.script).set_reward(reward);
}

} // namespace

// Requests change the record and answer with their result; the news below reads the same record to
// tell the state. The season is asked for each time the settings are told, not once at the start.
void add_world_boss(World& world) {
    world.answer("/abyss_invasion/request_check", check_enter);
    world.answer("/abyss_invasion/request_rank", list_hunters);
    world.answer("/abyss_invasion/request_challenge", challenge);
    world.answer("/abyss_invasion/request_buy_fight_num", buy_fights);
    world.answer("/abyss_invasion/request_player_refresh", refresh);
    world.answer("/abyss_invasion/request_diamond_player_refresh", buy_refresh);

    world.tell("abyss_invasion_setting", [](Account& account) { return settings(is_in_season(account)); });
    world.tell("abyss_invasion_conqueror_info", tell_conqueror);
    world.tell("abyss_invasion_players_info", tell_helpers);
    world.tell("abyss_invasion_num_info", tell_counters);
    world.tell("abyss_invasion_rank_reward_info", [](Account&) { return rank_rewards(); });
    world.dayBegan += begin_day;
}

} // namespace qelvo::desktop
