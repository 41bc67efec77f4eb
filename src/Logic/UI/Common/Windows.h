#pragma once

#include "Engine/Nodes/Node.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/UISystem.h"

#include <functional>
#include <string>

/// Short ways to the UISystem. Like Shortcuts.h, not for headers.
namespace qelvo {

/// A new cell or control from client/ui/ctrl. Null when there is no such layout file, or it is of another
/// class.
template<class Control> Control* load_control(const std::string& layout) {
    return dynamic_cast<Control*>(client().uiSystem.createFromLayoutCache(layout));
}

/// The window if it has been built; unlike `getWnd` this builds none.
template<class Window> Window* existing_window(const std::string& name) {
    UISystem& ui = client().uiSystem;
    return ui.isWndCreated(name) ? ui.getWnd<Window>(name) : nullptr;
}

/// No story or guide has the camp, so a window may open there by itself. Newcomers are left alone.
bool is_camp_idle();

/// A message box with one button. Its × answers like that: there is nothing else to choose.
void inform(const std::string& message, std::function<void()> onOK = {});
/// A message box with "Cancel" and "OK".
void confirm(const std::string& question, std::function<void()> onOK);
void confirm(const std::string& title, const std::string& question, std::function<void()> onOK);

} // namespace qelvo
