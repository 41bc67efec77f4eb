/*
 * Applies server results to the player's collection and coins, looking pets up by id each time.
 */
#include "Logic/Managers/Pets/PetChanges.h"

#include "Core/Npc/NpcModule.h"
#include "Core/Protocols/Messages/Pets/Pets.h"
#include "Logic/Managers/PlayerManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"

namespace qelvo {

std::shared_ptr<Npc> players_pet(long long id) {
    std::shared_ptr<Npc> pet;
    client().player.getPets().find(pet, id);
    return pet;
}

std::shared_ptr<Npc> gain_pet(long long id, int typeId, int level) {
    std::shared_ptr<Npc> pet = client().npcModule.createNpc(id, typeId, level, 0);
    client().player.getPets().add(pet, true);
    return pet;
}

void remove_pets(const std::vector<long long>& ids) {
    for (const long long id : ids)
        client().player.getPets().remove(id);
}

void take_remain_coin(const JsonObject& reply, int remainCoin) {
    // The sign check also guards the cast: -1 would become 4294967295 coins.
    if (reply.___exist("remain_coin") && remainCoin >= 0)
        client().player.getCoin().setValue(static_cast<unsigned>(remainCoin));
}

void replace_pets(const std::vector<ResponseNpc>& pets) {
    NpcManager& collection = client().player.getPets();
    // Emptying comes first, so pets that the list doesn't name are gone afterwards. Pointers taken
    // earlier should be looked up again by id.
    collection.cleanAllNpc();
    for (const ResponseNpc& pet : pets)
        PlayerManager::addPet(pet);
    // Refreshed once the whole list is in.
    collection.refreshPetRelatedHints();
}

} // namespace qelvo
