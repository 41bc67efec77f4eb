#pragma once

#include <memory>

namespace qelvo {

class Npc;

/// What one result card shows. Materials are pets of a material's type.
struct PetAndMaterialShow {
    std::shared_ptr<Npc> pet = {};
    int count = 0;
};

} // namespace qelvo
