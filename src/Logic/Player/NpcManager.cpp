/*
 * Keeps the player's pets in one hash map by id and tells listeners when a pet comes or goes.
 * Lookups hand out shared pointers, so a removed pet lives on while somebody holds it. getAll also
 * makes pets for the materials, which never enter the map.
 */
#include "Logic/Player/NpcManager.h"

#include "Core/Npc/Npc.h"
#include "Core/Npc/NpcModule.h"
#include "Foundation/Values.h"
#include "Logic/Managers/HintManager.h"
#include "Logic/Managers/Pets/MaterialManager.h"
#include "Logic/Shortcuts.h"

namespace qelvo {

void NpcManager::add(std::shared_ptr<Npc> npc, bool refreshHints) {
    if (npc->getType().type_id == -1)
        return;
    npcs.emplace(npc->id, npc);
    addedEvent(npc);
    // A caller that passes false, say to add many pets in a row, has to refresh the hints itself
    // afterwards.
    if (refreshHints)
        refreshPetRelatedHints();
}

bool NpcManager::remove(long long id) {
    // Extracting keeps the pet alive for the listeners, who no longer find it in the map.
    auto removed = npcs.extract(id);
    if (!removed)
        return false;
    removedEvent(removed.mapped());
    return true;
}

bool NpcManager::find(std::shared_ptr<Npc>& npc, long long id) const {
    return copy_from(npcs, id, npc);
}

// `visit` must not add or remove pets, since that can invalidate the loop's iterator.
void NpcManager::forEach(const std::function<void(const std::shared_ptr<Npc>&)>& visit) const {
    for (const auto& [id, npc] : npcs)
        visit(npc);
}

bool NpcManager::findFirst(
    std::shared_ptr<Npc>& npc, const std::function<bool(const std::shared_ptr<Npc>&)>& wanted) const {
    // If several pets match, which one comes first depends on the hash order.
    for (const auto& [id, candidate] : npcs) {
        if (wanted(candidate)) {
            npc = candidate;
            return true;
        }
    }
    return false;
}

bool NpcManager::findAny(std::vector<std::shared_ptr<Npc>>& found,
    const std::function<bool(const std::shared_ptr<Npc>&)>& wanted) const {
    // `found` may already hold pets: with 3 before and no match, 3 > 3 gives false.
    const size_t before = found.size();
    for (const auto& [id, npc] : npcs)
        if (wanted(npc))
            found.push_back(npc);
    return found.size() > before;
}

std::vector<std::shared_ptr<Npc>> NpcManager::getAll() const {
    const auto& materials = client().materialManager.getAllMaterial();

    std::vector<std::shared_ptr<Npc>> all;
    all.reserve(npcs.size() + materials.size());
    for (const auto& [id, npc] : npcs)
        all.push_back(npc);
    // The count plays no part: 5 pets and 2 kinds of material give 7 entries.
    for (const auto& [typeId, count] : materials)
        all.push_back(client().npcModule.createNpc(-1, typeId, 1, 0));
    return all;
}

void NpcManager::refreshPetRelatedHints() {
    auto& hints = *client().getHintManager();
    for (const int type :
        {HintManager::petFoster, HintManager::petEvolve, HintManager::petUpgrade, HintManager::coinPets})
        hints.onRefreshHint(type);
}

} // namespace qelvo
