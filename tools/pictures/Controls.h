#pragma once

#include <filesystem>

namespace pictures {

/// Draws the parts of bars and icons. False when a file can't be written.
bool draw_controls(const std::filesystem::path& images);

} // namespace pictures
