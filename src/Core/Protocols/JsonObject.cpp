/*
 * Parses the text of a message and converts single JSON nodes to C++ values. The getters of
 * JSON_KEY and JSON_LIST end in ___getJsonNodeValue for types that aren't records, while JSON_RAW
 * goes around it.
 */
#include "Core/Protocols/JsonObject.h"

#include "Foundation/IO/File/TabFile/TabFileFeatureParser.h"
#include "Foundation/Log.h"

namespace qelvo {

bool JsonObject::parse(const std::string& text) {
    size_t errorAt = 0;
    const auto node = JsonNode::parse(text, &errorAt);
    if (node)
        node_ = *node;
    else // not with its text, which may hold a login
        LOG_LINE(ERROR, LogPlace("JsonObject"), "no JSON at byte %zu of %zu", errorAt, text.size());
    return node.has_value();
}

template<class T> T ___getJsonNodeValue(const JsonNode& node) {
    return node.as<T>();
}

template<> std::string ___getJsonNodeValue(const JsonNode& node) {
    std::string text = node.as<std::string>();
    if (!text.starts_with('@'))
        return text;
    return TabFileFeatureParser::getSingleton().parse(text.c_str(), text.c_str());
}

// The template's body is visible here alone, so another number type in a JSON_KEY needs its own
// line, or linking fails.
template int ___getJsonNodeValue(const JsonNode&);
template long long ___getJsonNodeValue(const JsonNode&);
template bool ___getJsonNodeValue(const JsonNode&);
template float ___getJsonNodeValue(const JsonNode&);

} // namespace qelvo
