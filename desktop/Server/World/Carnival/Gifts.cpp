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

struct RequestGift : JsonObject {
    JSON_RAW(cdkey)
};
struct ResponseGift : JsonObject {
    JSON_KEY(int, ret)
};

std::string in_capitals(std::string text) {
    std::ranges::transform(text, text.begin(), [](unsigned char letter) { return std::toupper(letter); });
    return text;
}

/// One code, which the news tell, and which works once for each player.
ResponseGift give(Account& account, const RequestGift& request) {
    if (in_capitals(request.get_cdkey()) != code || !account.record<GiftCodes>().used.insert(code).second)
        return ResponseGift().set_ret(1);
    account.diamond += 100;
    return ResponseGift().set_ret(0);
}

} // namespace

void add_gift_codes(World& world) {
    world.answer("/carnival/request_cdkey", give);
}

} // namespace qelvo::desktop
