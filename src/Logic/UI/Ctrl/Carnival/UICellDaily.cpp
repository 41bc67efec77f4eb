/*
 * Shows one daily task and keeps it, so that a later click can jump to its target. setContent
 * decides from the task's state whether the finished mark or the button appears, and showButton
 * starts or ends the button's swaying. onLoaded must come first, because it records the place from
 * which the button sways.
 */
#include "Logic/UI/Ctrl/Carnival/UICellDaily.h"

#include "Engine/Actions/Actions.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Drawing/Sprite.h"
#include "Logic/Carnival/CarnivalDaily.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Motion/Effects.h"

namespace qelvo {

UICellDaily::UICellDaily() {
    bind("sprBcg", sprBcg);
    bind("sprFinish", sprFinish);
    bind("lblTitle", lblTitle);
    bind("lblDesc", lblDesc);
    bind("lblActiveValue", lblActiveValue);
    bind("lblProcess", lblProcess);
    bind("btnGoto", btnGoto);
    on("onBtnGoto", &UICellDaily::onBtnGoto);
}

void UICellDaily::onLoaded() {
    // Taken before showButton, which moves the button to this position even when it hides it.
    buttonPosition = btnGoto->getPosition();
    btnGoto->setMoveClickable(false); // it lets touches through, so the list can be dragged by it
    sprFinish->setVisible(false);
    showButton(false);
}

void UICellDaily::setContent(const std::shared_ptr<CarnivalDataBase>& data) {
    auto daily = std::dynamic_pointer_cast<CarnivalDataDaily>(data);
    if (!daily)
        return;

    task = std::move(daily);
    const CarnivalProceedState state = task->getProceedState();
    sprFinish->setVisible(state == CarnivalProceedState::finished);
    // A jump type of 0 means there is nowhere to go, so an unfinished task may have no button
    // either.
    showButton(state == CarnivalProceedState::inProgress && task->getJumpData().jump_type != 0);

    show_picture(sprBcg, task->getImagePath());
    lblTitle->setString(task->getTitle());
    lblDesc->setString(task->getDesc());
    lblActiveValue->setString(text("CARNIVAL_DAILY_CELL_ACT", task->getActivityValue()));
    lblProcess->setString(
        text("CARNIVAL_DAILY_CELL_PRO", task->getCurrentProgress(), task->getTotalProgress()));
}

void UICellDaily::showButton(bool leadsSomewhere) {
    // The swaying uses relative moves. If it were stopped 12 to the right and begun again from
    // there, the button would drift a little with each refill, so it is put back first.
    btnGoto->stopAllActions();
    btnGoto->setPosition(buttonPosition);
    btnGoto->setVisible(leadsSomewhere);
    btnGoto->setEnabled(leadsSomewhere, {});
    if (!leadsSomewhere)
        return;

    // It beckons.
    using namespace engine;
    fade_between(btnGoto, 255, 175, 1);
    // One round takes three seconds: 20 to the right, elastically back by the same 20, then a
    // pause.
    btnGoto->runAction(
        repeat_forever(sequence({move_by(1, {20, 0}), ease_elastic_out(move_by(1, {-20, 0})), delay(1)})));
}

void UICellDaily::onBtnGoto() {
    if (task)
        client().jumpManager.jumpTo(task->getJumpData());
}

} // namespace qelvo
