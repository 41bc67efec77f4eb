#pragma once

#include "Core/Protocols/Messages/Fights/Fight.h"
#include "desktop/Server/World/Fights/Fight.h"
#include "desktop/Server/World/Fights/Moves.h"

#include <optional>
#include <string>
#include <vector>

namespace qelvo::desktop {

/// A skill as its owner casts it.
struct Art {
    int skillId = 0;
    const Move* move = nullptr;
    int power = 100; // of a pet in percent of its attack, of a character in hit points
};

struct Buff {
    int id = 0;
    const BuffKind* kind = nullptr;
    int turnsLeft = 0;
    int tick = 0;  // hit points each turn
    int maxHP = 0; // what it has added, and takes back in the end
};

/// Shown as an icon; what it gives is part of the pet's stats.
struct Talent {
    int representId = 0;
    std::string name;
};

/// A pet or a character while its fight is computed.
struct Fighter {
    int side = SIDE_OFFENSE, slot = 0;
    int typeId = 0, level = 1;
    int hp = 0, maxHP = 0;
    int attack = 0, speed = 0, criticalStrike = 0, evasion = 0;

    std::vector<Art> arts; // a pet's regular skill first; a character's in the order of the grooves
    std::vector<Talent> talents;
    std::vector<Buff> buffs;

    int turns = 0;                       // taken in this stage
    size_t nextArt = 0;                  // of a character
    std::optional<int> summonedForTurns; // a helper that leaves again
    bool wasRevived = false;

    static Fighter ofPet(int side, const FightPet& pet, const FightBonus& bonus);
    static Fighter ofCharacter(int side, const FightCharacter& character);

    void joinContract(int skillPointsSpent);

    bool isCharacter() const { return slot == CHARACTER_SLOT; }
    bool isAlive() const { return hp > 0; }
    /// A value with what all buffs make of it.
    int buffed(int value, int BuffKind::*change) const;

    ResponseTargetBody reference() const;
    ResponseNpcBody record() const;
};

/// So many percent of a value, within what an int holds.
int percent_of(int value, int percent);

} // namespace qelvo::desktop
