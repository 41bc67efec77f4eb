#pragma once

#include <string>

namespace qelvo {

/// Reads the values of style attributes. A null value leaves `out` as it is.
class UIStyleStringAttriParser {
public:
    static void parseAttriString(const char* value, std::string& out);
    /// Up to four numbers between commas, each cut to a byte. Bytes without a number stay as they are.
    static void parseAttriColor(const char* value, unsigned char* out);
    static void parseAttriInt(const char* value, int& out);
    static void parseAttriFloat(const char* value, float& out);
    /// True for "true" only.
    static void parseAttriBool(const char* value, bool& out);
};

} // namespace qelvo
