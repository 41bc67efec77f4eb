#pragma once

#include "Logic/Managers/Pets/Lists/NpcKinds.h"

/// What the player's pets can become, and whom that would cost. Hints on the main screen ask for it too.
namespace qelvo::npc_util {

/// `pet` has this type and level, and isn't `npc` itself, nor one of the team or the defenders.
bool can_be_sacrificed(
    const std::shared_ptr<Npc>& pet, int typeId, int minLevel, const std::shared_ptr<Npc>& npc);
/// Appends the player's pets of a type that can be sacrificed for `npc`, the least grown first. The team, the
/// defenders and those in `except` are spared.
void findSacrificeList(
    PetList& out, int typeId, const std::shared_ptr<Npc>& npc, int minLevel, const PetList& except = {});
/// True when the player has enough of them, or of the material that is needed in their place.
bool findEvolveCommonSacrifice(const std::shared_ptr<Npc>& npc);
bool findEvolveSpecialSacrifice(const std::shared_ptr<Npc>& npc);
/// The same for one of the sacrifices that fostering takes. True when it takes no such one.
bool findFosterSacrifice(const std::shared_ptr<Npc>& npc, int index);

/// Everything is there: level, sacrifices and money.
bool if_meet_evolve_condition(const std::shared_ptr<Npc>& npc);
bool if_meet_foster_condition(const std::shared_ptr<Npc>& npc);

// A pet stops waiting for attention once its "checked" mark is set; refreshChecked... sets it for all.
bool no_evolve_pet();
bool no_foster_pet();
int exp_pets_num();
int coin_pets_num();
void refreshCheckedEvolvePet();
void refreshCheckedFosterPet();
void refreshCheckedExpPet();
void refreshCheckedCoinPet();

/// All exp pets together would raise a member of the team by a level.
bool enough_exp_to_upgrade();

} // namespace qelvo::npc_util
