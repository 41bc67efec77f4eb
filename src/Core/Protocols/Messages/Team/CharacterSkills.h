#pragma once

#include "Core/Protocols/Messages/Records.h"

namespace qelvo {

/// A skill of a player's character.
using SkillJsonObject = SkillRecord;

// Prices grow with each purchase: row n holds for a player who has bought n times. -1 is not asked for.

struct ResponseSpCostInfo : JsonObject {
    JSON_KEY(int, cost_diamond)
    JSON_KEY(int, cost_vip)
    JSON_KEY(int, cost_coin)
    JSON_KEY(int, sp)
};

struct ResponseSkillGrooveCostInfo : JsonObject {
    JSON_KEY(int, level)
    JSON_KEY(int, cost_diamond)
    JSON_KEY(int, cost_vip)
    JSON_KEY(int, cost_coin)
};

/// "/npc/learn_skills". Levels are those that the skills are to have; the reply lists the raised ones.
struct RequestLearnSkill : JsonObject {
    JSON_LIST(SkillJsonObject, skills)
};

struct ResponseLearnSkill : JsonObject {
    enum Ret {
        ok,
        noCoin,
        noPoints,
        unknownSkill,
        lacksPrerequisite,
        characterTooLow,
        seriesTooLow,
        badLevel,
    };

    JSON_KEY(int, ret)
    JSON_LIST(SkillJsonObject, skills)
};

/// "/npc/put_on_skill": a skill id for each groove, 0 for an empty one.
struct RequestPutOnSkill : JsonObject {
    JSON_LIST(int, skills_in_groove)
};

struct ResponsePutOnSkill : JsonObject {
    enum Ret { ok, noGroove, unknownSkill, notLearned, equippedTwice };

    JSON_KEY(int, ret)
    JSON_LIST(int, skills_in_groove)
};

/// "/npc/learn_and_put_on_skills": both at once, or neither.
struct RequestLearnAndPutOnSkill : JsonObject {
    JSON_LIST(SkillJsonObject, skills)
    JSON_LIST(int, skills_in_groove)
};

struct ResponseLearnAndPutOnSkill : ResponseLearnSkill {
    enum MoreRets { noGroove = badLevel + 1, notLearned, equippedTwice };

    JSON_LIST(int, skills_in_groove)
};

/// "/npc/reset_skill_tree"
struct RequestResetSkillTree : JsonObject {};

struct ResponseResetSkillTree : JsonObject {
    enum Ret { ok, noCoin };

    JSON_KEY(int, ret)
};

/// "/npc/buy_skill_groove"
struct RequestBuySkillGroove : JsonObject {};

struct ResponseBuySkillGroove : JsonObject {
    enum Ret { ok, noDiamond, noVipDays, allOpen, locked, noCoin };

    JSON_KEY(int, ret)
};

/// "/npc/buy_sp"
struct RequestBuySP : JsonObject {};

struct ResponseBuySP : JsonObject {
    enum Ret { ok, noDiamond, noVipDays, soldOut, noCoin };

    JSON_KEY(int, ret)
};

} // namespace qelvo
