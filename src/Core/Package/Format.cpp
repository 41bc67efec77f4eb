/*
 * Scrambles package headers and hashes file names, by rules that reading and writing a package
 * must share.
 */
#include "Core/Package/Format.h"

namespace qelvo::zp {

void encodeHeader(Header& header) {
    auto* bytes = reinterpret_cast<unsigned char*>(&header);
    // XOR with the same byte undoes itself, so one loop serves both ways.
    for (size_t i = 0; i < sizeof header; ++i)
        bytes[i] ^= 0xA5;
}

uint64_t stringHash(std::string_view name) {
    uint64_t hash = 0;
    for (const char c : name) {
        const bool upper = c >= 'A' && c <= 'Z';
        const char plain = upper ? static_cast<char>(c - 'A' + 'a') : c == '\\' ? '/' : c;
        hash = hash * 131 + static_cast<unsigned char>(plain);
    }
    return hash;
}

} // namespace qelvo::zp
