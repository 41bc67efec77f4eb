#pragma once

#include "Engine/Base/Geometry.h"
#include "Logic/UI/UIWndBase.h"

#include <functional>

namespace qelvo {

enum JUMPMODE { JUMP_UP, JUMP_DOWN };

/// A gain that counts up, "+ 120", as results show them.
class UIJumpNumber : public UIWndBase {
public:
    UIJumpNumber();

    void setNumber(int start, int end);
    void setMode(JUMPMODE newMode) { mode = newMode; }
    /// How long it counts, in seconds.
    void setDelayTime(float seconds);
    void setAllPara(int start, int end, float seconds, JUMPMODE mode);
    void setLblColor(engine::Color3 color);
    /// Runs when it has counted to the end, not when there was nothing to count.
    void setOnFinished(std::function<void()> handler) { onFinished = std::move(handler); }

    void startJump();

private:
    void count(float dt);
    void showNumber(double number);

    engine::LabelTTF* lblNumber = nullptr;
    int startValue = 0, endValue = 0;
    float duration = 0;
    JUMPMODE mode = JUMP_UP;
    std::function<void()> onFinished;

    double current = 0;
    double speed = 0; // per second
    float elapsed = 0;
};

} // namespace qelvo
