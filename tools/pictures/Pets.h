#pragma once

#include <filesystem>

namespace pictures {

/// Draws the pets, each with an icon, two portraits and a sheet of animations, and the small signs that
/// belong to them. False when a file can't be written.
bool draw_pets(const std::filesystem::path& images);

} // namespace pictures
