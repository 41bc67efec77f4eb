#pragma once

#include "pictures/Paint/Canvas.h"

#include <filesystem>
#include <string>
#include <vector>

namespace pictures {

struct Frame {
    std::string name;
    Canvas picture;
};

/// Puts many pictures into one file, NAME.png, and writes NAME.json, which says where each lies.
bool write_sheet(
    const std::vector<Frame>& frames, const std::filesystem::path& folder, const std::string& name);

} // namespace pictures
