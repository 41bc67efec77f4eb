/*
 * Takes single values out of parsed JSON of any shape and checks their kind first, so that a wrong
 * kind ends in a fallback, an empty value or false instead of the library's exception. Keyed
 * lookups share read_member, numbers share as_number.
 */
#include "Engine/Files/ReadJson.h"

#include <algorithm>
#include <cmath>
#include <nlohmann/json.hpp>

namespace qelvo::engine {

using nlohmann::ordered_json;

// The result refers into `object` and lives no longer than it; a miss refers to one shared null.
const ordered_json& read_member(const ordered_json& object, const char* key) {
    static const ordered_json none;
    if (!object.is_object())
        return none;
    const auto found = object.find(key);
    return found == object.end() ? none : *found;
}

float read_number(const ordered_json& object, const char* key, float fallback) {
    return as_number(read_member(object, key)).value_or(fallback);
}

std::string read_text(const ordered_json& object, const char* key) {
    const ordered_json& value = read_member(object, key);
    return value.is_string() ? value.get<std::string>() : std::string();
}

std::optional<float> as_number(const ordered_json& value) {
    if (!value.is_number())
        return {};
    // 1e39 is a JSON number but infinite as a float, so it gives nothing.
    const auto number = value.get<float>();
    return std::isfinite(number) ? std::optional(number) : std::nullopt;
}

bool read_numbers(const ordered_json& array, std::span<float> numbers) {
    if (!array.is_array() || array.size() != numbers.size() ||
        !std::all_of(array.begin(), array.end(), as_number))
        return false;
    // Written only after all elements passed, so [1, "a"] leaves `numbers` alone.
    std::transform(
        array.begin(), array.end(), numbers.begin(), [](const auto& value) { return *as_number(value); });
    return true;
}

} // namespace qelvo::engine
