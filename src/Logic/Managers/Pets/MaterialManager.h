#pragma once

#include "Foundation/FinalClass.h"

#include <map>

namespace qelvo {

/// How many materials of each kind the player has. Materials are pet types that are counted, not kept as
/// pets.
class MaterialManager : private virtual FinalClass<MaterialManager, true> {
public:
    void init() {}

    int getMaterialCount(int typeId) const {
        const auto found = counts.find(typeId);
        return found == counts.end() ? 0 : found->second;
    }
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
