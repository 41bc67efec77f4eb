// Marked-up texts from servers and players.
#include "Foundation/StyleString/UIStyleString.h"
#include "Foundation/StyleString/UIStyleStringOrganizer.h"
#include "Foundation/TextFormat.h"

#include <cstdint>
#include <cstdlib>

using namespace qelvo;

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    UIStyleString string;
    UIStyleStringOrganizer::organizeToStyleString({reinterpret_cast<const char*>(data), size}, string);

    int end = 0;
    for (const UIStyleStringAttri& run : string.attris) {
        // Runs are in order, not empty and don't overlap: after one with start 2 and length 3, the
        // next may start at 5 but not at 4.
        if (run.start < end || run.length < 1)
            std::abort();
        end = run.start + run.length;
    }
    // Runs count characters rather than bytes, so the last may end exactly at this length.
    if (end > utf8_length(string.plainText))
        std::abort();
    return 0;
}
