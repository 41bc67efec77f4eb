#pragma once

#include "Core/Protocols/Messages/Arena/WorldBoss.h"

#include <string>

/// What the server tells about the world boss is kept as it comes. These are the game's names for it.
namespace qelvo {

using WorldBossSeting = ResponseWorldBossSeting;
using BossInfo = ResponseBossInfo;
using BossTeamMember = ResponseBossTeamMember;
using RewardDesigExps = ResponseRewardDesigExp;
using RewardPets = ResponseRewardPets;
using buyFightSpend = ResponseBuyFightSpend;
using diamondRefreshSpend = ResponseDiamondRefreshSpend;

using WorldBossConqueror = ResponseWorldBossConqueror;
using ConquerorPet = ResponseWorldBossConquerorTeamMember;
using WorldBossHelpPlayer = ResponseWorldBossPlayer;
using HelpPlayerInfo = ResponseWorldBossPlayerInfo;
using HelpPlayerPet = ResponseWorldBossPlayerTeamMember;

using WorldBossEasyChangeData = ResponseEasyChangeData;
using EasyChangedataBossList = ResponseEasyChangeDataBossList;
using worldBossRankPlayerList = ResponseWorldBossRankPlayerList;
using RankRewardInfo = ResponseRankRewardInfo;

/// In the image table. Every series of titles but the first, adventure, shows as athletics.
inline const char* title_exp_icon(const RewardDesigExps& exp) {
    return exp.get_series_id() == 1 ? "DESIG_EXP_PVE" : "DESIG_EXP_PVP";
}

/// One entry of a boss's reward, ready to be shown.
struct StarReward {
    std::string icon; // a key of the image table; for a pet, a file
    std::string text;
    std::string name = {}; // the pet's; empty for all else
};

/// A member of the team that faces the boss.
struct FightTeam {
    enum Source { own = 1, conqueror = 2, helper = 3 };

    long long playerId = -1; // its owner
    long long petId = -1;
    int source = own;
    int typeId = 0;
    int level = 0;
    int pos = -1;  // 0 to 2; the manager gives it
    int spend = 0; // the rent, in coins

    // Where in the team window's list it was picked.
    int cellIndex = -1;
    int indexInCell = -1;
};

} // namespace qelvo
