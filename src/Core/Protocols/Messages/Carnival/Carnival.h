#pragma once

#include "Core/Protocols/Messages/Carnival/Awards.h"
#include "Core/Protocols/Messages/Pets/Pets.h"

namespace qelvo {

/// The server's numbers for the kinds of carnival, "type_id". They are not those of `CarnivalType`.
namespace carnival_type_id {
inline constexpr int common[] = {0, 5, 6};
inline constexpr int signIn = 3; // with id 2: the carnival of a new server
inline constexpr int daily = 4;
inline constexpr int stamina = 7;
} // namespace carnival_type_id

/// "/carnival/request_carnival_award"
struct RequestCarnivalAward : JsonObject {
    JSON_KEY(int, type_id)
    JSON_KEY(long long, id)
    JSON_LIST(int, params)
};

struct ResponseAwardBuff : JsonObject {
    JSON_KEY(int, buff_type)
    JSON_KEY(int, value)
    JSON_KEY(int, count)
};

struct ResponseAwardData : JsonObject {
    JSON_KEY(int, coin)
    JSON_KEY(int, diamond)
    JSON_KEY(int, sp)
    JSON_KEY(int, vp)
    JSON_KEY(int, cp)
    JSON_KEY(int, credit)
    JSON_KEY(int, hero_exp)
    JSON_KEY(int, cur_hero_exp)
    JSON_KEY(int, cur_hero_level)
    JSON_LIST(ResponseAwardPet, pet_list)
    JSON_LIST(MaterialInfo, material)
    JSON_LIST(ResponseAwardDesigExp, desig_exp)
    JSON_LIST(ResponseAwardBuff, new_buff_list)
};

/// Repeats the request, also when it is refused.
struct ResponseCarnivalAward : RequestCarnivalAward {
    enum Ret {
        granted,
        claimedBefore,
        notReached,
        unknownCarnival,
        unknownAward,
        tooFewDiamonds,
        noResignLeft,
        noDayLeft,
        signedBefore,
        closed,
        vitalityFull,
    };

    JSON_KEY(int, ret)
    JSON_KEY(ResponseAwardData, award)
};

/// "/carnival/request_cdkey": a gift code. What it brings comes as news.
struct RequestCarnivalCDKey : JsonObject {
    JSON_RAW(cdkey)
};
struct ResponseCarnivalCDKey : JsonObject {
    enum Ret { redeemed, refused };

    JSON_KEY(int, ret)
};

/// The notification "sign_carnival".
struct SignInNotification : JsonObject {
    JSON_KEY(int, month)
    JSON_KEY(int, day) // days signed this month
    JSON_KEY(int, extra_sign_count)
    JSON_KEY(int, today_sign)
};

struct CarnivalList : JsonObject {
    JSON_KEY(int, type_id)
    JSON_KEY(int, open)
    JSON_KEY(int, sort_level)
    JSON_KEY(long long, id)
    JSON_KEY(int, enter_id)
    JSON_KEY(std::string, icon)
    JSON_KEY(std::string, wnd_name)
};
/// The notification "carnival_list".
struct CarnivalListNotification : JsonObject {
    JSON_LIST(CarnivalList, carnival_list)
};

struct CarnivalProgress : JsonObject {
    JSON_KEY(int, type_id)
    JSON_KEY(long long, id)
    JSON_KEY(int, progress)
    JSON_LIST(int, unreceived) // targets
};
/// The notification "carnival_progress".
struct CarnivalProgressNotification : JsonObject {
    JSON_LIST(CarnivalProgress, progresses)
};

using CarnivalCommonRewardPet = ResponseAwardListItemPet;
using CarnivalCommonRewardDesigExp = ResponseAwardDesigExp;
using CarnivalCommonRewardBuff = ResponseAwardBuff;

struct CarnivalCommonReward : JsonObject {
    JSON_KEY(int, coin)
    JSON_KEY(int, diamond)
    JSON_KEY(int, vp)
    JSON_KEY(int, sp)
    JSON_KEY(int, cp)
    JSON_KEY(int, credit)
    JSON_KEY(int, vip)
    JSON_LIST(CarnivalCommonRewardPet, pets)
    JSON_KEY(int, random_pet)
    JSON_KEY(int, hero_exp)
    JSON_LIST(CarnivalCommonRewardDesigExp, desig_exp)
    JSON_LIST(CarnivalCommonRewardBuff, buffs)
};
struct CarnivalCommonTargets : JsonObject {
    JSON_KEY(std::string, desc)
    JSON_KEY(int, target)
    JSON_KEY(CarnivalCommonReward, reward)
};
struct CarnivalCommonSettings : JsonObject {
    JSON_KEY(int, type_id)
    JSON_KEY(long long, id)
    JSON_KEY(std::string, left_pic)  // a file
    JSON_KEY(std::string, title_pic) // "frame,sheet"
    JSON_KEY(std::string, time)
    JSON_LIST(CarnivalCommonTargets, targets)
};
/// The notification "carnival_settings".
struct CarnivalCommonNotification : JsonObject {
    JSON_LIST(CarnivalCommonSettings, settings)
};

/// The notification "stam_carnival".
struct StamCarnivalNotification : JsonObject {
    JSON_KEY(int, vp) // 0: nothing is on offer
};

struct DailyCarnivalInfo : JsonObject {
    JSON_KEY(int, daily_carnival_id)
    JSON_KEY(int, progress)
};
/// The notification "daily_carnival". What it leaves out stays as it is.
struct DailyCarnivalNotification : JsonObject {
    JSON_KEY(int, daily_carnival_box_id)
    JSON_KEY(int, daily_carnival_box_credit)
    JSON_LIST(int, unreceived) // box types
    JSON_LIST(DailyCarnivalInfo, daily_carnivals)
};

} // namespace qelvo
