/*
 * Holds the player's pets by id and asks the HintManager to refresh the hints that depend on them.
 */
#include "Core/Npc/NpcManager.h"

#include "Core/Npc/Npc.h"
#include "Logic/Client.h"
#include "Logic/Managers/HintManager.h"

namespace qelvo {

void NpcManager::add(const std::shared_ptr<Npc>& npc, bool refreshHints) {
    // `emplace` keeps the pet already stored under an id, so replacing one needs cleanAllNpc
    // first.
    npcs.emplace(npc->id, npc);
    // Whoever adds many pets can pass false and refresh once at the end.
    if (refreshHints)
        refreshPetRelatedHints();
}

bool NpcManager::find(std::shared_ptr<Npc>& npc, long long id) const {
    const auto found = npcs.find(id);
    if (found == npcs.end())
        return false;
    npc = found->second;
    return true;
}

void NpcManager::refreshPetRelatedHints() {
    auto& hints = *Client::getSingleton().getHintManager();
    for (const int type :
        {HintManager::petFoster, HintManager::petEvolve, HintManager::petUpgrade, HintManager::coinPets})
        hints.onRefreshHint(type);
}

} // namespace qelvo
