#pragma once

#include "Core/Protocols/Messages/Team/CharacterSkills.h"
#include "Core/Skill/CharacterSkill.h"
#include "Core/Skill/CharacterSkillTree.h"
#include "Core/Skill/SkillInfo.h"
#include "Foundation/Alive.h"
#include "Foundation/Event.h"
#include "Foundation/FinalClass.h"
#include "Foundation/IO/File/TabFile/TabFile.h"

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace qelvo {

/// The skills of the player's character: what there is to learn, what has been learned, and what is equipped
/// in the grooves for fights. Requests change nothing until the server has agreed.
class CharacterSkillManager : private virtual FinalClass<CharacterSkillManager, true> {
public:
    /// Series and the nodes in each count from 1.
    static constexpr int seriesCount = 3, nodeCount = 11, mostGrooves = 4;
    /// Nobody learns it: it grows with all skill points spent, and strengthens the team.
    static constexpr int contractSkill = 4;

    struct CharacterSkillSettings {
        TabFile tree, positions;
    };

    /// After each reply to learning, with whether the server agreed; true after a reset.
    Event<bool> skillsUpdatedEvent;
    /// What is equipped may have changed, or the number of open grooves.
    Event<> groovesUpdatedEvent;
    Event<> skillTreesResetEvent;

    /// False when the script with the skills' formulas can't be loaded; the tables count all the same.
    bool init(const CharacterSkillSettings& tables);

    /// False, with `skill` unchanged, when there is none. Skills that aren't learned have level 0.
    bool getSkill(std::shared_ptr<CharacterSkill>& skill, int skillId) const;
    bool getSkill(std::shared_ptr<CharacterSkill>& skill, int seriesId, int nodeId) const;
    /// Null when there is none. Skills live as long as the game.
    CharacterSkill* findSkill(int skillId) const;
    bool isLearned(int skillId) const;
    bool isPutOn(int skillId) const;

    /// Skill points put into one series, and into all.
    int getInputSP(int seriesId) const { return trees.getInputSP(seriesId); }
    int getTotalInputSP() const { return trees.getTotalInputSP(); }
    /// Of the equipped skills and the contract.
    int getFightPoint() const;

    // What the server says.

    /// Every entry counts as paid for, even one that names the level that the skill has.
    void updateCharacterSkills(const std::vector<SkillJsonObject>& skills);
    /// Skill ids, one for each groove; 0 is an empty one.
    std::vector<int>& getEquipSkills() { return equipSkills; }
    /// Grooves that the list leaves out are empty.
    void setEquipSkills(std::vector<int> skillIds);
    /// How many grooves are open.
    int getGrooveNum() const { return grooveNum; }
    void setGrooveNum(int number) { grooveNum = number; }
    int getSpBoughtTimes() const { return spBoughtTimes; }
    void setSpBoughtTimes(int times) { spBoughtTimes = times; }
    std::vector<ResponseSpCostInfo>& getBuySpCostInfo() { return spCosts; }
    std::vector<ResponseSkillGrooveCostInfo>& getBuySkillGrooveCostInfo() { return grooveCosts; }

    // Requests. Refusals are shown as toasts.

    /// Levels are those that the skills are to have.
    void learnSkill(const std::vector<SkillInfo>& skills);
    void putOnSkill(const std::vector<int>& skillIds);
    void putOnSkill(int skillId);
    void putOffSkill(int skillId);
    /// Sends nothing when that would change nothing.
    void learnAndPutOnSkill(std::vector<SkillInfo> skills, const std::vector<int>& skillIds) {
        save(std::move(skills), skillIds, 0);
    }

    // These name the price and ask the player first.
    void resetSkillTrees();
    void buySkillGroove();
    void buySP();

private:
    void readCatalogue(const TabFile& table);
    void linkRelyBackSkills();
    void readPositions(const TabFile& table);
    void onSkillTreesReset();
    void onGroovesBought(int open);
    // After a lost reply only the next login would tell what came of it, but the purse does, too: all skill
    // points are back, or exactly the price of grooves is gone from the money that was there.
    void noticeReset(long long allPoints);
    void noticeGrooves(int open, long long money);
    void save(std::vector<SkillInfo> skills, const std::vector<int>& skillIds, int repeated);
    /// Replies leave out what the server has taught by an earlier request, also when that one's reply was
    /// lost.
    std::vector<SkillJsonObject> learnedUnheard(std::vector<SkillJsonObject> accepted) const;

    Alive latest; // request of learnAndPutOnSkill
    std::vector<SkillInfo> unanswered;
    CharacterSkillTreeSet trees;
    std::map<int, CharacterSkillType> catalogue; // by skill id; the trees point into it
    std::vector<ResponseSpCostInfo> spCosts;
    std::vector<ResponseSkillGrooveCostInfo> grooveCosts;
    std::vector<int> equipSkills = std::vector<int>(mostGrooves);
    int spBoughtTimes = 0;
    int grooveNum = 0;
};

} // namespace qelvo
