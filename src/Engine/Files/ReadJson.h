#pragma once

#include <nlohmann/json_fwd.hpp>
#include <optional>
#include <span>
#include <string>

/// For files that nobody has checked yet.
namespace qelvo::engine {

/// `fallback` when `object` is none, has no such key or holds something else there.
float read_number(const nlohmann::ordered_json& object, const char* key, float fallback = 0);
std::string read_text(const nlohmann::ordered_json& object, const char* key);
/// Null when there is no such value.
const nlohmann::ordered_json& read_member(const nlohmann::ordered_json& object, const char* key);

/// Nothing for what is no number or one that no float can hold.
std::optional<float> as_number(const nlohmann::ordered_json& value);
/// True when `array` is a list of exactly that many numbers; else `numbers` stay as they are.
bool read_numbers(const nlohmann::ordered_json& array, std::span<float> numbers);

} // namespace qelvo::engine
