/*
 * Draws a value as a cut sprite or a stretched nine-slice, and animates gains that may fill the
 * bar several times. setProgress draws at once or hands over to animate, which stores the amount
 * still to add and schedules update. Each update moves a part of it into the current value; at a
 * full bar it calls onProgressBarFull, where a subclass may set a new maximum. Drawing goes
 * through drawProgress for fill and label, or drawFill for the fill alone.
 */
#include "Logic/UI/Ctrl/Bars/UIProgressBar.h"

#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Drawing/NineSlice.h"
#include "Foundation/Calls.h"
#include "Foundation/TextFormat.h"

#include <algorithm>

namespace qelvo {

namespace {

constexpr float narrowest = 10; // what the ends of a nine-slice fill need

/// Of a width, for a maximum above 0.
float part_of(float width, int value, int maximum) {
    // Clamping keeps the part within the width. For 30 of 120 and a width of 200 it is 50.
    return static_cast<float>(std::clamp(value, 0, maximum)) * width / static_cast<float>(maximum);
}

} // namespace

UIProgressBar::UIProgressBar() {
    // A layout may lack any of these nodes, so their pointers are checked before use.
    bindOptional("layerProgress", layerProgress);
    bindOptional("sprProgress", sprProgress);
    bindOptional("spr9Progress", spr9Progress);
    bindOptional("sprExpect", sprExpect);
    bindOptional("lblValue", lblValue);
}

void UIProgressBar::onLoaded() {
    setTouchShield(false);
    if (sprExpect)
        sprExpect->setVisible(false);
}

void UIProgressBar::setSprType(SprType kind) {
    sprType = kind;
    if (sprProgress)
        sprProgress->setVisible(kind == SprType::sprite);
    if (spr9Progress)
        spr9Progress->setVisible(kind == SprType::nineSlice);
}

void UIProgressBar::useSprite(engine::Node* room, engine::Node* fill) {
    onAssignMemberVariable(this, "layerProgress", room);
    onAssignMemberVariable(this, "sprProgress", fill);
    setSprType(SprType::sprite);
}

void UIProgressBar::setProgress(int value, int maximum, bool animated, bool remember) {
    // At half the distance per second the way takes about two seconds: from 20 to 80 it is 60 at a
    // speed of 30.
    if (animated)
        return animate(value - curValue, maximum, static_cast<float>(value - curValue) * 0.5f);
    stop();
    // Without it the value is drawn but not kept, and a later animation starts from the old one.
    if (remember) {
        curValue = value;
        maxValue = maximum;
    }
    drawProgress(value, maximum);
}

void UIProgressBar::showFull(bool remember) {
    // 0 of 1 is the pair that drawProgress labels "max". It leaves the fill empty, so the fill is
    // drawn again afterwards.
    setProgress(0, 1, false, remember);
    drawFill(1, 1);
}

void UIProgressBar::clear() {
    drawFill(0, 1);
    if (lblValue)
        lblValue->setString("");
}

void UIProgressBar::addProgressWithAnimate(int amount, int maximum, float seconds) {
    // The lower bound avoids a division by zero; 50 in 0 seconds runs at 50'000 per second.
    animate(amount, maximum, static_cast<float>(amount) / std::max(seconds, 0.001f));
}

void UIProgressBar::setExpectProgress(int value, int maximum) {
    if (!sprExpect)
        return;
    sprExpect->setVisible(maximum > 0);
    if (maximum > 0)
        expectCut.show(*sprExpect, value, maximum);
}

void UIProgressBar::setLblValueVisible(bool visible) {
    if (lblValue)
        lblValue->setVisible(visible);
}

// Animation

void UIProgressBar::animate(int amount, int maximum, float speed) {
    pendingValue = amount;
    maxValue = maximum;
    animSpeed = speed;
    scheduleUpdate();
}

/// Goes on with what was cut off when the bar left the stage.
void UIProgressBar::onEnter() {
    UIWndBase::onEnter();
    if (pendingValue > 0)
        scheduleUpdate();
}

void UIProgressBar::update(float dt) {
    if (maxValue < 1 || pendingValue <= 0)
        return onAnimationFinished();

    // The level-up handler may release the bar while this method still needs it.
    const engine::KeepAlive self(this);
    // A bar filled in one update is emptied in the next, so it is seen full in between.
    if (curValue >= maxValue) {
        curValue -= maxValue;
        onProgressBarFull();
    }
    // The extra 1 gets slow animations moving: 10 per second at a frame of 0.016 seconds is 0.16,
    // which would be cut to 0 each time, but 1.16 gives 1. The step ends at the maximum, and the
    // rest stays pending for the next level.
    const double wanted = std::min<double>(animSpeed * dt + 1.0, pendingValue);
    const int step = std::min(static_cast<int>(wanted), std::max(maxValue - curValue, 0));
    pendingValue -= step;
    curValue += step;
    drawProgress(curValue, maxValue);
}

void UIProgressBar::onAnimationFinished() {
    unscheduleUpdate();
    // State is reset before the handler runs, so an animation started there isn't wiped out.
    pendingValue = 0; // the highest level may have ended it early
    call_copy(onFinished);
}

// Look

void UIProgressBar::drawProgress(int value, int maximum) {
    if (value > maximum || maximum <= 0)
        return;
    drawFill(value, maximum);
    if (lblValue)
        lblValue->setString(value == 0 && maximum == 1 ? "max" : text_format("%d / %d", value, maximum));
}

void UIProgressBar::drawFill(int value, int maximum) {
    if (sprType == SprType::sprite && sprProgress)
        progressCut.show(*sprProgress, value, maximum);
    if (sprType == SprType::nineSlice && spr9Progress && layerProgress) {
        const engine::Size room = layerProgress->getContentSize();
        const float width = std::trunc(part_of(room.width, value, maximum));
        // The fill can't be drawn narrower than its ends, so it is hidden instead. In a room of
        // 200, 5 of 100 gives 10 and stays hidden, while 6 gives 12 and shows.
        spr9Progress->setVisible(width > narrowest);
        spr9Progress->setContentSize({std::max(width, narrowest), room.height});
    }
}

/// The right end of the picture, so that its tip stays.
void UIProgressBar::Cut::show(engine::Sprite& sprite, int value, int maximum) {
    // A rectangle other than the one set last time means that the sprite got a new picture, so the
    // full size is taken again. Otherwise cuts would add up.
    if (sprite.getTextureRect() != shown)
        whole = sprite.getTextureRect(); // a fresh picture
    const bool rotated = sprite.isTextureRectRotated();
    // Of 200 at 30 of 120, 150 are hidden and 50 remain. The start moves on by those 150, along y
    // if the picture lies rotated in its texture.
    const float hidden = whole.width - part_of(whole.width, value, maximum);
    shown = whole;
    shown.width -= hidden;
    (rotated ? shown.y : shown.x) += hidden;
    sprite.setTextureRect(shown, rotated, shown.size());
}

} // namespace qelvo
