#pragma once

#include "Core/Npc/Npc.h"

#include <memory>

namespace qelvo {

/// The rules of pets.
class NpcModule {
public:
    std::shared_ptr<Npc> createNpc(long long id, int typeId, int level, int xp) const {
        auto npc = std::make_shared<Npc>();
        npc->id = id;
        npc->setType({.type_id = typeId});
        npc->upgrade(level, xp);
        return npc;
    }
};

} // namespace qelvo
