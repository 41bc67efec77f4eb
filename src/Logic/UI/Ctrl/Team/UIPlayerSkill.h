#pragma once

#include "Logic/UI/UIWndBase.h"

namespace qelvo {

/// A character skill of any player: icon and level, and its tip for as long as a finger is on it.
class UIPlayerSkill : public UIWndBase {
public:
    UIPlayerSkill();

    /// An unknown skill leaves the slot blank.
    void setSkillIdAndLevel(int newSkillId, int newLevel);
    void resetSkill() { setSkillIdAndLevel(nothing, nothing); }
    /// Lets another button show the tip too. The slot must live as long as the button is in use.
    void registerCallBack(UIControlButton* button);

    void onLoaded() override;

private:
    static constexpr int nothing = -16777215;

    engine::Sprite* sprSkillIcon = nullptr;
    engine::Sprite* sprLevelBcg = nullptr;
    engine::LabelTTF* lblLevel = nullptr;
    UIControlButton* btnSkillBcg = nullptr;

    int skillId = nothing;
    int level = nothing;
};

/// A skill's icon as a button. Its holder fills picture and text.
class UIIconSkill : public UIWndBase {
public:
    UIIconSkill();

    void setOnClickSkill(std::function<void(UIIconSkill*)> handler) { onClickSkill = std::move(handler); }
    engine::Sprite* getSprIcon() const { return sprIcon; }
    engine::LabelTTF* getLblInfo() const { return lblInfo; }

private:
    void onReset() override { onClickSkill = nullptr; }

    UIControlButton* btnSkill = nullptr;
    engine::Sprite* sprIcon = nullptr;
    engine::LabelTTF* lblInfo = nullptr;

    std::function<void(UIIconSkill*)> onClickSkill;
};

} // namespace qelvo
