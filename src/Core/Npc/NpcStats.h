#pragma once

namespace qelvo {

/// What a pet is worth in a fight.
struct NpcStats {
    int hp = 0;
    int attack = 0;
    int speed = 0;
    int critical_strike = 0;
    int evasion = 0;
    int fight_point = 0;

    bool operator==(const NpcStats&) const = default;
};

} // namespace qelvo
