/*
 * Puts each input into one in-memory file, opens that as a package and reads every entry the
 * package itself names.
 */
#include "Core/Package/Package.h"

#include <cstdint>
#include <cstdlib>
#include <cstring>
#include <sys/mman.h>
#include <unistd.h>

using namespace qelvo::zp;

// The input is a package whose header is in clear, so that the fuzzer sees what it changes.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    static const int file = memfd_create("package", 0);
    static const std::string path = "/proc/self/fd/" + std::to_string(file);
    std::string bytes(reinterpret_cast<const char*>(data), size);
    if (size >= sizeof(Header)) {
        Header header;
        std::memcpy(&header, data, sizeof header);
        // Only the copy in bytes is changed; an input shorter than a header goes in as it is.
        encodeHeader(header);
        std::memcpy(bytes.data(), &header, sizeof header);
    }
    // The file is shared by all runs, so it is emptied first, or the tail of a longer earlier
    // input would remain.
    if (ftruncate(file, 0) != 0 || pwrite(file, bytes.data(), size, 0) != static_cast<ssize_t>(size))
        std::abort();

    if (const auto package = Package::open(path))
        for (const std::string& name : package->names())
            package->readFileDataByName(name);
    return 0;
}
