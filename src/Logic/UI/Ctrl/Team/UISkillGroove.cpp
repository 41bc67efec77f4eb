/*
 * Draws one skill slot from its state and turns touches into events. setState decides which parts
 * are visible, while the select layer is opened by showSelectLayer alone and closed by either. The
 * drag flag is raised at each accepted touch but not consulted here, so whoever listens to the
 * drag events has to check it.
 */
#include "Logic/UI/Ctrl/Team/UISkillGroove.h"

#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Input/Touch.h"
#include "Logic/UI/Ctrl/Team/UISkillNode.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Motion/Cues.h"
#include "Logic/UI/Motion/Effects.h"

namespace qelvo {

namespace {

void show_hint(engine::LabelTTF* hint, bool visible) {
    show_blinking(hint, visible, 0.8f, 1.2f);
}

} // namespace

UISkillGroove::UISkillGroove() {
    bindOptional("layerSkillGroove0", layerSkillGroove);
    bind("sprSkillIcon0", sprSkillIcon);
    bind("sprSkillGroove0", sprSkillGroove);
    bind("sprOpenableLock0", sprOpenableLock);
    bindOptional("sprOpenableHint0", sprOpenableHint);
    bind("sprDisopenable0", sprDisopenable);
    bind("sprRing0", sprRing);
    bind("sprSkillSelect0", sprSkillSelect);
    bind("sprSkillEquipRing", sprSkillEquipRing);
    bind("layerSelectGroove0", layerSelectGroove);
    bind("lblOpenableHint", lblOpenableHint);
    bind("lblEquipableHint", lblEquipableHint);
    bindOptional("btnSkillGroove0", btnSkillGroove);
    bindOptional("btnPutOff0", btnPutOff);
    // Does nothing; clickEvent comes from onClickBtnBcg below.
    on("onClickBtnGroove", [] {});
    on("onClickBtnPutOff", [this] { putOffEvent(*this); });
    on("onClickBtnBcg", [this] { clickEvent(*this); });
}

void UISkillGroove::setState(SKILL_GROOVE_STATE newState) {
    state = newState;
    // A value outside the enum is stored, but the parts keep their last look.
    if (state < SKILL_GROOVE_LOCKED || state > SKILL_GROOVE_EQUIPPED)
        return;

    const bool equipped = state == SKILL_GROOVE_EQUIPPED;
    sprSkillGroove->setVisible(equipped || state == SKILL_GROOVE_EMPTY);
    sprSkillIcon->setVisible(equipped);
    sprSkillEquipRing->setVisible(equipped);
    sprOpenableLock->setVisible(state == SKILL_GROOVE_OPENABLE);
    sprDisopenable->setVisible(state == SKILL_GROOVE_LOCKED);
    sprRing->setVisible(false);
    show_hint(lblOpenableHint, state == SKILL_GROOVE_OPENABLE);
    show_hint(lblEquipableHint, state == SKILL_GROOVE_EMPTY);
    // Only an equipped groove has something to put off. Becoming equipped does not open the layer,
    // it just leaves it as it is.
    if (!equipped)
        showSelectLayer(false);
}

void UISkillGroove::showSelectLayer(bool visible) {
    // The layer's own visibility is the state. Without this check, a repeated call would pop the
    // layer up again and add a second spin to the ring.
    if (visible == isSelectLayerVisible())
        return;

    layerSelectGroove->setVisible(visible);
    if (visible) {
        pop_up(layerSelectGroove, 0.2f);
        spin_ring(sprSkillSelect);
    } else {
        sprSkillSelect->stopAllActions();
    }
}

bool UISkillGroove::isSelectLayerVisible() const {
    return layerSelectGroove->isVisible();
}

bool UISkillGroove::onTouchBegan(engine::Touch& touch) {
    if (!UIWndBase::onTouchBegan(touch))
        return false;
    canDrag = true;
    return true;
}

void UISkillGroove::onTouchMoved(engine::Touch& touch) {
    // Sent whether or not dragging is still allowed.
    dragMoveEvent(*this, touch.getLocation());
}

} // namespace qelvo
