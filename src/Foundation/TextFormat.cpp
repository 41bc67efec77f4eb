/*
 * Fills arguments into printf-like formats and cuts and counts UTF-8 text. format_with copies
 * plain text up to a percent sign, has read_conversion parse what follows, and hands the result
 * with the next argument to append, which chooses the output by the type letter and the kind of
 * value held. The format is eaten from the front, and what can't be filled goes out as written.
 */
#include "Foundation/TextFormat.h"

#include <algorithm>
#include <cstdio>
#include <optional>

namespace qelvo {

namespace {

struct Conversion {
    size_t length = 0; // of its text, with the percent sign
    std::string flags; // each at most once
    int width = 0;
    int precision = -1; // -1: none given
    char type = 0;
};

bool is_digit(char c) {
    return c >= '0' && c <= '9';
}

/// Reads the conversion at the start of `text`. Widths and precisions have at most three digits:
/// longer ones would only let a bad text fill the memory.
std::optional<Conversion> read_conversion(std::string_view text) {
    size_t at = 1;
    const auto peek = [&] { return at < text.size() ? text[at] : '\0'; };
    const auto number = [&] {
        int value = 0;
        // With "%1234d" this stops at 123, the 4 then stands where the type should be, and the
        // whole is no conversion.
        for (int digits = 0; digits < 3 && is_digit(peek()); ++digits)
            value = value * 10 + (text[at++] - '0');
        return value;
    };

    Conversion found;
    for (; peek() && std::string_view("-+ #0").find(peek()) != std::string_view::npos; ++at) {
        if (found.flags.find(peek()) == std::string::npos)
            found.flags += peek();
    }
    found.width = number();
    if (peek() == '.') {
        ++at;
        found.precision = number();
    }
    // Dropped, since append_number puts in the length that fits the argument.
    if (text.substr(at, 2) == "ll")
        at += 2;
    found.type = peek();
    found.length = at + 1;
    if (!found.type || std::string_view("diucfs").find(found.type) == std::string_view::npos)
        return std::nullopt;
    return found;
}

void append_text(std::string& out, const Conversion& conversion, std::string_view text) {
    // Precision counts bytes, not characters, and so does the width below. A negative one must not
    // reach cut_utf8, where it would turn into a huge size.
    const std::string cut =
        conversion.precision < 0 ? std::string(text) : cut_utf8(text, conversion.precision);
    // Taking the larger first keeps the unsigned difference from wrapping: width 5 with 3 bytes
    // pads 2, width 2 pads none.
    const size_t padding = std::max(static_cast<size_t>(conversion.width), cut.size()) - cut.size();
    const bool left = conversion.flags.find('-') != std::string::npos;
    out.append(left ? 0 : padding, ' ').append(cut).append(left ? padding : 0, ' ');
}

template<class Number>
void append_number(std::string& out, const Conversion& conversion, const char* type, Number number) {
    // "%-8.2f" becomes "%-*.*f" with 8 and 2 passed as arguments; snprintf takes a precision of -1
    // as none given.
    const std::string format = "%" + conversion.flags + "*.*" + type;
    char text[1536]; // enough for 309 digits before the point, the most of a double, and 999 after it
    const int length =
        std::snprintf(text, sizeof text, format.c_str(), conversion.width, conversion.precision, number);
    out.append(text, static_cast<size_t>(length));
}

/// False when the argument is of another kind than the conversion.
bool append(std::string& out, const Conversion& conversion, const FormatArgument& argument) {
    const auto* whole = std::get_if<long long>(&argument);
    const auto* positive = std::get_if<unsigned long long>(&argument);

    if (conversion.type == 's') {
        const auto* text = std::get_if<std::string_view>(&argument);
        if (text)
            append_text(out, conversion, *text);
        return text;
    }
    if (conversion.type == 'f') {
        const auto* real = std::get_if<double>(&argument);
        if (real)
            append_number(out, conversion, "f", *real);
        return real;
    }
    if (!whole && !positive)
        return false;
    if (conversion.type == 'c') {
        const char letter = static_cast<char>(whole ? *whole : *positive);
        append_text(out, conversion, {&letter, 1});
    } else if (whole) {
        // The argument decides about the sign, not the letter: %u with a long long of -1 prints
        // -1.
        append_number(out, conversion, "lld", *whole);
    } else {
        append_number(out, conversion, "llu", *positive);
    }
    return true;
}

// Bytes after the first of a UTF-8 character have the top bits 10: 0xA9 gives 0x80, while an "A",
// 0x41, gives 0x40.
bool is_inside_character(char byte) {
    return (static_cast<unsigned char>(byte) & 0xC0) == 0x80;
}

} // namespace

std::string format_with(std::string_view format, std::initializer_list<FormatArgument> arguments) {
    std::string out;
    out.reserve(format.size() + 16);
    auto argument = arguments.begin();
    while (!format.empty()) {
        // Without a percent sign find returns npos, and the minimum makes that the whole rest.
        const size_t plain = std::min(format.find('%'), format.size());
        out.append(format.substr(0, plain));
        format.remove_prefix(plain);
        if (format.empty())
            break;

        if (format.starts_with("%%")) {
            out += '%';
            format.remove_prefix(2);
            continue;
        }
        const auto conversion = read_conversion(format);
        // A percent sign that begins no conversion is plain text, as in "50% off", and takes no argument.
        const size_t length = conversion ? conversion->length : 1;
        // The order matters: an argument is taken only for a conversion that was read, but then
        // even if its kind is wrong.
        const bool filled =
            conversion && argument != arguments.end() && append(out, *conversion, *argument++);
        if (!filled)
            out.append(format.substr(0, length));
        format.remove_prefix(length);
    }
    return out;
}

std::string cut_utf8(std::string_view text, size_t maxBytes) {
    if (text.size() > maxBytes) {
        // Looks at the first byte to be dropped: "aé" has 3 bytes, and a limit of 2 would split
        // the é, so it steps back to 1.
        while (maxBytes > 0 && is_inside_character(text[maxBytes]))
            --maxBytes;
        text = text.substr(0, maxBytes);
    }
    return std::string(text);
}

int utf8_length(std::string_view text) {
    return static_cast<int>(text.size() - std::count_if(text.begin(), text.end(), is_inside_character));
}

} // namespace qelvo
