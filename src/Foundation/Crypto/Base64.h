#pragma once

#include <string>
#include <string_view>

namespace qelvo {

/// One line in the standard alphabet, filled up with "=".
std::string simple_base64_encode(std::string_view data);

/// Reads up to the first character outside the alphabet, "=" included.
std::string simple_base64_decode(std::string_view text);

} // namespace qelvo
