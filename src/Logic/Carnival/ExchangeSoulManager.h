#pragma once

namespace qelvo {

/// Trades souls for rewards. Closed so far.
class ExchangeSoulManager {
public:
    void init() {}
};

} // namespace qelvo
