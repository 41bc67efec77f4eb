#pragma once

#include <functional>
#include <string>
#include <vector>

/// What a phone shows on top of the game by itself.
namespace desktop::overlay {

/// In place of the one shown before. It stays until it is hidden.
void show_dialog(const std::string& title, const std::string& message,
    const std::vector<std::string>& buttons, std::function<void(int)> onButton);
void hide_dialog();
bool shows_dialog();
/// Presses its Cancel. A dialog without one stays.
void cancel_dialog();

void show_busy(bool busy);

/// `reader` is the program that decodes it. `onOver` is called when the film has ended or can't be played.
void show_video(const std::string& name, const std::string& reader, std::function<void()> onTap,
    std::function<void()> onOver);
void hide_video();
/// Returns when a film that plays has its next pictures. Tours wait so before each frame.
void await_video();

/// Keeps it on top of whatever the game has put on stage since. Called before each frame.
void follow_scene();

} // namespace desktop::overlay
