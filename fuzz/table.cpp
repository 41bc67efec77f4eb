// Tables as a download may leave them.
#include "Foundation/IO/File/TabFile/TabFile.h"
#include "Foundation/NumberText.h"

#include <cstdint>
#include <cstdlib>

using namespace qelvo;

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    TabFile table;
    if (!table.read({reinterpret_cast<const char*>(data), size}))
        return 0;

    table.forEach([&](TabRow& row) {
        // A wide header and many short rows would make this slow without finding more.
        const unsigned columns = std::min(table.getColumnSize(), 20u);
        for (unsigned column = 0; column < columns; ++column) {
            const char* text = row.getString(column, "");
            if (*text && row.getInt(column, 0) != to_int(text))
                std::abort();
            row.getInt64(column, 0);
            row.getFloat(column, 0);
            row.getBool(column, false);
            row.getArrays<float>(column);
            row.getParis<int, int>(column, 0);
        }
    });
    return 0;
}
