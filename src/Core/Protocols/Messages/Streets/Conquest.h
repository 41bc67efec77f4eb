#pragma once

#include "Core/Protocols/Messages/Fights/Fight.h"

namespace qelvo {

/// "/world/conquer" and "/world/counterattack"
struct RequestConquerPlayer : JsonObject {
    JSON_KEY(long long, enemy_id)
};

struct ResponseConquerPlayerData : JsonObject {
    enum Ret {
        ok = 0,
        noPoints = 1,
        alreadyMine = 2,
        otherChallenge = 3, // one at a time; the reply names the enemy of the first
        isProtected = 4,
        alsoOk = 5, // like `ok`, as is the next
        okToo = 6,
        ownLevelLow = 8,
        enemyLevelLow = 9,
        noOwnPet = 10,
        enemyHasNoPet = 11, // won without a fight
        rankForbids = 12,
        unknownEnemy = 13,
        noConqueror = 18,
    };
    JSON_KEY(int, ret)
    JSON_KEY(int, power)        // the change
    JSON_KEY(int, delta_credit) // likewise
    JSON_RAW(fight_name)        // who is fought in the enemy's place; may be absent

    // The enemy, for the list of subordinates. With level 0 they aren't added.
    JSON_KEY(long long, enemy_id)
    JSON_RAW(enemy_name)
    JSON_KEY(int, enemy_level)
    JSON_KEY(int, enemy_type_id)
    JSON_RAW(enemy_avatar)
    JSON_KEY(int, enemy_gender)
    JSON_KEY(int, enemy_latitude)
    JSON_KEY(int, enemy_longitude)
    JSON_KEY(int, active)
    JSON_KEY(std::string, distance)
};

struct ResponseConquerPlayer : JsonObject {
    JSON_KEY(ResponseConquerPlayerData, conquer)
    JSON_KEY(ResponseFightBody, fight)
};

/// "/world/challenge"
struct RequestChallengePlayer : RequestConquerPlayer {};

struct ResponseChallengePlayerData : ResponseConquerPlayerData {
    JSON_KEY(int, wait_time) // seconds until the outcome

    // Only for a player who has a conqueror: the points that go to them.
    JSON_RAW(self_conqueror_name)
    JSON_KEY(int, sacral_point)

    // Only for an enemy who has one.
    JSON_RAW(enemy_conqueror_name)
    JSON_KEY(int, enemy_conqueror_fight_point)
};

struct ResponseChallengePlayer : JsonObject {
    JSON_KEY(ResponseChallengePlayerData, challenge)
    JSON_KEY(ResponseFightBody, fight)
};

/// "/world/cancel_challenge"
struct RequestCancelChallenge : JsonObject {};

struct ResponseCancelChallenge : JsonObject {
    enum Ret { ok = 0, nothingToCancel = 7 };
    JSON_KEY(int, ret)
};

/// "/world/remove_challenge_cd"
struct RequestRemoveChallengeCD : JsonObject {};

struct ResponseRemoveChallengeCD : JsonObject {
    enum Ret { ok, nothingWaits };
    JSON_KEY(int, ret)
    JSON_KEY(ResponseChallengePlayer, challenge_info)
};

/// "sync_conquer_cp"
struct ResponseNotificationSyncConquerCP : JsonObject {
    JSON_KEY(int, cp)
    JSON_KEY(int, max_cp)
};

/// "sync_conqueror"
struct ResponseNotificationSyncConqueror : JsonObject {
    JSON_KEY(long long, conqueror_id) // 0 is nobody
    JSON_RAW(conqueror_name)
};

} // namespace qelvo
