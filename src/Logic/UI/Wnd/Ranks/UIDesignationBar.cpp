/*
 * Slides a banner down from above its resting place, holds it there, slides it back out and then
 * asks the designation manager for the next one. Loading records the resting place, from which
 * both the way in and the way out are measured, so it has to come before the first show. A timer
 * beside the action sequence closes the banner if that sequence never reaches its end.
 */
#include "Logic/UI/Wnd/Ranks/UIDesignationBar.h"

#include "Engine/Actions/Actions.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Logic/DesignationSystem/DesignationManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Sounds.h"
#include "Logic/UI/Ctrl/Ranks/UICellDesig.h"
#include "Logic/UI/Ctrl/Texts/UIStyleLabelTTF.h"
#include "Logic/UI/UISystem.h"

namespace qelvo {

namespace {

constexpr float holdTime = 3, moveTime = 0.3f;

engine::NodeAction* slide_to(engine::Point place) {
    return engine::sequence({engine::call([] { client().playSound(sounds::slide, false); }),
        engine::ease_back_out(engine::move_to(moveTime, place))});
}

} // namespace

UIDesignationBar::UIDesignationBar() {
    bind("lblTitle", lblTitle);
    bindOptional("designationInfo", designationInfo);
    bind("lblDesc", lblDesc);
    bind("nodeEdit", nodeEdit);
    on("onBtnOpenDesignation", [] { client().uiSystem.openWnd("designation"); });
}

void UIDesignationBar::onLoaded() {
    setTouchShield(false);
    place = nodeEdit->getPosition();
    scheduleUpdate();
}

void UIDesignationBar::setTitle(const std::string& title) {
    lblTitle->setString(title);
}

void UIDesignationBar::setDesc(const std::string& desc) {
    lblDesc->setString(desc);
}

void UIDesignationBar::setDesignationInfo(int id) {
    if (designationInfo)
        designationInfo->setDesignation(id, false);
}

engine::Point UIDesignationBar::hiddenPlace() const {
    // One full height above the resting place: with that at y 500 and a height of 80, the banner
    // starts and ends at y 580.
    return place + engine::Point{0, nodeEdit->getContentSize().height};
}

void UIDesignationBar::onShow() {
    elapsed = 0;
    nodeEdit->stopAllActions();
    nodeEdit->setPosition(hiddenPlace());
    nodeEdit->runAction(engine::sequence(
        {engine::delay(0.1f), slide_to(place), engine::delay(holdTime), engine::call([this] { leave(); })}));
}

void UIDesignationBar::leave() {
    const auto next = [this] {
        hide();
        client().designationManager.showNewDesigs();
    };
    nodeEdit->runAction(engine::sequence({slide_to(hiddenPlace()), engine::call(next)}));
}

/// Goes also when something has stopped its actions.
void UIDesignationBar::update(float dt) {
    // An undisturbed run takes 0.1 + 0.3 + 3 + 0.3 = 3.7 seconds, so only a stalled one gets past
    // 1.5 * 3 = 4.5. Whoever lengthens moveTime has to keep the sum below that limit.
    elapsed += dt;
    if (elapsed > 1.5f * holdTime)
        hide();
}

void UIDesignationBar::onHide() {
    nodeEdit->stopAllActions();
    unscheduleUpdate();
}

} // namespace qelvo
