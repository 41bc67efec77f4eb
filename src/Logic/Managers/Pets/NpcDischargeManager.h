#pragma once

#include "Foundation/FinalClass.h"

#include <functional>
#include <memory>
#include <unordered_map>
#include <vector>

namespace qelvo {

class Npc;
class PropertiesFile;
class TabFile;

/// What the player gets for giving a pet up.
struct DischargeProduct {
    struct Entry {
        int typeId = 0;
        int count = 0;
        int level = 0;
        bool operator==(const Entry&) const = default;
    };
    int coin = 0;
    std::vector<Entry> npcs; // pets and materials
};

/// Gives pets up for coins, pets that hold their XP, and what was put into their evolution.
class NpcDischargeManager : private virtual FinalClass<NpcDischargeManager, true> {
public:
    /// False when a setting is missing; it and those after it keep their defaults.
    bool init(const TabFile& expTable, const TabFile& productTable, const PropertiesFile& properties);

    bool isCanDischarge(const std::shared_ptr<Npc>& npc) const;
    /// Works out what giving the pet up would yield. False when nothing can be said.
    bool getDisCharge(const std::shared_ptr<Npc>& npc, DischargeProduct& product) const;
    /// Asks the server to take the pet, and exchanges it for what comes for it. `onDone` hears whether the
    /// server agreed, and nothing when the answer can't be read.
    void discharge(const std::shared_ptr<Npc>& npc, std::function<void(bool)> onDone);

private:
    struct ExpPet {
        int typeId = -1;
        int xp = 0;
    };

    int minLevel = 0; // pets below it need a product of their own
    float discount = 0.5f;
    int mostExpTypes = 2;
    std::vector<ExpPet> expPets; // those that hold most come first
    std::unordered_map<int, DischargeProduct> products;
};

} // namespace qelvo
