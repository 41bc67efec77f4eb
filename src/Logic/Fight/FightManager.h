#pragma once

namespace qelvo {

class FightScene;

/// Every fight starts here. Nobody fights so far.
class FightManager {
public:
    void init() {}

    /// The scene in which all fights are played.
    void initWithScene(FightScene*) {}
};

} // namespace qelvo
