#pragma once

#include "Logic/Managers/Pets/Lists/NpcKinds.h"

namespace qelvo {

/// What it brings and costs when one pet eats others.
struct Meal {
    int xp = 0;
    int coins = 0;

    Meal() = default;
    Meal(const Npc& eater, const PetList& food);
};

/// The pet has the highest level that its stars allow.
bool is_at_level_cap(const Npc& pet);
/// The highest level that the player's character allows a pet.
int pet_level_limit();

} // namespace qelvo
