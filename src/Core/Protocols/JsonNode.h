#pragma once

#include <cstddef>
#include <memory>
#include <nlohmann/json_fwd.hpp>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace qelvo {

/// A value in a JSON tree. Copies and parts share the tree until one of them is changed, so that each behaves
/// as a value of its own. What is missing or of another kind reads as 0, false, "" or nothing, but a number
/// also reads as a text.
class JsonNode {
public:
    /// An empty object.
    JsonNode() = default;
    static JsonNode emptyArray();

    /// Nothing for text that isn't JSON, with the place of the fault, or is nested too deeply.
    /// Broken characters read as U+FFFD.
    static std::optional<JsonNode> parse(std::string_view text, size_t* errorAt = nullptr);
    /// Compact, or with so many blanks for each level.
    std::string write(int indent = -1) const;

    bool isArray() const;
    /// False on anything but an object.
    bool has(const char* key) const;
    JsonNode member(const char* key) const;
    /// The elements of an array or an object, in order.
    std::vector<JsonNode> children() const;

    /// T is int, long long, bool, float or std::string. Whole numbers are exact to 64 bits.
    template<class T> T as() const;

    /// Takes the member away and puts the new one at the end. T is one of the types above or JsonNode.
    template<class T> void set(const char* key, const T& value);
    /// Appends to the array under this key, which is new if there is none.
    template<class T> void append(const char* key, const T& value);

private:
    using Json = nlohmann::ordered_json;

    const Json* find(const char* key) const;
    template<class T> static Json toJson(const T& value);
    JsonNode part(const Json& value) const;
    Json& writable();

    /// May point into a larger tree, which it keeps alive. Null is an empty object.
    std::shared_ptr<Json> json_;
};

} // namespace qelvo
