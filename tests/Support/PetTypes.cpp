#include "Support/PetTypes.h"

#include "Core/Npc/NpcModule.h"
#include "Logic/Client.h"

namespace qelvo {

void know_pet_types(const std::vector<int>& ids) {
    std::string types = "type_id\n";
    for (const int id : ids)
        types += std::to_string(id) + "\n";

    NpcModule::NpcSettings tables;
    tables.npc.read(types);
    tables.evolve_model.read("id\n0\n");
    // There is more to a whole game; this is as far as types need it.
    Client::getSingleton().npcModule.init(tables);
}

} // namespace qelvo
