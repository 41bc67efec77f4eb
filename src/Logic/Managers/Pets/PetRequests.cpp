/*
 * Sends the player's pet requests and applies the replies. Every request pairs an apply step,
 * which changes the collection and shows messages, with the caller's own callback. The apply steps
 * hold copies of ids instead of pets or references, because they run after the call has returned
 * and the collection may have been rebuilt meanwhile. On success they change or remove the pet
 * itself and take away what was given up for it; a refusal leaves those pets in place unless the
 * server's data replaces them.
 */
#include "Logic/Managers/Pets/PetRequests.h"

#include "Core/Npc/Npc.h"
#include "Core/Npc/NpcModule.h"
#include "Core/Protocols/Messages/Pets/PetGrowth.h"
#include "Core/Protocols/Post.h"
#include "Logic/Managers/Pets/PetChanges.h"
#include "Logic/Managers/PlayerManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/RetText.h"
#include "Logic/WorldBroadcast.h"

namespace qelvo {

namespace {

constexpr RetText upgradeTexts[] = {
    {ResponseNpcUpgrade::noCoin, "NOT_ENOUGH_COIN"},
    {ResponseNpcUpgrade::atMostLevel, "UPGRADE_PET_MAX_LEVEL"},
};

/// The pet takes its next form. A type that the game doesn't know changes nothing.
void change_pet(long long id, int typeId) {
    // Checked before evolving, so an unknown type id from a reply can't reach the pet.
    const bool isKnownType = client().npcModule.getNpcTypeById(typeId).type_id != -1;
    if (const auto pet = players_pet(id); pet && isKnownType)
        pet->evolve(typeId);
}

} // namespace

void upgrade_pet(long long id, const std::vector<long long>& food, OnEnd<ResponseNpcUpgrade> onEnd) {
    const auto apply = [id, food](const ResponseNpcUpgrade& reply) {
        if (reply.get_ret() != ResponseNpcUpgrade::ok) {
            // A refusal may carry the full list of pets, which then replaces the local one.
            if (reply.___exist("pet_bag"))
                replace_pets(reply.get_pet_bag());
            toast_ret(reply.get_ret(), upgradeTexts, "UPGRADE_FAILED_ERROR_CODE");
            return;
        }
        take_remain_coin(reply, reply.get_remain_coin());
        // The pet may be gone by now, and a level below 1 isn't applied. The food is removed in
        // either case, as the server has accepted the meal.
        if (const auto pet = players_pet(id); pet && reply.get_new_level() >= 1)
            pet->upgrade(reply.get_new_level(), reply.get_new_xp());
        remove_pets(food);
    };
    post_command<ResponseNpcUpgrade>("/npc/upgrade", RequestNpcUpgrade().set_npc_id(id).set_feed_ids(food),
        LogPlace("PetRequests"), apply, std::move(onEnd));
}

void evolve_pet(long long id, const std::vector<long long>& sacrifices, OnEnd<ResponseNpcEvolve> onEnd) {
    const auto apply = [id, sacrifices](const ResponseNpcEvolve& reply) {
        switch (const int ret = reply.get_ret()) {
        case ResponseNpcEvolve::ok:
            take_remain_coin(reply, reply.get_remain_coin());
            change_pet(id, reply.get_new_type_id());
            return remove_pets(sacrifices);
        // After these four refusals the player's data is fetched anew, and the fall through still
        // tells the player the code.
        case ResponseNpcEvolve::unknownPet:
        case ResponseNpcEvolve::wrongSacrifices:
        case ResponseNpcEvolve::busyPet:
        case ResponseNpcEvolve::outdated:
            client().getPlayerManager()->syncData();
            [[fallthrough]];
        default:
            toast("EVOLVE_FAILED_ERROR_CODE", ret);
        }
    };
    RequestNpcEvolve request;
    request.set_npc_id(id);
    // Without sacrifices the field isn't set at all, as when evolving takes only materials.
    if (!sacrifices.empty())
        request.set_feed_ids(sacrifices);
    post_command<ResponseNpcEvolve>("/npc/evolve", request, LogPlace("PetRequests"), apply, std::move(onEnd));
}

void foster_pet(
    long long id, int way, const std::vector<long long>& sacrifices, OnEnd<ResponseNpcTrain> onEnd) {
    const auto apply = [id, sacrifices](const ResponseNpcTrain& reply) {
        switch (const int ret = reply.get_ret()) {
        case ResponseNpcTrain::fostered:
            // The reply's type isn't used here: the next form comes from the pet's present type,
            // so the pet must still have its old type at this point.
            if (const auto pet = players_pet(id))
                change_pet(id, pet->getType().train_next);
            return remove_pets(sacrifices);
        // Fostering can cost the pet itself; the sacrifices are used up here too.
        case ResponseNpcTrain::lost:
            remove_pets({id});
            return remove_pets(sacrifices);
        case ResponseNpcTrain::unknownPet:
        case ResponseNpcTrain::wrongSacrifices:
        case ResponseNpcTrain::busyPet:
        case ResponseNpcTrain::outdated:
            client().getPlayerManager()->syncData();
            [[fallthrough]];
        default:
            toast("FOSTER_FAILED_ERROR_CODE", ret);
        }
    };
    // The way travels as the train type. The sacrifices are always set, even when the list is
    // empty.
    post_command<ResponseNpcTrain>("/npc/train",
        RequestNpcTrain().set_npc_id(id).set_train_type(way).set_feed_ids(sacrifices),
        LogPlace("PetRequests"), apply, std::move(onEnd));
}

void sell_pets(const std::vector<long long>& ids, OnEnd<ResponseSellPets> onEnd) {
    const auto apply = [](const ResponseSellPets& reply) {
        if (reply.get_ret() != ResponseSellPets::ok)
            return;
        // The ids come from the reply and not from the request, so just the pets that the server
        // names as sold disappear.
        remove_pets(reply.get_sell_ids());
        take_remain_coin(reply, reply.get_remain_coin());
        toast("PET_SELL_SUCCESS");
        // Comes after the coins are set, so that listeners find the new amount.
        client().getWorldBroadcast()->onCoinBarRefresh();
    };
    post_command<ResponseSellPets>(
        "/npc/sell", RequestSellPets().set_sell_ids(ids), LogPlace("PetRequests"), apply, std::move(onEnd));
}

} // namespace qelvo
