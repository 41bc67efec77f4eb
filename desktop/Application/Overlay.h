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

void show_busy(bool busy);

void show_video(const std::string& name, std::function<void()> onTap);
void hide_video();

/// Keeps it on top of whatever the game has put on stage since. Called before each frame.
void follow_scene();

} // namespace desktop::overlay
