/*
 * Works out whether the player can afford to evolve or foster a pet, and which pets could be given
 * up for it. The conditions join level, money and sacrifices, and every search for sacrifices uses
 * can_be_sacrificed, so that the hints and the lists agree on who is spared. The functions for the
 * hints go through all pets of the player and combine these conditions with the "checked" marks on
 * the pets.
 */
#include "Logic/Managers/Pets/Lists/NpcGrowth.h"

#include "Core/Npc/EvolveLevel.h"
#include "Core/Npc/FosterTree.h"
#include "Core/Npc/Npc.h"
#include "Core/Npc/NpcModule.h"
#include "Core/Npc/NpcSetting.h"
#include "Foundation/Values.h"
#include "Logic/Award/AwardPreview.h"
#include "Logic/Managers/Pets/MaterialManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"

#include <algorithm>

namespace qelvo::npc_util {

namespace {

Player& player() {
    return client().player;
}

bool has(const GameNumber& money, int price) {
    return money.getValue() >= static_cast<unsigned>(price);
}

/// Materials are counted; pets have to be looked for.
bool has_sacrifices(int typeId, int count, int minLevel, const std::shared_ptr<Npc>& npc) {
    if (count < 1)
        return true;
    // For a material only the number counts; the minimum level and the spared pets play no part.
    if (is_material(display_pet(typeId)))
        return client().materialManager.getMaterialCount(typeId) >= count;
    // Lists ask this for each of their pets, so the search ends as soon as there are enough.
    std::shared_ptr<Npc> last;
    // The countdown runs only for pets that fit, because && stops before it for the others. With a
    // count of 3, the third fitting pet brings it to 0 and ends the search.
    return player().getPets().findFirst(last, [&](const std::shared_ptr<Npc>& pet) {
        return can_be_sacrificed(pet, typeId, minLevel, npc) && --count == 0;
    });
}

bool waits_for_evolution(const std::shared_ptr<Npc>& npc) {
    // The mark is read first, which saves a pet that has it the search for sacrifices.
    return npc->isRare() && !npc->getEvolveChecked() && if_meet_evolve_condition(npc);
}
bool waits_for_fostering(const std::shared_ptr<Npc>& npc) {
    return !npc->getFosterChecked() && if_meet_foster_condition(npc);
}

template<class Wanted> void mark(Wanted wanted, void (Npc::*setChecked)(bool)) {
    for (const auto& npc : player().getPets().getAll())
        if (wanted(npc))
            (*npc.*setChecked)(true);
}

// Takes the getter of a mark as a parameter, so that one loop serves several kinds of pets.
template<class Wanted> int count_unchecked(Wanted wanted, bool (Npc::*isChecked)() const) {
    return static_cast<int>(std::ranges::count_if(
        player().getPets().getAll(), [&](const auto& npc) { return wanted(npc) && !(*npc.*isChecked)(); }));
}

} // namespace

/// Pets are compared by id: every sync makes new objects of them.
bool can_be_sacrificed(
    const std::shared_ptr<Npc>& pet, int typeId, int minLevel, const std::shared_ptr<Npc>& npc) {
    // `npc` may be null, in which case no pet is left out on its account; `pet` must not be.
    return pet->getType().type_id == typeId && pet->getLevel() >= minLevel && !(npc && pet->id == npc->id) &&
           !is_following(pet) && !contains(player().getDefendingPets(), pet->id);
}

void findSacrificeList(
    PetList& out, int typeId, const std::shared_ptr<Npc>& npc, int minLevel, const PetList& except) {
    player().getPets().findAny(out, [&](const std::shared_ptr<Npc>& pet) {
        return can_be_sacrificed(pet, typeId, minLevel, npc) &&
               get_index_from_npcVec(except, pet) == notListed;
    });
    // Level weighs more than experience: level 1 with 50 XP comes before level 2 with none. Pets
    // already in `out` are sorted along with the new ones.
    std::ranges::stable_sort(
        out, {}, [](const auto& pet) { return std::pair(pet->getLevel(), pet->getXP()); });
}

bool findEvolveCommonSacrifice(const std::shared_ptr<Npc>& npc) {
    const EvolveLevel& evolution = npc->getEvolveLevel();
    // `npc` is passed on so that it doesn't count as its own sacrifice when it has the wanted
    // type.
    return has_sacrifices(npc->getType().evolve_feed, evolution.feed_number, evolution.feed_min_level, npc);
}

bool findEvolveSpecialSacrifice(const std::shared_ptr<Npc>& npc) {
    const auto& feeds = npc->getEvolveLevel().special_feed;
    // An evolution without special feeds is satisfied at once, which also keeps feeds[0] from
    // being read in an empty list.
    return feeds.empty() || has_sacrifices(feeds[0].typeId, feeds[0].count, feeds[0].minLevel, npc);
}

bool findFosterSacrifice(const std::shared_ptr<Npc>& npc, int index) {
    const NpcModule& rules = client().npcModule;
    std::vector<int> choices;
    if (!rules.fosterNeedSacrificial(npc, choices))
        return false;
    // For an index past the end the count is 0, which has_sacrifices accepts. A pet that takes one
    // sacrifice therefore passes the question about index 1.
    const auto [typeId, count] = value_at(rules.fosterNeedSacrificials(choices[0]), index, {0, 0});
    return has_sacrifices(typeId, count, 0, npc);
}

bool if_meet_evolve_condition(const std::shared_ptr<Npc>& npc) {
    // The comparisons come before the two searches, which may go through all pets, so most
    // hopeless cases end early.
    return npc && npc->getType().evolve_next >= 1 && npc->getLevel() >= npc->getEvolveLevel().npc_min_level &&
           has(player().getCoin(), npc->getEvolveLevel().costs_coin) && findEvolveCommonSacrifice(npc) &&
           findEvolveSpecialSacrifice(npc);
}

bool if_meet_foster_condition(const std::shared_ptr<Npc>& npc) {
    std::vector<NpcFosterFeedType> choices;
    // choices[0] is read only after the rules have answered true.
    return npc && client().npcModule.fosterAddProbability(npc, choices) &&
           has(player().getCoin(), choices[0].coin) && has(player().getDiamond(), choices[0].diamond) &&
           findFosterSacrifice(npc, 0) && findFosterSacrifice(npc, 1);
}

bool no_evolve_pet() {
    // True for a player without pets as well.
    return std::ranges::none_of(player().getPets().getAll(), waits_for_evolution);
}
bool no_foster_pet() {
    return std::ranges::none_of(player().getPets().getAll(), waits_for_fostering);
}
int exp_pets_num() {
    return count_unchecked(is_exp_pet, &Npc::getExpPetChecked);
}
int coin_pets_num() {
    return count_unchecked(is_coin_pet, &Npc::getCoinPetChecked);
}
void refreshCheckedEvolvePet() {
    // Marks by the plain condition, so pets that aren't rare get the mark too, although
    // waits_for_evolution passes over them.
    mark(if_meet_evolve_condition, &Npc::setEvolveChecked);
}
void refreshCheckedFosterPet() {
    mark(if_meet_foster_condition, &Npc::setFosterChecked);
}
void refreshCheckedExpPet() {
    mark(is_exp_pet, &Npc::setExpPetChecked);
}
void refreshCheckedCoinPet() {
    mark(is_coin_pet, &Npc::setCoinPetChecked);
}

bool enough_exp_to_upgrade() {
    long long offered = 0;
    for (const auto& npc : player().getPets().getAll())
        if (is_exp_pet(npc))
            offered += npc->offersXP();
    // Empty places in the team and pets at their level cap are passed over. The offer must exceed
    // what is missing: with 40 of 100 XP, 61 is enough and 60 is not.
    return std::ranges::any_of(player().getFollowingPets(), [offered](const auto& npc) {
        return npc && npc->getLevel() < NpcSetting::getSingleton().levelCap(npc->getType().star_level) &&
               npc->nextLevelXP() - npc->getXP() < offered;
    });
}

} // namespace qelvo::npc_util
