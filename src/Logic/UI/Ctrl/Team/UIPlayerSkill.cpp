/*
 * Two icons for skills. The first remembers an id and a level, draws them through show_skill and
 * uses the same pair for the tip of a held button. The second only hands its click to a handler.
 */
#include "Logic/UI/Ctrl/Team/UIPlayerSkill.h"

#include "Engine/Drawing/LabelTTF.h"
#include "Foundation/Calls.h"
#include "Logic/UI/Ctrl/Team/SkillTips.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Tips/Tips.h"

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
    show_skill(*sprSkillIcon, *lblLevel, *sprLevelBcg, skillId, level);
}

void UIPlayerSkill::registerCallBack(UIControlButton* button) {
    // The fields are read when the tip opens, so a later setSkillIdAndLevel needs no new
    // registration.
    explain_while_held(*button, [this] { show_skill_tip(skillId, level); });
}

UIIconSkill::UIIconSkill() {
    bindOptional("btnSkill", btnSkill);
    bind("sprIcon", sprIcon);
    bind("lblInfo", lblInfo);
    on("onClickBtnSkill", [this] { call_copy(onClickSkill, this); });
}

} // namespace qelvo
