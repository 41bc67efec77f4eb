// The legion war. Legions fight in the pairs of their table, 0 with 1 and 2 with 3, and the roster is dealt
// out among them. Each day the player has some duels, then the enemy's leader, then that one again for
// diamonds.
#include "Core/Protocols/Messages/Arena/LegionWar.h"
#include "Logic/Managers/Arena/LegionWarManager.h"
#include "Logic/Shortcuts.h"
#include "desktop/Server/World/Arena/Arena.h"
#include "desktop/Server/World/Carnival/Inbox.h"
#include "desktop/Server/World/Deeds.h"
#include "desktop/Server/World/Fights/Fight.h"
#include "desktop/Server/World/Ranks/Designations.h"
#include "desktop/Server/World/Rewards.h"
#include "desktop/Server/World/Roster.h"
#include "desktop/Server/World/World.h"

#include <algorithm>
#include <cmath>

namespace qelvo::desktop {

namespace {

constexpr int duelsADay = 2;
constexpr int pointsForWin = 120, pointsForLoss = 20, damageForPoint = 25;
constexpr FightBonus leaderBonus{.hp = 300, .attack = -75}; // a leader endures more than it hurts
constexpr int duelSeries = 2;

// The numbers run on from 5, and buff_of() counts on hp, attack and speed following each other in
// this order.
enum BuffType { hpBuff = 5, attackBuff, speedBuff, allBuff };

/// A buff for another try against the leader. The client names it by its place here, from 1.
constexpr struct {
    LegionBuff buff;
    int diamonds;
} offers[] = {{{attackBuff, 30}, 20}, {{hpBuff, 60}, 50}, {{allBuff, 200}, 9999}};

// What the file keeps of the player's part in the war. The legion outlasts the day, while
// everything in today is thrown away when the next one begins.
struct Soldier {
    static constexpr char key[] = "legion_war";

    struct Day {
        int wins = 0, losses = 0;
        int leaderFights = 0;
        int score = 0;
        bool hasChanged = false;

        void keep(Archive& archive) {
            // Wins are held to the number of duels, which keeps earnedBuff() at 20 or less
            // whatever the file says.
            archive("wins", wins, 0, duelsADay)("losses", losses, 0, duelsADay)(
                "leader_fights", leaderFights);
            archive("score", score)("has_changed", hasChanged);
        }
    };

    // -1 until tell_legions() has picked one. The ranges in keep() start at -1 so that this
    // survives being read back.
    int legion = -1;
    // The legion that tell_legions() proposed last, and the only one that change_legion() accepts;
    // -1 when there is none.
    int offered = -1;
    Day today;

