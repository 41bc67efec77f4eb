/*
 * Wraps file operations on disk and reads the game's data files. Most functions take a path as the
 * system knows it and reduce any error to a plain result. The reading of data files goes through
 * the engine's file lookup instead, and deciphers content that carries the marker at its end, with
 * a password that is itself read through that lookup.
 */
#include "Foundation/IO/File/Files.h"

#include "Engine/Base/Log.h"
#include "Engine/Files/Files.h"
#include "Foundation/Crypto/Ciphers.h"
#include "Foundation/Strings.h"

#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <sys/stat.h>
#include <unistd.h>

namespace qelvo::files {

namespace {

constexpr std::string_view marker = CRYPTO_ENCODE;

/// The password of the enciphered data files. Its own file is a plain one, so this needs no password.
constexpr char passwordFile[] = "client/settings/crypto/resource.key";

std::string resource_password() {
    std::string password(engine::Files::instance().read(passwordFile).text());
    // Only the first line counts. Without a line break the search gives npos, which `erase` would
    // reject with an exception; the minimum turns it into the length, so nothing is erased.
    password.erase(std::min(password.find_first_of("\r\n"), password.size()));
    if (password.empty())
        engine::log("Enciphered files can't be read: %s is missing", passwordFile);
    return password;
}

} // namespace

// `stat` follows links, so a link whose target is gone counts as missing.
bool exist(const std::string& path) {
    struct stat info;
    return stat(path.c_str(), &info) == 0;
}

bool is_file(const std::string& path) {
    struct stat info;
    return stat(path.c_str(), &info) == 0 && S_ISREG(info.st_mode);
}

bool is_directory(const std::string& path) {
    struct stat info;
    return stat(path.c_str(), &info) == 0 && S_ISDIR(info.st_mode);
}

unsigned long length(const std::string& path) {
    return static_cast<unsigned long>(std::max(get_file_size(path), 0LL));
}

long long get_file_size(const std::string& path) {
    struct stat info;
    return stat(path.c_str(), &info) == 0 ? info.st_size : -1;
}

// False as well when the directory is already there. The process's umask narrows the permissions.
bool create_dir(const std::string& path) {
    return mkdir(path.c_str(), 0777) == 0;
}

bool resursionCreateDir(const std::string& path) {
    std::string level;
    for (const std::string& name : strings::split(path, '/')) {
        // Leading, doubled and trailing slashes give empty names. "a//b/" creates "/a" and then
        // "/a/b".
        if (name.empty())
            continue;
        level += '/' + name;
        if (!is_directory(level))
            create_dir(level);
    }
    return true;
}

bool create_file(const std::string& path) {
    std::FILE* file = std::fopen(path.c_str(), "wb");
    return file && std::fclose(file) == 0;
}

int remove_file(const std::string& path) {
    return std::remove(path.c_str());
}

bool rm(const std::string& path) {
    return (is_directory(path) ? rmdir(path.c_str()) : unlink(path.c_str())) == 0;
}

bool clear_directory(const std::string& path) {
    std::error_code error;
    // On an error `remove_all` returns the largest possible number, which is also above 0, so the
    // error needs its own check.
    return is_directory(path) && std::filesystem::remove_all(path, error) > 0 && !error;
}

bool is_directory_empty(const std::string& path) {
    std::error_code error;
    std::filesystem::directory_iterator entry(path, error);
    // The iterator leaves out "." and ".." by itself. After the loop it stands on the first entry
    // that counts, or at the end.
    while (!error && entry != end(entry) && entry->path().filename() == ".DS_Store")
        entry.increment(error);
    return error || entry == end(entry);
}

bool copy(const std::string& from, const std::string& to) {
    std::error_code error;
    // Without this option an existing target would make the copy fail.
    return std::filesystem::copy_file(from, to, std::filesystem::copy_options::overwrite_existing, error);
}

// The fallback copies single files only, so a directory moves just by renaming. False can also
// mean that the copy was made but the source couldn't be removed; then both exist.
bool move(const std::string& from, const std::string& to) {
    // A rename can't be interrupted half way. It fails where the two lie on different disks.
    return std::rename(from.c_str(), to.c_str()) == 0 || (copy(from, to) && rm(from));
}

// The marker must be the very last bytes: a line break behind it makes the file a plain one.
bool isEncodedFile(const unsigned char* data, unsigned long size) {
    return data && std::string_view(reinterpret_cast<const char*>(data), size).ends_with(marker);
}

std::string getFileData(const char* path, const char* /*mode*/, unsigned long* size) {
    const engine::Bytes bytes = engine::Files::instance().read(path);
    std::string data(bytes.text());
    if (isEncodedFile(bytes.data(), bytes.size())) {
        // The marker goes first, since the rest must be pure Base64 for the decoder.
        data.resize(data.size() - marker.size());
        // Many tools break Base64 into lines.
        std::erase_if(data, [](unsigned char c) { return c <= ' '; });
        const std::string password = resource_password();
        // Without a password the content is dropped, so that callers don't take cipher text for
        // data.
        data = password.empty() ? std::string() : crypto::DecodeAESPro(password, data);
    }
    *size = data.size();
    return data;
}

} // namespace qelvo::files
