#pragma once

#include <filesystem>

namespace pictures {

/// Draws what lies below the main screen's buttons: the island from above, and the streets. False when a file
/// can't be written.
bool draw_maps(const std::filesystem::path& images);

} // namespace pictures
