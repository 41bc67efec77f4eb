/*
 * Shows one series of skills as a tree and draws the way to a selected skill. updateSkillTree
 * fills and places the nodes, which must happen before lines are laid between them. A tap runs
 * through select, which moves the check mark and then follows the prerequisites down with
 * showRelyLines. The delays in branchDelays are shared by that whole walk, so the lines of a
 * branch appear one after the other. Other gestures are passed on as the tree's own events.
 */
#include "Logic/UI/Ctrl/Team/UISkillTree.h"

#include "Engine/Drawing/LabelTTF.h"
#include "Foundation/Values.h"
#include "Logic/Managers/Team/CharacterSkillManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Colors.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/Team/UISkillRelyLine.h"
#include "Logic/UI/Motion/Effects.h"

#include <algorithm>

namespace qelvo {

namespace {

constexpr engine::Color3 learnedColor = colors::white, unlearnedColor = colors::grey;
// Slightly more than the 0.45 seconds in which a line grows and settles, so each one is finished
// before the next in its branch starts.
constexpr float secondsPerLine = 0.5f;

struct SeriesLook {
    const char *title, *background;
};
constexpr SeriesLook seriesLooks[] = {{"SKILL_ATTACK_SERIES", "ATTACK_SKILL"},
    {"SKILL_ASSIST_SERIES", "ASSISTANT_SKILL"}, {"SKILL_CALL_SERIES", "SUMMON_SKILL"}};

} // namespace

UISkillTree::UISkillTree() {
    bind("skillNode%d", nodes);
    bind("skillRelyLine%d", relyLines);
    bind("skillSeriesName", skillSeriesName);
    bind("sprBcg", sprBcg);
    on("onClickBtnTreeBcg", &UISkillTree::hideCurNodeButtons);
}

void UISkillTree::onLoaded() {
    for (int i = 0; i < nodeCount; ++i) {
        // Node ids count from 1: nodes[0] has id 1, and getSkillNode subtracts the 1 again.
        nodes[i]->setNodeID(i + 1);
        nodes[i]->setRelyLine(relyLines[i]);
        passOnEventsOf(*nodes[i]);
    }
}

void UISkillTree::passOnEventsOf(UISkillNode& node) {
    registerListenEvent(node.selectEvent, [this](UISkillNode* tapped) { select(tapped); });
    // Unchecking a node is what clears the lines. select and hideCurNodeButtons rely on this and
    // don't hide them themselves.
    registerListenEvent(node.checkEvent, [this](UISkillNode* checked, bool on) {
        checkEvent(checked, on);
        if (!on)
            hideAllRelyLines();
    });

    const auto passOn = [this](auto& from, auto& to) {
        // Captures the tree's own event by reference, not the parameter, so it stays valid after
        // passOn has returned.
        registerListenEvent(from, [&to](auto... arguments) { to(arguments...); });
    };
    passOn(node.equipEvent, equipEvent);
    passOn(node.addHoldEvent, addHoldEvent);
    passOn(node.subHoldEvent, subHoldEvent);
    passOn(node.dragMoveEvent, dragMoveEvent);
    passOn(node.dragEndEvent, dragEndEvent);
}

void UISkillTree::onEnter() {
    UIWndBase::onEnter();
    spin(sprBcg, 100);
}

// The skills

void UISkillTree::updateSkillTree() {
    // Also cancels waiting lines, which were laid for the nodes' former places.
    hideAllRelyLines();
    branchDelays = {};
    for (int i = 0; i < nodeCount; ++i)
        updateSkillNode(i);
    showSeries();
}

void UISkillTree::updateSkillNode(int index) {
    UISkillNode* node = getSkillNode(index + 1);
    std::shared_ptr<CharacterSkill> skill;
    if (!node || !client().characterSkillManager.getSkill(skill, seriesId, node->getNodeID()))
        return;
    const CharacterSkillType& type = *skill->getType();

    node->setSkillID(type.skill_id);
    load_picture(node->getSprSkillIcon(), type.icon_path);
    node->getSprSkillIcon()->setColor(skill->getLevel() >= 1 ? learnedColor : unlearnedColor);
    node->getLblLevel()->setScale(1); // the window may have closed as it pulsed
    node->getLblLevel()->setColor(levelColor);
    node->getLblLevel()->setString(text_format("%d/%d", skill->getLevel(), type.max_level));
    node->showEquipRing(false);

    node->setPosition(static_cast<float>(type.pos_x), static_cast<float>(type.pos_y));
    // The lines move with their node. They are laid relative to their parent, so this has to come
    // before a selection draws them.
    if (node->getRelyLine())
        node->getRelyLine()->setPosition(node->getPosition());
}

void UISkillTree::showSeries() {
    // Series 2 uses seriesLooks[1]. An unknown series clears the name and keeps the background.
    if (seriesId < 1 || seriesId > std::ssize(seriesLooks))
        return skillSeriesName->setString("");

    const SeriesLook& look = seriesLooks[seriesId - 1];
    skillSeriesName->setString(text(look.title));
    load_picture_key(sprBcg, look.background);
}

UISkillNode* UISkillTree::getSkillNode(int nodeId) const {
    return nodeId >= 1 && nodeId <= nodeCount ? nodes[nodeId - 1] : nullptr;
}

UISkillNode* UISkillTree::getSkillNodeBySkillID(int skillId) const {
    const auto found = std::ranges::find(nodes, skillId, &UISkillNode::getSkillID);
    return found == std::end(nodes) ? nullptr : *found;
}

// Selecting

void UISkillTree::select(UISkillNode* node) {
    // A second tap on the checked node fires no event. It only draws the lines again, provided
    // none of the node's own is still waiting.
    if (node == selected && node->isCheck()) {
        if (node->getRelyLine() && node->getRelyLine()->isHideAll())
            showRelyLines(node, 0);
        return;
    }

    // Has to come before the new lines are drawn, because unchecking the old node hides all lines
    // of the tree.
    if (selected && selected != node)
        selected->check(false);
    node->check(true);
    // Set before showRelyLines, which recognises the root of the walk by it, and before
    // selectEvent, so listeners meet the new selection. During checkEvent the old one is still in
    // place.
    selected = node;
    selectEvent(node);

    branchDelays = {};
    showRelyLines(node, 0);
}

void UISkillTree::hideCurNodeButtons() {
    // The node remains the selected one but is no longer checked, so tapping it again goes through
    // the full selection.
    if (selected && selected->isCheck())
        selected->check(false);
}

// Draws the lines into a node after those of its prerequisites. If A needs B and D, and B needs C,
// then C to B starts at 0 seconds and B to A at 0.5, while D to A, on a branch of its own, starts
// at 0. The path is copied for each call and holds only the nodes from the root down to here, so a
// skill reached by two ways is followed twice and only a real circle is cut.
void UISkillTree::showRelyLines(UISkillNode* node, int branch, std::vector<const UISkillNode*> path) {
    const CharacterSkill* skill = client().characterSkillManager.findSkill(node->getSkillID());
    if (!skill || branch >= UISkillRelyLine::lineCount)
        return;
    const std::vector<int>& neededIds = skill->getType()->rely_skills_id;
    const int count = static_cast<int>(neededIds.size());
    UISkillRelyLine* lines = node->getRelyLine();
    path.push_back(node);

    for (int k = 0; k < count; ++k) {
        UISkillNode* needed = getSkillNodeBySkillID(neededIds[static_cast<size_t>(k)]);
        if (!needed || contains(path, needed)) // the table may lead round in a circle
            continue;
        // Each prerequisite of the selected node opens a branch. Deeper nodes keep the branch they
        // were reached by, so their lines share one delay.
        if (node == selected)
            branch = k;
        // Guards the index into branchDelays when the selected node has more than three
        // prerequisites.
        if (branch >= UISkillRelyLine::lineCount)
            break;

        // Deepest first, so that a branch grows toward the selected node.
        showRelyLines(needed, branch, path);
        if (lines) {
            float& delay = branchDelays[static_cast<size_t>(branch)];
            // k picks the line at this node, branch picks the delay. The line starts at the
            // prerequisite, so it grows toward the node that needs it.
            lines->updateRelyLine(k, needed->getPosition(), node->getPosition(), delay);
            delay += secondsPerLine;
        }
    }

    for (int unused = count; lines && unused < UISkillRelyLine::lineCount; ++unused)
        lines->showRelyLine(unused, false);
}

void UISkillTree::hideAllRelyLines() {
    for (UISkillRelyLine* lines : relyLines)
        lines->hideAllRelyLines();
}

} // namespace qelvo
