/*
 * Shows one skill of a tree and reports taps, drags and long presses through its events. A tap
 * does not check the node by itself: it fires selectEvent, and a listener answers with check. The
 * ring's visibility is the checked state.
 */
#include "Logic/UI/Ctrl/Team/UISkillNode.h"

#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Input/Touch.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Motion/Cues.h"
#include "Logic/UI/Motion/Effects.h"

namespace qelvo {

UISkillNode::UISkillNode() {
    bind("layerBtn", layerBtn);
    bind("sprSkillSelect", sprSkillSelect);
    bind("sprSkillEquipRing", sprSkillEquipRing);
    bind("sprSkillIcon", sprSkillIcon);
    bind("lblLevel", lblLevel);
    bindOptional("btnBcg", btnBcg);
    on("onClickBtnBcg", [this] { selectEvent(this); });
    on("onClickBtnEquip", [this] {
        equipEvent(this);
        showButtons(false);
    });
}

void UISkillNode::check(bool on) {
    sprSkillSelect->setVisible(on);
    // Fires after the visibility has changed, so listeners already find the new state in isCheck.
    // It also fires when the state was the same before.
    checkEvent(this, on);

    // Needed for a repeated check too, or the spins would add up.
    sprSkillSelect->stopAllActions();
    if (on) {
        pop_up(sprSkillSelect, 0.1f);
        spin_ring(sprSkillSelect);
    }
}

bool UISkillNode::isCheck() const {
    return sprSkillSelect->isVisible();
}

void UISkillNode::showButtons(bool visible) {
    layerBtn->setVisible(visible);
    if (visible)
        pop_up(layerBtn, 0.1f);
}

void UISkillNode::showEquipRing(bool visible) {
    sprSkillEquipRing->setVisible(visible);
}

void UISkillNode::holdTick(bool pressed, float dt, Event<UISkillNode*>& event) {
    // With ticks of 0.25 seconds the fourth reaches exactly 1 and stays silent; the fifth and each
    // later one fire. The first tick after release starts the count anew.
    holdTime = pressed ? holdTime + dt : 0;
    if (holdTime > 1)
        event(this);
}

bool UISkillNode::onTouchBegan(engine::Touch& touch) {
    if (!UIWndBase::onTouchBegan(touch))
        return false;
    canDrag = true;
    return true;
}

void UISkillNode::onTouchMoved(engine::Touch& touch) {
    dragMoveEvent(this, touch.getLocation());
}

void spin_ring(engine::Node* ring) {
    spin(ring, 2);
}

} // namespace qelvo
