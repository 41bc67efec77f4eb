#pragma once

#include <memory>
#include <string>

namespace qelvo {

class Npc;

/// What can be won. Tables name the kinds by these numbers.
enum class CommondAwardInfoType : int {
    none,
    pet, // or a material
    diamond,
    sp,
    vip,
    vp,
    cp,
    credit,
    coin,
    bossRound,
    desigExpPve,
    desigExpPvp,
    vipLevel,  // in previews only
    randomPet, // in previews only
    heroExp,
    ticket,
    limitedTicket,
    buffExp, // the amount of a buff is a percentage
    buffCoin,
    buffPetDrop,
    buffAllAttri,
};
using AwardKind = CommondAwardInfoType;

/// One thing that was won.
struct AwardInfo {
    AwardKind kind = AwardKind::none;
    int amount = 0;
    std::shared_ptr<Npc> pet = {};
    std::string iconText = {}; // the picture file of a ticket
};

/// One thing that can be won, ready to be shown. `award` may be left empty.
struct AwardUIInfo {
    AwardInfo award = {};
    std::string iconPath = {};
    std::string amountText = {};
};

/// The kind's key in the image table; "" for kinds without a picture of their own.
const char* award_image_key(AwardKind kind);
/// The picture file behind that key.
std::string award_image(AwardKind kind);
/// What the award popup prints under the picture; "" for pets and for kinds that it doesn't show.
std::string award_popup_text(AwardKind kind, int amount);

// The kinds of the server's title series and buff types; `none` for unknown ones.
AwardKind award_kind_of_series(int seriesId);
AwardKind award_kind_of_buff(int buffType);

} // namespace qelvo
