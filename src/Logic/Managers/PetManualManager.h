#pragma once

namespace qelvo {

/// The book of all pets.
class PetManualManager {
public:
    void init() {}
};

} // namespace qelvo
