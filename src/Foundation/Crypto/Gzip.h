#pragma once

#include <cstddef>
#include <string>
#include <string_view>

namespace qelvo::crypto {

/// More than any reply or table holds, so that a small hostile stream can't fill the memory.
inline constexpr size_t gzipLimit = 64 << 20;

/// Empty for an empty text.
std::string gzcompress(std::string_view text);

/// Empty when the stream is damaged, cut off or unpacks to more than `limit` bytes.
std::string gzuncompress(std::string_view data, size_t limit = gzipLimit);

} // namespace qelvo::crypto
