#pragma once

#include <memory>
#include <utility>
#include <vector>

namespace qelvo {

class Npc;

/// Lists of pets as windows show them; materials are in them as pets with id -1. Functions take null for a
/// pet that isn't any, but sorts want lists without gaps.
using PetList = std::vector<std::shared_ptr<Npc>>;

/// Id and type, by which windows know a pet again after a sync: materials have no id of their own, and a pet
/// that has become another one is no longer what the player chose.
using PetIdentity = std::pair<long long, int>;
PetIdentity identity_of(const Npc& pet);

namespace npc_util {

bool is_common_pet(const std::shared_ptr<Npc>& npc);
bool is_exp_pet(const std::shared_ptr<Npc>& npc);
bool is_coin_pet(const std::shared_ptr<Npc>& npc);
bool is_baby_pet(const std::shared_ptr<Npc>& npc);
bool is_evolve_pet(const std::shared_ptr<Npc>& npc);
bool is_upstar_pet(const std::shared_ptr<Npc>& npc);

bool is_material(const std::shared_ptr<Npc>& npc);
bool is_can_follow(const std::shared_ptr<Npc>& npc);
bool is_can_upgrade(const std::shared_ptr<Npc>& npc);
bool is_can_sell(const std::shared_ptr<Npc>& npc);
bool is_can_feed(const std::shared_ptr<Npc>& npc);
bool is_can_foster(const std::shared_ptr<Npc>& npc);
bool is_can_evolve(const std::shared_ptr<Npc>& npc);
bool is_can_discharge(const std::shared_ptr<Npc>& npc);

/// The pet belongs to the player's team.
bool is_following(const std::shared_ptr<Npc>& npc);
/// Its place in the team; -1 when it has none.
int get_follow_position(const std::shared_ptr<Npc>& npc);

/// Larger than any place in a list: what isn't listed comes after what is.
inline constexpr int notListed = 0x40000000;
int get_index_from_npcVec(const PetList& list, const std::shared_ptr<Npc>& npc);

} // namespace npc_util
} // namespace qelvo
