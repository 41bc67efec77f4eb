#include "Logic/UI/Guide/FunctionInfo.h"

#include "Core/Represent/ParticleManager.h"
#include "Engine/Actions/Actions.h"
#include "Engine/Drawing/ParticleSystem.h"
#include "Engine/Drawing/Sprite.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/NodeTests.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Motion/Effects.h"
#include "Logic/UI/UISystem.h"
#include "Logic/UI/UIWndBase.h"

namespace qelvo {

namespace {

constexpr int holderTag = 0, markTag = 999, sparkleTag = 998, coverTag = 9999;
constexpr int coverLead = 5; // in touch priority
constexpr int sparkleParticles = 4001;

engine::Point middle_of(const engine::Node& node) {
    return {node.getContentSize().width / 2, node.getContentSize().height / 2};
}

engine::Sprite* mark_on(UIControlButton* button) {
    constexpr int path[] = {holderTag, markTag};
    return button ? dynamic_cast<engine::Sprite*>(recursiveChildByTags(button, path)) : nullptr;
}

void blink(UIControlButton& button, engine::Sprite& mark) {
    run_endless(&mark, engine::sequence({engine::fade_to(0.8f, 255), engine::fade_to(0.8f, 150)}));

    const auto sparkle = client().particleManager.createParticle(sparkleParticles);
    if (!sparkle)
        return;
    button.setAnchorPoint({0.5f, 0.5f});
    button.addChild(sparkle.get(), button.getZOrder(), sparkleTag);
    sparkle->setPosition(middle_of(button));
    sparkle->setScale(1.5f);
}

} // namespace

UIControlButton* FunctionInfo::findButton() const {
    UISystem& ui = client().uiSystem;
    if (!ui.isWndCreated(ui_name))
        return nullptr;
    return dynamic_cast<UIControlButton*>(recursiveChildByTags(ui.getWnd(ui_name), child_tag));
}

void FunctionInfo::addMarks(std::function<void()> onClick) const {
    UIControlButton* button = findButton();
    if (!button)
        return;

    auto* mark = engine::create<engine::Sprite>();
    mark->setTag(markTag);
    mark->setZOrder(markTag);
    button->attachNode(mark, vertical_alignment, horizontal_alignment, offset);

    auto* cover = engine::create<UIControlButton>();
    cover->setContentSize(button->getContentSize());
    cover->setAnchorPoint({0.5f, 0.5f});
    cover->setPosition(middle_of(*button));
    cover->addTarget(cover, engine::Control::touchUpInside,
        [onClick = std::move(onClick)](engine::Control*, unsigned) { onClick(); });
    cover->setTouchEnabled(true);
    button->addChild(cover, coverTag, coverTag);

    raiseCover();
    showState();
}

void FunctionInfo::showState() const {
    UIControlButton* button = findButton();
    engine::Sprite* mark = mark_on(button);
    if (!mark)
        return;

    button->removeChildByTag(sparkleTag);
    const std::string& picture = locked ? lock_path : unlocked_path;
    if (picture.empty())
        return clear_picture(mark);
    load_picture(mark, picture);
    if (!locked)
        blink(*button, *mark);
}

void FunctionInfo::raiseCover() const {
    if (UIControlButton* button = findButton())
        if (auto* cover = dynamic_cast<UIControlButton*>(button->getChildByTag(coverTag)))
            cover->setTouchPriority(button->getTouchPriority() - coverLead);
}

void FunctionInfo::resetMarks() const {
    UIControlButton* button = findButton();
    if (!button)
        return;
    if (engine::Sprite* mark = mark_on(button))
        button->detachNode(mark);
    button->removeChildByTag(sparkleTag);
    button->removeChildByTag(coverTag);
}

} // namespace qelvo
