#pragma once

namespace qelvo {

/// Parts of the game that open as the player gets on. All are open so far.
class FunctionManager {
public:
    void init() {}

    /// False for unknown functions too.
    bool isFunctionLocked(int /*functionId*/) const { return false; }
    /// `atLogin` unlocks without the effects that tell the player.
    void unlockFunction(int /*functionId*/, bool /*atLogin*/) {}
    /// Locked buttons in open windows blink again.
    void resumeActions() {}
};

} // namespace qelvo
