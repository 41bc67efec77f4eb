#pragma once

#include <cstdint>
#include <string>

namespace qelvo::engine {

/// Unpacks a whole zip file into a directory, over the files that are there. False when the zip is damaged,
/// holds more than `maxBytes`, or a file can't be written. A zip that names a place outside the directory
/// is refused before anything is written.
bool unzip(const std::string& zip, const std::string& directory, int64_t maxBytes);

} // namespace qelvo::engine
