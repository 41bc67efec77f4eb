/*
 * Swaps a name that is wholly a string-table key for its text, and keeps any other name.
 */
#include "Core/Protocols/ShownName.h"

#include "Foundation/IO/File/TabFile/TabFileFeatureParser.h"

namespace qelvo {

std::string shown_name(const std::string& name) {
    // The first closing brace must be the last character: "@Str{A}" has it at 6 = 7 - 1,
    // "@Str{A}x" is returned as it is.
    if (!name.starts_with("@Str{") || name.find('}') != name.size() - 1)
        return name;
    const std::string text = TabFileFeatureParser::getSingleton().parse(name.c_str(), "");
    return text.empty() ? name : text;
}

} // namespace qelvo
