/*
 * Unpacks a zip with minizip in two passes over its entries. The first only checks the names, so
 * one bad name stops everything before a file is touched; the second creates directories and
 * writes the files. Both end at the first failure, and what the second has written by then stays
 * in place for the caller to remove.
 */
#include "Engine/Network/Unzip.h"

#include <cstdio>
#include <filesystem>
#include <functional>
#include <memory>
#include <unzip.h>

namespace qelvo::engine {

namespace {

namespace fs = std::filesystem;

// Strict about "..": even "a/../b" is refused, though it would end up inside.
bool stays_inside(const fs::path& name) {
    if (name.empty() || name.is_absolute())
        return false;
    for (const fs::path& part : name)
        if (part == "..")
            return false;
    return true;
}

/// Calls `each` with every name in the zip, whose file can be read meanwhile. False when the zip is damaged
/// or one call says so.
bool for_each_entry(unzFile zip, const std::function<bool(const std::string& name)>& each) {
    int code = unzGoToFirstFile(zip);
    for (; code == UNZ_OK; code = unzGoToNextFile(zip)) {
        unz_file_info64 info;
        // The first call only tells how long the name is, the second fills it in.
        if (unzGetCurrentFileInfo64(zip, &info, nullptr, 0, nullptr, 0, nullptr, 0) != UNZ_OK)
            return false;
        std::string name(info.size_filename, 0);
        if (unzGetCurrentFileInfo64(zip, &info, name.data(), name.size(), nullptr, 0, nullptr, 0) != UNZ_OK)
            return false;
        if (!each(name.c_str())) // up to its first zero, as the file functions read it
            return false;
    }
    return code == UNZ_END_OF_LIST_OF_FILE;
}

bool copy_entry(unzFile zip, std::FILE* out, int64_t& room) {
    char buffer[65536];
    while (true) {
        const int count = unzReadCurrentFile(zip, buffer, sizeof buffer);
        if (count <= 0)
            return count == 0;
        // `room` is shared by all entries: with 100 bytes allowed, files of 60 and 50 bytes fail
        // in the second one.
        room -= count;
        if (room < 0 || std::fwrite(buffer, 1, static_cast<size_t>(count), out) != static_cast<size_t>(count))
            return false;
    }
}

bool write_entry(unzFile zip, const fs::path& target, int64_t& room) {
    if (unzOpenCurrentFile(zip) != UNZ_OK)
        return false;
    std::FILE* out = std::fopen(target.c_str(), "wbe");
    bool good = out && copy_entry(zip, out, room);
    if (out)
        good = std::fclose(out) == 0 && good;
    return unzCloseCurrentFile(zip) == UNZ_OK && good; // closing checks the sum
}

} // namespace

bool unzip(const std::string& file, const std::string& directory, int64_t maxBytes) {
    const std::unique_ptr<void, decltype(&unzClose)> zip(unzOpen64(file.c_str()), unzClose);
    if (!zip || !for_each_entry(zip.get(), stays_inside))
        return false;
    return for_each_entry(zip.get(), [&](const std::string& name) {
        const fs::path target = fs::path(directory) / name;
        std::error_code error;
        fs::create_directories(target.parent_path(), error);
        // A name such as "a/b/" is a directory, already made above, as its parent path is "a/b".
        // The name isn't empty here, because the first pass refuses that.
        return name.back() == '/' || write_entry(zip.get(), target, maxBytes);
    });
}

} // namespace qelvo::engine
