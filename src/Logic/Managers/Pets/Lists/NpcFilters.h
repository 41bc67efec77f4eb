#pragma once

#include "Logic/Managers/Pets/Lists/NpcKinds.h"

/// Picks pets out of a list. Filters append what they pick to `out`.
namespace qelvo::npc_util {

/// Pets that can be sold without regret: few stars, low levels, and not evolved unless `star` is 4 or more.
void filter_sell_npc_by_star(const PetList& all, PetList& out, int star);
void filter_sell_coin_npc(const PetList& all, PetList& out);
void filter_exp_npc(const PetList& all, PetList& out);
/// In the order of sort_npc_for_player_info.
void filter_foster_npc(const PetList& all, PetList& out);
void filter_upgarde_npc(const PetList& all, PetList& out);
void filter_evolve_npc(const PetList& all, PetList& out);
/// What can be fed to `npc` without regret. Also moves `npc` to the front of `all`, and the picked ones
/// behind it.
void filter_sacrifice_npc_by_star(PetList& all, PetList& out, const std::shared_ptr<Npc>& npc, int star);

void removeFollowingNpc(PetList& pets);
void removeMaterial(PetList& pets);
/// How many places the list takes in the bag: materials take none.
int countMaterial(const PetList& pets);

} // namespace qelvo::npc_util
