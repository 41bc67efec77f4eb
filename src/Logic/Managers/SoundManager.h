#pragma once

namespace qelvo {

class TabFile;

/// Plays short sounds by id. Silent so far.
class SoundManager {
public:
    bool init(TabFile&) { return true; }
    /// Queued sounds start one a frame. False for an unknown id.
    bool playSound(int /*id*/, bool /*atOnce*/, float /*volume*/) { return false; }
    void mute(bool /*byUser*/) {}
    void unMute(bool /*byUser*/) {}
    /// Unloads the sounds that no scene keeps.
    void clearSoundCache() {}
};

} // namespace qelvo
