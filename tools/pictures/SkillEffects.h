#pragma once

#include <filesystem>

namespace pictures {

/// Draws the animations of fights: bullets, hits, buffs, souls and shows. False when a file can't be written.
bool draw_skill_effects(const std::filesystem::path& images);

} // namespace pictures
