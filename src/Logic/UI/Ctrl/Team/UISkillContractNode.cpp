#include "Logic/UI/Ctrl/Team/UISkillContractNode.h"

#include "Engine/Actions/Actions.h"
#include "Engine/Drawing/Sprite.h"
#include "Foundation/Calls.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Motion/Effects.h"

namespace qelvo {

namespace {
constexpr int buttonPriority = -15000;
constexpr engine::Color3 dim{80, 80, 80}, bright{255, 255, 255};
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
    sprEffect->cleanup();
    sprEffect->setVisible(visible);
    if (!visible)
        return;

    sprEffect->setColor(dim);
    run_endless(sprEffect,
        engine::sequence({engine::parallel({engine::tint_to(1, bright), engine::scale_to(1, 1.02f)}),
            engine::parallel({engine::tint_to(1, dim), engine::scale_to(1, 1)})}));
}

void UISkillContractNode::setTouchPriority(int priority) {
    UIWndBase::setTouchPriority(priority);
    if (btnSkillContract) // not while the layout is being read
        btnSkillContract->setTouchPriority(buttonPriority);
}

void UISkillContractNode::onEnter() {
    UIWndBase::onEnter();
    showEffect(sprEffect->isVisible());
}

} // namespace qelvo
