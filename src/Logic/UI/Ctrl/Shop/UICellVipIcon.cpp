/*
 * Fills a picture cell and switches its two marks, the highlight of the chosen one and a pulsing
 * hint. The cell keeps neither state in a field: the highlight lives in node visibility, the hint
 * in a child found by its tag.
 */
#include "Logic/UI/Ctrl/Shop/UICellVipIcon.h"

#include "Engine/Drawing/NineSlice.h"
#include "Engine/Drawing/Sprite.h"
#include "Logic/UI/Common/Colors.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Motion/Effects.h"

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
    spr9Highlight->setVisible(chosen);
    layerMask->setVisible(!chosen);
    // The shimmer is tied to the highlight, so a cell that is no longer chosen runs no action on a
    // hidden node.
    if (chosen)
        shimmer(spr9Highlight, colors::dim, 1.03f, 0.97f, beat);
    else
        spr9Highlight->stopAllActions();
}

void UICellVipIcon::setHint(bool hasHint) {
    // Removing first keeps repeated calls from stacking hints.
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
