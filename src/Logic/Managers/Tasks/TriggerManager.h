#pragma once

namespace qelvo {

/// Starts stories when something happens in the game. Nothing starts one so far.
class TriggerManager {
public:
    void init() {}
};

} // namespace qelvo
