// The three arenas. Each has seventeen seats in three layers, held by players of the roster and by teams of
// pets. The player climbs from the lowest layer, one at a time.
#include "Core/Protocols/Messages/Arena/Arena.h"
#include "Logic/DesignationSystem/DesigTips.h"
#include "Logic/Managers/Arena/ArenaManager.h"
#include "Logic/Managers/Arena/ArenaSeats.h"
#include "Logic/Shortcuts.h"
#include "desktop/Server/World/Arena/Arena.h"
#include "desktop/Server/World/Carnival/Inbox.h"
#include "desktop/Server/World/Deeds.h"
#include "desktop/Server/World/Fights/Fight.h"
#include "desktop/Server/World/Missions/Missions.h"
#include "desktop/Server/World/Ranks/Designations.h"
#include "desktop/Server/World/Rewards.h"
#include "desktop/Server/World/Roster.h"
#include "desktop/Server/World/World.h"

#include <algorithm>

namespace qelvo::desktop {

namespace {

constexpr int challengesADay = 5;

// Seats are numbered from 1, from the top.
constexpr int lastSeatOf[] = {3, 8, 17};
constexpr int layerCount = std::size(lastSeatOf);
// The layers have to end at the last seat, because list_seats() walks the seats by this table
// while challenge() checks them against arenaSeats.
static_assert(lastSeatOf[layerCount - 1] == arenaSeats);

/// Every third seat is a team's. Its row in the missions' table of teams is 26000 + arena × 100 + seat.
constexpr const char* teamNames[] = {"Champions", "Veterans", "Wild Bunch", "Sparrers", "Rookies"};

using Refusal = ResponseArenaChallenge;

// The player's place in the arenas. One arena and one seat are kept, so winning a seat elsewhere
// gives up the old one; what was reached before is remembered for the first-time prizes.
struct Standing {
    static constexpr char key[] = "arena";

    // -1 means no seat in any arena. 0 can't serve for that, as it is a valid arena id.
    int arena = -1;
    int seat = 0;
    int challenges = challengesADay;
    std::set<std::pair<int, int>> reached; // arenas and layers

