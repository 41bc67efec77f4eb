// Any text: what can be read can be written, changed and read again.
#include "Core/Protocols/JsonObject.h"

#include <cstdlib>

using namespace qelvo;

namespace {

struct Record : JsonObject {
    JSON_KEY(long long, a)
    JSON_KEY(float, b)
    JSON_KEY(std::string, c)
    JSON_LIST(int, d)
    JSON_LIST(Record, e)
};

// Only calls the getters, whose results don't matter here. It follows nested records as deep as
// the text goes.
void read(const Record& record) {
    record.get_a();
    record.get_b();
    record.get_c();
    record.get_d();
    for (const Record& inner : record.get_e())
        read(inner);
}

} // namespace

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    Record record;
    if (!record.parse({reinterpret_cast<const char*>(data), size}))
        return 0;
    read(record);

    Record copy = record;
    copy.set_c("x").add_d(1).add_e(record);
    Record again;
    // The first written text is the measure, not the input, which may be spaced differently.
    // Reading and writing it again must change nothing.
    if (!again.parse(record.write()) || again.write() != record.write())
        std::abort();
    return 0;
}
