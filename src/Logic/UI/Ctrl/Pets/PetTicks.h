#pragma once

#include "Logic/Managers/Pets/Lists/NpcKinds.h"

#include <set>

namespace qelvo {

/// The pets that the player has ticked in a list. A tick stays with its pet, wherever a sort puts it.
class PetTicks {
public:
    bool has(const Npc& pet) const { return ticked.contains(identity_of(pet)); }
    bool empty() const { return ticked.empty(); }
    /// The ticked ones of a list, in its order.
    PetList among(const PetList& pets) const;

    void add(const Npc& pet) { ticked.insert(identity_of(pet)); }
    /// True when the pet is ticked now.
    bool toggle(const Npc& pet);
    void clear() { ticked.clear(); }

private:
    std::set<PetIdentity> ticked;
};

/// For a request.
std::vector<long long> ids_of(const PetList& pets);

} // namespace qelvo
