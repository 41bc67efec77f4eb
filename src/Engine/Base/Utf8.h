#pragma once

#include <string_view>

namespace qelvo::engine {

/// Takes the first character off a text that is not empty. Damaged bytes give U+FFFD, one each.
char32_t take_character(std::string_view& text);

} // namespace qelvo::engine