    bool holds(int arenaId, int seatId) const { return arena == arenaId && seat == seatId; }
    void keep(Archive& archive) {
        // The range for the arena has to be given: with the archive's usual one, from 0, a stored
        // -1 would come back as arena 0 and look like a held seat.
        archive("arena", arena, -1, 99)("seat", seat, 0, arenaSeats);
        archive("challenges", challenges)("reached", reached);
    }
};

int layer_of(int seat) {
    // Finds the first layer whose last seat isn't above the given one: seat 3 gives 0, seat 4
    // gives 1 and seat 17 gives 2. Seats beyond 17 would give 3, which is no layer, so callers
    // have to check the seat first.
    return static_cast<int>(std::ranges::lower_bound(lastSeatOf, seat) - std::begin(lastSeatOf));
}

/// The player's own layer, and the one above. Without a seat here, the lowest.
bool is_open(const Standing& standing, int arenaId, int layer) {
    // Without a seat in this arena the own layer counts as 3, one below the lowest, so that only
    // layer 2 passes the test. With seat 8, in layer 1, both layers 1 and 0 are open.
    const int own = standing.arena == arenaId ? layer_of(standing.seat) : layerCount;
    return layer == own || layer == own - 1;
}

int team_at(int arenaId, int seat) {
    return 26'000 + arenaId * 100 + seat;
}

/// Null for a team's seat. Those whom the arena admits are spread over its seats, the strongest on top. Where
/// it has an upper bound they keep well below that, so that a player can win every seat before outgrowing it.
const MadeUpPlayer* player_at(const ArenaGroupInfo& arena, int seat) {
    const auto holdsSeat = [&arena](const MadeUpPlayer& player) {
        // Where the maximum is 1000, nobody above 750 holds a seat. Those without a team are left
        // out, since they would have nothing to defend it with.
        return arena.admits(player.power) && !player.team.empty() &&
               (!arena.hasMaximum() || player.power <= arena.maxFightPoint * 3 / 4);
    };
    std::vector<const MadeUpPlayer*> admitted;
    // The roster's order is kept and nothing is sorted here, so the strongest come on top only as
    // long as the roster lists them first.
    for (const MadeUpPlayer& player : roster())
        if (holdsSeat(player))
            admitted.push_back(&player);

    // Seats 3, 6, 9, 12 and 15 belong to teams. When the arena admits nobody from the roster, all
    // seats do.
    if (seat % 3 == 0 || admitted.empty())
        return nullptr;
    // Multiplying before dividing spreads the seats evenly, and the index stays below the size
    // because seat - 1 is at most 16. With 34 admitted, seat 2 gets number 2 and seat 17 number
    // 32. With fewer than 17, neighbouring seats can share a player: of 5, the first holds seats
    // 1, 2 and 4.
    return admitted[(seat - 1) * admitted.size() / arenaSeats];
}

ResponseArenePlayer describe(long long id, const std::string& avatar, int gender, int rank, const Npc& hero) {
    return ResponseArenePlayer()
        .set_player_id(id)
        .set_avatar(avatar)
        .set_gender(gender)
        .set_title_id(title_of(rank))
        .set_character_type_id(hero.getType().type_id);
}

ResponseArenaNode describe_seat(const Account& account, const ArenaGroupInfo& arena, int seat) {
    ResponseArenaNode node;
    node.set_node_id(seat).set_type(ArenaNode::player);

    // Has to come before player_at(), which knows only the roster and would still name the one
    // whom the player has beaten.
    if (account.record<Standing>().holds(arena.arenaId, seat))
        return node.set_node_name(account.name)
            .set_player(
                describe(account.id, account.avatar, account.gender, rank_of(account), *account.character));
    if (const MadeUpPlayer* other = player_at(arena, seat))
        return node.set_node_name(other->name)
            .set_player(describe(
                other->id, other->avatar, other->gender, rank_of(*other, account), *other->character));
    // Seat 3 gives the first name and seat 15 the fifth. Seats 1 and 2, which go to teams when
    // nobody is admitted, would give -1 and are raised to 0; 16 and 17 give 4 again, so the index
    // stays inside the table.
    return node.set_type(ArenaNode::petTeam)
        .set_node_name(teamNames[std::max(seat / 3 - 1, 0)])
        .set_pet(ResponseArenePet().set_team_id(team_at(arena.arenaId, seat)));
}

ResponseArenaCatalog list_seats(Account& account, const RequestArenaGroup& request) {
    ArenaGroupInfo arena;
    if (!client().arenaManager.getArenaGroupInfo(request.get_arena_id(), arena))
        return ResponseArenaCatalog().set_ret(ResponseArenaCatalog::noSuchArena);

    const Standing& standing = account.record<Standing>();
    ResponseArenaCatalog reply;
    reply.set_ret(reply.listed).set_arena_id(arena.arenaId);
    reply.set_avatar(ResponseArenaAvatar()
                         .set_arena_id(standing.arena)
                         .set_layer_index(layer_of(standing.seat))
                         .set_challenge_times(standing.challenges));

    // The seat runs on from layer to layer and isn't reset: the first takes 1 to 3, the next 4 to
    // 8, the last 9 to 17.
    for (int layer = 0, seat = 1; layer < layerCount; ++layer) {
        ResponseArenaLayer message;
        // Layers count from 1 in this message, but from 0 in the avatar's layer_index above.
        message.set_layer_id(layer + 1).set_is_lock(!is_open(standing, arena.arenaId, layer));
        for (; seat <= lastSeatOf[layer]; ++seat)
            message.add_nodes(describe_seat(account, arena, seat));
        reply.add_layers(message);
    }
    return reply;
}

ResponseArenaNodeDetail describe_team(const FightTeam& team, int power, ResponseArenaNearbyPutOnDesig title) {
    ResponseArenaNodeDetail reply;
    reply.set_ret(reply.shown).set_fight_point(power).set_pet_list({});
    for (const FightPet& pet : team.pets)
        reply.add_pet_list(
            ResponseArenaPetList().set_pos(pet.slot).set_type_id(pet.typeId).set_level(pet.level));
    // Needs a team with a character. Both callers pass the team of a player, not one of the pet
    // teams.
    for (const SkillInfo& skill : team.character->skills)
        reply.add_hero_skills(ResponseArenaHeroSkill().set_skill_id(skill.skillId).set_level(skill.level));
    // Id 0 means that no designation is worn, and the field is then left out.
    if (title.get_id() != 0)
        reply.set_put_on_desig(title);
    return reply;
}

// The player id alone decides who is shown; arena and seat play no part.
ResponseArenaNodeDetail show_holder(Account& account, const RequestArenaNodeDetail& request) {
    if (request.get_target_player_id() == account.id)
        return describe_team(team_of(account), account.power(), worn_designation(account));
    if (const MadeUpPlayer* other = made_up_player(request.get_target_player_id()))
        return describe_team(team_of(*other), other->power, worn_designation(*other));
    return ResponseArenaNodeDetail().set_ret(ResponseArenaNodeDetail::noSuchSeat);
}

// Awards

struct Prize {
    int coin;
    int petType; // 0 is a surprise
    int petCount;
};

/// By layer, in the lowest arena. Each higher one gives as many coins more.
constexpr Prize dailyPrizes[layerCount] = {{3000, 0, 1}, {2000, 2002, 1}, {1000, 2001, 2}};
// Indexed by layer like the daily prizes, so the first entry is for the top layer.
constexpr Prize firstTimePrizes[layerCount] = {{10'000, 701, 1}, {5000, 0, 1}, {2000, 2002, 3}};

Reward reward_of(const Prize& prize, int arenaId) {
    // A surprise is rolled anew at each call, when the prize is handed out: a roll of 7 gives type
    // 701. describe_prizes() sends only type 0 and the flag, so the list can't tell beforehand
    // which pet it will be.
    const int type = prize.petType != 0 ? prize.petType : dice().between(5, 8) * 100 + 1;
    // Arena ids start at 0, hence the + 1: a prize of 3000 coins is 3000 in arena 0 and 9000 in
    // arena 2.
    return {.coin = prize.coin * (arenaId + 1), .pets = {{type, 1, prize.petCount}}};
}

// Taking the array by reference with its length lets the compiler refuse a table that hasn't one
// prize for each layer.
ResponseArenaAward describe_prizes(const Prize (&prizes)[layerCount], int arenaId) {
    ResponseArenaAward arena;
    arena.set_arena_id(arenaId);
    for (int layer = 0; const Prize& prize : prizes)
        arena.add_layer_award_settings(ResponseArenaLayreAward()
                                           .set_layer_index(layer++)
                                           .set_coin(prize.coin * (arenaId + 1))
                                           .set_pet_type_id(prize.petType)
                                           .set_random_pet(prize.petType == 0)
                                           .set_pet_count(prize.petCount));
    return arena;
}

ResponseArenaTotalAward list_awards(Account&, const RequestArenaAward&) {
    ResponseArenaTotalAward reply;
    for (const ArenaGroupInfo& arena : client().arenaManager.getArenaGroupInfos()) {
        reply.add_arena_award_settings(describe_prizes(dailyPrizes, arena.arenaId));
        reply.add_arena_daily_award_settings(describe_prizes(firstTimePrizes, arena.arenaId));
    }
    return reply;
}

void begin_day(Account& account) {
    Standing& standing = account.record<Standing>();
    standing.challenges = challengesADay;
    // Whoever holds a seat when the day begins is paid for its layer. The text takes the layer
    // from 1, the table from 0.
    if (standing.arena != -1)
        post_award(account, {forArenaSeat, layer_of(standing.seat) + 1},
            reward_of(dailyPrizes[layer_of(standing.seat)], standing.arena));
}

// The challenge

void take_seat(Account& account, int arenaId, int seat) {
    Standing& standing = account.record<Standing>();
    standing.arena = arenaId;
    standing.seat = seat;

    const int layer = layer_of(seat);
    // emplace() tells whether the pair is new, so each layer of each arena pays this prize once,
    // even if the player leaves for another arena and climbs back.
    if (standing.reached.emplace(arenaId, layer).second)
        post_award(account, {forArenaLayer, layer + 1}, reward_of(firstTimePrizes[layer], arenaId));
    did(account, {Deed::arenaWon, layer});
}

/// 0 when the fight may take place.
int refusal_of(const Account& account, const ArenaGroupInfo& arena, int seat, long long expectedHolder) {
    // The first reason that applies is returned, and nothing is changed here, so a refused
    // challenge costs nothing.
    const Standing& standing = account.record<Standing>();
    const MadeUpPlayer* holder = player_at(arena, seat);
    if (standing.challenges < 1)
        return Refusal::noChallenges;
    if (team_of(account).pets.empty())
        return Refusal::noPets;
    if (!arena.admits(account.power()))
        return Refusal::outOfRange;
    // Asked before the holder is compared, because player_at() doesn't know of the player's seat
    // and the answer would be otherHolder.
    if (standing.holds(arena.arenaId, seat))
        return Refusal::ownSeat;
    if (!is_open(standing, arena.arenaId, layer_of(seat)))
        return Refusal::layerLocked;
    // The client sends whom it saw on the seat, with 0 for a team. If someone else holds it, the
    // fight is refused.
    return expectedHolder == (holder ? holder->id : 0) ? Refusal::ok : Refusal::otherHolder;
}

ResponseArenaChallenge challenge(Account& account, const RequestArenaChallenge& request) {
    ArenaGroupInfo arena;
    const int seat = request.get_node_id();
    // The seat comes from the client and is checked before anything else uses it, since layer_of()
    // and player_at() rely on 1 to 17.
    if (!client().arenaManager.getArenaGroupInfo(request.get_arena_id(), arena) || seat < 1 ||
        seat > arenaSeats)
        return ResponseArenaChallenge().set_ret(Refusal::noSuchSeat);
    // Relies on Refusal::ok being 0; any other number ends the challenge here.
    if (const int refusal = refusal_of(account, arena, seat, request.get_target_player_id()))
        return ResponseArenaChallenge().set_ret(refusal);

    const FightTeam own = team_of(account, static_cast<int>(DesigFightType::arena));
    const FightOutcome outcome = compute_fight({.offense = {own}, .stages = {defenders_of(arena, seat)}});

    // Lost fights use up a challenge too.
    --account.record<Standing>().challenges;
    did(account, {Deed::arenaFought});
    if (outcome.won)
        take_seat(account, arena.arenaId, seat);
    return ResponseArenaChallenge()
        .set_ret(Refusal::ok)
        .set_fight(outcome.script)
        .set_map_id(arena.arenaId + 1);
}

} // namespace

// Asks player_at() just as describe_seat() does, so the team that fights is the one that the list
// shows. A seat held by the player still yields its former defenders.
FightTeam defenders_of(const ArenaGroupInfo& arena, int seat) {
    const MadeUpPlayer* holder = player_at(arena, seat);
    return holder ? team_of(*holder) : enemy_team(team_at(arena.arenaId, seat));
}

void add_ladders(World& world) {
    world.answer("/arena/request_arena_group", list_seats);
    world.answer("/arena/request_arena_node_detail", show_holder);
    world.answer("/arena/request_arena_award", list_awards);
    world.answer("/arena/arena_challenge", challenge);
    world.dayBegan += begin_day;
}

} // namespace qelvo::desktop
