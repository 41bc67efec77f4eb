#pragma once

namespace qelvo {

/// A skill that the player's character can learn.
class CharacterSkill {
public:
    int getLevel() const { return 0; }
};

} // namespace qelvo
