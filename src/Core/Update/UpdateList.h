#pragma once

#include <string>

namespace qelvo {

/// Why a version could not be applied. The player sees one text for each number.
enum class UpdateError {
    None = 0,
    Files = 1, // no usable list, a path that leads outside, or a file that can't be placed
    Digest = 2,
    Operator = 3,
    FileType = 4,
    CreateFile = 5,
    Network = 6,
    NoNewVersion = 7,
    Unpack = 8,
    Other = 9,
};

/// Does to the files below `storage` what the "updatelist.txt" of an unpacked package says.
/// Nothing is touched before the whole list and every file's digest are checked. When it breaks off after
/// that, doing it all again leads to the same end.
UpdateError apply_package(const std::string& package, const std::string& storage);

} // namespace qelvo
