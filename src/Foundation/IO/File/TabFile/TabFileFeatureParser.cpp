#include "Foundation/IO/File/TabFile/TabFileFeatureParser.h"

#include <algorithm>
#include <string>
#include <string_view>

namespace qelvo {

namespace {

/// `{HELLO}` and `HELLO` are the same key.
std::string getKey(std::string_view text) {
    std::string key(text.substr(0, text.find('}')));
    std::erase(key, '{');
    return key;
}

} // namespace

const char* TabFileFeatureParser::parse(const char* text, const char* def) const {
    if (!text || *text != '@')
        return text;

    // Images are looked up elsewhere, so `@Img{…}` gives the default like any name but this one.
    constexpr std::string_view stringTable = "Str";
    const std::string_view feature = text + 1;
    if (!feature.starts_with(stringTable))
        return def;
    return textOfKey ? textOfKey(getKey(feature.substr(stringTable.size())).c_str()) : "";
}

} // namespace qelvo
