/*
 * Packs names and contents into a zip by writing it to a temporary directory and reading the bytes
 * back, since the zip functions used here work on a file.
 */
#include "Support/Files/Zip.h"

#include "Support/Files/TempDir.h"

#include <fstream>
#include <sstream>
#include <zip.h>

std::string zip_of(const std::vector<std::pair<std::string, std::string>>& files) {
    const TempDir directory;
    const std::string path = directory.path("made.zip");
    const zipFile zip = zipOpen64(path.c_str(), APPEND_STATUS_CREATE);
    for (const auto& [name, content] : files) {
        zipOpenNewFileInZip64(zip, name.c_str(), nullptr, nullptr, 0, nullptr, 0, nullptr, Z_DEFLATED,
            Z_DEFAULT_COMPRESSION, 0);
        zipWriteInFileInZip(zip, content.data(), static_cast<unsigned>(content.size()));
        zipCloseFileInZip(zip);
    }
    // Closing writes the zip's central directory, so the file is complete only after this and must
    // not be read earlier.
    zipClose(zip, nullptr);
    std::ostringstream bytes;
    bytes << std::ifstream(path, std::ios::binary).rdbuf();
    return bytes.str();
}
