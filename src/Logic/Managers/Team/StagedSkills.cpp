/*
 * Lets the player plan skill levels before anything is sent. The plan lies in `staged`, as target
 * levels above the learned ones, and every question about a level looks there first and then at
 * CharacterSkillManager. Raising builds a trial with all missing prerequisites, checks it against
 * the given means and only then copies it into the plan, so a refusal leaves the plan untouched.
 * Lowering goes one level at a time and never below what is learned. changedIds gathers the skills
 * that were raised until somebody takes them.
 */
#include "Logic/Managers/Team/StagedSkills.h"

#include "Foundation/Calls.h"
#include "Foundation/Values.h"
#include "Logic/Managers/Team/CharacterSkillManager.h"
#include "Logic/Shortcuts.h"

#include <algorithm>
#include <utility>

namespace qelvo {

namespace {

// Sets the level rather than adding to it, and keeps one entry for each skill; the sums over the
// list depend on that.
void set_level(std::vector<SkillInfo>& list, int skillId, int level) {
    if (SkillInfo* found = find_by(list, skillId, &SkillInfo::skillId))
        found->level = level;
    else
        list.push_back({skillId, level});
}

} // namespace

int StagedSkills::getLevel(int skillId) const {
    if (const SkillInfo* entry = find_by(staged, skillId, &SkillInfo::skillId))
        return entry->level;
    const CharacterSkill* skill = skills.findSkill(skillId);
    return skill ? skill->getLevel() : 0;
}

// The trial goes before the plan, and the plan before what is learned. So a prerequisite shared by
// two skills is not raised a second time when the trial has already brought it far enough.
int StagedSkills::getLevel(int skillId, const Trial& trial) const {
    const SkillInfo* tried = find_by(trial.levels, skillId, &SkillInfo::skillId);
    return tried ? tried->level : getLevel(skillId);
}

int StagedSkills::getCoins() const {
    int sum = 0;
    for (const SkillInfo& entry : staged) {
        // May be dereferenced without a check, because upgradeSkill stages only skills that it has
        // found. The price runs from the learned to the staged level: learned 2 and staged 4 costs
        // the third and fourth level.
        const CharacterSkill& skill = *skills.findSkill(entry.skillId);
        sum += skill.getLearnSkillCostCoin(skill.getLevel(), entry.level);
    }
    return sum;
}

int StagedSkills::getSP() const {
    int sum = 0;
    for (const SkillInfo& entry : staged) {
        const CharacterSkill& skill = *skills.findSkill(entry.skillId);
        sum += skill.getLearnSkillCostSp(skill.getLevel(), entry.level);
    }
    return sum;
}

/// Learned and staged.
int StagedSkills::getSeriesSP(int series) const {
    int sum = skills.getInputSP(series);
    for (const SkillInfo& entry : staged)
        if (const CharacterSkill& skill = *skills.findSkill(entry.skillId); skill.getType()->series == series)
            sum += skill.getLearnSkillCostSp(skill.getLevel(), entry.level);
    return sum;
}

void StagedSkills::clear() {
    staged.clear();
    changedIds.clear();
}

// Raising

bool StagedSkills::upgradeSkill(int skillId, int step, const Means& means) {
    const CharacterSkill* skill = skills.findSkill(skillId);
    if (!skill)
        return false;
    // Cut to what is left up to the maximum: at level 8 of 10, a step of 5 becomes 2. At the
    // maximum it becomes 0, and the call fails without a message.
    step = std::min(step, skill->getType()->max_level - getLevel(skill->getId()));
    if (step < 1)
        return false;

    Trial trial;
    // Shortages are explained only for a single step, counted after the cut; larger steps fail
    // them quietly. Refusals about prerequisites are shown in either case.
    if (!tryLearnSkill(*skill, step, trial) || !checkLearnSkillCondition(*skill, trial, means, step == 1))
        return false;

    for (const SkillInfo& raised : trial.levels) {
        set_level(staged, raised.skillId, raised.level);
        if (!contains(changedIds, raised.skillId))
            changedIds.push_back(raised.skillId);
    }
    return true;
}

std::vector<int> StagedSkills::takeChangedIds() {
    std::ranges::sort(changedIds);
    // Hands the list over and leaves an empty one, so the next call tells only of later changes.
    return std::exchange(changedIds, {});
}

// Raises the prerequisites first, each by as much as it lacks, and adds up levels and prices in
// the trial. After a failure the trial is half filled and must be thrown away.
bool StagedSkills::tryLearnSkill(const CharacterSkill& skill, int step, Trial& trial) const {
    const CharacterSkillType& type = *skill.getType();

    // Holds the skills from the requested one down to this one. Each is taken off when its
    // prerequisites are done, so another branch may still come to it.
    trial.path.push_back(type.skill_id);
    for (size_t k = 0; k < type.rely_skills_id.size(); ++k) {
        const CharacterSkill* needed = skills.findSkill(type.rely_skills_id[k]);
        if (!needed) {
            refuse(text("SKILL_RELY_SKILL_NOT_EXIST"));
            return false;
        }
        // The table may lead round in a circle.
        if (contains(trial.path, needed->getId()))
            continue;
        // Needed at 3 and at 1 in the trial gives 2 steps; 0 or less means that it is met.
        const int missing = type.rely_skills_level[k] - getLevel(needed->getId(), trial);
        if (missing > 0 && !tryLearnSkill(*needed, missing, trial))
            return false;
    }
    trial.path.pop_back();

    const int from = getLevel(type.skill_id, trial);
    if (step > type.max_level - from) {
        // A skill's own step was cut to fit, so this is a prerequisite that can't get as far as it is needed.
        refuse(text("SKILL_RELY_SKILL_LEVEL_LOW", type.name));
        return false;
    }
    set_level(trial.levels, type.skill_id, from + step);
    // Prices start at the trial's own level, so a skill raised to 2 and later to 3 pays for no
    // level twice. Points and coins add up, while of the character levels only the highest counts.
    trial.coins += skill.getLearnSkillCostCoin(from, from + step);
    trial.sp += skill.getLearnSkillCostSp(from, from + step);
    trial.characterLevel = std::max(trial.characterLevel, type.character_level);
    return true;
}

bool StagedSkills::checkLearnSkillCondition(
    const CharacterSkill& skill, const Trial& trial, const Means& means, bool messages) const {
    const auto fail = [&](const char* key, int needed, bool cannotPay) {
        if (messages)
            refuse(text(key, needed), cannotPay);
        return false;
    };

    // The plan and the trial must be paid together: with 10 points, 6 planned and 5 on trial, the
    // raise fails. The message names just the 5.
    if (means.skillPoints < getSP() + trial.sp)
        return fail("SKILL_NO_ENOUGH_SP", trial.sp, true);
    if (means.coins < 0LL + getCoins() + trial.coins)
        return fail("SKILL_NO_ENOUGH_COIN", trial.coins, true);
    if (means.characterLevel < trial.characterLevel)
        return fail("SKILL_CHARACTER_LEVEL_LEARN", trial.characterLevel, false);
    return checkSeriesLimit(skill, true, messages);
}

bool StagedSkills::checkSeriesLimit(const CharacterSkill& skill, bool raise, bool messages) const {
    const CharacterSkillType& type = *skill.getType();

    // The staged skill that asks most of the series. Its own points don't count toward that.
    const CharacterSkill* demanding = nullptr;
    int threshold = 0, ownSP = 0;
    for (const SkillInfo& entry : staged) {
        const CharacterSkill* other = skills.findSkill(entry.skillId);
        // Starting from 0, this passes over skills that ask nothing of the series; among equals
        // the first one stays.
        if (other->getType()->series != type.series || other->getType()->series_sp_input <= threshold)
            continue;
        demanding = other;
        threshold = other->getType()->series_sp_input;
        ownSP = other->getLearnSkillCostSp(0, entry.level);
    }

    const SkillInfo* listed = find_by(staged, type.skill_id, &SkillInfo::skillId);
    // A skill that is not staged yet is judged itself, even if a staged one asks for more.
    if (!listed) {
        demanding = &skill;
        if (type.series_sp_input > threshold) {
            threshold = type.series_sp_input;
            ownSP = 0;
        }
    }
    if (threshold == 0)
        return true;

    const int available = getSeriesSP(type.series) - ownSP;
    // Raising adds points, so it can only fail for the skill that is being judged. Lowering takes
    // points from another skill's threshold: with 20 needed, 25 in the series and 4 of them its
    // own, 21 count; giving up a level worth 2 leaves 19 and is refused.
    const bool allowed =
        raise ? demanding != &skill || available >= threshold
              : demanding == &skill ||
                    available - skill.getLearnSkillCostSp(listed->level - 1, listed->level) >= threshold;
    if (!allowed && messages)
        refuse(text("SKILL_NO_ENOUGH_SERIES_SP", threshold));
    return allowed;
}

void StagedSkills::refuse(const std::string& message, bool cannotPay) const {
    call_copy(onRefused, Refusal{cut_utf8(message, 63), cannotPay});
}

// Lowering

bool StagedSkills::isCanDegradeSkill(int skillId) const {
    const CharacterSkill* skill = skills.findSkill(skillId);
    const int level = getLevel(skillId);
    // Only staged levels can be taken back, so from here on the skill has an entry in the plan,
    // which checkSeriesLimit needs when lowering.
    if (!skill || level <= skill->getLevel())
        return false;

    // Only those who need exactly the present level would lose their footing: going from 3 to 2
    // still serves whoever needs 2.
    const auto* dependents = find_in(skill->relyBackSkills, level);
    if (dependents && std::ranges::any_of(*dependents, [this](int id) { return getLevel(id) >= 1; }))
        return false;
    return checkSeriesLimit(*skill, false, false);
}

bool StagedSkills::degradeSkill(int skillId) {
    if (!isCanDegradeSkill(skillId))
        return false;

    const auto entry = std::ranges::find(staged, skillId, &SkillInfo::skillId);
    // Back at the learned level the entry goes, so the plan holds only real raises.
    if (--entry->level <= skills.findSkill(skillId)->getLevel())
        staged.erase(entry);
    return true;
}

} // namespace qelvo
