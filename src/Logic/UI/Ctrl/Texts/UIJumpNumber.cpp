/*
 * Counts a label from startValue to endValue and writes it as "+ n". The setters only store;
 * startJump works out the speed and starts the timer, so values, duration and mode must be set
 * before it. count then moves the number until the time is over, shows the exact end and calls the
 * handler.
 */
#include "Logic/UI/Ctrl/Texts/UIJumpNumber.h"

#include "Engine/Drawing/LabelTTF.h"
#include "Foundation/Calls.h"
#include "Foundation/TextFormat.h"

#include <algorithm>
#include <cmath>

namespace qelvo {

UIJumpNumber::UIJumpNumber() {
    bind("lblNumber", lblNumber);
}

void UIJumpNumber::setNumber(int start, int end) {
    startValue = start;
    endValue = end;
}

void UIJumpNumber::setDelayTime(float seconds) {
    duration = std::abs(seconds);
}

void UIJumpNumber::setAllPara(int start, int end, float seconds, JUMPMODE newMode) {
    setNumber(start, end);
    setDelayTime(seconds);
    setMode(newMode);
}

void UIJumpNumber::setLblColor(engine::Color3 color) {
    lblNumber->setColor(color);
}

void UIJumpNumber::startJump() {
    unschedule("count");
    if (startValue == endValue)
        return showNumber(0);
    const double way = std::abs(static_cast<double>(endValue) - startValue);
    // A duration of zero would divide by zero.
    speed = duration > 0 ? way / duration : way;
    current = startValue;
    elapsed = 0;
    schedule("count", 0, [this](float dt) { count(dt); });
}

void UIJumpNumber::count(float dt) {
    elapsed += dt;
    if (elapsed > duration) {
        unschedule("count");
        showNumber(endValue);
        return call_copy(onFinished);
    }
    // From 0 to 120 in 2 seconds the speed is 60, and a tick of 0.05 seconds adds 3 + 1 = 4. The
    // extra one keeps slow counts moving; the number may arrive early, and is then held at the
    // end. The mode must fit the direction, or the end shows at once.
    const double step = std::trunc(speed * dt) + 1;
    current += mode == JUMP_UP ? step : -step;
    showNumber(mode == JUMP_UP ? std::min<double>(current, endValue) : std::max<double>(current, endValue));
}

void UIJumpNumber::showNumber(double number) {
    lblNumber->setString(text_format("+ %d", static_cast<int>(number)));
}

} // namespace qelvo
