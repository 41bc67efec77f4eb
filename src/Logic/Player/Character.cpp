/*
 * Asks skillManager for the fight point; 0 while none is set.
 */
#include "Logic/Player/Character.h"

#include "Logic/Managers/Team/CharacterSkillManager.h"

namespace qelvo {

int Character::getFightPoint() const {
    return skillManager ? skillManager->getFightPoint() : 0;
}

} // namespace qelvo
