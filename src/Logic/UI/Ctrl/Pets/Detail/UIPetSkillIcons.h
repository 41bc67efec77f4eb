#pragma once

#include "Logic/UI/UIWndBase.h"

#include <memory>

namespace qelvo {

class Npc;
struct ActiveSkillType;
struct NpcType;

/// One skill of a pet. A tap shows its tip.
class UIPetSkillIcon : public UIWndBase {
public:
    UIPetSkillIcon();

    /// Looks 1 to 5 are those of skills that the pet has; 0 is locked. Note kinds 2 to 4 add a line to the
    /// tip that says when the skill comes.
    void setSkill(const ActiveSkillType* newSkill, int look, int newNoteKind);

private:
    void onBtnBcg() const;

    engine::Sprite* sprBcg = nullptr;
    engine::Sprite* sprSkill = nullptr;
    UIControlButton* btnBcg = nullptr;

    const ActiveSkillType* skill = nullptr;
    int noteKind = 0;
};

/// The skills that a pet has, its talent first; then, locked, those that its last form will add.
class UIPetSkillIcons : public UIWndBase {
public:
    UIPetSkillIcons();

    void setContent(const std::shared_ptr<Npc>& pet);

private:
    /// Fills the places from `count` on, as far as the type has skills, and gives the new count.
    int addSkills(const NpcType& type, int count, bool unlocked);
    void spread(int count);

    UIPetSkillIcon* icons[5] = {};
    engine::Node* nodeContent = nullptr;
};

} // namespace qelvo
