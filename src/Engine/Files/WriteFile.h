#pragma once

#include <string>
#include <string_view>

namespace qelvo::engine {

/// Replaces a file in one step: whoever reads it, even after a power cut, finds the old or the new content.
/// False when it could not be written; the old file is untouched then. Only the owner may read it.
bool replace_file(const std::string& path, std::string_view content);

} // namespace qelvo::engine
