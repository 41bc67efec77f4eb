#pragma once

#include <string>
#include <vector>

/// What the server tells about the world boss. Numbers are -1 until it has.
namespace qelvo {

struct RewardDesigExps {
    int seriesId = 0;
    int exp = 0;

    /// In the image table. Every series but the first, adventure, shows as athletics.
    const char* iconKey() const { return seriesId == 1 ? "DESIG_EXP_PVE" : "DESIG_EXP_PVP"; }
};

struct RewardPets {
    int typeId = 0;
    int level = 0;
    int count = 0;
};

struct BossTeamMember {
    int pos = 0; // in the fight, 0 to 5
    int typeId = 0;
    int level = 0;
};

struct BossInfo {
    int id = -1;
    int mapId = -1;
    int showImageId = -1; // the pet type that stands for the boss
    std::vector<BossTeamMember> enemies = {};
    std::string require = {}; // the condition, in words

    // The reward for beating it.
    int coin = -1, round = -1, diamond = -1, sp = 0;
    std::vector<RewardDesigExps> desigExp = {};
    int credit = 0;
    std::vector<RewardPets> pets = {};
    bool randomPet = false;
};

/// The price, in diamonds, of the purchase with this number. They count from 1.
struct buyFightSpend {
    int time = 0;
    int spend = 0;
};
using diamondRefreshSpend = buyFightSpend;

/// The rules of the event.
struct WorldBossSeting {
    std::string data_version;
    int longitude = 0, latitude = 0; // whole degrees
    int start_time = -1, end_time = -1;
    int icon_show_level = -1; // from this level on the star diagram shows the boss
    std::vector<BossInfo> bosses;
    int total_fight_num = -1;
    int total_conqueror_num = -1; // how often the conqueror helps
    int total_player_num = -1;    // how often each other helper does
    int total_buy_fight_num = -1; // purchases allowed
    int buy_fight_num = -1;       // fights that one purchase brings
    std::vector<buyFightSpend> buy_fight_num_spend;
    int player_refresh_num = -1;        // free changes of the helpers
    int total_diamond_refresh_num = -1; // paid ones
    std::vector<diamondRefreshSpend> diamond_refresh_spend;

    void reset() { *this = {}; }
};

/// A pet that another player lends.
struct HelpPlayerPet {
    int typeId = 0;
    int level = 0;
    long long petId = 0;
    int spend = 0; // the rent, in coins
};
/// These cost no rent.
using ConquerorPet = HelpPlayerPet;

struct WorldBossConqueror {
    long long playerId = -1; // -1 is nobody
    std::string name;
    std::vector<ConquerorPet> pets;
};

struct HelpPlayerInfo {
    long long playerId = -1;
    std::string name;
    int curPlayerNum = 0; // how often this player has helped
    std::vector<HelpPlayerPet> pets;
};

/// The players whose pets are for rent, and how often they have been changed.
struct WorldBossHelpPlayer {
    int curPlayerRefreshNum = -1;
    int curDiamondRefreshNum = -1;
    std::vector<HelpPlayerInfo> players;
};

struct EasyChangedataBossList {
    int id = 0;
    bool isMeet = false; // the player has got as far as this boss
    int roundNum = 0;
};

/// The counters that change with every fight.
struct WorldBossEasyChangeData {
    std::vector<EasyChangedataBossList> bosses;
    int totalFightNum = -1; // fights left
    int curConquerorNum = -1;
    int ranking = -1;
    int curBuyFightNum = -1;
};

/// One player of the ranking.
struct worldBossRankPlayerList {
    long long playerId = -1;
    std::string playerName;
    int characterTypeId = -1;
    int level = -1;
    std::string avatar;
    int gender = -1, titleId = -1;
    int ranking = -1, roundNum = -1, winNum = -1;
};

/// What one band of ranks gets.
struct RankRewardInfo {
    int ranking = -1;
    std::string desc;
    int coin = -1, diamond = -1, vp = -1;
    std::vector<RewardPets> pets;
    bool randomPet = false;
    std::vector<RewardDesigExps> desigExp;
};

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
