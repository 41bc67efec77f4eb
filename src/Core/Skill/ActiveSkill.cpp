/*
 * Turns a non-negative amount into lost hit points of a pet.
 */
#include "Core/Skill/ActiveSkill.h"

#include "Core/Npc/Npc.h"

namespace qelvo {

int ActiveSkill::apply(Npc& npc, int amount) const {
    return npc.decrHP(static_cast<unsigned>(amount));
}

} // namespace qelvo
