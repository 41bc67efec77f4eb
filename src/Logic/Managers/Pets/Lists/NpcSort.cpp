/*
 * Orders pets by keys: each order builds a function that turns a pet into a row of numbers, and
 * the smaller row comes first. Sorts and comparers use the same key functions, so a single
 * comparison follows the same key as the whole sort. Parts that should run from high to low are
 * turned round, and lists of preferred pets enter a key as places. Pets must not be null, except
 * where a comparer checks for it.
 */
#include "Logic/Managers/Pets/Lists/NpcSort.h"

#include "Core/Npc/EvolveLevel.h"
#include "Core/Npc/Npc.h"
#include "Foundation/Values.h"

#include <tuple>
#include <unordered_map>

namespace qelvo::npc_util {

namespace {

/// Turns an order round.
constexpr long long down(long long value) {
    // Gives -value - 1, so 5 becomes -6 and comes before 3, which becomes -4. Unlike a minus sign,
    // it can't overflow for the smallest value.
    return ~value;
}

int star_of(const Npc& npc) {
    return npc.getType().star_level;
}

int evolution_of(const Npc& npc) {
    return npc.getEvolveLevel().evolve_level;
}

/// Answers like get_index_from_npcVec, for many pets.
class Places {
public:
    explicit Places(const PetList& list) {
        // Empty entries still take up a place: in {a, null, b}, b has place 2. For an id listed
        // twice the first place stays.
        for (size_t i = 0; i < list.size(); ++i)
            if (list[i])
                places.emplace(list[i]->id, i);
    }

