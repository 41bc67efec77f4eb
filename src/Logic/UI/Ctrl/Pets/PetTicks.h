#pragma once

#include "Logic/Managers/Pets/Lists/NpcKinds.h"

#include <set>
#include <utility>

namespace qelvo {

/// The pets that the player has ticked in a list. A tick stays with its pet, wherever a sort puts it.
class PetTicks {
public:
    bool has(const Npc& pet) const { return ticked.contains(keyOf(pet)); }
    bool empty() const { return ticked.empty(); }
    /// The ticked ones of a list, in its order.
    PetList among(const PetList& pets) const;

    void add(const Npc& pet) { ticked.insert(keyOf(pet)); }
    /// True when the pet is ticked now.
    bool toggle(const Npc& pet);
    void clear() { ticked.clear(); }

private:
    /// Id and type: all materials have the same id.
    using Key = std::pair<long long, int>;
    static Key keyOf(const Npc& pet);

    std::set<Key> ticked;
};

/// For a request.
std::vector<long long> ids_of(const PetList& pets);

} // namespace qelvo
