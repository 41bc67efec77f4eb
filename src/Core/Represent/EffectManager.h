#pragma once

namespace qelvo {

/// Effects made of animations, particles and sounds. None so far.
class EffectManager {
public:
    void init() {}
};

} // namespace qelvo
