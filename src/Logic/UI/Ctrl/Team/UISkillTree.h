#pragma once

#include "Logic/UI/Ctrl/Team/UISkillNode.h"

#include <array>
#include <vector>

namespace qelvo {

/// One series of the character's skills. Selecting a node draws the lines from all that it needs.
class UISkillTree : public UIWndBase, public SkillNodeEvents {
public:
    static constexpr int nodeCount = 11;
    static constexpr engine::Color3 levelColor{246, 206, 47};

    UISkillTree();

    int getSeriesID() const { return seriesId; }
    /// Shows from the next `updateSkillTree` on.
    void setSeriesID(int id) { seriesId = id; }
    /// The selected node stays.
    void updateSkillTree();
    /// `index` counts from 0. A node for which the series has no skill stays as it is.
    void updateSkillNode(int index);

    /// Null for other node ids than 1 to 11.
    UISkillNode* getSkillNode(int nodeId) const;
    /// Null when no node shows the skill.
    UISkillNode* getSkillNodeBySkillID(int skillId) const;
    /// Unchecks the selected node.
    void hideCurNodeButtons();

    void onLoaded() override;
    void onEnter() override;

private:
    void onShow() override { updateSkillTree(); }

    void passOnEventsOf(UISkillNode& node);
    void select(UISkillNode* node);
    /// `path` holds the nodes that need this one, on the way from the selected one.
    void showRelyLines(UISkillNode* node, int branch, std::vector<const UISkillNode*> path = {});
    void hideAllRelyLines();
    void showSeries();

    UISkillNode* nodes[nodeCount] = {};
    UISkillRelyLine* relyLines[nodeCount] = {};
    engine::LabelTTF* skillSeriesName = nullptr;
    engine::Sprite* sprBcg = nullptr;

    int seriesId = 0;
    UISkillNode* selected = nullptr;
    std::array<float, 3> branchDelays{}; // seconds until the next line of each branch grows
};

} // namespace qelvo
