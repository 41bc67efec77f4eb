#pragma once

namespace qelvo {

/// Everything that stands on the island map. It is empty so far.
class MissionMapManager {
public:
    void init() {}
};

} // namespace qelvo
