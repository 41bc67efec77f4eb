/*
 * Passes explanations to the UI system, either at once or for as long as a button is held.
 */
#include "Logic/UI/Tips/Tips.h"

#include "Engine/Controls/Control.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/UISystem.h"

namespace qelvo {

using engine::Control;

void show_tips(const std::string& title, const std::string& summary, const std::string& detail) {
    client().uiSystem.showTips(title.c_str(), summary.c_str(), detail.c_str());
}

void explain_while_held(Control& button, std::function<void()> show) {
    button.addTarget(&button, Control::touchDown | Control::touchUpInside | Control::touchUpOutside,
        [show = std::move(show)](Control*, unsigned event) {
            // Only three events are registered, so one other than touchDown means the finger has
            // lifted, on the button or beside it.
            if (event == Control::touchDown)
                show();
            else
                client().uiSystem.hideTips();
        });
}

} // namespace qelvo
