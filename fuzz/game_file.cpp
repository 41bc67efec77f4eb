// Data files as a download may leave them: plain, enciphered or damaged.
#include "Engine/Files/Files.h"
#include "Foundation/IO/File/Files.h"

#include <algorithm>
#include <cstdint>
#include <cstdlib>

using qelvo::engine::Bytes;

namespace {

std::string_view content;

Bytes from_memory(const std::string& path) {
    const std::string_view text = path.ends_with(".key") ? "qorvu.mendl.zap" : content;
    Bytes bytes(text.size());
    std::copy(text.begin(), text.end(), bytes.data());
    return bytes;
}

} // namespace

extern "C" int LLVMFuzzerInitialize(int*, char***) {
    qelvo::engine::Files::instance().setPackageHooks(from_memory, [](const std::string&) { return true; });
    return 0;
}

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    // Half of the inputs get the marker, which is a long way to guess.
    std::string file(reinterpret_cast<const char*>(data), size);
    if (size % 2)
        file += qelvo::files::CRYPTO_ENCODE;
    content = file;
    unsigned long length = 0;
    const std::string text = qelvo::files::getFileData("any.txt", "r", &length);
    if (length != text.size() || length > file.size())
        std::abort();
    return 0;
}
