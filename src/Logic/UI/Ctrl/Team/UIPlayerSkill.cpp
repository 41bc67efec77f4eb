#include "Logic/UI/Ctrl/Team/UIPlayerSkill.h"

#include "Engine/Drawing/LabelTTF.h"
#include "Foundation/Calls.h"
#include "Logic/Managers/Team/CharacterSkillManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/Team/SkillTips.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/UISystem.h"

namespace qelvo {

UIPlayerSkill::UIPlayerSkill() {
    bind("sprSkillIcon", sprSkillIcon);
    bind("sprLevelBcg", sprLevelBcg);
    bind("lblLevel", lblLevel);
    bind("btnSkillBcg", btnSkillBcg);
}

void UIPlayerSkill::onLoaded() {
    resetSkill();
    registerCallBack(btnSkillBcg);
}

void UIPlayerSkill::setSkillIdAndLevel(int newSkillId, int newLevel) {
    skillId = newSkillId;
    level = newLevel;

    const CharacterSkill* skill = client().characterSkillManager.findSkill(skillId);
    const bool hasLevel = skill && skillId != CharacterSkillManager::contractSkill;
    sprSkillIcon->setVisible(skill != nullptr);
    lblLevel->setVisible(hasLevel);
    sprLevelBcg->setVisible(hasLevel);

    if (skill)
        load_picture(sprSkillIcon, skill->getType()->icon_path);
    if (hasLevel)
        lblLevel->setString(text_format("%d/%d", level, skill->getType()->max_level));
}

void UIPlayerSkill::registerCallBack(UIControlButton* button) {
    using engine::Control;
    button->addTarget(this, Control::touchDown | Control::touchUpInside | Control::touchUpOutside,
        [this](Control*, unsigned event) {
            if (event == Control::touchDown)
                show_skill_tip(skillId, level);
            else
                client().uiSystem.hideTips();
        });
}

UIIconSkill::UIIconSkill() {
    bindOptional("btnSkill", btnSkill);
    bind("sprIcon", sprIcon);
    bind("lblInfo", lblInfo);
    on("onClickBtnSkill", [this] { call_copy(onClickSkill, this); });
}

} // namespace qelvo
