#pragma once

#include "Logic/Managers/Arena/Boss/WorldBossData.h"

#include <string>
#include <vector>

/// Whose pets can join the team against the world boss, as rows of a list.
namespace qelvo {

struct CellPets {
    int typeId = 0, level = 0;
    long long petId = -1;
    int rent = 0; // in coins
    std::string costText;
};

/// One player, and the pets to be had from them.
struct NpcOfCell {
    static constexpr int unlimited = -1;

    FightTeam::Source source = FightTeam::own;
    long long playerId = -1;
    std::string name;
    int count = unlimited; // how often they will still help
    std::vector<CellPets> pets;
};

/// The player's own team, and then the conqueror. Who has no pets has no row.
std::vector<NpcOfCell> own_boss_lenders();
/// The players who rent theirs out, with three pets at most.
std::vector<NpcOfCell> other_boss_lenders();

} // namespace qelvo
