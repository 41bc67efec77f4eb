#pragma once

#include "Core/Skill/SkillInfo.h"

#include <functional>
#include <string>
#include <vector>

namespace qelvo {

class CharacterSkill;
class CharacterSkillManager;

/// Skill levels that the player is about to learn: raised and lowered by the rules that the server will
/// check, before anything is sent. A refused step changes nothing.
class StagedSkills {
public:
    /// What the player has to learn with.
    struct Means {
        int skillPoints = 0;
        long long coins = 0;
        int characterLevel = 0;
    };

    struct Refusal {
        std::string message;
        bool cannotPay = false; // for lack of skill points or coins
    };

    explicit StagedSkills(const CharacterSkillManager& skills) : skills(skills) {}

    /// Hears why a raise was refused, where the player should know.
    std::function<void(const Refusal&)> onRefused;

    /// The skills that stand above what is learned, in the order in which they were first raised.
    const std::vector<SkillInfo>& getList() const { return staged; }
    /// Staged, or else learned; 0 for an unknown skill.
    int getLevel(int skillId) const;
    // The price of all that is staged.
    int getCoins() const;
    int getSP() const;

    /// Raises a skill by `step` levels, or as many as it has left, and its prerequisites as far as it needs
    /// them. Only single steps give a reason for a refusal: larger ones are tried on the off chance.
    bool upgradeSkill(int skillId, int step, const Means& means);
    /// The skills that were raised since the last call, in ascending order.
    std::vector<int> takeChangedIds();

    /// It stands above what is learned, and nothing that is staged needs this level.
    bool isCanDegradeSkill(int skillId) const;
    bool degradeSkill(int skillId);

    void clear();

private:
    /// What one raise would take, with all its prerequisites.
    struct Trial {
        std::vector<SkillInfo> levels; // prerequisites stand before what needs them
        int coins = 0;
        int sp = 0;
        int characterLevel = 0;
        std::vector<int> path; // the skills whose prerequisites are being looked at
    };

    bool tryLearnSkill(const CharacterSkill& skill, int step, Trial& trial) const;
    int getLevel(int skillId, const Trial& trial) const;
    bool checkLearnSkillCondition(
        const CharacterSkill& skill, const Trial& trial, const Means& means, bool messages) const;
    /// Whether the rest of the series holds the skill points that its most demanding skill asks for.
    bool checkSeriesLimit(const CharacterSkill& skill, bool raise, bool messages) const;
    int getSeriesSP(int series) const;
    void refuse(const std::string& message, bool cannotPay = false) const;

    const CharacterSkillManager& skills;
    std::vector<SkillInfo> staged;
    std::vector<int> changedIds;
};

} // namespace qelvo
