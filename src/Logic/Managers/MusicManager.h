#pragma once

namespace qelvo {

/// Plays background music by id. Silent so far.
class MusicManager {
public:
    /// `remember` makes it the track to come back to.
    void playBG(int /*id*/, bool /*loop*/, bool /*remember*/) {}
};

} // namespace qelvo
