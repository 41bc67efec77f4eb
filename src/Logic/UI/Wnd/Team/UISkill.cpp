/*
 * Opens a skill window whose texts and study handler are supplied from outside. Pressing study
 * calls the handler and then hides the window. Hiding clears the handler, so it has to be set
 * again before the next opening. menuCover is on from show to hide, and the coin bar follows the
 * player's coins.
 */
#include "Logic/UI/Wnd/Team/UISkill.h"

#include "Engine/Drawing/LabelTTF.h"
#include "Foundation/Calls.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Bars/UIResBars.h"
#include "Logic/UI/Ctrl/Icons/UIIcon.h"
#include "Logic/UI/Ctrl/Team/UIPlayerSkill.h"
#include "Logic/UI/Ctrl/UIControlButton.h"

namespace qelvo {

UISkill::UISkill() {
    bindOptional("btnAttack", btnAttack);
    bindOptional("btnStudy", btnStudy);
    bind("iconSkill", iconSkill);
    bindOptional("layerDetail", layerDetail);
    bindOptional("layerEquipBar", layerEquipBar);
    bindOptional("lblSkillName", lblSkillName);
    bindOptional("lblSkillLevel", lblSkillLevel);
    bindOptional("lblSkillDesc", lblSkillDesc);
    bindOptional("lblSkillTip", lblSkillTip);
    bindOptional("lblCostCoin", lblCostCoin);
    bindOptional("lblCostSP", lblCostSP);
    bindOptional("lblSP", lblSP);
    bindOptional("equipSkill%d", equipSkills);
    bind("resCoinBar", resCoinBar);
    bindOptional("resDiamondBar", resDiamondBar);

    on("onClickBtnStudy", [this] {
        // The handler has to run before hide(), because onHide sets onClickStudy to null.
        call_copy(onClickStudy);
        hide();
    });
    on("onClickBtnClose", [this] { hide(); });
    // These presses are accepted and do nothing.
    for (const char* idle : {"onClickBtnUpgrade", "onClickBtnAttack", "onClickBtnAssist"})
        on(idle, [] {});
}

void UISkill::onLoaded() {
    registerListenEvent(client().player.getCoin().onValueChanged, [this](unsigned, unsigned) {
        resCoinBar->refreshCoin(false);
        resCoinBar->setVisible(true);
    });
    iconSkill->setOnClickSkill([](UIIconSkill*) {});
}

void UISkill::onShow() {
    menuCover.set(true);
}

void UISkill::onHide() {
    onClickStudy = nullptr;
    menuCover.set(false);
}

} // namespace qelvo
