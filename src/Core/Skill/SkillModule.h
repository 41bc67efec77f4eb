#pragma once

#include "Core/Skill/ActiveSkill.h"
#include "Foundation/FinalClass.h"
#include "Foundation/IO/File/TabFile/TabFile.h"

#include <memory>
#include <unordered_map>
#include <vector>

namespace qelvo {

/// The skills of pets. Records stay where they are once read.
class SkillModule : private virtual FinalClass<SkillModule, true> {
public:
    /// The opened tables, each named like its file.
    struct SkillSettings {
        TabFile active_skill_represents, skills, character_fight;
    };
    bool init(const SkillSettings& tables);

    /// Null for an unknown id.
    std::shared_ptr<ActiveSkill> createActiveSkill(int id, int level) const;
    const ActiveSkillType* getActiveSkillType(int id) const;
    const SkillRepresent* getSkillRepresent(int id) const;
    /// What a character of this level makes of the fight points of skills.
    float getSkillFightPointRatio(int level) const;

private:
    struct SkillFightPointRatio {
        int level = -1; // the highest that it holds for
        float ratio = 0;
    };

    std::unordered_map<int, SkillRepresent> represents;
    std::unordered_map<int, ActiveSkillType> types;
    std::vector<SkillFightPointRatio> ratios;
};

} // namespace qelvo
