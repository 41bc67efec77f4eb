/*
 * Remembers ticked pets by identity, so ticks don't depend on row numbers or on particular
 * objects.
 */
#include "Logic/UI/Ctrl/Pets/PetTicks.h"

#include "Core/Npc/Npc.h"

#include <algorithm>
#include <iterator>

namespace qelvo {

PetList PetTicks::among(const PetList& pets) const {
    PetList chosen;
    std::ranges::copy_if(pets, std::back_inserter(chosen), [this](const auto& pet) { return has(*pet); });
    return chosen;
}

bool PetTicks::toggle(const Npc& pet) {
    // A ticked pet is erased, which ends the expression with false. Otherwise `erase` returns 0
    // and the insertion gives true.
    return ticked.erase(identity_of(pet)) == 0 && ticked.insert(identity_of(pet)).second;
}

std::vector<long long> ids_of(const PetList& pets) {
    std::vector<long long> ids;
    for (const auto& pet : pets)
        ids.push_back(pet->id);
    return ids;
}

} // namespace qelvo
