#pragma once

#include "Foundation/Event.h"
#include "Foundation/FinalClass.h"
#include "Foundation/Values.h"

#include <map>

namespace qelvo {

/// How many materials of each kind the player has. Materials are pet types that are counted, not kept as
/// pets.
class MaterialManager : private virtual FinalClass<MaterialManager, true> {
public:
    /// The server has told new counts.
    Event<> onCountsChanged;

    void init() {}

    int getMaterialCount(int typeId) const { return value_of(counts, typeId); }
    /// Sets the count, as the server does.
    void alterMaterialCount(int typeId, int count) {
        if (count < 1)
            counts.erase(typeId);
        else
            counts[typeId] = count;
    }
    /// Counts by type; none is below 1.
    const std::map<int, int>& getAllMaterial() const { return counts; }
    int getMaterialSize() const { return static_cast<int>(counts.size()); }

private:
    std::map<int, int> counts;
};

} // namespace qelvo
