/*
 * Reads arbitrary bytes as a properties file and checks every entry that was kept.
 */
#include "Foundation/IO/File/PropertiesFile.h"

#include <cstdint>
#include <cstdio>
#include <cstdlib>

extern "C" int LLVMFuzzerInitialize(int*, char***) {
    // Every unreadable line is reported there.
    return std::freopen("/dev/null", "w", stdout) ? 0 : 1;
}

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    qelvo::PropertiesFile file;
    file.read({reinterpret_cast<const char*>(data), size});
    file.forEach([&](const std::string& key, const std::string& value) {
        // Neither a key nor a value may still contain a comment sign or a line break.
        if ((key + value).find_first_of("#\r\n") != key.npos)
            std::abort();
        int number = 0;
        std::vector<std::string> list;
        // Both readings must succeed for every stored key, even when its value is no number.
        if (!file.getInt(number, key) || !file.getStrings(list, key))
            std::abort();
    });
    return 0;
}
