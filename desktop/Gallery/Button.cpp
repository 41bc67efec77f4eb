/*
 * Lays a centred title over a stretchable picture and turns touches into control events. A touch
 * accepted in onTouchBegan sends touchDown at once, and its end sends one of the two touchUp
 * events or touchCancel. The highlight, shown as a smaller scale, follows whether the finger is
 * still inside.
 */
#include "Button.h"

#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Drawing/NineSlice.h"

using namespace qelvo::engine;

namespace gallery {

bool Button::init(std::string_view title, Size size) {
    if (!Control::init())
        return false;
    background_ = create<NineSlice>("client/images/button.png", Rect{}, Rect{20, 20, 24, 10});
    title_ = create<LabelTTF>(title, "Helvetica-Bold", 24);
    title_->enableShadow({1.5f, -1.5f});
    addChild(background_);
    addChild(title_);
    ignoreAnchorPointForPosition(false);
    // Comes after both children exist, since the override below fits the background and centres
    // both.
    setContentSize(size);
    setTouchEnabled(true);
    return true;
}

void Button::setContentSize(Size size) {
    Control::setContentSize(size);
    // title_ is created last, so once it is set background_ is set too.
    if (!title_) // the base sets a size of its own first
        return;
    background_->setContentSize(size);
    background_->setPosition(size.width / 2, size.height / 2);
    title_->setPosition(size.width / 2, size.height / 2);
}

void Button::setHighlighted(bool highlighted) {
    Control::setHighlighted(highlighted);
    setScale(highlighted ? 0.92f : 1);
}

bool Button::onTouchBegan(Touch& touch) {
    if (!isTouchInside(touch) || !isVisible() || !hasVisibleParents())
        return false;
    setHighlighted(true);
    sendEvent(touchDown);
    return true;
}

void Button::onTouchMoved(Touch& touch) {
    setHighlighted(isTouchInside(touch));
}

void Button::onTouchEnded(Touch& touch) {
    setHighlighted(false);
    sendEvent(isTouchInside(touch) ? touchUpInside : touchUpOutside);
}

void Button::onTouchCancelled(Touch&) {
    setHighlighted(false);
    sendEvent(touchCancel);
}

} // namespace gallery
