#pragma once

#include "Core/Protocols/JsonNode.h"

#include <concepts>
#include <string>
#include <vector>

namespace qelvo {

/// Base of every message to and from the server, and of the records inside them. A message names its keys:
///
///     struct ResponseNearbyPlayers : JsonObject {
///         JSON_KEY(int, next_times)
///         JSON_LIST(ResponseNearbyPlayer, players)
///     };
///
/// A missing key reads as 0, "" or an empty list; `___exist` tells whether it is there. Keys are written in
/// the order in which they were last set. Copies are cheap and behave as values.
class JsonObject {
public:
    /// False, with an ERROR line, for text that isn't JSON. The message then keeps what it had.
    bool parse(const std::string& text);
    /// Compact JSON text.
    std::string write() const { return node_.write(); }

    bool ___exist(const char* key) const { return node_.has(key); }

    /// Makes this a record of a larger message.
    void ___setJson(const JsonNode& node) { node_ = node; }
    const JsonNode& ___getJson() const { return node_; }

    template<class T> T ___get(const char* key) const;
    template<class T> void ___set(const char* key, const T& value);
    template<class T> std::vector<T> ___getArray(const char* key) const;
    template<class T> void ___add(const char* key, const T& value);

    /// The key under which a message that adds this record puts it.
    void ___setJsonNodeName(const char* name) { name_ = name; } // a literal
    void ___add(const JsonObject& record) { node_.set(record.name_, record.node_); }

private:
    JsonNode node_;
    const char* name_ = "";
};

/// get_key() and set_key(value). Type is int, long long, bool, float, std::string or a record.
/// Setters return the message: `post("/task/accept", RequestTask().set_task_id(id), …)`.
/// A text that names one of the string table, such as "@Str{HELLO}", reads as that one.
#define JSON_KEY(Type, key)                                                                                  \
    Type get_##key() const {                                                                                 \
        return ___get<Type>(#key);                                                                           \
    }                                                                                                        \
    auto set_##key(const Type& value)->decltype(*this) {                                                     \
        ___set(#key, value);                                                                                 \
        return *this;                                                                                        \
    }

/// A text that reads as it stands: what players typed, and what is parsed once more.
#define JSON_RAW(key)                                                                                        \
    std::string get_##key() const {                                                                          \
        return ___getJson().member(#key).as<std::string>();                                                  \
    }                                                                                                        \
    auto set_##key(const std::string& value)->decltype(*this) {                                              \
        ___set(#key, value);                                                                                 \
        return *this;                                                                                        \
    }

/// get_key(), a vector; set_key(vector); add_key(element).
#define JSON_LIST(Type, key)                                                                                 \
    std::vector<Type> get_##key() const {                                                                    \
        return ___getArray<Type>(#key);                                                                      \
    }                                                                                                        \
    auto set_##key(const std::vector<Type>& values)->decltype(*this) {                                       \
        ___set(#key, JsonNode::emptyArray());                                                                \
        for (const Type& value : values)                                                                     \
            ___add(#key, value);                                                                             \
        return *this;                                                                                        \
    }                                                                                                        \
    auto add_##key(const Type& value)->decltype(*this) {                                                     \
        ___add(#key, value);                                                                                 \
        return *this;                                                                                        \
    }

/// The value itself, or the text of the string table that it names.
template<class T> T ___getJsonNodeValue(const JsonNode& node);

template<class T> T ___fromNode(const JsonNode& node) {
    if constexpr (std::derived_from<T, JsonObject>) {
        T record;
        record.___setJson(node);
        return record;
    } else {
        return ___getJsonNodeValue<T>(node);
    }
}

template<class T> T JsonObject::___get(const char* key) const {
    return ___fromNode<T>(node_.member(key));
}

template<class T> void JsonObject::___set(const char* key, const T& value) {
    if constexpr (std::derived_from<T, JsonObject>)
        node_.set(key, value.___getJson());
    else
        node_.set(key, value);
}

template<class T> void JsonObject::___add(const char* key, const T& value) {
    if constexpr (std::derived_from<T, JsonObject>)
        node_.append(key, value.___getJson());
    else
        node_.append(key, value);
}

template<class T> std::vector<T> JsonObject::___getArray(const char* key) const {
    std::vector<T> values;
    for (const JsonNode& node : node_.member(key).children())
        values.push_back(___fromNode<T>(node));
    return values;
}

} // namespace qelvo
