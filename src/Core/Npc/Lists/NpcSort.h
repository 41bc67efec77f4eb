#pragma once

#include "Core/Npc/Lists/NpcKinds.h"

/// The orders that pets are shown in. "Special" pets come first, in the order of their list.
namespace qelvo::npc_util {

/// Any other number orders by the rest of the keys alone.
enum SortMode : int { starDescending, starAscending, fightPoint, coinPetsFirst, expPetsFirst };

/// The best come first: by stars, evolution and level.
bool npc_comparer_for_player_info(const std::shared_ptr<Npc>& a, const std::shared_ptr<Npc>& b);

/// The team first, in the order that its pets have in the list; then the rest with the best first.
void sort_npc_for_player_info(PetList& pets);
void sort_npc_for_player_info_special(PetList& pets, const PetList& first);
/// The best first, the team among them.
void sort_npc_for_evolve_pet(PetList& pets);
/// As the player chose. Pets in `last` come behind the equals of the others.
void sort_npc_for_sort_common(PetList& pets, const PetList& first, const PetList& last, SortMode mode);
/// What the player would miss least comes first.
void sort_npc_for_sell_pet(PetList& pets);
void sort_npc_for_sacrifice_pet(PetList& pets);
/// Pets with this many stars first.
void sort_npc_by_star(PetList& pets, int star);
void sort_npc_by_star(PetList& pets, int star, const PetList& first);
void sort_npc_for_npc_star_low(PetList& pets);
/// The others keep their order.
void sort_npc_by_specialNpc(PetList& pets, const PetList& first);

} // namespace qelvo::npc_util
