#pragma once

namespace qelvo {

/// Prices for entering a mission once more. Nothing is for sale so far.
class ExpressPayManager {
public:
    void init() {}
};

} // namespace qelvo
