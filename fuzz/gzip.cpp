/*
 * Unpacks the input, with 1 << 20 as the limit. Any text gained must survive being packed and
 * unpacked again.
 */
#include "Foundation/Crypto/Gzip.h"

#include <cstdint>
#include <cstdlib>

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    const std::string_view input(reinterpret_cast<const char*>(data), size);
    const std::string text = qelvo::crypto::gzuncompress(input, 1 << 20);
    if (!text.empty() && qelvo::crypto::gzuncompress(qelvo::crypto::gzcompress(text)) != text)
        std::abort();
    return 0;
}
