// Any zip file: whatever it holds, nothing is written outside the directory it is unpacked into.
#include "Engine/Network/Unzip.h"

#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <stdlib.h>

namespace fs = std::filesystem;

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    std::string name = fs::temp_directory_path() / "fuzz-packages-XXXXXX";
    if (!mkdtemp(name.data()))
        std::abort();
    const fs::path around = name;
    const fs::path inside = around / "inside", zip = around / "package.zip";
    fs::create_directories(inside);
    // The temporary stream closes at the end of the statement, so the file is complete before it
    // is unpacked.
    std::ofstream(zip, std::ios::binary).write(reinterpret_cast<const char*>(data), static_cast<long>(size));

    qelvo::engine::unzip(zip, inside, 1 << 20);

    // Only inside and package.zip belong here; an entry unpacked as ../x would be a third.
    const auto entries = std::distance(fs::directory_iterator(around), {});
    // Removed before the check, so nothing stays on disk if that aborts.
    fs::remove_all(around);
    if (entries != 2)
        std::abort();
    return 0;
}
