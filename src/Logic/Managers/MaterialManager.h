#pragma once

namespace qelvo {

/// How many materials of each kind the player has.
class MaterialManager {
public:
    void alterMaterialCount(int /*typeId*/, int /*count*/) {}
};

} // namespace qelvo
