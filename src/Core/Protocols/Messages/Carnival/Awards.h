#pragma once

#include "Core/Protocols/Messages/Records.h"

namespace qelvo {

/// A pet that the server has made for the player.
using ResponseAwardPet = PetRecord;

using ResponseAwardDesigExp = TitleXpRecord;

/// Pets that are promised, and don't exist yet.
using ResponseAwardListItemPet = PetsRecord;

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
