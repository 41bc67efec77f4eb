#pragma once

namespace qelvo {

/// What the operators proclaim to all players. Nothing so far.
class ProclamationManager {
public:
    void init() {}

    int getProclamationMessageListSize() const { return 0; }
};

} // namespace qelvo
