/*
 * Converts attribute texts through the shared splitting and number functions, writing into the
 * caller's variables so that values set beforehand survive a missing attribute.
 */
#include "Foundation/StyleString/UIStyleStringAttriParser.h"

#include "Foundation/NumberText.h"
#include "Foundation/Strings.h"

#include <cstring>

namespace qelvo {

void UIStyleStringAttriParser::parseAttriString(const char* value, std::string& out) {
    if (value)
        out = value;
}

void UIStyleStringAttriParser::parseAttriColor(const char* value, unsigned char* out) {
    if (!value)
        return;
    const std::vector<std::string> numbers = strings::split(value, ',');
    // "255,,300" sets the first byte to 255, leaves the second and makes the third 44, which is
    // 300 - 256.
    for (size_t i = 0; i < numbers.size() && i < 4; ++i)
        if (!numbers[i].empty())
            out[i] = static_cast<unsigned char>(to_int(numbers[i].c_str()));
}

void UIStyleStringAttriParser::parseAttriInt(const char* value, int& out) {
    // Text without a number still overwrites `out`, with 0.
    if (value)
        out = to_int(value);
}

void UIStyleStringAttriParser::parseAttriFloat(const char* value, float& out) {
    if (value)
        out = to_float(value);
}

void UIStyleStringAttriParser::parseAttriBool(const char* value, bool& out) {
    if (value)
        out = std::strcmp(value, "true") == 0;
}

} // namespace qelvo
