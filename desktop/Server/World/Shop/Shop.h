#pragma once

#include <string>

namespace qelvo {
class VipModule;
}

namespace qelvo::desktop {

class World;
struct Account;

/// What the publisher's platform tells a server: a product has been paid for. Whoever calls the world next
/// has bought it. Game thread only.
void report_payment(const std::string& productId);

bool has_charged(const Account& account);
/// The account's maxima become those of its VIP level.
void follow_vip_level(Account& account);
/// As a gift. A level that the player has already changes nothing.
void raise_vip_level(Account& account, int level);

constexpr int noPet = 0;
/// One of the pet types with so many stars that the market sells, or `noPet`.
int any_market_pet(int stars);

// For the files of this folder:
const VipModule& vip_tables();
void add_draws(World& world);
void add_exchanges(World& world);

} // namespace qelvo::desktop
