#pragma once

namespace qelvo {

/// Fights for a place on the ladder of players. Closed so far.
class ArenaManager {
public:
    void init() {}
};

} // namespace qelvo
