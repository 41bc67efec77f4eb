#pragma once

#include <cstddef>
#include <string>
#include <string_view>
#include <vector>

namespace qelvo::crypto {

/// More than any reply or table holds, so that a small hostile stream can't fill the memory.
inline constexpr size_t gzipLimit = 64 << 20;

/// Empty for an empty text.
std::string gzcompress(std::string_view text);

/// Empty when the stream is damaged, cut off or unpacks to more than `limit` bytes.
std::string gzuncompress(std::string_view data, size_t limit = gzipLimit);

// Into the caller's buffer, whose room is `*outLen`. With 0 that is the number of bytes written; -1 is a
// failure.
/// When the room is used up with input left, the number of bytes not yet taken.
int gzcompress(const unsigned char* in, unsigned long inLen, unsigned char* out, unsigned long* outLen);
int gzuncompress(const unsigned char* in, unsigned long inLen, unsigned char* out, unsigned long* outLen);

/// What the trailer of the first `len` bytes claims, 0 for fewer than 16. Never allocate by it.
unsigned long getGzipOriginalSize(const std::vector<unsigned char>& data, unsigned long len);

} // namespace qelvo::crypto
