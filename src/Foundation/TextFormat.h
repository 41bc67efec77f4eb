#pragma once

#include <concepts>
#include <initializer_list>
#include <string>
#include <string_view>
#include <type_traits>
#include <variant>

namespace qelvo {

using FormatArgument = std::variant<long long, unsigned long long, double, std::string_view>;

std::string format_with(std::string_view format, std::initializer_list<FormatArgument> arguments);

template<class T> FormatArgument format_argument(const T& value) {
    if constexpr (std::is_enum_v<T>)
        return format_argument(static_cast<std::underlying_type_t<T>>(value));
    else if constexpr (std::signed_integral<T>)
        return static_cast<long long>(value);
    else if constexpr (std::unsigned_integral<T>)
        return static_cast<unsigned long long>(value);
    else if constexpr (std::floating_point<T>)
        return static_cast<double>(value);
    else
        return std::string_view(value);
}
inline FormatArgument format_argument(const char* text) {
    return std::string_view(text ? text : "");
}

/// Fills in a format that comes from a table, the string table or the server, and so may be wrong.
/// Knows %d %i %u %c %f %s with flags, width and precision, and %%. A conversion whose argument is missing
/// or of another kind stays as written, and that argument is skipped. Numbers of any size print in full.
template<class... Args> std::string text_format(std::string_view format, const Args&... args) {
    return format_with(format, {format_argument(args)...});
}

/// At most `maxBytes` of a UTF-8 text, cut after a whole character.
std::string cut_utf8(std::string_view text, size_t maxBytes);

/// The number of characters of a UTF-8 text. That of its pieces adds up to it, wherever it is cut.
int utf8_length(std::string_view text);

} // namespace qelvo
