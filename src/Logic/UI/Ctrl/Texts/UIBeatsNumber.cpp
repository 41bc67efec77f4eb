/*
 * Runs a label from one whole number to another, with beats and a sound on the way up. An animated
 * setNumber waits if need be and calls refresh, which starts a timer; each tick goes to count, and
 * the last one to settle. settle is the common end: it stops what is running and makes fromValue
 * equal to toValue, which refresh takes as "nothing to count".
 */
#include "Logic/UI/Ctrl/Texts/UIBeatsNumber.h"

#include "Engine/Actions/Actions.h"
#include "Foundation/TextFormat.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Texts/UILabelTTF.h"

#include <cmath>

namespace qelvo {

namespace {

constexpr float tickSeconds = 0.02f;
constexpr float halfBeatSeconds = 0.2f;
constexpr float beatScale = 1.3f;
constexpr int smallGain = 4; // less than this is worth one beat
constexpr int beatTag = 0xBEA7;

} // namespace

UIBeatsNumber::UIBeatsNumber() {
    bind("lblNumber", lblNumber);
}

void UIBeatsNumber::setNumber(int value, bool animate) {
    if (value == toValue)
        return;
    // The next count starts from the earlier target, not from the number on show: 10 to 20 and
    // then at once 30 counts from 20.
    fromValue = toValue;
    toValue = value;
    if (!animate)
        return settle();
    stopAllActions();
    after(toValue > fromValue ? delayTime : 0, [this] { refresh(); });
}

void UIBeatsNumber::setFormat(std::string newFormat) {
    format = std::move(newFormat);
    showNumber(toValue);
}

void UIBeatsNumber::setColor(engine::Color3 color) {
    if (lblNumber) // the layout may name a colour before it has the label
        lblNumber->setColor(color);
}

void UIBeatsNumber::setDuration(float seconds) {
    duration = std::abs(seconds);
}
void UIBeatsNumber::setDelayTime(float seconds) {
    delayTime = std::abs(seconds);
}

void UIBeatsNumber::refresh() {
    if (fromValue == toValue)
        return;
    stopAllActions();
    elapsed = 0;
    schedule("count", tickSeconds, [this](float) { count(); });
    rest(lblNumber);
    if (toValue < fromValue)
        return;

    // Subtracted as long long, since two ints far apart would overflow.
    const bool small = static_cast<long long>(toValue) - fromValue < smallGain;
    // With the first duration of 0.5, a gain of 4 gives 0.5 / 0.2 + 1 = 3.5, cut to 3 beats; a
    // gain of 3 gives one.
    const unsigned beats = small ? 1 : static_cast<unsigned>(duration / halfBeatSeconds + 1);
    beat(lblNumber, beats);
    beat(beatNode.get(), beats);
    client().playSound(soundId, false);
}

void UIBeatsNumber::count() {
    // The sum of ticks is not exact, so the end is taken half a tick early: for 0.5 seconds, above
    // 0.49. A duration of zero settles on the first tick and so is not divided by below.
    if (elapsed > duration - tickSeconds / 2)
        return settle();
    const double progress = elapsed / duration;
    showNumber(static_cast<int>(fromValue * (1 - progress) + toValue * progress));
    elapsed += tickSeconds;
}

void UIBeatsNumber::settle() {
    stopAllActions();
    unschedule("count");
    fromValue = toValue;
    showNumber(toValue);
}

void UIBeatsNumber::showNumber(int number) {
    lblNumber->setString(text_format(format, number));
}

void UIBeatsNumber::beat(engine::Node* node, unsigned times) {
    if (!node)
        return;
    // Ends a beat still running, so that two don't scale the node at once.
    rest(node);
    auto* once = engine::sequence(
        {engine::scale_to(halfBeatSeconds, beatScale), engine::scale_to(halfBeatSeconds, 1)});
    node->runAction(engine::repeat(once, times))->setTag(beatTag);
}

/// A beat that is cut short would leave the node large.
void UIBeatsNumber::rest(engine::Node* node) {
    if (!node || !node->getActionByTag(beatTag))
        return;
    node->stopActionByTag(beatTag);
    node->setScale(1);
}

void UIBeatsNumber::onEnter() {
    UIWndBase::onEnter();
    // Coming back on screen shows the target at once instead of going on with an old count.
    settle();
}

void UIBeatsNumber::onExit() {
    rest(lblNumber);
    rest(beatNode.get());
    UIWndBase::onExit();
}

} // namespace qelvo
