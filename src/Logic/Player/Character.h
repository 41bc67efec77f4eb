#pragma once

#include "Foundation/FinalClass.h"

#include <memory>

namespace qelvo {

class CharacterSkillManager;
class Npc;

/// The player's own figure.
class Character : private virtual FinalClass<Character, true> {
public:
    std::shared_ptr<Npc> npc; // stands for the character where a pet is needed; null before the login
    bool gender = false;      // true for female
    int titleId = 0;
    int skillPoints = 0; // to spend
    CharacterSkillManager* skillManager = nullptr;

    void setNpc(const std::shared_ptr<Npc>& newNpc) { npc = newNpc; }
    /// What the learned skills are worth; 0 before the login.
    int getFightPoint() const;
};

} // namespace qelvo
