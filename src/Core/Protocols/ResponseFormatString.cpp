/*
 * Fills the values of a server's format into its text, either as they come or made ready for a
 * label.
 */
#include "Core/Protocols/ResponseFormatString.h"

#include "Core/Protocols/ShownName.h"
#include "Foundation/Strings.h"
#include "Foundation/StyleString/AsTyped.h"

namespace qelvo {

std::string ResponseFormatString::getString() const {
    std::string text = get_src_string();
    return strings::str_format(text, get_string_list());
}

std::string ResponseFormatString::getStringAsTyped() const {
    std::vector<std::string> values;
    for (const JsonNode& node : ___getJson().member("string_list").children()) {
        const auto raw = node.as<std::string>();
        const std::string shown = shown_name(raw);
        // An unchanged value names no known text, so a player may have typed it: "Ann" goes
        // through as_typed, while the text found for "@Str{A}" is used as found.
        values.push_back(shown == raw ? as_typed(raw) : shown);
    }
    std::string text = get_src_string();
    return strings::str_format(text, values);
}

} // namespace qelvo
