/*
 * Reads numbers from the start of zero-terminated texts. Both whole-number readers share one
 * template that clamps on overflow, while to_float tries one exact division first and leaves long
 * digit runs and exponents to std::from_chars.
 */
#include "Foundation/NumberText.h"

#include <charconv>
#include <cstddef>
#include <cstdint>
#include <cstring>
#include <limits>

namespace qelvo {

namespace {

bool is_digit(char c) {
    // A character below '0' wraps to a large unsigned value, so one comparison tests both ends.
    return static_cast<unsigned char>(c - '0') < 10;
}

const char* skip_blanks(const char* text) {
    while (*text == ' ' || (*text >= '\t' && *text <= '\r'))
        ++text;
    return text;
}

template<class T> T whole_number(const char* text) {
    text = skip_blanks(text);
    const bool negative = *text == '-';
    if (negative || *text == '+')
        ++text;

    constexpr uint64_t max = std::numeric_limits<T>::max();
    // The negative side reaches one further: 2147483648 for int, against 2147483647 without the
    // minus.
    const uint64_t limit = max + negative;
    uint64_t value = 0;
    // For 64 bits the product itself could wrap, so `value` is tested before multiplying; narrower
    // types need only the test against `limit` after each digit.
    for (; is_digit(*text); ++text)
        if ((sizeof(T) == sizeof value && value > max / 10) || (value = value * 10 + (*text - '0')) > limit)
            return negative ? std::numeric_limits<T>::min() : std::numeric_limits<T>::max();
    return static_cast<T>(negative ? 0 - value : value);
}

} // namespace

int to_int(const char* text) {
    return whole_number<int>(text);
}

long long to_int64(const char* text) {
    return whole_number<long long>(text);
}

float to_float(const char* text) {
    text = skip_blanks(text);
    // std::from_chars takes no plus sign. In "+-5" the plus stays, and the next test makes it 0.
    if (*text == '+' && text[1] != '-')
        ++text;
    const bool negative = *text == '-';
    const char* p = text + negative;
    // Also stops "inf" and "nan", which std::from_chars would accept.
    if (!is_digit(*p) && !(*p == '.' && is_digit(p[1])))
        return 0;

    constexpr uint32_t exact = 1 << 24; // below it, every whole number is a float
    uint32_t digits = 0;
    std::ptrdiff_t decimals = 0;
    for (; is_digit(*p) && digits < exact; ++p)
        digits = digits * 10 + (*p - '0');
    if (*p == '.') {
        const char* point = p++;
        for (; is_digit(*p) && digits < exact; ++p)
            digits = digits * 10 + (*p - '0');
        decimals = p - point - 1;
    }

    const bool ended = !is_digit(*p) && *p != 'e' && *p != 'E';
    // "1.25" arrives as digits 125 and decimals 2, giving 125 / 100.
    if (digits < exact && decimals <= 10 && ended) {
        // Two exact numbers: one division rounds as the careful way below does.
        static constexpr float powers[] = {1e0f, 1e1f, 1e2f, 1e3f, 1e4f, 1e5f, 1e6f, 1e7f, 1e8f, 1e9f, 1e10f};
        const float value = static_cast<float>(digits) / powers[decimals];
        return negative ? -value : value;
    }
    // Not strtof: its decimal point follows the device's language.
    float value = 0;
    std::from_chars(text, text + std::strlen(text), value);
    return value;
}

} // namespace qelvo
