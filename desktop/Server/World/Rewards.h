#pragma once

#include "Core/Protocols/Messages/Pets/Pets.h"
#include "desktop/Server/World/Archive.h"

#include <vector>

namespace qelvo::desktop {

struct Account;

/// Pets or materials of one type.
struct PetGift {
    int typeId = 0, level = 1, count = 1;

    void keep(Archive& archive) { archive("type", typeId)("level", level)("count", count); }
};

/// What a player gets for something: `grant(account, {.coin = 500, .pets = {{2001, 1, 3}}})`.
struct Reward {
    int xp = 0; // the character's
    int coin = 0, diamond = 0, vp = 0, cp = 0, skillPoints = 0, credit = 0;
    std::vector<PetGift> pets = {};

    void keep(Archive& archive) {
        archive("xp", xp)("coin", coin)("diamond", diamond)("vp", vp)("cp", cp);
        archive("skill_points", skillPoints)("credit", credit)("pets", pets);
    }
};

/// What came of a reward, for the reply that tells of it. Amounts and materials also travel as news.
struct Granted {
    std::vector<ResponseNpc> pets;       // the new ones, with their ids
    std::vector<MaterialInfo> materials; // how many were added
    int level = 0, xp = 0;               // the character's, afterwards

    /// Each feature has a message of its own for a new pet, and all have the same keys.
    template<class Message> std::vector<Message> petsAs() const {
        std::vector<Message> messages(pets.size());
        for (size_t i = 0; const ResponseNpc& pet : pets)
            messages[i++].set_id(pet.get_npc_id()).set_type_id(pet.get_type_id()).set_level(pet.get_level());
        return messages;
    }
};

/// Levels gained bring their skill points and vitality. Whether the bag has room is the caller's question.
Granted grant(Account& account, const Reward& reward);

/// Materials are counted by type; pets have ids.
bool is_material(int typeId);

} // namespace qelvo::desktop
