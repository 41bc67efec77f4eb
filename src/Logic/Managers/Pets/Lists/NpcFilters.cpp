/*
 * Picks pets out of lists by combining the yes-or-no questions of NpcKinds with limits on stars,
 * level and evolution. Most picks share one copying helper that leaves the source as it is; the
 * pick for sacrifices also rearranges its source.
 */
#include "Logic/Managers/Pets/Lists/NpcFilters.h"

#include "Core/Npc/EvolveLevel.h"
#include "Core/Npc/Npc.h"
#include "Logic/Managers/Pets/Lists/NpcSort.h"

#include <algorithm>
#include <iterator>

namespace qelvo::npc_util {

namespace {

/// Few stars, a low level, and no evolution unless the player gives pets of 4 stars away anyway.
bool is_cheap(const Npc& npc, int star) {
    // The limit never rises above 3 stars: a `star` of 5 lets pets of up to 3 stars pass, evolved
    // or not, while 2 lets only unevolved ones of up to 2 stars pass.
    return npc.getType().star_level <= std::min(star, 3) && npc.getLevel() <= 20 &&
           (star >= 4 || npc.getEvolveLevel().evolve_level == 1);
}

template<class Wanted> void filter(const PetList& all, PetList& out, Wanted wanted) {
    // Null entries are dropped first, so `wanted` may dereference its pet. `out` must be a
    // different list from `all`, because appending can move the storage being read.
    std::ranges::copy_if(all, std::back_inserter(out), [&](const auto& npc) { return npc && wanted(npc); });
}

} // namespace

void filter_sell_npc_by_star(const PetList& all, PetList& out, int star) {
    filter(all, out, [star](const auto& npc) {
        return !is_following(npc) && !is_exp_pet(npc) && !is_evolve_pet(npc) && !is_baby_pet(npc) &&
               !is_upstar_pet(npc) && is_cheap(*npc, star);
    });
}

void filter_sell_coin_npc(const PetList& all, PetList& out) {
    filter(all, out, [](const auto& npc) { return is_coin_pet(npc) && !is_following(npc); });
}

void filter_exp_npc(const PetList& all, PetList& out) {
    filter(all, out, [](const auto& npc) { return is_exp_pet(npc) && !is_following(npc); });
}

void filter_foster_npc(const PetList& all, PetList& out) {
    filter(all, out, [](const auto& npc) { return npc->getType().train_next > 0; });
    // Sorts all of `out`, including what was in it before the call.
    sort_npc_for_player_info(out);
}

void filter_upgarde_npc(const PetList& all, PetList& out) {
    filter(all, out, [](const auto& npc) { return is_can_upgrade(npc) || is_can_feed(npc); });
}

void filter_evolve_npc(const PetList& all, PetList& out) {
    filter(all, out, is_can_evolve);
}

void filter_sacrifice_npc_by_star(PetList& all, PetList& out, const std::shared_ptr<Npc>& npc, int star) {
    auto next = all.begin();
    // When `npc` isn't listed, `next` stays at the start and the picked pets begin there.
    if (const int index = get_index_from_npcVec(all, npc); index != notListed)
        std::swap(*next++, all[static_cast<size_t>(index)]);

    for (auto candidate = next; candidate != all.end(); ++candidate) {
        if (!*candidate || is_following(*candidate) || is_coin_pet(*candidate) ||
            !is_cheap(**candidate, star))
            continue;
        out.push_back(*candidate);
        // Whatever moves back was already looked at, so no pet is skipped or seen twice: picking b
        // from {npc, a, b, c} leaves {npc, b, a, c}.
        std::swap(*next++, *candidate);
    }
}

void removeFollowingNpc(PetList& pets) {
    // Null entries stay, since is_following answers false for them.
    std::erase_if(pets, is_following);
}

void removeMaterial(PetList& pets) {
    std::erase_if(pets, is_material);
}

int countMaterial(const PetList& pets) {
    return static_cast<int>(
        std::ranges::count_if(pets, [](const auto& npc) { return npc && !is_material(npc); }));
}

} // namespace qelvo::npc_util
