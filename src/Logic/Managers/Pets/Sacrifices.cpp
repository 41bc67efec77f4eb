/*
 * Works out which pets and materials a growth step takes and which of them the player has. The two
 * factories turn game data into needs, one per kind, through a step for counted materials and a
 * step for real pets. The pet step also collects the pets to give up, and both steps can clear a
 * shared flag that says each kind was found. The questions about being found or sufficient are
 * answered from that state alone.
 */
#include "Logic/Managers/Pets/Sacrifices.h"

#include "Core/Npc/EvolveLevel.h"
#include "Core/Npc/Npc.h"
#include "Core/Npc/NpcModule.h"
#include "Logic/Award/AwardPreview.h"
#include "Logic/Managers/Pets/Lists/NpcGrowth.h"
#include "Logic/Managers/Pets/MaterialManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"

#include <algorithm>

namespace qelvo {

namespace {

constexpr int noType = -1;

bool is_material_type(int typeId) {
    return npc_util::is_material(display_pet(typeId));
}

} // namespace

bool findFeed(std::shared_ptr<Npc>& feed, int typeId, int minLevel, const std::shared_ptr<Npc>& target) {
    return client().player.getPets().findFirst(feed, [&](const std::shared_ptr<Npc>& pet) {
        return npc_util::can_be_sacrificed(pet, typeId, minLevel, target);
    });
}

Sacrifices Sacrifices::forEvolving(const std::shared_ptr<Npc>& target) {
    const EvolveLevel& stage = target->getEvolveLevel();
    Sacrifices sacrifices;

    // Of pets it takes `feed_number` in both kinds; only a special material has a count of its own.
    const auto add = [&](int typeId, int materialCount) {
        if (typeId == noType)
            return;
        if (is_material_type(typeId))
            sacrifices.addMaterial(typeId, materialCount);
        else if (stage.feed_number >= 1)
            sacrifices.addPets(typeId, stage.feed_number, stage.feed_min_level, target);
    };
    // The ordinary feed comes first, so its pets are already picked when the special kind is
    // looked for.
    add(target->getType().evolve_feed, stage.feed_number);
    // Only the first special feed is used, which together with the ordinary one keeps within two
    // needs.
    if (!stage.special_feed.empty())
        add(stage.special_feed[0].typeId, stage.special_feed[0].count);
    return sacrifices;
}

Sacrifices Sacrifices::forFostering(const std::shared_ptr<Npc>& target, int optionId) {
    Sacrifices sacrifices;
    for (const auto& [typeId, count] : client().npcModule.fosterNeedSacrificials(optionId)) {
        if (sacrifices.needs.size() == mostNeeds)
            break;
        if (is_material_type(typeId))
            sacrifices.addMaterial(typeId, count);
        else
            sacrifices.addPets(typeId, count, 0, target);
    }
    return sacrifices;
}

void Sacrifices::addMaterial(int typeId, int count) {
    const int have = client().materialManager.getMaterialCount(typeId);
    needs.push_back({display_pet(typeId), have, count});
    // At least one must be there, even for a count of 0. Once false, the flag stays false.
    allFound = allFound && have >= 1;
}

void Sacrifices::addPets(int typeId, int count, int minLevel, const std::shared_ptr<Npc>& target) {
    // A minimum level of 0 means no limit, but the pet to show needs a level of at least 1.
    std::shared_ptr<Npc> sample = display_pet(typeId, std::max(minLevel, 1));
    // findFeed stands first so that it runs even when an earlier kind was missing, since it also
    // replaces the sample.
    allFound = findFeed(sample, typeId, minLevel, target) && allFound;

    PetList candidates;
    // The pets picked so far go along with the search.
    npc_util::findSacrificeList(candidates, typeId, target, minLevel, feeds);
    if (!candidates.empty())
        sample = candidates.front(); // the first that goes
    const int have = static_cast<int>(candidates.size());
    needs.push_back({sample, have, count});
    // A kind is picked in full or not at all: with 3 needed and 2 there, the need shows 2 of 3 and
    // no pet is added.
    if (count >= 1 && have >= count)
        feeds.insert(feeds.end(), candidates.begin(), candidates.begin() + count);
}

PetList Sacrifices::getSamples() const {
    PetList samples;
    for (const Need& need : needs)
        samples.push_back(need.sample);
    return samples;
}

bool Sacrifices::feedsFound() const {
    return allFound;
}

bool Sacrifices::feedsSufficient() const {
    // True when there are no needs. A need of 0 with 0 there is sufficient too, yet feedsFound is
    // false for it, so getFeeds asks both.
    return std::ranges::all_of(needs, [](const Need& need) { return need.have >= need.count; });
}

} // namespace qelvo
