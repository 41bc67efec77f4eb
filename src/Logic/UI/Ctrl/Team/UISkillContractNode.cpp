/*
 * Runs a button with a picture and a shimmering glow. A click goes first to the single callback,
 * then to the listeners of clickEvent. The glow's visibility doubles as its on and off state,
 * which onEnter reads to start it again.
 */
#include "Logic/UI/Ctrl/Team/UISkillContractNode.h"

#include "Engine/Drawing/Sprite.h"
#include "Foundation/Calls.h"
#include "Logic/UI/Common/Colors.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Motion/Effects.h"

namespace qelvo {

namespace {
constexpr int buttonPriority = -15000;
} // namespace

UISkillContractNode::UISkillContractNode() {
    bind("sprEffect", sprEffect);
    bind("btnSkillContract", btnSkillContract);
    bind("sprImage", sprImage);
    on("onClickBtnSkillContract", [this] {
        call_copy(callback);
        clickEvent();
    });
}

void UISkillContractNode::setSprImage(const std::string& path) {
    load_picture(sprImage, path);
}

void UISkillContractNode::setSprDisplayFrame(engine::SpriteFrame* frame) {
    sprImage->setDisplayFrame(frame);
}

void UISkillContractNode::setSprScale(float scale) {
    sprImage->setScale(scale);
}

void UISkillContractNode::showEffect(bool visible) {
    // Clears the old shimmer before a new one starts, so repeated calls don't pile up.
    sprEffect->cleanup();
    sprEffect->setVisible(visible);
    if (visible)
        shimmer(sprEffect, colors::dim, 1.02f, 1, 1);
}

void UISkillContractNode::setTouchPriority(int priority) {
    // The given priority reaches only the control itself; the button gets its fixed one again each
    // time.
    UIWndBase::setTouchPriority(priority);
    if (btnSkillContract) // not while the layout is being read
        btnSkillContract->setTouchPriority(buttonPriority);
}

void UISkillContractNode::onEnter() {
    UIWndBase::onEnter();
    // A glow that was switched off stays off.
    showEffect(sprEffect->isVisible());
}

} // namespace qelvo
