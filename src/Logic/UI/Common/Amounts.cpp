/*
 * Turns levels, bonuses and counts into text and compares prices with the player's money. The
 * price label and the diamond check both go through one comparison, so they agree on what is
 * affordable.
 */
#include "Logic/UI/Common/Amounts.h"

#include "Engine/Drawing/LabelTTF.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"

namespace qelvo {

std::string level_text(int level) {
    return text_format("Lv%d", level);
}

std::string bonus_text(int percent) {
    return text_format("+%d%%", percent);
}

std::string count_text(const std::string& name, int count) {
    // A count of 1, 0 or less gives the name alone. No blank is put before the "x", as the name is
    // expected to bring it.
    return count > 1 ? text_format("%sx%d", name, count) : name;
}

std::string bare_name(std::string_view name) {
    // Takes off at most one blank of each kind, the plain one first. The second is two bytes long
    // in UTF-8, hence the size of the blank and not 1.
    for (const std::string_view blank : {" ", "\u00a0"})
        if (name.ends_with(blank))
            name.remove_suffix(blank.size());
    return std::string(name);
}

bool can_pay(const GameNumber& money, long long price) {
    // Having exactly the price is enough: 100 pays for 100.
    return money.getValue() >= price;
}

bool has_diamonds(long long price) {
    return can_pay(client().player.getDiamond(), price);
}

void show_price(engine::LabelTTF& label, int price, const GameNumber& money, engine::Color3 affordable,
    engine::Color3 tooDear) {
    label.setString(std::to_string(price));
    label.setColor(can_pay(money, price) ? affordable : tooDear);
}

} // namespace qelvo
