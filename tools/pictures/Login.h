#pragma once

#include <filesystem>

namespace pictures {

/// Draws the two heroes, and what the windows from the login to a new level are made of. False when a file
/// can't be written.
bool draw_login(const std::filesystem::path& images);

} // namespace pictures
