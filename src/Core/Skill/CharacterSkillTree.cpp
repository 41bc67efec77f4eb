/*
 * Keeps skills by series and then by node, with a count of points per series. A series has to be
 * registered with addSkillTree before skills or points can go into it. Calls on the set look up
 * the tree and hand the work to it. Points and levels are separate here: adding points raises no
 * skill's level.
 */
#include "Core/Skill/CharacterSkillTree.h"

#include "Core/Skill/CharacterSkill.h"
#include "Foundation/Values.h"

namespace qelvo {

void CharacterSkillTree::addSkill(const CharacterSkillType* type) {
    // The first skill at a node stays; a later one with the same `node_id` is dropped.
    if (!type || skills.contains(type->node_id))
        return;
    auto skill = std::make_shared<CharacterSkill>();
    skill->setType(type);
    skill->setLevel(0);
    skills.emplace(type->node_id, std::move(skill));
}

bool CharacterSkillTree::getSkill(std::shared_ptr<CharacterSkill>& skill, int nodeId) const {
    return copy_from(skills, nodeId, skill);
}

void CharacterSkillTree::resetSkillTree() {
    // The points are not handed back, so whoever refunds them has to read getInputSP first. The
    // skill objects stay, so pointers given out by getSkill see level 0 too.
    inputSP = 0;
    for (const auto& [node, skill] : skills)
        skill->setLevel(0);
}

void CharacterSkillTreeSet::addSkillTree(int seriesId) {
    if (!trees.contains(seriesId))
        trees.emplace(seriesId, std::make_shared<CharacterSkillTree>(seriesId));
}

void CharacterSkillTreeSet::addSkill(const CharacterSkillType* type) {
    std::shared_ptr<CharacterSkillTree> tree;
    // Without a tree for its series the skill is dropped without notice.
    if (type && getSkillTree(tree, type->series))
        tree->addSkill(type);
}

bool CharacterSkillTreeSet::getSkillTree(std::shared_ptr<CharacterSkillTree>& tree, int seriesId) const {
    return copy_from(trees, seriesId, tree);
}

bool CharacterSkillTreeSet::getSkill(std::shared_ptr<CharacterSkill>& skill, int seriesId, int nodeId) const {
    std::shared_ptr<CharacterSkillTree> tree;
    return getSkillTree(tree, seriesId) && tree->getSkill(skill, nodeId);
}

bool CharacterSkillTreeSet::addInputSP(int points, int seriesId) {
    std::shared_ptr<CharacterSkillTree> tree;
    if (!getSkillTree(tree, seriesId))
        return false;
    tree->addInputSP(points);
    return true;
}

int CharacterSkillTreeSet::getInputSP(int seriesId) const {
    std::shared_ptr<CharacterSkillTree> tree;
    return getSkillTree(tree, seriesId) ? tree->getInputSP() : 0;
}

int CharacterSkillTreeSet::getTotalInputSP() const {
    int sum = 0;
    for (const auto& [series, tree] : trees)
        sum += tree->getInputSP();
    return sum;
}

void CharacterSkillTreeSet::resetAllSkillTrees() {
    for (const auto& [series, tree] : trees)
        tree->resetSkillTree();
}

} // namespace qelvo
