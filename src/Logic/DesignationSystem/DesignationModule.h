#pragma once

#include "Foundation/FinalClass.h"
#include "Foundation/IO/File/TabFile/TabFile.h"
#include "Logic/DesignationSystem/DesignationInfo.h"

#include <string>
#include <unordered_map>
#include <vector>

namespace qelvo {

/// The designations that exist, read once from their tables. An unknown id is logged and gives a record with
/// the default values: callers test its id.
class DesignationModule : private virtual FinalClass<DesignationModule, true> {
public:
    struct DesignationTabFile {
        TabFile designations, usageScenarios, conditions, specialEffects, series, npcKinds, characters;
    };

    /// Also loads the formula scripts. False, with what was read so far in place, for an empty table, a
    /// series without levels or a missing script.
    bool init(const DesignationTabFile& tables);

    const DesignationInfo& getDesignationInfo(int id) const;
    const DesignationUsageSceneInfo& getDesigUsageInfo(int id) const;
    const DesignationConditionInfo& getDesigConditionInfo(int id) const;
    const DesignationSpecialInfo& getDesigSpecialInfo(int id) const;
    const DesignationSeriesInfo& getDesigSeriesInfo(int series) const;
    const DesignationNpcKindInfo& getDesigNpcKindInfo(int id) const;
    const CharacterTypeGenderInfo& getCharacterTypeGenderInfo(int characterTypeId) const;

    /// In the order of the table.
    std::vector<DesignationInfo> getDesigInfosBySeriesTypeAndDesigType(
        int series, DesignationType type) const;

    std::string getDesigSeriesName(int series) const;
    /// `levelPoint` is the size of the level's experience bar; `nextLevel` is -1 on the last two levels.
    /// False below level 1; above the top level true, with the outputs untouched.
    bool getDesigSeriesNextLevelInfo(int series, int level, int exp, int& nextLevel, int& levelPoint) const;

    // Empty for values that have none.
    std::string getDesigFigureImagePath(DesignationGrade grade) const;
    std::string getDesigHighLightImagePath(DesignationGrade grade) const;
    std::string getDesigStateImagePathKey(DesignationState state) const;
    std::string getDesigConditionStateName(DesigConditionState state) const;
    std::string getScriptDefaultFuncName(DesigScriptFuncType type) const;

private:
    template<class Record> using ById = std::unordered_map<int, Record>;

    bool readDesignations(const TabFile& table);
    bool readSeries(const TabFile& table);

    std::vector<DesignationInfo> designations;
    ById<size_t> designationIndex;
    ById<DesignationUsageSceneInfo> usages;
    ById<DesignationConditionInfo> conditions;
    ById<DesignationSpecialInfo> specials;
    ById<DesignationSeriesInfo> seriesInfos;
    ById<DesignationNpcKindInfo> npcKinds;
    ById<CharacterTypeGenderInfo> genders;
    std::vector<std::string> conditionStateNames;
};

} // namespace qelvo
