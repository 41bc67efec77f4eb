/*
 * Shows a chest and runs its light, sparkles and pulse while it is claimable. showBox stores that
 * state and restarts the effects; onEnter restarts them from the stored state when the box enters
 * the scene.
 */
#include "Logic/UI/Ctrl/Carnival/UIAwardBox.h"

#include "Engine/Drawing/Sprite.h"
#include "Logic/UI/Common/Nodes.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Motion/Cues.h"
#include "Logic/UI/Motion/Effects.h"

namespace qelvo {

UIAwardBox::UIAwardBox() {
    bind("sprRotateLight", sprRotateLight);
    bind("sprBox", sprBox);
    bind("sprFlashLight", sprFlashLight);
    bind("sprCheck", sprCheck);
    bind("layerParticle", layerParticle);
    bind("nodeParticle", nodeParticle);
    on("onBtnClicked", &UIAwardBox::onBtnClicked);
}

void UIAwardBox::onEnter() {
    UIWndBase::onEnter();
    animate();
}

void UIAwardBox::setReceived(bool received) {
    sprCheck->setVisible(received);
}

void UIAwardBox::showBox(const std::string& picture, bool claimable) {
    load_picture(sprBox, picture);
    shining = claimable;
    animate();
}

void UIAwardBox::animate() {
    // The old effects go first, so that repeated calls don't pile them up.
    discard(particle);
    for (engine::Sprite* sprite : {sprRotateLight, sprFlashLight, sprBox})
        sprite->stopAllActions();
    // A stopped pulse can leave the box at any size between 0.9 and 1.1.
    sprBox->setScale(1);
    sprRotateLight->setVisible(shining);
    sprFlashLight->setVisible(shining);
    if (!shining)
        return;

    particle = add_sparkles(*layerParticle, nodeParticle->getPosition());
    spin(sprRotateLight, 6);
    blink(sprFlashLight, 1, 1);
    pulse(sprBox, 0.9f, 1.1f, 1);
}

void UIAwardBox::onBtnClicked(engine::Control*, unsigned event) {
    if (follow_press(*this, event))
        onClicked();
}

} // namespace qelvo
