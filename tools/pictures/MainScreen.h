#pragma once

#include <filesystem>

namespace pictures {

/// Draws the buttons and bars of the main screen and of the settings. False when a file can't be written.
bool draw_main_screen(const std::filesystem::path& images);

} // namespace pictures
