#pragma once

#include <filesystem>

namespace pictures {

/// Draws whom one meets in the story and on the islands, as close-ups. False when a file can't be written.
bool draw_people(const std::filesystem::path& images);

} // namespace pictures
