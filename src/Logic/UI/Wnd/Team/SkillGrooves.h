#pragma once

#include "Engine/Base/Geometry.h"
#include "Foundation/Subscriptions.h"

#include <functional>
#include <span>
#include <vector>

namespace qelvo::engine {
class Node;
class Sprite;
} // namespace qelvo::engine

namespace qelvo {

class UISkillGroove;
class UISkillNode;
class UISkillTree;

/// The row of grooves in the skill window: equipping by button and by dragging, swapping, and taking out. It
/// stages an arrangement, which the window sends.
class SkillGrooves {
public:
    static constexpr int shown = 3; // of the four that a character can have

    /// The nodes must outlive it. `flyingIcon` carries skills from place to place.
    SkillGrooves(
        std::span<UISkillGroove* const, shown> grooves, UISkillTree& tree, engine::Sprite& flyingIcon);

    /// The player has tapped the groove that holds this skill.
    std::function<void(int skillId)> onSkillTapped;

    /// Drops what is staged and shows what the server knows.
    void refresh();
    /// A skill id for each of the character's grooves, 0 for an empty one.
    const std::vector<int>& getStaged() const { return staged; }
    bool holds(int skillId) const;
    /// None of the shown grooves holds a skill.
    bool isEmpty() const;

    /// Marks the tree's nodes whose skills are in the grooves.
    void showEquipRings() const;
    /// Selects the groove that holds the skill, and no other.
    void showSelection(int skillId) const;
    void hideSelection() const;
    /// Ends a flight, for a window that hides in the middle of one.
    void hideFlyingIcon() const;

private:
    void onClick(UISkillGroove& groove);
    void equip(UISkillNode* node);
    void putOffSkill(int index);

    void dragFromTree(UISkillNode* node, engine::Point world);
    void endDragFromTree(UISkillNode* node);
    void dragFromGroove(UISkillGroove& groove, engine::Point world);
    void endDragFromGroove(UISkillGroove& groove);
    void swap(UISkillGroove& source, UISkillGroove& target);

    std::span<UISkillGroove* const> opened() const;
    /// The first opened one there, or null.
    UISkillGroove* grooveAt(engine::Point world, const UISkillGroove* except = nullptr) const;
    int& skillIn(const UISkillGroove& groove);
    /// Shows the groove's staged skill, or that it has none.
    void showSkill(UISkillGroove& groove);
    void showEquipRing(int skillId, bool visible) const;
    /// Where a node stands, for the flying icon.
    engine::Point placeOf(const engine::Node& node) const;
    void carry(int skillId);
    /// The flying icon has reached the groove, which has held the skill since it set out.
    void land(UISkillGroove& groove);
    bool isCarried() const;
    void flyBackTo(UISkillGroove& groove);

    std::span<UISkillGroove* const, shown> grooves;
    UISkillTree& tree;
    engine::Sprite& flyingIcon;
    std::vector<int> staged;
    Subscriptions subscriptions;
};

} // namespace qelvo