    long long of(const Npc& npc) const { return value_of(places, npc.id, notListed); }

private:
    // Built once for each key function, so that a sort needn't walk the list for every pet.
    std::unordered_map<long long, long long> places;
};

long long mode_key(const Npc& npc, SortMode mode) {
    switch (mode) {
    case starDescending:
        return down(star_of(npc));
    case starAscending:
        return star_of(npc);
    case fightPoint:
        return down(npc.getFightPoint());
    case coinPetsFirst:
        // False counts as 0 and true as 1, so the coin pets come first.
        return npc.getType().pet_type != NpcType::coinPet;
    case expPetsFirst:
        return npc.getType().pet_type != NpcType::expPet;
    }
    // An unknown mode gives all pets the same value and leaves the order to the other parts of the
    // key.
    return 0;
}

// Each order is a function that gives a pet's key, the weightiest part first.

auto for_player_info() {
    return [](Pet pet) { return best_first(*pet); };
}

auto for_player_info_special(const PetList& first) {
    // The function owns its places, so `first` needn't outlive this call.
    return [places = Places(first)](Pet pet) { return std::tuple(places.of(*pet), best_first(*pet)); };
}

auto for_sort_common(const PetList& first, const PetList& last, SortMode mode) {
    return [firstPlaces = Places(first), lastPlaces = Places(last), mode](Pet pet) {
        const bool byStar = mode == starDescending || mode == starAscending;
        // Turning the places in `last` round puts unlisted pets ahead of listed ones and reverses
        // the listed ones: with {a, b}, b comes next to last and a at the very end. Stars get a
        // neutral 0 when the mode has already compared them.
        return std::array<long long, 9>{firstPlaces.of(*pet), mode_key(*pet, mode), down(lastPlaces.of(*pet)),
            byStar ? 0 : down(star_of(*pet)), pet->getType().pet_type != NpcType::common,
            down(evolution_of(*pet)), down(pet->getLevel()), pet->getType().type_id, down(pet->id)};
    };
}

auto for_sell_pet() {
    return [](Pet pet) {
        // After the coin pets, the least valuable come first. The id at the end settles ties
        // between pets that are otherwise equal.
        return std::array<long long, 7>{pet->getType().pet_type != NpcType::coinPet, star_of(*pet),
            evolution_of(*pet), pet->getLevel(), pet->offersCoin(), down(pet->getType().type_id), pet->id};
    };
}

auto by_star(int star) {
    return [star](Pet pet) {
        // Pets with exactly `star` stars lead, as their first part is 0. Then pets of one type
        // stay together.
        return std::array<long long, 5>{star_of(*pet) != star, pet->getType().type_id, down(star_of(*pet)),
            down(pet->getLevel()), down(pet->id)};
    };
}

auto by_star(int star, const PetList& first) {
    return [star, places = Places(first)](
               Pet pet) { return std::tuple(places.of(*pet), star_of(*pet) != star, best_first(*pet)); };
}

auto by_star_low() {
    return [](Pet pet) { return std::array<long long, 3>{star_of(*pet), pet->getLevel(), down(pet->id)}; };
}

auto by_special(const PetList& first, const PetList& second) {
    // Pets in neither list get equal keys, so this order says nothing about them.
    return [firstPlaces = Places(first), secondPlaces = Places(second)](
               Pet pet) { return std::pair(firstPlaces.of(*pet), secondPlaces.of(*pet)); };
}

template<class KeyOf> bool goes_before(Pet a, Pet b, const KeyOf& keyOf) {
    // The first part that differs decides. Equal keys give false both ways, as a strict order
    // requires.
    return keyOf(a) < keyOf(b);
}

/// All but the team, which moves to the front.
std::span<std::shared_ptr<Npc>> behind_team(PetList& pets) {
    // The partition keeps the team in its present sequence and returns where the others begin. The
    // span points into `pets`, so the list must not change its size while the span is in use.
    return {std::stable_partition(pets.begin(), pets.end(), is_following), pets.end()};
}

} // namespace

std::array<long long, 5> best_first(const Npc& npc) {
    return {down(star_of(npc)), down(evolution_of(npc)), down(npc.getLevel()), npc.getType().type_id,
        down(npc.id)};
}

// Sorts

void sort_npc_for_player_info(PetList& pets) {
    sort_by_key(behind_team(pets), for_player_info());
}

void sort_npc_for_player_info_special(PetList& pets, const PetList& first) {
    sort_by_key(behind_team(pets), for_player_info_special(first));
}

void sort_npc_for_evolve_pet(PetList& pets) {
    // The team gets no special place here, unlike in sort_npc_for_player_info.
    sort_by_key(pets, for_player_info());
}

void sort_npc_for_sort_common(PetList& pets, const PetList& first, const PetList& last, SortMode mode) {
    sort_by_key(pets, for_sort_common(first, last, mode));
}

void sort_npc_for_sell_pet(PetList& pets) {
    sort_by_key(pets, for_sell_pet());
}

void sort_npc_for_sacrifice_pet(PetList& pets) {
    sort_npc_for_sell_pet(pets);
}

void sort_npc_by_star(PetList& pets, int star) {
    sort_by_key(pets, by_star(star));
}

void sort_npc_by_star(PetList& pets, int star, const PetList& first) {
    sort_by_key(pets, by_star(star, first));
}

void sort_npc_for_npc_star_low(PetList& pets) {
    sort_by_key(pets, by_star_low());
}

void sort_npc_by_specialNpc(PetList& pets, const PetList& first) {
    // With an empty second list that part of the key is notListed for each pet, so `first` alone
    // decides.
    sort_by_key(pets, by_special(first, {}));
}

// Comparers

bool npc_comparer_for_player_info(Pet a, Pet b) {
    // Knows nothing of the team, which the sort of the same name moves to the front before it uses
    // this key.
    return goes_before(a, b, for_player_info());
}

bool npc_comparer_for_player_info_special(Pet a, Pet b, const PetList& first) {
    return goes_before(a, b, for_player_info_special(first));
}

bool npc_comparer_for_sort_common(Pet a, Pet b, const PetList& first, const PetList& last, SortMode mode) {
    // Each call builds the places of both lists anew; for a whole list, the sort does so once.
    return goes_before(a, b, for_sort_common(first, last, mode));
}

bool npc_comparer_for_sell_pet(Pet a, Pet b) {
    // Null on either side gives false, so an empty entry never goes before another one.
    return a && b && goes_before(a, b, for_sell_pet());
}

bool npc_comparer_by_star(Pet a, Pet b, int star) {
    return goes_before(a, b, by_star(star));
}

bool npc_comparer_by_star(Pet a, Pet b, int star, const PetList& first) {
    return goes_before(a, b, by_star(star, first));
}

bool npc_comparer_by_star_low(Pet a, Pet b) {
    return goes_before(a, b, by_star_low());
}

bool npc_comparer_by_special(Pet a, Pet b, const PetList& first, const PetList& second) {
    return goes_before(a, b, by_special(first, second));
}

} // namespace qelvo::npc_util
