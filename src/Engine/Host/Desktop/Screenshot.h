#pragma once

#include "Engine/Base/Geometry.h"

#include <string>

namespace qelvo::engine {

/// Writes what has been drawn on a surface of this size, and is not yet shown, as a PNG file.
/// False when the file can't be written.
bool write_screenshot(Size pixels, const std::string& path);

} // namespace qelvo::engine
