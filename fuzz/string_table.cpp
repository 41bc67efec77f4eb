// A string table whose texts may name each other, and those of its keys.
#include "Foundation/IO/File/TabFile/LanguageDictionary.h"
#include "Foundation/IO/File/TabFile/TabFile.h"
#include "Foundation/IO/File/TabFile/TabFileFeatureParser.h"

#include <cstdint>
#include <cstdlib>
#include <string_view>

using namespace qelvo;

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    TabFile table;
    if (!table.read({reinterpret_cast<const char*>(data), size}))
        return 0;

    LanguageDictionary dictionary;
    // Set before the reading, so that a lookup made during it already reaches this dictionary.
    TabFileFeatureParser::getSingleton().textOfKey = [&](const char* key) { return dictionary.forKey(key); };
    dictionary.read(table, 0, 1);
    table.forEach([&](TabRow& row) {
        const std::string_view key = row.getString(0, "");
        const bool findable =
            key.find_first_not_of("ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz_") == key.npos;
        // A key with any other character, such as a1, must yield an empty text. An empty key
        // counts as findable and is not checked.
        if (!findable && *dictionary.forKey(key.data()))
            std::abort();
    });
    // The parser outlives this call, and the lambda refers to the local dictionary, so it must be
    // gone before that is destroyed.
    TabFileFeatureParser::getSingleton().textOfKey = nullptr;
    return 0;
}
