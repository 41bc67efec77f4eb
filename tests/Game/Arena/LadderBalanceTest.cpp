/*
 * Pits the strongest ordinary team that still fits an arena's limit against the defenders of each
 * seat, and asks for a share of wins of at least 60. Arenas without a limit are skipped.
 */
#include "Logic/Managers/Arena/ArenaManager.h"
#include "Logic/Managers/Arena/ArenaSeats.h"
#include "Logic/Shortcuts.h"
#include "Support/Balance.h"
#include "Support/Game.h"
#include "desktop/Server/World/Arena/Arena.h"

#include <gtest/gtest.h>

using namespace qelvo;
using namespace qelvo::desktop;

// The goal is narrower: see bench/balance.cpp.
TEST(LadderBalance, whoever_is_about_to_outgrow_an_arena_wins_each_of_its_seats) {
    Game game;
    for (const ArenaGroupInfo& arena : client().arenaManager.getArenaGroupInfos()) {
        if (!arena.hasMaximum())
            continue;
        // Climbs while the next level still fits; level 1 itself is not compared with the limit.
        int level = 1;
        while (power_of(ordinary_team(level + 1, level + 1)) <= arena.maxFightPoint)
            ++level;
        for (int seat = 1; seat <= arenaSeats; ++seat)
            EXPECT_GE(share_of_wins(ordinary_team(level, level), defenders_of(arena, seat), 40), 60)
                << "arena " << arena.arenaId << ", seat " << seat;
    }
}
