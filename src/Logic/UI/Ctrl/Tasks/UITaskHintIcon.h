#pragma once

#include "Logic/Task/TaskState.h"
#include "Logic/UI/UIWndBase.h"

namespace qelvo {

/// A speech bubble whose dots light up one after the other.
class UITaskBubble : public UIWndBase {
public:
    UITaskBubble();

    /// The dots run while it is visible.
    void setVisible(bool visible) override;
    void onLoaded() override { setTouchShield(false); }

private:
    void showAction(bool showing);

    engine::Sprite* sprBubble = nullptr; // its children are the dots
};

/// Floats over an island or a mission and tells what a task wants there. Its layout is "task_hint_icon"; it
/// has no size and rises from its position.
class UITaskHintIcon : public UIWndBase {
public:
    UITaskHintIcon();

    /// `none` hides it.
    void setState(HintState newState);
    HintState getState() const { return state; }
    /// Halo and icon stand still until the state changes or the stage is entered again.
    void stopActions();

    void onLoaded() override;
    void onEnter() override;

private:
    void resetAction();

    engine::Sprite* sprHalo = nullptr;
    engine::Sprite* sprIcon = nullptr;
    UITaskBubble* bubble = nullptr;
    HintState state = HintState::none;
};

} // namespace qelvo
