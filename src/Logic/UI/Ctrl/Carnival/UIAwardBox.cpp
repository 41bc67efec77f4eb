#include "Logic/UI/Ctrl/Carnival/UIAwardBox.h"

#include "Core/Represent/ParticleManager.h"
#include "Engine/Actions/Actions.h"
#include "Engine/Drawing/ParticleSystem.h"
#include "Engine/Drawing/Sprite.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Motion/Effects.h"
#include "Logic/UI/Motion/Glow.h"

namespace qelvo {

namespace {
constexpr int sparkles = 4001;
}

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
    if (particle)
        std::exchange(particle, nullptr)->removeFromParent();
    for (engine::Sprite* sprite : {sprRotateLight, sprFlashLight, sprBox})
        sprite->stopAllActions();
    sprBox->setScale(1);
    sprRotateLight->setVisible(shining);
    sprFlashLight->setVisible(shining);
    if (!shining)
        return;

    if (const auto system = client().particleManager.createParticle(sparkles)) {
        particle = system.get();
        layerParticle->addChild(particle);
        particle->setPosition(nodeParticle->getPosition());
        system->restart();
    }
    spin(sprRotateLight, 6);
    run_endless(sprFlashLight, engine::sequence({engine::fade_in(1), engine::fade_out(1)}));
    pulse(sprBox, 0.9f, 1.1f, 1);
}

void UIAwardBox::onBtnClicked(engine::Control*, unsigned event) {
    if (follow_press(*this, event))
        onClicked();
}

} // namespace qelvo
