#pragma once

#include <map>
#include <memory>

namespace qelvo {

class CharacterSkill;
struct CharacterSkillType;

/// A series of skills, by their place in it, and the skill points put into them.
class CharacterSkillTree {
public:
    explicit CharacterSkillTree(int seriesId = 0) : seriesId(seriesId) {}

    int getSeriesID() const { return seriesId; }
    void setSeriesID(int id) { seriesId = id; }

    /// Adds the skill at level 0 unless its place is taken.
    void addSkill(const CharacterSkillType* type);
    /// False, with `skill` unchanged, for an empty place.
    bool getSkill(std::shared_ptr<CharacterSkill>& skill, int nodeId) const;
    int getSkillCount() const { return static_cast<int>(skills.size()); }

    void addInputSP(int points) { inputSP += points; }
    int getInputSP() const { return inputSP; }
    /// Everything is forgotten and no points are left in it.
    void resetSkillTree();

private:
    int seriesId;
    int inputSP = 0;
    std::map<int, std::shared_ptr<CharacterSkill>> skills;
};

/// All series of skills. Functions answer false or 0 for a series that isn't there.
class CharacterSkillTreeSet {
public:
    /// Adds an empty tree unless the series has one.
    void addSkillTree(int seriesId);
    /// Adds the skill to its series.
    void addSkill(const CharacterSkillType* type);
    bool getSkillTree(std::shared_ptr<CharacterSkillTree>& tree, int seriesId) const;
    bool getSkill(std::shared_ptr<CharacterSkill>& skill, int seriesId, int nodeId) const;

    bool addInputSP(int points, int seriesId);
    int getInputSP(int seriesId) const;
    int getTotalInputSP() const;
    void resetAllSkillTrees();

private:
    std::map<int, std::shared_ptr<CharacterSkillTree>> trees;
};

} // namespace qelvo
