#pragma once

#include <vector>

namespace qelvo {

/// The ranking of players by power. There is none so far.
class RankManager {
public:
    bool init() { return true; }
    /// How many players each part of the ranking holds, the best first.
    void setPowerRankSize(const std::vector<int>&) {}
};

} // namespace qelvo
