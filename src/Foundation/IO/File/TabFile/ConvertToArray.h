#pragma once

#include "Foundation/Strings.h"

#include <vector>

namespace qelvo {

/// One element for each piece of the text, set by `fill(list, index, piece)`.
template<class T, class Fill>
std::vector<T> convert_to_array(std::string_view text, const Fill& fill, std::string_view separator) {
    std::vector<std::string> pieces = strings::str_split(text, separator);
    std::vector<T> list(pieces.size());
    for (unsigned i = 0; i < pieces.size(); ++i)
        fill(list, i, pieces[i]);
    return list;
}

} // namespace qelvo
