#pragma once

#include <functional>
#include <initializer_list>
#include <string>

/// The phone's own dialogs with texts of the string table, for what happens while the game has no windows.
/// Titles and buttons are keys, messages are texts.
namespace qelvo {

/// The key of a server error that every part of the game explains alike; null for other codes.
const char* server_error_key(int code);

void show_alert(const char* title, const std::string& message, std::function<void()> onClosed = {},
    const char* button = "BUTTON_OK");
/// `onButton` gets the index of the pressed button.
void show_choice(const char* title, const std::string& message, std::initializer_list<const char*> buttons,
    std::function<void(int)> onButton);

/// Ends the game after this frame.
void shutDownClient();

} // namespace qelvo
