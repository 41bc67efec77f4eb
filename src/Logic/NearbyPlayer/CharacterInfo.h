#pragma once

#include "Core/Map/LocationCoordinate.h"
#include "Core/Skill/SkillInfo.h"

#include <string>
#include <vector>

namespace qelvo {

/// How another player stands to the player of this device.
enum class SuperiorSubordinateRelationship {
    conqueredByOther = 0,
    free = 1,
    superior = 2,    // has conquered the player
    subordinate = 3, // the player has conquered them
};

/// A player as the map and the lists show one.
struct CharacterAvatarInfo {
    long long playerId = 0;
    int typeId = 0; // of the character's figure
    long long powerRank = 1;
    int fightPoint = 0;
    int gender = 1;
    int titleId = 1;
    LocationCoordinate location;
    std::string avatar;
    SuperiorSubordinateRelationship relationship = SuperiorSubordinateRelationship::conqueredByOther;
};

/// A player as the detail windows show one.
struct CharacterInfo : CharacterAvatarInfo {
    bool isOther = true; // false for the player of this device
    std::string playerName;
    int evolveLevel = 1;
    int level = 1;
    int xp = 0;
    int power = 0;
    int expModelId = 0;
    int conquerorFight = 0;
    std::string hdAvatar;
    long long conquerorId = 0;
    int powerCredit = 0;
    int maleSubordinateNum = 0;
    int femaleSubordinateNum = 0;
    std::vector<SkillInfo> armedSkills;
};

} // namespace qelvo
