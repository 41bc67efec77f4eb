#pragma once

#include <filesystem>

namespace pictures {

/// Draws the tiles of the island map and of the chapters' maps, the islands' shapes and the clouds. False
/// when a file can't be written.
bool draw_island_maps(const std::filesystem::path& images);

} // namespace pictures
