#pragma once

#include <filesystem>

namespace pictures {

/// Draws the small signs that belong to pets: camps, professions, blessings, auras and grounds for stars.
/// False when a file can't be written.
bool draw_pet_signs(const std::filesystem::path& images);

} // namespace pictures
