/*
 * Answers the requests that use up pets: feeding them to another, evolving, fostering, selling and
 * giving up. A handler first looks up the pets and runs its checks, and refuses before anything in
 * the account has changed; only then does it take the price and apply the result. Evolving and
 * fostering share one payment routine, which takes sacrifices, materials and money together or not
 * at all. Feeding and selling collect their pets with the same lookup but settle the price
 * themselves. Except for giving up, a success is also reported as a deed, which other features can
 * count.
 */
#include "Core/Npc/EvolveLevel.h"
#include "Core/Npc/FosterTree.h"
#include "Core/Npc/NpcModule.h"
#include "Core/Npc/NpcSetting.h"
#include "Core/Protocols/Messages/Pets/PetGrowth.h"
#include "Foundation/Values.h"
#include "Logic/Managers/Pets/Meal.h"
#include "Logic/Managers/Pets/NpcDischargeManager.h"
#include "Logic/Shortcuts.h"
#include "desktop/Server/World/Deeds.h"
#include "desktop/Server/World/Features.h"
#include "desktop/Server/World/Rewards.h"
#include "desktop/Server/World/World.h"

#include <algorithm>
#include <set>

namespace qelvo::desktop {

namespace {

using Pets = std::vector<std::shared_ptr<Npc>>;
using Needs = std::map<int, int>; // how many of which type

const NpcModule& rules() {
    return client().npcModule;
}

/// The pets with these ids, which are to be given away. The code that the reply refuses them with, or 0.
template<class Reply> int gather(const Account& account, const std::vector<long long>& ids, Pets& out) {
    // A repeated id would let one pet count as two sacrifices, or be sold twice.
    if (std::set(ids.begin(), ids.end()).size() != ids.size())
        return Reply::unknownPet;
    for (const long long id : ids) {
        if (account.isBusy(id))
            return Reply::busyPet;
        const auto pet = account.find(id);
        if (!pet)
            return Reply::unknownPet;
        // After a refusal further down the list, the pets found so far stay in `out`. The callers
        // return at once then and don't use it.
        out.push_back(pet);
    }
    // Callers take 0 as passed, so the codes for unknown and busy pets must differ from 0.
    return 0;
}

// Only the account lets go of the pets. The shared pointers in the list keep the objects alive for
// as long as the caller holds it.
void remove(Account& account, const Pets& pets) {
    for (const auto& pet : pets)
        account.pets.erase(pet->id);
}

/// Takes the sacrifices, materials among them, and the money. When anything is wrong it takes nothing, and
/// gives the code that the reply refuses with.
template<class Reply>
int pay(Account& account, const std::vector<long long>& petIds, const Needs& needs, int minLevel, int coin,
    int diamond = 0) {
    // All checks stand before the first deduction, which is what makes the payment all or nothing.
    // A new check belongs above the removal too.
    Pets pets;
    if (const int ret = gather<Reply>(account, petIds, pets))
        return ret;
    size_t wanted = 0;
    for (const auto& [typeId, count] : needs) {
        if (is_material(typeId)) {
            if (account.materials[typeId] < count)
                return Reply::wrongSacrifices;
            // Materials are amounts in the account and not pets with ids, so they don't add to
            // `wanted`.
            continue;
        }
        const auto fits = [minLevel, typeId = typeId](const auto& pet) {
            return pet->getType().type_id == typeId && pet->getLevel() >= minLevel;
        };
        // The count must match exactly, since all the pets sent are taken: a third one where two
        // are needed is refused, not ignored.
        if (std::count_if(pets.begin(), pets.end(), fits) != count)
            return Reply::wrongSacrifices;
        wanted += static_cast<size_t>(count);
    }
    // Catches pets that no need asks for. With needs of 2 of type A and 1 of type B, `wanted` is
    // 3; an extra pet of type C passes both counts above but makes 4.
    if (pets.size() != wanted)
        return Reply::wrongSacrifices;
    if (account.coin < coin || account.diamond < diamond)
        return Reply::noMoney;

    // Nothing below can refuse any more.
    remove(account, pets);
    for (const auto& [typeId, count] : needs)
        if (is_material(typeId))
            account.materials[typeId] -= count;
    account.coin -= coin;
    account.diamond -= diamond;
    return 0;
}

// Raising a pet by feeding it others

struct Appetite {
    static constexpr char key[] = "appetite";
    int plainMeals = 0; // since the last one that counted twice
    void keep(Archive& archive) { archive("plain_meals", plainMeals); }
};

/// One meal in ten counts twice, and nobody waits longer than four for that.
int roll_multiple(Account& account) {
    int& plainMeals = account.record<Appetite>().plainMeals;
    // After three plain meals the counter is 3, so the fourth counts twice whatever the dice say,
    // and the counter starts again at 0. A lucky roll before that resets it as well.
    plainMeals = dice().event(10) || plainMeals >= 3 ? 0 : plainMeals + 1;
    return plainMeals == 0 ? 2 : 1;
}

ResponseNpcUpgrade upgrade(Account& account, const RequestNpcUpgrade& request) {
    using Reply = ResponseNpcUpgrade;
    const auto refuse = [&account](int ret) {
        Reply reply;
        reply.set_ret(ret);
        // In these two cases the game's idea of the pets differs from the account's, so the
        // current list goes along with the refusal.
        if (ret == Reply::unknownPet || ret == Reply::busyPet)
            reply.set_pet_bag(account.petList());
        return reply;
    };
    const auto pet = account.find(request.get_npc_id());
    if (!pet)
        return refuse(Reply::unknownPet);
    Pets food;
    if (const int ret = gather<Reply>(account, request.get_feed_ids(), food))
        return refuse(ret);
    // Compares pointers, not values. A pet among its own food would be raised and then removed
    // with the rest.
    const auto isEdible = [&pet](const auto& meal) { return meal != pet && rules().isCanFeed(meal); };
    // The empty list needs its own test, because `all_of` is true for it.
    if (food.empty() || !rules().isCanUgrade(pet) || !std::all_of(food.begin(), food.end(), isEdible))
        return refuse(Reply::impossible);
    // This cap depends on the stars of the pet alone; the limit further down moves with the
    // player's level.
    if (pet->getLevel() >= NpcSetting::getSingleton().levelCap(pet->getType().star_level))
        return refuse(Reply::atMostLevel);

    const auto [xp, price] = Meal(*pet, food);
    // With a player of level 20 and a margin of 5, no meal may bring the pet above level 25.
    const int limit = account.character->getLevel() + rules().getMaxLevelThanRole();
    if (pet->expectsLevel(xp).first > limit)
        return refuse(Reply::impossible);
    if (account.coin < price)
        return refuse(Reply::noCoin);

    // Double is only rolled for when it would still respect the limit. Otherwise the meal counts
    // once and leaves the count of plain meals as it was, so the player's luck isn't used up.
    const int multiple = pet->expectsLevel(2 * xp).first <= limit ? roll_multiple(account) : 1;
    // Worked out again with the final multiple, since the earlier calls only tested the limit. The
    // level and the rest are what the pet gets and what the reply shows.
    const auto [level, rest] = pet->expectsLevel(multiple * xp);
    pet->upgrade(level, rest);
    remove(account, food);
    account.coin -= price;
    did(account, {Deed::petUpgraded, pet->getType().type_id});
    return Reply()
        .set_ret(Reply::ok)
        .set_add_xp(multiple * xp)
        .set_critical_multiple(multiple)
        .set_new_level(level)
        .set_new_xp(rest)
        .set_remain_coin(account.coin);
}

// Evolving

Needs evolution_needs(const Npc& pet) {
    const EvolveLevel& stage = pet.getEvolveLevel();
    Needs needs;
    // Adding instead of assigning matters when the special feed is of the same type: with a feed
    // number of 2, the two needs make 4 and don't overwrite each other.
    if (pet.getType().evolve_feed > 0 && stage.feed_number > 0)
        needs[pet.getType().evolve_feed] += stage.feed_number;
    if (!stage.special_feed.empty()) {
        const SpecialFeed& special = stage.special_feed.front();
        // The number of pets is the same for both kinds; only materials have one of their own.
        needs[special.typeId] += is_material(special.typeId) ? special.count : stage.feed_number;
    }
    return needs;
}

ResponseNpcEvolve evolve(Account& account, const RequestNpcEvolve& request) {
    using Reply = ResponseNpcEvolve;
    const auto refuse = [](int ret) { return Reply().set_ret(ret); };
    const auto pet = account.find(request.get_npc_id());
    if (!pet)
        return refuse(Reply::unknownPet);
    const EvolveLevel& stage = pet->getEvolveLevel();
    const int next = pet->getType().evolve_next;
    if (next < 1 || pet->getLevel() < stage.npc_min_level || !rules().isCanEvolve(pet))
        return refuse(Reply::impossible);
    const std::vector<long long> feeds = request.get_feed_ids();
    // The payment would otherwise erase the very pet that is to evolve.
    if (contains(feeds, pet->id))
        return refuse(Reply::wrongSacrifices);
    if (const int ret =
            pay<Reply>(account, feeds, evolution_needs(*pet), stage.feed_min_level, stage.costs_coin))
        return refuse(ret);
    // The price has been paid by now, so no refusal may follow.
    pet->evolve(next);
    did(account, {Deed::petEvolved, next});
    return Reply().set_ret(Reply::ok).set_new_type_id(next).set_remain_coin(account.coin);
}

// Fostering, which can fail and then costs the pet

ResponseNpcTrain train(Account& account, const RequestNpcTrain& request) {
    using Reply = ResponseNpcTrain;
    const auto answer = [](int ret) { return Reply().set_ret(ret); };
    const auto pet = account.find(request.get_npc_id());
    if (!pet)
        return answer(Reply::unknownPet);
    const int next = pet->getType().train_next;
    std::vector<NpcFosterFeedType> choices;
    rules().fosterAddProbability(pet, choices);
    // The choices are those that the rules give for this very pet. A type that isn't among them is
    // refused below, before `choice` is dereferenced.
    const auto choice = std::find_if(choices.begin(), choices.end(),
        [&](const NpcFosterFeedType& known) { return known.id == request.get_train_type(); });
    if (next < 1 || choice == choices.end())
        return answer(Reply::impossible);
    const std::vector<long long> feeds = request.get_feed_ids();
    if (contains(feeds, pet->id))
        return answer(Reply::wrongSacrifices);
    const Needs needs(choice->feed.begin(), choice->feed.end());
    // A minimum level of 0 lets sacrifices of any level through. The price is due before the roll,
    // whatever its outcome.
    if (const int ret = pay<Reply>(account, feeds, needs, 0, choice->coin, choice->diamond))
        return answer(ret);

    if (dice().event(choice->probability)) {
        pet->evolve(next);
        did(account, {Deed::petFostered, next});
        return answer(Reply::fostered);
    }
    // A failure takes the pet itself, on top of the sacrifices already paid.
    account.leave(pet->id);
    return answer(Reply::lost);
}

// Selling and giving up

ResponseSellPets sell(Account& account, const RequestSellPets& request) {
    using Reply = ResponseSellPets;
    Pets pets;
    if (const int ret = gather<Reply>(account, request.get_sell_ids(), pets))
        return Reply().set_ret(ret);
    // One pet that can't be sold refuses the whole request, before any coins are given.
    if (!std::all_of(pets.begin(), pets.end(), [](const auto& pet) { return rules().isCanSell(pet); }))
        return Reply().set_ret(Reply::impossible);
    for (const auto& pet : pets)
        account.earn(pet->offersCoin());
    remove(account, pets);
    // One deed for the whole sale, with the number of pets as its count.
    did(account, {.kind = Deed::petsSold, .count = static_cast<int>(pets.size())});
    return Reply().set_ret(Reply::ok).set_sell_ids(request.get_sell_ids()).set_remain_coin(account.coin);
}

ResponseDischargePets discharge(Account& account, const RequestDischargePets& request) {
    using Reply = ResponseDischargePets;
    const auto refuse = [](int ret) { return Reply().set_ret(ret); };
    const auto pet = account.find(request.get_npc_id());
    if (!pet)
        return refuse(Reply::unknownPet);
    // The pet is looked up without `gather` here, so the test for busy ones has to be made
    // separately.
    if (account.isBusy(pet->id))
        return refuse(Reply::inTeam);
    const NpcDischargeManager& manager = *client().getNpcDischargeManager();
    DischargeProduct product;
    // The product is filled in by the second call, which is only made when the first allows it.
    if (!manager.isCanDischarge(pet) || !manager.getDisCharge(pet, product))
        return refuse(Reply::impossible);

    // Goes before the new pets are added, so that it doesn't take up a place beside them. The
    // local pointer still holds it.
    account.pets.erase(pet->id);
    account.earn(product.coin);
    Reply reply;
    reply.set_ret(Reply::ok);
    for (const auto& [typeId, count, level] : product.npcs) {
        // Materials only raise an amount; the reply lists none of them among its pets.
        if (is_material(typeId)) {
            account.materials[typeId] += count;
            continue;
        }
        // A count of 3 adds three separate pets, each listed with its own id.
        for (int i = 0; i < count; ++i)
            reply.add_pets(
                ResponsePets().set_id(account.addPet(typeId, level).id).set_type_id(typeId).set_level(level));
    }
    return reply;
}

} // namespace

void add_pets(World& world) {
    world.answer("/npc/upgrade", upgrade);
    world.answer("/npc/evolve", evolve);
    world.answer("/npc/train", train);
    world.answer("/npc/sell", sell);
    world.answer("/npc/discharge", discharge);
}

} // namespace qelvo::desktop
