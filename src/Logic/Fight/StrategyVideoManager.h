#pragma once

namespace qelvo {

/// Fights of other players, to learn from. None are recorded so far.
class StrategyVideoManager {
public:
    void setMaxStrategy(int) {}
};

} // namespace qelvo
