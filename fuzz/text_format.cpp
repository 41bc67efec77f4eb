/*
 * Formats with a pattern from the input and checks how the result is cut to a number of bytes.
 */
#include "Foundation/TextFormat.h"

#include <cstdint>
#include <cstdlib>

/// The first byte chooses the arguments, the rest is the format.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    if (size == 0)
        return 0;
    const std::string_view format(reinterpret_cast<const char*>(data) + 1, size - 1);
    std::string text;
    switch (data[0] % 4) {
    case 0:
        text = qelvo::text_format(format);
        break;
    case 1:
        // Mixed kinds of arguments, some of them extreme: 1e308 written out in full has 309
        // digits.
        text = qelvo::text_format(format, -7, ~0ULL, 'c', 1e308);
        break;
    case 2:
        text = qelvo::text_format(format, "关注", -0.5, format, 3);
        break;
    case 3:
        text = qelvo::text_format(format, format, format, format);
        break;
    }

    // The first byte serves twice: 203 picks case 3 and a limit of 50. The limit is at most 63.
    const size_t limit = data[0] / 4;
    const std::string cut = qelvo::cut_utf8(text, limit);
    if (cut.size() > limit || text.compare(0, cut.size(), cut) != 0)
        std::abort();
    if (qelvo::utf8_length(text) < qelvo::utf8_length(cut))
        std::abort();
    return 0;
}
