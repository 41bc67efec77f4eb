#pragma once

#include "Engine/Base/Geometry.h"
#include "Logic/Task/TaskState.h"

#include <string>
#include <vector>

/// What the MissionManager hands to those who show missions.
namespace qelvo {

/// A table may hold other numbers, which get no rules of their own.
enum class MissionType : int { none, common, activity, endless, ticket };

/// Each area has a chapter for each difficulty: its id is the area's plus 0, 100 or 200.
enum class MissionDifficulty : int { normal, medium, hard };

/// One section, as the chapter map and its card show it.
struct MissionSummary {
    int chapterId = 0;
    int sectionId = 0;
    MissionType missionType = MissionType::none;
    std::string nameImage, smallNameImage;
    engine::Point position; // on the chapter map
    engine::Point offset;   // of the area that takes taps, from the name
    engine::Size areaSize;
    std::string description, tips;
    int vpCost = 0;
    int achievedStars = 0;
    bool isOpen = false;
    bool canUseBuff = false;
    HintState hintState = HintState::none; // of the tasks; whoever shows it fills this into a copy
};

/// The "loot_type" of the reward table, as far as missions show it.
enum class MissionLoot : int { none = 0, pet = 1, coin = 2, diamond = 3, vip = 4, desigExp = 8 };

/// What one of a mission's three stars asks for, and what it brings.
struct MissionStarCondition {
    std::string requirement;
    std::string willOpen; // names the missions that it opens
    std::string awardName;
    std::string awardIcon; // a pet's picture file, or the image key of title experience
    int star = 0;
    MissionLoot lootType = MissionLoot::none;
    int lootCount = 0;
    int petStarLevel = 0;
    bool achieved = false;
};

/// One enemy of a mission.
struct MissionPreviewData {
    int wave = 0; // from 1
    int slot = 0; // 0 to 5
    int typeId = 0;
    std::string portrait;
    int level = 0;
    int starLevel = 0;
    std::string name;
};

struct MissionMapInfo {
    int mapId = 0;
    bool mapMask = false;
};

enum class MissionBuffType : int { characterExp = 1, coin, petDrop, petAbility };

/// A bonus of `value` percent for the next `count` missions.
struct MissionBuff {
    MissionBuffType type = {};
    int value = 0;
    int count = 0;
    std::string text;
};

/// The pet that stands for the awards of the endless mission.
struct EndlessMissionAwardInfo {
    std::string name, icon;
};

struct EndlessMissionAwardPet {
    int typeId = 0;
    int count = 0;
    int level = 0;
};

/// What clearing floor number `count` brings.
struct EndlessMissionAward {
    int count = 0;
    int coin = 0;
    int diamond = 0;
    std::vector<EndlessMissionAwardPet> pets;
};

/// How sweeps are sold at one VIP level.
struct BuySweepTimesTableRow {
    int vip = 0;
    int buyTime = 0;        // purchases allowed
    int num = 0;            // sweeps that one gives
    std::vector<int> spend; // diamonds for the first, the second …
};

} // namespace qelvo
