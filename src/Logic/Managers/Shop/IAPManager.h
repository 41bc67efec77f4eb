#pragma once

#include "Foundation/FinalClass.h"

#include <functional>
#include <map>
#include <string>
#include <vector>

namespace qelvo {

/// Diamonds for money. A table without prices makes everything too dear rather than free.
struct IAPProduct {
    std::string icon;
    std::string productId;
    std::string productName;
    int price = 999999;
    std::string displayPrice = "999999";
    int diamonds = 0;
    std::string desc;
};

/// Sells diamonds through the publisher's platform. The platform tells the server, and the server credits
/// them; the client only asks for the news.
class IAPManager : private virtual FinalClass<IAPManager, true> {
public:
    void init() { loadPlatformCharge(); }

    /// Which build of the platform runs. That decides what the products are.
    void setChargeType(const std::string& type);
    const std::vector<IAPProduct>& getDiamondProducts() const { return products; }
    /// False, with `index` unchanged, for an unknown product.
    bool findProduct(const std::string& productId, int& index) const;

    /// Hands over to the platform. `onDone` is never called, since the platform reports no failures: the
    /// server's news show a purchase.
    void buy(const std::string& productId, const std::function<void(bool success)>& onDone);

    /// The player's user id on the platform; empty before the first login there.
    void setPlatformId(const std::string& id) { platformId = id; }
    const std::string& getPlatformId() const { return platformId; }

private:
    struct PlatformInfo {
        std::string productTable;
    };

    void loadPlatformCharge();
    void loadChargeTabFile();

    std::vector<IAPProduct> products;
    std::map<std::string, PlatformInfo> chargeTypes;
    std::string platformId;
    std::string chargeType;
};

} // namespace qelvo
