#pragma once

namespace qelvo {

/// The boss that all players fight together. Not here yet.
class WorldBossManager {
public:
    void init() {}
};

} // namespace qelvo
