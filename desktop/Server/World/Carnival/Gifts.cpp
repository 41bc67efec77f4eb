/*
 * Redeems a gift code for 100 diamonds, once for each account. The request is compared without
 * regard to case, and the archived set of used codes decides whether it still pays.
 */
#include "Core/Protocols/Messages/Carnival/Carnival.h"
#include "desktop/Server/World/Carnival/Carnival.h"
#include "desktop/Server/World/World.h"

#include <algorithm>
#include <cctype>

namespace qelvo::desktop {

namespace {

constexpr char code[] = "TOVIK2026";

struct GiftCodes {
    static constexpr char key[] = "gift_codes";
    std::set<std::string> used;
    void keep(Archive& archive) { archive("used", used); }
};

std::string in_capitals(std::string text) {
    // toupper is undefined for negative values, which a plain char can have; hence the unsigned
    // char.
    std::ranges::transform(text, text.begin(), [](unsigned char letter) { return std::toupper(letter); });
    return text;
}

/// One code, which the news tell, and which works once for each player.
ResponseCarnivalCDKey give(Account& account, const RequestCarnivalCDKey& request) {
    // The order matters: only a matching code gets to the insert, which fails on the second use.
    if (in_capitals(request.get_cdkey()) != code || !account.record<GiftCodes>().used.insert(code).second)
        return ResponseCarnivalCDKey().set_ret(ResponseCarnivalCDKey::refused);
    account.diamond += 100;
    return ResponseCarnivalCDKey().set_ret(ResponseCarnivalCDKey::redeemed);
}

} // namespace

void add_gift_codes(World& world) {
    world.answer("/carnival/request_cdkey", give);
}

} // namespace qelvo::desktop
