#pragma once

namespace qelvo {

/// Leads a new player by the hand. Nobody is led so far.
class GuideManager {
public:
    void init() {}
};

} // namespace qelvo
