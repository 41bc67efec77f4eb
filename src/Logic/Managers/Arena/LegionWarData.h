#pragma once

#include "Core/Protocols/Messages/Arena/LegionWar.h"
#include "Engine/Base/Geometry.h"

#include <string>
#include <vector>

namespace qelvo {

/// A legion and its territory: one row of the legion table.
struct LegionInfo {
    int legionId = -1;
    std::string name;
    // In millionths of a degree.
    long long latitude = -1, longitude = -1;
    long long radiusLatitude = 0; // of the territory's edge, due north or south of its centre
    // On the star diagram.
    int screenRadius = 0;
    engine::Point screenPosition;

    int mapId = 0; // where its members fight
};

struct LegionBuff {
    int buffType = -1; // as those of missions, from 1; -1 is none
    int value = 0;     // percent
};

/// One of a legion's best players.
struct PlayerInfo {
    int rank = 0; // from 1
    std::string name;
    int score = -1;
};

/// One side of a war.
struct LegionWarDetail {
    int legionId = 0;
    int rank = 0;
    int score = 0;
    LegionBuff buff;

    long long leaderPlayerId = -1; // -1 while a deputy stands in
    std::string leaderName, leaderAvatar;
    int leaderTitleId = 0, leaderGender = 0, leaderScore = 0;

    std::vector<PlayerInfo> rankList;
};

/// The player's own part in the war.
using LegionWarSelf = LegionWarSelfInfo;
using BossCost = LegionWarBossCost;

/// A legion's standing among all legions.
struct LegionRank {
    std::string name;
    int win = 0, lose = 0;
    int fight = 0;
};

/// Rank 0 is the award for winning the war.
using LegionWarAward = ResponseLegionWarRankAward;
using LegionWarDesigExp = ResponseDesig;
using LegionWarAwardPet = ResponseLegionAwardPet;
using LegionWarFightAward = ResponseLegionWarFightReward;

} // namespace qelvo
