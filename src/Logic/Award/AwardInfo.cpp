/*
 * Turns a kind of award into the picture key, the picture file and the popup wording that go with
 * it. Both public lookups by kind go through one table, whose row is picked by the kind's number,
 * and the popup text is then worded from that row and cut to length. The two functions at the end
 * go the other way, from a server number to a kind. Nothing here keeps state between calls.
 */
#include "Logic/Award/AwardInfo.h"

#include "Foundation/TextFormat.h"
#include "Foundation/Values.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Pictures.h"

#include <array>

namespace qelvo {

namespace {

// Counted in bytes, not characters: ten characters of three bytes each already take 30.
constexpr size_t popupTextBytes = 31;

enum class Wording { nothing, nameAndAmount, format, amount, percentage };

// The defaults are empty strings, never null, so callers can test the first character without a
// null check.
struct Look {
    const char* image = "";
    Wording wording = Wording::nothing;
    const char* textKey = "";
};

/// By kind.
constexpr std::array<Look, 21> looks = {{
    {},
    {"AWARD_FIGHT_AWARD_PET"},
    {"AWARD_ICON_DIAMOND", Wording::nameAndAmount, "AWARD_VALUE_TYPE_DIAMOND"},
    {"AWARD_ICON_SP", Wording::nameAndAmount, "AWARD_VALUE_TYPE_SP"},
    {"AWARD_ICON_VIP", Wording::nameAndAmount, "AWARD_VALUE_TYPE_VIP"},
    {"AWARD_ICON_VP", Wording::nameAndAmount, "AWARD_VALUE_TYPE_VP"},
    {"AWARD_ICON_CP", Wording::nameAndAmount, "AWARD_VALUE_TYPE_CP"},
    {"AWARD_ICON_CREDIT", Wording::nameAndAmount, "AWARD_VALUE_TYPE_CREDIT"},
    {"AWARD_ICON_COIN", Wording::nameAndAmount, "AWARD_VALUE_TYPE_COIN"},
    {"AWARD_ICON_POUND", Wording::nameAndAmount, "WORLD_BOSS_ROUND_REWARD"},
    {"DESIG_EXP_PVE", Wording::format, "AWARD_DESIG_EXP_PVE"},
    {"DESIG_EXP_PVP", Wording::format, "AWARD_DESIG_EXP_PVP"},
    {},
    {},
    {"AEWARD_ICON_EXP", Wording::amount},
    {"", Wording::nameAndAmount, "TICKET_REWARD"},
    {"", Wording::nameAndAmount, "TICKET_LIMIT_REWARD"},
    {"PATH_BUFF_ICON_A", Wording::percentage},
    {"PATH_BUFF_ICON_B", Wording::percentage},
    {"PATH_BUFF_ICON_C", Wording::percentage},
    {"PATH_BUFF_ICON_D", Wording::percentage},
}};

// The kind's number is the index, so the rows must stay in the order of the enum: `heroExp` is 14
// and reads the row at index 14.
Look look_of(AwardKind kind) {
    return value_at(looks, static_cast<int>(kind));
}

// With an amount of 12, `amount` gives "12", `percentage` gives "12%", and `nameAndAmount` puts
// the 12 straight after the key's text. `format` leaves the place of the number to the text
// itself.
std::string worded(const Look& look, int amount) {
    switch (look.wording) {
    case Wording::nameAndAmount:
        return text_format("%s%d", text(look.textKey), amount);
    case Wording::format:
        return text(look.textKey, amount);
    case Wording::amount:
        return text_format("%d", amount);
    case Wording::percentage:
        return text_format("%d%%", amount);
    case Wording::nothing:
        break;
    }
    return {};
}

} // namespace

const char* award_image_key(AwardKind kind) {
    return look_of(kind).image;
}

std::string award_image(AwardKind kind) {
    const char* key = award_image_key(kind);
    // An empty key skips the lookup, so a ticket gives an empty path here.
    return *key ? image_path(key) : std::string();
}

std::string award_popup_text(AwardKind kind, int amount) {
    return cut_utf8(worded(look_of(kind), amount), popupTextBytes);
}

AwardKind award_kind_of_series(int seriesId) {
    // The position is the series number: 1 is PvE, 2 is PvP, and 0 is no series.
    constexpr std::array kinds = {AwardKind::none, AwardKind::desigExpPve, AwardKind::desigExpPvp};
    return value_at(kinds, seriesId);
}

AwardKind award_kind_of_buff(int buffType) {
    constexpr std::array kinds = {AwardKind::none, AwardKind::buffExp, AwardKind::buffCoin,
        AwardKind::buffPetDrop, AwardKind::buffAllAttri};
    return value_at(kinds, buffType);
}

} // namespace qelvo
