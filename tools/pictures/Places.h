#pragma once

#include <filesystem>

namespace pictures {

/// Draws what stands behind everything: splash, loading and login, base camp, and the bar that shows how far
/// an update is. False when a file can't be written.
bool draw_places(const std::filesystem::path& target);

} // namespace pictures
