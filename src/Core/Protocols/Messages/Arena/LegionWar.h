#pragma once

#include "Core/Protocols/Messages/Fights/Fight.h"
#include "Core/Protocols/Messages/Ranks/Designations.h"
#include "Core/Protocols/Messages/Records.h"
#include "Core/Protocols/ShownName.h"

/// The paths below /legion_war/, and the notification "legion_war_detail".
namespace qelvo {

/// Where the player is, in millionths of a degree.
struct RequestLegionWarGeneralInfo : JsonObject {
    JSON_KEY(int, latitude)
    JSON_KEY(int, longitude)
};

/// Two legions that fight each other.
struct ResponseLegionPair : JsonObject {
    JSON_LIST(int, legion_pair)
};

struct ResponseLegionRanks : JsonObject {
    JSON_KEY(int, legion_id)
    JSON_KEY(int, win)
    JSON_KEY(int, lose)
    JSON_KEY(int, fight)
};

/// Why the player can't change to another legion.
enum FailChangeReason : int {
    CHANGE_ALLOWED,
    CHANGE_NEEDLESS,
    CHANGE_HAS_FOUGHT,
    CHANGE_IS_LEADER,
    CHANGE_IMPOSSIBLE,
};

struct ResponseLegionWarGeneralInfo : JsonObject {
    JSON_KEY(int, ret) // a FailChangeReason
    JSON_KEY(int, current_legion_id)
    JSON_KEY(int, new_legion_id) // that the player could change to
    JSON_KEY(bool, can_change)
    JSON_KEY(bool, first_time)
    JSON_LIST(ResponseLegionPair, legions) // missing until the war begins
    JSON_LIST(ResponseLegionRanks, legion_ranks)
};

struct RequestLegionWarDetail : JsonObject {
    JSON_KEY(int, legion_id)
};

/// The details themselves come along as a LegionWarNotification.
struct ResponseLegionWarDetail : JsonObject {
    enum Ret { told, noSuchLegion, notBegun };

    JSON_KEY(int, ret)
};

struct RequestLegionWarResetLegion : JsonObject {
    JSON_KEY(int, new_legion_id)
};

struct ResponseLegionWarResetLegion : JsonObject {
    enum Ret { changed, noSuchLegion, hasFought, isLeader };

    JSON_KEY(int, ret)
    JSON_KEY(int, current_legion_id)
};

// The awards.

struct RequestLegionWarAward : JsonObject {};

using ResponseDesig = TitleXpRecord;
using ResponseLegionAwardPet = PetsRecord;

struct ResponseLegionWarAward : JsonObject {
    JSON_KEY(int, coin)
    JSON_LIST(ResponseDesig, desig_exp)
    JSON_LIST(ResponseLegionAwardPet, pets)
};

struct ResponseLegionWarRankAward : JsonObject {
    JSON_KEY(int, rank)
    JSON_KEY(ResponseLegionWarAward, award)
};

struct ResponseLegionWarAwards : JsonObject {
    JSON_KEY(ResponseLegionWarAward, legion_war_win_award)
    JSON_LIST(ResponseLegionWarRankAward, legion_war_rank_award)
};

// A fight.

struct LegionWarBuff : JsonObject {
    JSON_KEY(int, buff_type)
    JSON_KEY(int, value)
};
using ResponseLegionWarBuff = LegionWarBuff;

struct RequestLegionWarFight : JsonObject {
    JSON_KEY(int, buff_id) // 0 buys none
};

struct ResponseLegionWarFightReward : JsonObject {
    JSON_LIST(ResponseDesigExp, desig_exp)
    JSON_KEY(int, coin)
};

enum LegionChallengeType : int { LEGION_CHALLENGE_PLAYER, LEGION_CHALLENGE_LEADER };

struct ResponseLegionWarFight : JsonObject {
    enum Ret { ok, noLegion, notInTime, tooFewDiamonds, noBuff, noPets };
    JSON_KEY(int, ret)
    JSON_KEY(ResponseFightBody, fight)
    JSON_KEY(int, legion_type)                     // the opponent, a LegionChallengeType
    JSON_KEY(ResponseLegionWarFightReward, reward) // against a player
    JSON_KEY(int, damage)                          // against the leader, as is the score
    JSON_KEY(int, score)
    JSON_KEY(ResponseLegionWarBuff, buff)
    JSON_NAME(enemy_character_name)
};

// "legion_war_detail"

struct LegionWarLeader : JsonObject {
    JSON_KEY(long long, player_id)
    JSON_NAME(name)
    JSON_KEY(std::string, avatar)
    JSON_KEY(int, title_id)
    JSON_KEY(int, gender)
    JSON_KEY(int, score)
};

/// One of a legion's best players. The place in the list is the rank.
struct LegionWarRankList : JsonObject {
    JSON_NAME(name)
    JSON_KEY(int, score)
};

struct LegionWarLegions : JsonObject {
    JSON_KEY(int, legion_id)
    JSON_KEY(int, score)
    JSON_KEY(int, rank)
    JSON_KEY(LegionWarBuff, buff)
    JSON_KEY(LegionWarLeader, leader) // missing when it has none
    JSON_LIST(LegionWarRankList, rank_list)
};

/// A buff on sale for another try against the leader.
struct LegionWarBossCost : JsonObject {
    JSON_KEY(LegionWarBuff, buff)
    JSON_KEY(int, cost_diamond)
    JSON_KEY(int, buff_id)
};

/// The kind of the player's next fight.
enum LegionFightType : int {
    LEGION_FIGHT_NONE,
    LEGION_FIGHT_PLAYER,
    LEGION_FIGHT_LEADER,
    LEGION_FIGHT_LEADER_AGAIN,
};

struct LegionWarSelfInfo : JsonObject {
    JSON_KEY(int, win)
    JSON_KEY(int, lose)
    JSON_KEY(int, remain)
    JSON_KEY(int, score)
    JSON_KEY(int, fight_type) // a LegionFightType
    JSON_LIST(LegionWarBossCost, boss_cost)
    JSON_KEY(LegionWarBuff, buff)
};

struct LegionWarNotification : JsonObject {
    JSON_KEY(bool, on_going)
    JSON_KEY(std::string, desc)
    JSON_LIST(LegionWarLegions, legions)
    JSON_KEY(LegionWarSelfInfo, self)
};

} // namespace qelvo
