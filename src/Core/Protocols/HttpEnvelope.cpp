/*
 * Turns the two layers of a reply into structs. Both parsers clear the struct first, demand the
 * code, and then look for the keys that go with success, which is 0, or with failure. A demanded
 * key that is missing fails the whole reply.
 */
#include "Core/Protocols/HttpEnvelope.h"

#include "Foundation/Log.h"

namespace qelvo {

namespace {

std::optional<JsonNode> parse_reply(const std::string& text, const char* function) {
    auto node = JsonNode::parse(text);
    if (!node) // never with its text: the reply to a login holds the token
        LOG_LINE(
            ERROR, LogPlace("HttpClient", __LINE__, function), "json parsing failed: %zu bytes", text.size());
    return node;
}

/// False when the key is missing.
template<class T> bool read(const JsonNode& node, const char* key, T& out) {
    if (!node.has(key))
        return false;
    out = node.member(key).as<T>();
    return true;
}

} // namespace

bool parse_http_response_encrypt_json(HttpResponseEncryptJson& out, const std::string& text) {
    out = {};
    const auto node = parse_reply(text, __func__);
    if (!node || !read(*node, "cipher_code", out.cipher_code) || !read(*node, "zip_type", out.zip_type))
        return false;
    // May be missing: the text stays empty, which HttpClient takes for a lost reply.
    read(*node, "cipher_text", out.cipher_text);
    return out.cipher_code == 0 ? read(*node, "cipher_type", out.cipher_type)
                                : read(*node, "cipher_msg", out.cipher_msg);
}

bool parse_http_response_json(HttpResponseJson& out, const std::string& text) {
    out = {};
    const auto node = parse_reply(text, __func__);
    if (!node || !read(*node, "error_code", out.error_code))
        return false;
    if (out.error_code != 0)
        return read(*node, "error_msg", out.error_msg);

    // Without the key, member gives an empty object, so the list is optional.
    if (const JsonNode notifications = node->member("notifications"); notifications.isArray())
        for (const JsonNode& notification : notifications.children()) {
            auto& [key, payload] = out.notifications.emplace_back();
            // One bad entry fails the reply, and nobody hears of the good ones before it.
            if (!read(notification, "type", key) || !read(notification, "body", payload))
                return false;
        }
    return read(*node, "response_body", out.response_body);
}

} // namespace qelvo
