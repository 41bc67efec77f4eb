#pragma once

#include "Core/Protocols/JsonObject.h"

namespace qelvo {

/// A pet that the server has made for the player.
struct ResponseAwardPet : JsonObject {
    JSON_KEY(long long, id)
    JSON_KEY(int, type_id)
    JSON_KEY(int, level)
};

struct ResponseAwardDesigExp : JsonObject {
    JSON_KEY(int, series_id)
    JSON_KEY(int, exp)
};

/// Pets that are promised, and don't exist yet.
struct ResponseAwardListItemPet : JsonObject {
    JSON_KEY(int, type_id)
    JSON_KEY(int, level)
    JSON_KEY(int, count)
};

struct ResponseAwardListItem : JsonObject {
    JSON_KEY(long long, award_id)
    JSON_KEY(int, award_type)
    JSON_KEY(int, is_open)
    JSON_LIST(int, params)
    JSON_KEY(std::string, title)
    JSON_KEY(std::string, desc)
    JSON_KEY(int, coin)
    JSON_KEY(int, diamond)
    JSON_KEY(int, vp)
    JSON_KEY(int, vip_day)
    JSON_KEY(int, desig_id)
    JSON_KEY(ResponseAwardListItemPet, pet)
    JSON_KEY(ResponseAwardDesigExp, desig_exp)
};

/// The notification "award_list": the whole inbox.
struct ResponseAwardList : JsonObject {
    JSON_LIST(ResponseAwardListItem, awards)
};

/// "/award/request_award"
struct RequestAward : JsonObject {
    JSON_KEY(long long, award_id)
};
struct ResponseAward : JsonObject {
    enum Ret { collected, unknown, tooManyPets, notOpen, deleted, vitalityFull };

    JSON_KEY(int, ret)
    JSON_KEY(long long, award_id)
    JSON_LIST(ResponseAwardPet, pets)
};

} // namespace qelvo
