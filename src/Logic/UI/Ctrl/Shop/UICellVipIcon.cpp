#include "Logic/UI/Ctrl/Shop/UICellVipIcon.h"

#include "Engine/Actions/Actions.h"
#include "Engine/Drawing/NineSlice.h"
#include "Engine/Drawing/Sprite.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Motion/Effects.h"
#include "Logic/UI/Motion/Glow.h"

namespace qelvo {

namespace {

constexpr float beat = 0.8f; // seconds
constexpr int hintTag = 128;

} // namespace

UICellVipIcon::UICellVipIcon() {
    bind("sprVip", sprVip);
    bind("spr9Highlight", spr9Highlight);
    bind("layerMask", layerMask);
    bind("controlButton", controlButton);
}

void UICellVipIcon::setContent(const std::string& picture) {
    show_picture(sprVip, picture);
    controlButton->setTouchEnabled(false); // the list hears the tap
}

void UICellVipIcon::setCheck(bool chosen) {
    using namespace engine;
    constexpr Color3 dark{80, 80, 80}, bright{255, 255, 255};

    spr9Highlight->setVisible(chosen);
    layerMask->setVisible(!chosen);
    if (!chosen)
        return spr9Highlight->stopAllActions();

    spr9Highlight->setColor(dark);
    run_endless(spr9Highlight, sequence({
                                   parallel({tint_to(beat, bright), scale_to(beat, 1.03f)}),
                                   parallel({tint_to(beat, dark), scale_to(beat, 0.97f)}),
                               }));
}

void UICellVipIcon::setHint(bool hasHint) {
    removeChildByTag(hintTag);
    if (!hasHint)
        return;

    auto* hint = engine::create<engine::Sprite>();
    if (!load_picture_key(hint, "SPR_HINT"))
        return;

    hint->setPosition(100, 80);
    hint->setTag(hintTag);
    addChild(hint);
    pulse(hint, 0.8f, 1, beat);
}

} // namespace qelvo
