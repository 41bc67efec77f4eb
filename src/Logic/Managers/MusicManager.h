#pragma once

namespace qelvo {

/// Plays background music by id. Silent so far.
class MusicManager {
public:
    bool init() { return true; }
    /// `remember` makes it the track to come back to.
    void playBG(int /*id*/, bool /*loop*/, bool /*remember*/) {}
    /// What the player chose holds against everybody else.
    void mute(bool /*atOnce*/, bool /*byUser*/) {}
    void unMute(bool /*atOnce*/, bool /*byUser*/) {}
};

} // namespace qelvo
