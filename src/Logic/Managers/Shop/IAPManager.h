#pragma once

#include <string>

namespace qelvo {

/// Sells things for real money. The shop is closed so far.
class IAPManager {
public:
    void init() {}

    void setChargeType(const std::string&) {}
    /// The player's user id on the publisher's platform; empty before the first login there.
    void setPlatformId(const std::string& id) { platformId = id; }
    const std::string& getPlatformId() const { return platformId; }

private:
    std::string platformId;
};

} // namespace qelvo
