#pragma once

#include "Foundation/Event.h"

namespace qelvo {

struct NpcType {
    int type_id = -1;
    int star_level = -1;
    int exp_model_id = 0;
};

/// A pet.
class Npc {
public:
    long long id = -1;
    /// The pet, its level and its XP before the change.
    Event<Npc&, int, int> levelChangeEvent;

    const NpcType& getType() const { return type; }
    void setType(const NpcType& newType) { type = newType; }
    int getLevel() const { return level; }
    int getXP() const { return xp; }
    int getFightPoint() const { return 0; }

    void upgrade(int newLevel, int newXP) {
        const int oldLevel = level, oldXP = xp;
        level = newLevel;
        xp = newXP;
        levelChangeEvent(*this, oldLevel, oldXP);
    }

private:
    NpcType type;
    int level = 1;
    int xp = 0;
};

} // namespace qelvo
