/*
 * Holds the rules of the skills as constant tables: kinds of buffs, and moves that point to them.
 * A fighter looks up its moves once, when it is made, and keeps their addresses, which stay good
 * as the tables are static. Battle then reads aim, percent and buff from them at each cast.
 */
#include "desktop/Server/World/Fights/Moves.h"

#include <algorithm>
#include <iterator>

namespace qelvo::desktop {

namespace {

// A blow of 200 on a shielded pet takes 130. Battle tells kinds apart by address, so each must
// remain a single object.
constexpr BuffKind shielded{.representId = 21011, .name = "BUFF_SHIELDED", .turns = 3, .damageTaken = -35};
// With a power of 500 it burns 100 points a turn, twice.
constexpr BuffKind burning{.representId = 21012, .name = "BUFF_BURNING", .turns = 2, .tick = -20};
constexpr BuffKind poisoned{.representId = 21013, .name = "BUFF_POISONED", .turns = 3, .tick = -25};
constexpr BuffKind chilled{
    .representId = 21014, .name = "BUFF_CHILLED", .turns = 2, .attack = -15, .speed = -40};
constexpr BuffKind mending{.representId = 21015, .name = "BUFF_MENDING", .turns = 2, .tick = 25};
constexpr BuffKind enraged{.representId = 21016, .name = "BUFF_ENRAGED", .turns = 3, .attack = 12};
constexpr BuffKind hasty{.representId = 21017, .name = "BUFF_HASTY", .turns = 3, .attack = 6, .speed = 50};
// A pet with 1000 points gets room for 120 more until the buff ends; its present health doesn't
// rise.
constexpr BuffKind vigorous{.representId = 21018, .name = "BUFF_VIGOROUS", .turns = 4, .maxHP = 12};
constexpr BuffKind cursed{.representId = 21019, .name = "BUFF_CURSED", .turns = 4, .maxHP = -12};

constexpr bool melee = true;

// The percentage applies to a power that has the skill's level in it already. With 0 percent a
// friendly move gives just its buff.
constexpr Move moves[] = {
    // What pets do most of the time.
    {100, Aim::oneEnemy, 120, nullptr, melee},
    {101, Aim::oneEnemy, 120},
    {102, Aim::oneEnemy, 120},
    {103, Aim::oneEnemy, 120},
    {104, Aim::oneEnemy, 130, nullptr, melee},
    {105, Aim::oneEnemy, 120},
    {106, Aim::oneEnemy, 120},
    {107, Aim::oneEnemy, 130, nullptr, melee},
    {108, Aim::oneEnemy, 130, nullptr, melee},
    {109, Aim::oneEnemy, 130, nullptr, melee},
    {110, Aim::oneEnemy, 120},

    // Their super skills.
    {201, Aim::allFriends, 0, &shielded},
    {202, Aim::enemyRow, 130},
    {203, Aim::allEnemies, 65, &burning},
    {204, Aim::allFriends, 110},
    {205, Aim::allEnemies, 95},
    {206, Aim::threeEnemies, 105},
    {207, Aim::allEnemies, 50, &poisoned},
    {208, Aim::allEnemies, 80, &chilled},
    {209, Aim::allEnemies, 105},
    {210, Aim::allEnemies, 115},

    // Characters, whose power is the strength that the skill's description names.
    {301, Aim::oneEnemy, 100},
    {302, Aim::allEnemies, 100},
    {303, Aim::enemyRow, 100},
    {304, Aim::oneEnemy, 100, &chilled},
    {305, Aim::oneEnemy, 100, &poisoned},
    {306, Aim::weakestFriend, 100},
    {307, Aim::allFriends, 100, &mending},
    {308, Aim::allFriends, 100, &enraged},
    {309, Aim::allFriends, 100, &vigorous},
    {310, Aim::fallenFriend, 100},
    {311, Aim::freeSlot, 100},
    {312, Aim::allEnemies, 60, &cursed},
    {313, Aim::allFriends, 100, &hasty},
    {314, Aim::allEnemies, 100},
};

} // namespace

const Move& move_of(int representId) {
    // Unknown looks, 0 among them, get the first entry, so a plain blow must stay at the top.
    const auto found = std::ranges::find(moves, representId, &Move::representId);
    return found != std::end(moves) ? *found : moves[0];
}

} // namespace qelvo::desktop
