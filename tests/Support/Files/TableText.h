#pragma once

#include "Foundation/IO/File/TabFile/TabFile.h"

#include <algorithm>
#include <string>

/// Tables that a test writes out. Tabs can't be seen in a source file, so another character stands for them.
namespace qelvo {

inline std::string with_tabs(std::string text, char standIn = ' ') {
    std::ranges::replace(text, standIn, '\t');
    return text;
}

inline TabFile table_of(std::string text, char standIn = ' ') {
    TabFile table;
    table.read(with_tabs(std::move(text), standIn));
    return table;
}

} // namespace qelvo
