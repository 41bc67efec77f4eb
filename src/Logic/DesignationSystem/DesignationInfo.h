#pragma once

#include <string>
#include <vector>

/// The rows of the designation tables. A designation is a title that the player earns and wears.
namespace qelvo {

/// A series is a track of levels with its own experience.
enum DesignationSeriesType : int {
    DESIG_SERIES_NONE,
    DESIG_SERIES_PVE,
    DESIG_SERIES_PVP,
    DESIG_SERIES_ALL, // in filters
};

enum class DesignationType { defence, attack, control, call, luck, all };
enum class DesignationGrade { common, rare, epic };
enum class DesignationState { unknown = -1, notGained, gained, worn };
enum class DesigConditionState { notActive, active };
enum class DesigScriptFuncType { lifePercent, lifeNumber, fightPercent, fightNumber };

struct DesignationInfo {
    int id = -1;
    int seriesId = -1;
    std::string name;
    DesignationType type{-1};
    int firstFigureId = -1, secondFigureId = -1; // pet types, for male and for female characters
    DesignationGrade grade = DesignationGrade::common;
    int sortLevel = -1;
    int usageScenarioId = -1;
    std::vector<int> acquireConditionIds;
    std::vector<int> specialEffectIds;
    std::string baseFightFunc;
    bool useClientFunc = false; // it has script functions of its own for its base properties
    int npcKindId = -1;
    bool defaultHide = false; // not listed until it is gained
};

/// The fights in which a designation counts. Activities, rank titles and arenas are the server's business.
struct DesignationUsageSceneInfo {
    int id = -1;
    std::vector<int> activityIds;
    std::vector<int> fightTypes; // empty: all
    std::vector<int> powerTitleIds;
    std::vector<int> arenaIds;
    std::vector<int> normalMissionDifficulties; // from 1; empty: all
    std::string desc;
};

struct DesignationConditionInfo {
    int id = -1;
    std::string desc;
    int destProgress = -1;
};

struct DesignationSpecialInfo {
    int id = -1;
    std::string name;
    std::string desc;
    std::vector<int> unlockConditionIds;
    std::string effectFightFunc;
};

/// How far the player has come with a condition.
struct DesigConditionProgress {
    std::string text;
    int target = 0;
    int progress = 0;
};

/// A special effect as the player has it.
struct DesigSpecialProperty {
    std::string name;
    std::string desc;
    std::string stateText;
    DesigConditionState state = DesigConditionState::active;
    std::vector<DesigConditionProgress> conditions;
};

struct DesignationSeriesInfo {
    struct Level {
        int level = 0;
        int point = 0; // the experience that it takes
    };

    int id = 0;
    std::string name;
    std::string growthModelPath;
    std::vector<Level> levels;
};

/// The kinds of pets that a designation helps.
struct DesignationNpcKindInfo {
    int id = -1;
    std::string name;
    std::vector<std::string> kinds;
};

struct CharacterTypeGenderInfo {
    int id = -1; // the character's pet type
    int gender = -1;
};

} // namespace qelvo
