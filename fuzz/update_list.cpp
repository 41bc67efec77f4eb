// A downloaded update list may do what it likes inside its directory, and nothing outside.
#include "Core/Update/UpdateList.h"

#include <cstdint>
#include <cstdlib>
#include <filesystem>
#include <fstream>

namespace fs = std::filesystem;

namespace {

const fs::path root = [] {
    std::string name = "/dev/shm/update-XXXXXX";
    // mkdtemp replaces the Xs in name itself, so each process gets a directory of its own.
    return fs::path(mkdtemp(name.data()));
}();

void write(const fs::path& path, std::string_view content) {
    fs::create_directories(path.parent_path());
    std::ofstream(path, std::ios::binary) << content;
}

} // namespace

extern "C" int LLVMFuzzerInitialize(int*, char***) {
    // Registered after root was constructed, so it runs before root is destroyed.
    std::atexit([] { fs::remove_all(root); });
    write(root / "outside", "outside");
    return 0;
}

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    write(root / "storage/a/b", "old");
    write(root / "package/f", "new");
    // The heading is fixed, so the input supplies only the rows below it.
    write(root / "package/updatelist.txt", "id\trelative_path\tmd5\tfile_type\toperator_type\n" +
                                               std::string(reinterpret_cast<const char*>(data), size));
    qelvo::apply_package(root / "package", root / "storage");

    size_t count = 0;
    for ([[maybe_unused]] const auto& entry : fs::directory_iterator(root))
        ++count;
    // outside, package and storage are the three. A fourth entry was written beside them, a
    // missing one was deleted, and outside must keep its 7 bytes.
    if (count != 3 || fs::file_size(root / "outside") != 7 || !fs::exists(root / "storage"))
        std::abort();
    // package may stay, as its files are written anew for each input.
    fs::remove_all(root / "storage");
    return 0;
}
