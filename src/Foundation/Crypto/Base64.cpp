#include "Foundation/Crypto/Base64.h"

#include <array>
#include <cstdint>

namespace qelvo {

namespace {

constexpr std::string_view alphabet = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

constexpr uint32_t noDigit = 0xFF000000;

constexpr std::array<uint32_t, 256> digits = [] {
    std::array<uint32_t, 256> result{};
    result.fill(noDigit);
    for (size_t i = 0; i < alphabet.size(); ++i)
        result[static_cast<unsigned char>(alphabet[i])] = static_cast<uint32_t>(i);
    return result;
}();

} // namespace

std::string simple_base64_encode(std::string_view data) {
    std::string text((data.size() + 2) / 3 * 4, '=');
    const auto* in = reinterpret_cast<const unsigned char*>(data.data());
    char* out = text.data();
    size_t left = data.size();
    for (; left >= 3; left -= 3, in += 3, out += 4) {
        const uint32_t bits = uint32_t{in[0]} << 16 | uint32_t{in[1]} << 8 | in[2];
        out[0] = alphabet[bits >> 18];
        out[1] = alphabet[bits >> 12 & 63];
        out[2] = alphabet[bits >> 6 & 63];
        out[3] = alphabet[bits & 63];
    }
    if (left > 0) {
        const uint32_t bits = uint32_t{in[0]} << 16 | (left == 2 ? uint32_t{in[1]} << 8 : 0);
        out[0] = alphabet[bits >> 18];
        out[1] = alphabet[bits >> 12 & 63];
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
        const uint32_t bits = digits[in[0]] << 18 | digits[in[1]] << 12 | digits[in[2]] << 6 | digits[in[3]];
        if ((digits[in[0]] | digits[in[1]] | digits[in[2]] | digits[in[3]]) & noDigit)
            break;
        out[0] = static_cast<char>(bits >> 16);
        out[1] = static_cast<char>(bits >> 8);
        out[2] = static_cast<char>(bits);
    }

    // The last group of two or three digits, for one or two bytes.
    uint32_t bits = 0;
    int count = 0;
    for (; in != end && digits[*in] != noDigit; ++in, ++count)
        bits |= digits[*in] << (18 - 6 * count);
    if (count >= 2)
        *out++ = static_cast<char>(bits >> 16);
    if (count == 3)
        *out++ = static_cast<char>(bits >> 8);
    data.resize(static_cast<size_t>(out - data.data()));
    return data;
}

} // namespace qelvo
