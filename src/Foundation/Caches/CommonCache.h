#pragma once

namespace qelvo {

/// Room for what else is worth keeping. Empty.
class CommonCache {
public:
    void init() {}
};

} // namespace qelvo
