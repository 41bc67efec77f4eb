/*
 * Orders lists of pets by a different rule for each purpose. Each rule turns a pet into a row of
 * numbers, and one shared routine computes these rows, sorts by them and puts the pointers back.
 * Lists of preferred pets take part as positions looked up by id. The sorting is stable, so pets
 * with equal rows keep the order they came in.
 */
#include "Core/Npc/Lists/NpcSort.h"

#include "Core/Npc/EvolveLevel.h"
#include "Core/Npc/Npc.h"

#include <algorithm>
#include <array>
#include <span>
#include <unordered_map>

namespace qelvo::npc_util {

namespace {

/// What pets are ordered by, the weightiest first; smaller numbers come first. Each pet's numbers are worked
/// out once for a sort, since some of them are the results of scripts.
using SortKey = std::array<long long, 9>;

/// Turns an order round.
constexpr long long down(long long value) {
    // The complement is -value - 1, which can't overflow, even for the lowest value. 5 becomes -6
    // and 3 becomes -4, so 5 comes first.
    return ~value;
}

int star_of(const Npc& npc) {
    return npc.getType().star_level;
}
int evolution_of(const Npc& npc) {
    return npc.getEvolveLevel().evolve_level;
}

// High star, evolution and level come first, then the lower type id, then the higher pet id. The
// four numbers left over are zero.
SortKey best_first(const Npc& npc) {
    return {down(star_of(npc)), down(evolution_of(npc)), down(npc.getLevel()), npc.getType().type_id,
        down(npc.id)};
}

/// Puts one more number before all others.
SortKey after(long long first, const SortKey& rest) {
    SortKey key{first};
    // The last number of rest drops out, so rest may use only the first eight.
    std::copy(rest.begin(), rest.end() - 1, key.begin() + 1);
    return key;
}

// No entry may be null, since each is dereferenced for its key.
template<class KeyOf> void sort_by(std::span<std::shared_ptr<Npc>> pets, KeyOf keyOf) {
    std::vector<std::pair<SortKey, std::shared_ptr<Npc>>> keyed;
    keyed.reserve(pets.size());
    for (auto& npc : pets) {
        // Worked out before the pointer is moved away, which leaves npc null.
        const SortKey key = keyOf(*npc);
        keyed.emplace_back(key, std::move(npc));
    }
    std::ranges::stable_sort(keyed, {}, [](const auto& entry) -> const SortKey& { return entry.first; });
    for (size_t i = 0; i < pets.size(); ++i)
        pets[i] = std::move(keyed[i].second);
}

/// Answers like get_index_from_npcVec, for many pets.
class Places {
public:
    explicit Places(const PetList& list) {
        for (size_t i = 0; i < list.size(); ++i)
            if (list[i])
                places.emplace(list[i]->id, i);
    }
    long long of(const Npc& npc) const {
        // Found by id and not by pointer, so another object for the same pet matches too.
        const auto found = places.find(npc.id);
        return found == places.end() ? not_listed : found->second;
    }

private:
    std::unordered_map<long long, long long> places;
};

/// All but the team, which moves to the front.
std::span<std::shared_ptr<Npc>> behind_team(PetList& pets) {
    // The team keeps its order, and the span starts after it, so a sort of the span doesn't touch
    // the team.
    return {std::stable_partition(pets.begin(), pets.end(), is_following), pets.end()};
}

} // namespace

// Knows nothing of the team, unlike the sort below, and works out both keys at each call.
bool npc_comparer_for_player_info(const std::shared_ptr<Npc>& a, const std::shared_ptr<Npc>& b) {
    return best_first(*a) < best_first(*b);
}

void sort_npc_for_player_info(PetList& pets) {
    sort_by(behind_team(pets), best_first);
}

void sort_npc_for_player_info_special(PetList& pets, const PetList& first) {
    const Places places(first);
    sort_by(behind_team(pets), [&](const Npc& npc) { return after(places.of(npc), best_first(npc)); });
}

void sort_npc_for_evolve_pet(PetList& pets) {
    sort_by(pets, best_first);
}

void sort_npc_for_sort_common(PetList& pets, const PetList& first, const PetList& last, SortMode mode) {
    const Places firstPlaces(first), lastPlaces(last);
    const auto chosen = [mode](const Npc& npc) -> long long {
        switch (mode) {
        case starDescending:
            return down(star_of(npc));
        case starAscending:
            return star_of(npc);
        case fightPoint:
            return down(npc.getFightPoint());
        case coinPetsFirst:
            // False counts as 0 and true as 1, so the wanted type comes first.
            return npc.getType().pet_type != NpcType::coinPet;
        case expPetsFirst:
            return npc.getType().pet_type != NpcType::expPet;
        }
        return 0;
    };
    sort_by(pets, [&](const Npc& npc) -> SortKey {
        const bool byStar = mode == starDescending || mode == starAscending;
        // down reverses the places in last: of two pets listed there, the one further back comes
        // first. The star is left out of the fourth number when the mode has already ordered by
        // it.
        return {firstPlaces.of(npc), chosen(npc), down(lastPlaces.of(npc)), byStar ? 0 : down(star_of(npc)),
            npc.getType().pet_type != NpcType::common, down(evolution_of(npc)), down(npc.getLevel()),
            npc.getType().type_id, down(npc.id)};
    });
}

void sort_npc_for_sell_pet(PetList& pets) {
    sort_by(pets, [](const Npc& npc) -> SortKey {
        // Coin pets lead, then the lowest star, evolution and level. Among equals, those that
        // offer no coin come before those that do.
        return {npc.getType().pet_type != NpcType::coinPet, star_of(npc), evolution_of(npc), npc.getLevel(),
            npc.offersCoin(), down(npc.getType().type_id), npc.id};
    });
}

void sort_npc_for_sacrifice_pet(PetList& pets) {
    sort_npc_for_sell_pet(pets);
}

void sort_npc_by_star(PetList& pets, int star) {
    sort_by(pets, [star](const Npc& npc) -> SortKey {
        // Pets of the wanted star get 0 here and all others 1.
        return {star_of(npc) != star, npc.getType().type_id, down(star_of(npc)), down(npc.getLevel()),
            down(npc.id)};
    });
}

void sort_npc_by_star(PetList& pets, int star, const PetList& first) {
    const Places places(first);
    // The place, the star test and the five numbers of best_first take seven of the nine, so
    // nothing that counts drops out.
    sort_by(pets,
        [&](const Npc& npc) { return after(places.of(npc), after(star_of(npc) != star, best_first(npc))); });
}

void sort_npc_for_npc_star_low(PetList& pets) {
    sort_by(pets, [](const Npc& npc) -> SortKey { return {star_of(npc), npc.getLevel(), down(npc.id)}; });
}

void sort_npc_by_specialNpc(PetList& pets, const PetList& first) {
    const Places places(first);
    // The place is the only number set, so pets that share one, such as all those missing from
    // first, keep their present order.
    sort_by(pets, [&](const Npc& npc) -> SortKey { return {places.of(npc)}; });
}

} // namespace qelvo::npc_util
