/*
 * Turns bytes into Base64 text and back with tables built at compile time. The encoder writes two
 * characters for each look-up; the decoder joins four look-ups into three bytes. Decoding ends at
 * the first character outside the alphabet, padding included, and returns what came before without
 * reporting an error.
 */
#include "Foundation/Crypto/Base64.h"

#include <array>
#include <cstdint>
#include <cstring>

namespace qelvo {

namespace {

constexpr std::string_view alphabet = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

/// The two characters of every 12 bits, since one look-up for two is twice as fast.
constexpr auto pairs = [] {
    std::array<std::array<char, 2>, 4096> result{};
    for (size_t i = 0; i < result.size(); ++i)
        result[i] = {alphabet[i >> 6], alphabet[i & 63]};
    return result;
}();

// Digits fill only the low 24 bits, so this mark survives when four look-ups are joined, and one
// test covers the whole group.
constexpr uint32_t noDigit = 0xFF000000;

/// The value of each character, shifted to its place in a group of four.
constexpr auto digits = [] {
    std::array<std::array<uint32_t, 256>, 4> result{};
    for (size_t place = 0; place < 4; ++place) {
        result[place].fill(noDigit);
        for (size_t i = 0; i < alphabet.size(); ++i)
            result[place][static_cast<unsigned char>(alphabet[i])] =
                static_cast<uint32_t>(i << (18 - 6 * place));
    }
    return result;
}();

} // namespace

std::string simple_base64_encode(std::string_view data) {
    // Rounded up to whole groups: 4 bytes give (4 + 2) / 3 * 4 = 8 characters. Filling with '='
    // first means the tail needs no padding step.
    std::string text((data.size() + 2) / 3 * 4, '=');
    const auto* in = reinterpret_cast<const unsigned char*>(data.data());
    char* out = text.data();
    size_t left = data.size();
    for (; left >= 3; left -= 3, in += 3, out += 4) {
        const uint32_t bits = uint32_t{in[0]} << 16 | uint32_t{in[1]} << 8 | in[2];
        std::memcpy(out, &pairs[bits >> 12], 2);
        std::memcpy(out + 2, &pairs[bits & 4095], 2);
    }
    // For the single byte "M", 0x4D, the upper 12 bits are 0x4D0, which gives digits 19 and 16:
    // "TQ==".
    if (left > 0) {
        const uint32_t bits = uint32_t{in[0]} << 16 | (left == 2 ? uint32_t{in[1]} << 8 : 0);
        std::memcpy(out, &pairs[bits >> 12], 2);
        if (left == 2)
            out[2] = alphabet[bits >> 6 & 63];
    }
    return text;
}

std::string simple_base64_decode(std::string_view text) {
    std::string data(text.size() / 4 * 3 + 3, '\0');
    const auto* in = reinterpret_cast<const unsigned char*>(text.data());
    const auto* end = in + text.size();
    char* out = data.data();
    for (; end - in >= 4; in += 4, out += 3) {
        // "TWFu" has the values 19, 22, 5 and 46, which join to 0x4D616E, the bytes of "Man".
        const uint32_t bits = digits[0][in[0]] | digits[1][in[1]] | digits[2][in[2]] | digits[3][in[3]];
        if (bits & noDigit)
            break;
        out[0] = static_cast<char>(bits >> 16);
        out[1] = static_cast<char>(bits >> 8);
        out[2] = static_cast<char>(bits);
    }

    // The last group of two or three digits, for one or two bytes.
    uint32_t bits = 0;
    int count = 0;
    // `count` stays below 4: either fewer than four characters are left, or the group that ended
    // the loop above has a bad one among its four.
    for (; in != end && digits[0][*in] != noDigit; ++in, ++count)
        bits |= digits[count][*in];
    // A lone digit carries 6 bits, too few for a byte, and is dropped.
    if (count >= 2)
        *out++ = static_cast<char>(bits >> 16);
    if (count == 3)
        *out++ = static_cast<char>(bits >> 8);
    data.resize(static_cast<size_t>(out - data.data()));
    return data;
}

} // namespace qelvo
