#pragma once

#include "Logic/Managers/Pets/Lists/NpcKinds.h"

#include <algorithm>
#include <array>
#include <span>

/// The orders that pets are shown in. "Special" pets come first, in the order of their list.
namespace qelvo::npc_util {

/// Any other number orders by the rest of the keys alone.
enum SortMode : int { starDescending, starAscending, fightPoint, coinPetsFirst, expPetsFirst };

/// Sorts by what `keyOf` gives for each pet, smaller keys first; equals keep their order. It is asked once
/// for each pet, since some keys take scripts or a search of the whole bag.
template<class KeyOf> void sort_by_key(std::span<std::shared_ptr<Npc>> pets, KeyOf keyOf) {
    std::vector<decltype(keyOf(pets[0]))> keys;
    std::vector<size_t> order;
    keys.reserve(pets.size());
    order.reserve(pets.size());
    for (const auto& pet : pets) {
        order.push_back(keys.size());
        keys.push_back(keyOf(pet));
    }
    std::stable_sort(order.begin(), order.end(), [&keys](size_t a, size_t b) { return keys[a] < keys[b]; });

    PetList sorted;
    sorted.reserve(pets.size());
    for (const size_t index : order)
        sorted.push_back(std::move(pets[index]));
    std::move(sorted.begin(), sorted.end(), pets.begin());
}

/// The key that puts the best first: by stars, evolution and level.
std::array<long long, 5> best_first(const Npc& npc);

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

// The same orders for two pets: true when `a` goes before `b`. Each shares its key with its sort.

using Pet = const std::shared_ptr<Npc>&;
bool npc_comparer_for_player_info(Pet a, Pet b);
bool npc_comparer_for_player_info_special(Pet a, Pet b, const PetList& first);
bool npc_comparer_for_sort_common(Pet a, Pet b, const PetList& first, const PetList& last, SortMode mode);
/// False when either is null.
bool npc_comparer_for_sell_pet(Pet a, Pet b);
bool npc_comparer_by_star(Pet a, Pet b, int star);
bool npc_comparer_by_star(Pet a, Pet b, int star, const PetList& first);
bool npc_comparer_by_star_low(Pet a, Pet b);
bool npc_comparer_by_special(Pet a, Pet b, const PetList& first, const PetList& second);

} // namespace qelvo::npc_util
