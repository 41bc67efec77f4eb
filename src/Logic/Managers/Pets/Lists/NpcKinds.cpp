/*
 * Answers questions about a single pet: its kind, what may be done with it, and its place in the
 * team or in a list. Kinds and permissions are mostly decided by the client's NpcModule, so the
 * filters and sorts that ask here share one set of rules. Team and list places are found by
 * comparing ids, not pointers.
 */
#include "Logic/Managers/Pets/Lists/NpcKinds.h"

#include "Core/Npc/Npc.h"
#include "Core/Npc/NpcModule.h"
#include "Foundation/Values.h"
#include "Logic/Managers/Pets/NpcDischargeManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"

#include <algorithm>

namespace qelvo {

PetIdentity identity_of(const Npc& pet) {
    return {pet.id, pet.getType().type_id};
}

} // namespace qelvo

namespace qelvo::npc_util {

namespace {

const NpcModule& rules() {
    return client().npcModule;
}

} // namespace

bool is_common_pet(const std::shared_ptr<Npc>& npc) {
    return rules().isCommonPet(npc);
}
bool is_exp_pet(const std::shared_ptr<Npc>& npc) {
    return rules().isExpPet(npc);
}
bool is_coin_pet(const std::shared_ptr<Npc>& npc) {
    return rules().isCoinPet(npc);
}
bool is_baby_pet(const std::shared_ptr<Npc>& npc) {
    return rules().isBabyPet(npc);
}
bool is_evolve_pet(const std::shared_ptr<Npc>& npc) {
    return rules().isEvolvePet(npc);
}
bool is_upstar_pet(const std::shared_ptr<Npc>& npc) {
    return rules().isUpstarPet(npc);
}

bool is_material(const std::shared_ptr<Npc>& npc) {
    return rules().isMaterial(npc);
}
bool is_can_follow(const std::shared_ptr<Npc>& npc) {
    return rules().isCanFollow(npc);
}
bool is_can_upgrade(const std::shared_ptr<Npc>& npc) {
    return rules().isCanUgrade(npc);
}
bool is_can_sell(const std::shared_ptr<Npc>& npc) {
    return rules().isCanSell(npc);
}
bool is_can_feed(const std::shared_ptr<Npc>& npc) {
    return rules().isCanFeed(npc);
}
bool is_can_foster(const std::shared_ptr<Npc>& npc) {
    return rules().isCanFoster(npc);
}
bool is_can_evolve(const std::shared_ptr<Npc>& npc) {
    return rules().isCanEvolve(npc);
}
bool is_can_discharge(const std::shared_ptr<Npc>& npc) {
    // The one permission here that doesn't come from the NpcModule.
    return client().getNpcDischargeManager()->isCanDischarge(npc);
}

bool is_following(const std::shared_ptr<Npc>& npc) {
    // False for null, which lets callers use it directly on lists with empty entries.
    return npc && contains(client().player.getFollowingPetIds(), npc->id);
}

int get_follow_position(const std::shared_ptr<Npc>& npc) {
    Player& player = client().player;
    const auto& team = player.getFollowingPetIds();
    // A null pet is treated like one outside the team.
    const auto place = npc ? std::ranges::find(team, npc->id) : team.end();
    std::shared_ptr<Npc> owned;
    // An id in the team isn't enough: the player's pets must contain it as well. For a team of ids
    // {7, 9, 4}, pet 9 gives 1 if it is found there, and -1 otherwise.
    return place != team.end() && player.getPets().find(owned, *place)
               ? static_cast<int>(place - team.begin())
               : -1;
}

int get_index_from_npcVec(const PetList& list, const std::shared_ptr<Npc>& npc) {
    // Materials share the id -1, so a search for one gives the first material in the list,
    // whatever its type. Where the type matters, identity_of tells them apart.
    const auto found =
        std::ranges::find_if(list, [&](const auto& other) { return npc && other && other->id == npc->id; });
    return found == list.end() ? notListed : static_cast<int>(found - list.begin());
}

} // namespace qelvo::npc_util