    int duelsLeft() const { return duelsADay - today.wins - today.losses; }
    // Looking at the duels is enough, because the leader can't be fought before they are used up.
    bool hasFought() const { return duelsLeft() < duelsADay; }
    LegionFightType nextFight() const {
        // With two duels a day, one win and one loss lead on to the leader. The first fight
        // against it is free, and each later one needs an offer.
        if (duelsLeft() > 0)
            return LEGION_FIGHT_PLAYER;
        return today.leaderFights == 0 ? LEGION_FIGHT_LEADER : LEGION_FIGHT_LEADER_AGAIN;
    }
    /// Won duels make the player stronger against the leader.
    LegionBuff earnedBuff() const { return {attackBuff, 10 * today.wins}; }
    void keep(Archive& archive) {
        archive("legion", legion, -1, 99)("offered", offered, -1, 99)("today", today);
    }
};

const std::vector<LegionInfo>& legions() {
    return client().legionWarManager.getLegionInfos();
}

bool is_legion(int id) {
    // Ids are taken to be places in the list, counted from 0 without gaps. tell_legions() also
    // uses this test to end its loop.
    return id >= 0 && id < std::ssize(legions());
}

int enemy_of(int legion) {
    // Flips the lowest bit, so 2 gives 3 and 3 gives 2. Each legion has an enemy only if their
    // number is even.
    return legion ^ 1;
}

bool has_leader(int legion) {
    // The odd legion of each pair has a leader. The even one is represented by its strongest
    // member.
    return legion % 2 == 1;
}

/// The strongest first, who leads or stands in for a leader.
std::vector<const MadeUpPlayer*> members_of(int legion) {
    std::vector<const MadeUpPlayer*> members;
    // Deals the roster out like cards: with 4 legions, legion 1 gets the entries 1, 5, 9 and so
    // on. The order of the roster is kept. Callers take the first member without asking, so each
    // legion needs at least one with a team.
    for (size_t i = legion; i < roster().size(); i += legions().size())
        if (!roster()[i].team.empty())
            members.push_back(&roster()[i]);
    return members;
}

LegionBuff buff_of(int legion) {
    // Goes round in threes: legion 0 gets hp, 1 attack, 2 speed, and 3 hp again, each with a value
    // of 10.
    return {hpBuff + legion % 3, 10};
}

LegionWarBuff describe(const LegionBuff& buff) {
    return LegionWarBuff().set_buff_type(buff.buffType).set_value(buff.value);
}

// The war as it stands

/// Those who have points today, the best first.
std::vector<PlayerInfo> scorers_of(int legion, const Account& account) {
    std::vector<PlayerInfo> scorers;
    const auto members = members_of(legion);
    // These scores are worked out from place and legion, not stored, so they are the same at each
    // call. In legion 0 five members have 980, 490, 326, 245 and 196; in legion 1 up to eight
    // start with 707, 357 and 240.
    for (int i = 0; i < (has_leader(legion) ? 8 : 5) && i < std::ssize(members); ++i)
        scorers.push_back(
            {.name = members[i]->name, .score = (has_leader(legion) ? 700 : 980) / (i + 1) + 7 * legion});

    // The player is added behind the members, and only to the legion that the record names.
    if (const Soldier& soldier = account.record<Soldier>();
        soldier.legion == legion && soldier.today.score > 0)
        scorers.push_back({.name = account.name, .score = soldier.today.score});
    // Being stable, the sort leaves a member in front of the player when both have the same score.
    std::ranges::stable_sort(scorers, std::greater{}, &PlayerInfo::score);
    return scorers;
}

int score_of(int legion, const Account& account) {
    int score = 0;
    for (const PlayerInfo& scorer : scorers_of(legion, account))
        score += scorer.score;
    return score;
}

LegionWarLegions describe_legion(int legion, const Account& account) {
    LegionWarLegions side;
    // The rank follows from the legion's number, as do the wins in tell_legions(), and doesn't
    // depend on today's score.
    side.set_legion_id(legion).set_score(score_of(legion, account)).set_rank(legion + 1);
    side.set_buff(describe(buff_of(legion)));

    const MadeUpPlayer& leader = *members_of(legion).front();
    for (const PlayerInfo& scorer : scorers_of(legion, account)) {
        side.add_rank_list(LegionWarRankList().set_name(scorer.name).set_score(scorer.score));
        // The leader is looked up among the scorers to get its score. It is found there because
        // scorers_of() starts with the same first member. For an even legion the field stays
        // unset.
        if (has_leader(legion) && scorer.name == leader.name)
            side.set_leader(LegionWarLeader()
                                .set_player_id(leader.id)
                                .set_name(leader.name)
                                .set_avatar(leader.avatar)
                                .set_title_id(title_of(rank_of(leader, account)))
                                .set_gender(leader.gender)
                                .set_score(scorer.score));
    }
    return side;
}

LegionWarSelfInfo describe_self(const Soldier& soldier) {
    LegionWarSelfInfo self;
    self.set_win(soldier.today.wins).set_lose(soldier.today.losses).set_remain(soldier.duelsLeft());
    self.set_score(soldier.today.score).set_fight_type(soldier.nextFight());

    // From the second fight against the leader on, the client is shown the offers in place of the
    // earned buff, since a bought one replaces it.
    if (soldier.nextFight() == LEGION_FIGHT_LEADER_AGAIN) {
        // Ids count from 1 in the order of the table, and fight() subtracts that 1 again.
        for (int id = 0; const auto& [buff, diamonds] : offers)
            self.add_boss_cost(
                LegionWarBossCost().set_buff(describe(buff)).set_cost_diamond(diamonds).set_buff_id(++id));
    } else if (soldier.today.wins > 0) {
        self.set_buff(describe(soldier.earnedBuff()));
    }
    return self;
}

// Sends the whole state of the war as a notification, the given legion first and its enemy second.
// The legion has to be a valid one. The part about the player comes from the record, whichever
// legion was asked for.
void tell_war(Account& account, int legion) {
    account.tellOnce("legion_war_detail",
        LegionWarNotification()
            .set_on_going(true)
            .set_desc(
                "Win your duels to grow stronger, then face the enemy's leader. The war ends at midnight.")
            .add_legions(describe_legion(legion, account))
            .add_legions(describe_legion(enemy_of(legion), account))
            .set_self(describe_self(account.record<Soldier>())));
}

ResponseLegionWarDetail show_war(Account& account, const RequestLegionWarDetail& request) {
    // Comes first because tell_war() would look for members of a legion that doesn't exist.
    if (!is_legion(request.get_legion_id()))
        return ResponseLegionWarDetail().set_ret(ResponseLegionWarDetail::noSuchLegion);
    if (!is_in_season(account))
        return ResponseLegionWarDetail().set_ret(ResponseLegionWarDetail::notBegun);

    tell_war(account, request.get_legion_id());
    return ResponseLegionWarDetail().set_ret(ResponseLegionWarDetail::told);
}

// Belonging to a legion

int nearest_legion(const RequestLegionWarGeneralInfo& place, int except) {
    const auto distance = [&](const LegionInfo& legion) {
        // The excluded legion is put infinitely far away, so another one is nearer. With -1 none
        // is excluded.
        return legion.legionId == except ? HUGE_VAL
                                         : std::hypot(legion.latitude - place.get_latitude(),
                                               legion.longitude - place.get_longitude());
    };
    // The list must not be empty, as the result is used at once. Of equally near legions the first
    // one wins.
    return std::ranges::min_element(legions(), {}, distance)->legionId;
}

ResponseLegionWarGeneralInfo tell_legions(Account& account, const RequestLegionWarGeneralInfo& place) {
    Soldier& soldier = account.record<Soldier>();
    // Also true when the stored number is no longer in the list of legions; the player is then
    // assigned anew.
    const bool isFirstTime = !is_legion(soldier.legion);
    if (isFirstTime)
        soldier.legion = nearest_legion(place, -1);
    // Has to follow the assignment above, so that the own legion is the one left out and a
    // newcomer isn't offered the legion just joined.
    soldier.offered = nearest_legion(place, soldier.legion);

    // A duel fought today is named as the reason even when the legion was changed today as well.
    const FailChangeReason reason = soldier.hasFought()        ? CHANGE_HAS_FOUGHT
                                    : soldier.today.hasChanged ? CHANGE_IMPOSSIBLE
                                                               : CHANGE_ALLOWED;
    ResponseLegionWarGeneralInfo reply;
    reply.set_ret(reason).set_can_change(reason == CHANGE_ALLOWED).set_first_time(isFirstTime);
    reply.set_current_legion_id(soldier.legion).set_new_legion_id(soldier.offered);
    // Out of season the reply ends with the player's own legion and the offer, without pairs and
    // ranks.
    if (!is_in_season(account))
        return reply;

    constexpr int warsSoFar = 12;
    for (int legion = 0; is_legion(legion); ++legion) {
        // Names each pair once: 0 with 1 passes, 1 with 0 doesn't.
        if (legion < enemy_of(legion))
            reply.add_legions(ResponseLegionPair().set_legion_pair({legion, enemy_of(legion)}));

        int power = 0;
        for (const MadeUpPlayer* member : members_of(legion))
            power += member->power;
        // Legion 0 gets 9 wins and 3 losses, legion 3 gets 3 and 9. With twelve wars the formula
        // holds up to legion 4, which has 1 win.
        const int wins = 9 - 2 * legion;
        reply.add_legion_ranks(ResponseLegionRanks()
                                   .set_legion_id(legion)
                                   .set_win(wins)
                                   .set_lose(warsSoFar - wins)
                                   .set_fight(power));
    }
    return reply;
}

ResponseLegionWarResetLegion change_legion(Account& account, const RequestLegionWarResetLegion& request) {
    using enum ResponseLegionWarResetLegion::Ret;
    Soldier& soldier = account.record<Soldier>();
    // The second test is needed because without an offer the field is -1, and a request for -1
    // would match it.
    if (request.get_new_legion_id() != soldier.offered || !is_legion(soldier.offered))
        return ResponseLegionWarResetLegion().set_ret(noSuchLegion);
    if (soldier.hasFought())
        return ResponseLegionWarResetLegion().set_ret(hasFought);

    // The offer is used up, so the same request sent again is refused until tell_legions() makes a
    // new one.
    soldier.legion = std::exchange(soldier.offered, -1);
    soldier.today.hasChanged = true;
    return ResponseLegionWarResetLegion().set_ret(changed).set_current_legion_id(soldier.legion);
}

// Awards

struct Prize {
    int rank; // the last that gets it; 0 for winning the war
    int coin;
    int series, seriesExp;
    int petType, petCount;
};
// Has to stay sorted by rank, because begin_day() searches it by halves, and the prize for winning
// the war has to stay first, as it is taken by its place.
constexpr Prize prizes[] = {{0, 8000, duelSeries, 30, 2002, 2}, {1, 20'000, duelSeries, 80, 801, 1},
    {3, 10'000, 1, 40, 2003, 1}, {10, 4000, duelSeries, 10, 2001, 3}};

ResponseLegionWarAwards list_awards(Account&, const RequestLegionWarAward&) {
    ResponseLegionWarAwards reply;
    for (const Prize& prize : prizes) {
        const auto award =
            ResponseLegionWarAward()
                .set_coin(prize.coin)
                .add_desig_exp(ResponseDesig().set_series_id(prize.series).set_exp(prize.seriesExp))
                .add_pets(ResponseLegionAwardPet()
                              .set_type_id(prize.petType)
                              .set_count(prize.petCount)
                              .set_level(1));
        if (prize.rank == 0)
            reply.set_legion_war_win_award(award);
        else
            reply.add_legion_war_rank_award(
                ResponseLegionWarRankAward().set_rank(prize.rank).set_award(award));
    }
    return reply;
}

// The experience is credited at once, while coins and pets wait in the inbox.
void award(Account& account, const Prize& prize, AwardReason reason) {
    gain_series_exp(account, prize.series, prize.seriesExp);
    post_award(account, reason, {.coin = prize.coin, .pets = {{prize.petType, 1, prize.petCount}}});
}

void begin_day(Account& account) {
    Soldier& soldier = account.record<Soldier>();
    // Without a duel on the day before there is no prize, not even when the legion has won.
    if (soldier.hasFought()) {
        // The legion has to be strictly ahead; a draw gives nothing. The sums include the player's
        // own points.
        if (score_of(soldier.legion, account) > score_of(enemy_of(soldier.legion), account))
            award(account, prizes[0], {forWarWon, 1});

        const auto isAhead = [&](const PlayerInfo& scorer) { return scorer.score > soldier.today.score; };
        // One more than the number of better scores, so equal scores share a rank: with 707 and
        // 357 ahead, the player is third.
        const int rank =
            1 + static_cast<int>(std::ranges::count_if(scorers_of(soldier.legion, account), isAhead));
        // Finds the first prize whose rank isn't below the player's: rank 2 gets the one for 3,
        // rank 4 the one for 10. As ranks start at 1, the war prize with its 0 isn't hit.
        if (const Prize* prize = std::ranges::lower_bound(prizes, rank, {}, &Prize::rank);
            prize != std::end(prizes))
            award(account, *prize, {forWarRank, rank});
    }
    // Comes last, since the scores above are computed from these numbers.
    soldier.today = {};
}

// Fights

FightTeam buffed(FightTeam team, const LegionBuff& buff) {
    const auto share = [&buff](BuffType type) {
        // A buff for everything counts for each value, so the offer of 200 adds 200 to hp, to
        // attack and to speed. An attack buff of 30 adds 30 to attack and 0 to the others.
        return buff.buffType == type || buff.buffType == allBuff ? buff.value : 0;
    };
    // Added to what the team already has; the caller's team isn't touched, as this one is a copy.
    team.bonus.hp += share(hpBuff);
    team.bonus.attack += share(attackBuff);
    team.bonus.speed += share(speedBuff);
    return team;
}

ResponseLegionWarFight duel(Account& account, Soldier& soldier) {
    const MadeUpPlayer& enemy = rival_for(account.power(), members_of(enemy_of(soldier.legion)));
    // Duels are fought with the legion's own buff. The one earned by winning them counts only
    // against the leader.
    const LegionBuff buff = buff_of(soldier.legion);
    const FightOutcome outcome =
        compute_fight({.offense = {buffed(team_of(account), buff)}, .stages = {team_of(enemy)}});
    // One of the two grows with each duel, which is what brings duelsLeft() down and leads on to
    // the leader.
    ++(outcome.won ? soldier.today.wins : soldier.today.losses);
    // Even a lost duel gives points, so whoever has fought appears among the scorers.
    soldier.today.score += outcome.won ? pointsForWin : pointsForLoss;

    const int coin = outcome.won ? 1500 : 300, exp = outcome.won ? 15 : 3;
    // Unlike the prizes of the war, these coins don't go through the inbox.
    account.earn(coin);
    gain_series_exp(account, duelSeries, exp);
    return ResponseLegionWarFight()
        .set_fight(outcome.script)
        .set_legion_type(LEGION_CHALLENGE_PLAYER)
        .set_reward(ResponseLegionWarFightReward().set_coin(coin).add_desig_exp(
            ResponseDesigExp().set_series_id(duelSeries).set_exp(exp)))
        .set_buff(describe(buff))
        .set_enemy_character_name(enemy.name);
}

/// Few beat a leader. What counts is the damage.
ResponseLegionWarFight fight_leader(Account& account, Soldier& soldier, const LegionBuff& buff) {
    const MadeUpPlayer& leader = *members_of(enemy_of(soldier.legion)).front();
    FightTeam guard = team_of(leader);
    // Replaces the leader's bonus instead of adding to it, so whatever team_of() put there doesn't
    // count.
    guard.bonus = leaderBonus;
    const FightOutcome outcome =
        compute_fight({.offense = {buffed(team_of(account), buff)}, .stages = {guard}});

    const int damage = static_cast<int>(outcome.damageDealt);
    // Whole points only: 1000 damage gives 40, and 49 gives 1. Less than 25 would give 0 and is
    // raised to 1.
    const int score = std::max(damage / damageForPoint, 1);
    // From now on nextFight() asks for an offer, whether the leader was beaten or not.
    ++soldier.today.leaderFights;
    soldier.today.score += score;
    return ResponseLegionWarFight()
        .set_fight(outcome.script)
        .set_legion_type(LEGION_CHALLENGE_LEADER)
        .set_damage(damage)
        .set_score(score)
        .set_buff(describe(buff))
        .set_enemy_character_name(
            has_leader(enemy_of(soldier.legion)) ? leader.name : text("LEGION_WAR_PROXY_LEADER"));
}

ResponseLegionWarFight fight(Account& account, const RequestLegionWarFight& request) {
    using Reply = ResponseLegionWarFight;
    const auto refuse = [](Reply::Ret ret) { return Reply().set_ret(ret); };

    // All refusals come before the payment and the fight, so a refused request changes nothing in
    // the record or the diamonds.
    Soldier& soldier = account.record<Soldier>();
    if (!is_legion(soldier.legion))
        return refuse(Reply::noLegion);
    if (!is_in_season(account))
        return refuse(Reply::notInTime);
    if (team_of(account).pets.empty())
        return refuse(Reply::noPets);

    // Used for the free fight against the leader: two won duels give 20 attack, none gives 0.
    LegionBuff buff = soldier.earnedBuff();
    if (soldier.nextFight() == LEGION_FIGHT_LEADER_AGAIN) {
        const int id = request.get_buff_id();
        // The id comes from the client and is used as an index below. It is looked at only when
        // the fight has to be paid for.
        if (id < 1 || id > std::ssize(offers))
            return refuse(Reply::noBuff);
        if (account.diamond < offers[id - 1].diamonds)
            return refuse(Reply::tooFewDiamonds);
        account.diamond -= offers[id - 1].diamonds;
        // The bought buff takes the place of the earned one; they don't add up.
        buff = offers[id - 1].buff;
    }

    // The kind of fight is asked before the fight changes the counters. A duel ignores the buff
    // chosen above.
    Reply reply = soldier.nextFight() == LEGION_FIGHT_PLAYER ? duel(account, soldier)
                                                             : fight_leader(account, soldier, buff);
    did(account, {Deed::legionFought});
    // After the fight, so that the client gets the new score and learns what its next fight is.
    tell_war(account, soldier.legion);
    return reply.set_ret(Reply::ok);
}

} // namespace

void add_legion_war(World& world) {
    world.answer("/legion_war/request_legion_war_general_info", tell_legions);
    world.answer("/legion_war/request_legion_war_detail", show_war);
    world.answer("/legion_war/request_legion_war_award_settings", list_awards);
    world.answer("/legion_war/request_legion_fight", fight);
    world.answer("/legion_war/request_reset_legion", change_legion);
    // Hands out the prizes of the day that has ended and then clears it, so it depends on the
    // record being untouched until then.
    world.dayBegan += begin_day;
}

} // namespace qelvo::desktop
