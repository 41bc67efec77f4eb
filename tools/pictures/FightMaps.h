#pragma once

#include <filesystem>

namespace pictures {

/// Draws the places where fights are played, each as a ground and a far picture. False when a file can't
/// be written.
bool draw_fight_maps(const std::filesystem::path& target);

} // namespace pictures
