/*
 * Tells how far the player is with each type of reputation and hands out the boxes earned on the
 * way. A box is claimed by its own type together with that of its reputation.
 */
#pragma once

#include "Core/Protocols/JsonObject.h"
#include "Core/Protocols/Messages/Pets/Pets.h"
#include "Core/Protocols/Messages/Tasks/Tasks.h"

namespace qelvo {

struct ResponseReputationBoxInfo : JsonObject {
    JSON_KEY(bool, is_received)
    JSON_KEY(int, box_type_id)
};

struct ResponseReputationInfo : JsonObject {
    JSON_KEY(int, type_id)
    JSON_KEY(int, level)
    JSON_KEY(int, current)
    JSON_KEY(int, max)
    JSON_KEY(int, total)
    JSON_LIST(ResponseReputationBoxInfo, boxes)
};

/// The types that have changed.
struct ResponseNotificationReputations : JsonObject {
    // Merge these by type_id; a type missing here is unchanged, not gone.
    JSON_LIST(ResponseReputationInfo, reputations)
};

struct RequestReputationAward : JsonObject {
    JSON_KEY(int, type_id)
    JSON_KEY(int, box_type_id)
};

struct ResponseReputationAward : JsonObject {
    // Numbered from 0, so notReached is 3.
    enum Ret { claimed, receivedBefore, noSuchBox, notReached };

    JSON_KEY(int, ret)
    JSON_LIST(ResponseTaskRewardPets, pet_list)
    JSON_LIST(MaterialInfo, material)
    JSON_KEY(int, diamond)
    JSON_KEY(int, sp)
};

} // namespace qelvo
