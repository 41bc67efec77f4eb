#pragma once

#include "Engine/Base/Geometry.h"

namespace qelvo {

/// One hit, as it is shown.
struct DamageInfo {
    int amount = 0;
    bool miss = false;
    bool damage = true; // false: it heals
    bool critical = false;
    int bloodSplit = 1;      // the amount is shown in so many parts,
    float bloodInterval = 0; // so many seconds apart
};

/// Something that plays on a figure. Ids below 1 are none; an effect wins over an animation.
struct EffectInfo {
    int animationId = -1;
    int effectId = -1;
    float scale = 1;
    engine::Point offset = {}; // from the figure's centre
};

} // namespace qelvo
