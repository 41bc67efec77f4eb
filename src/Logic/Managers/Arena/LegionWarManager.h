#pragma once

namespace qelvo {

/// The war of the legions. Peace so far.
class LegionWarManager {
public:
    void init() {}
};

} // namespace qelvo
