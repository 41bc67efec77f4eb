// Packs a folder into one resource package: pack FOLDER PACKAGE. `pack --list PACKAGE` shows what is in one.
#include "Core/Package/Package.h"
#include "Core/Package/PackageWriter.h"
#include "Engine/Files/Files.h"

#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <unistd.h>

using namespace qelvo;
namespace fs = std::filesystem;

namespace {

int fail(const char* what, const std::string& name, const std::string& unfinished = {}) {
    std::remove(unfinished.c_str());
    std::fprintf(stderr, "pack: %s %s\n", what, name.c_str());
    return 1;
}

int list(const std::string& path) {
    const auto package = zp::Package::open(path);
    if (!package)
        return fail("no package:", path);
    for (const std::string& name : package->names())
        std::puts(name.c_str());
    return 0;
}

/// Whether the file is the package itself, or what an interrupted run has left of one.
bool is_package(const fs::path& file, const fs::path& package) {
    std::error_code absent;
    const std::string name = file.filename(), whole = package.filename();
    return fs::equivalent(file, package, absent) ||
           (name.starts_with(whole + '.') &&
               name.find_first_not_of("0123456789", whole.size() + 1) == name.npos &&
               fs::equivalent(file.parent_path(), fs::absolute(package).parent_path(), absent));
}

/// A game may be reading the old package, so the new one takes its place only when it is whole.
int pack(const fs::path& folder, const std::string& path) {
    std::vector<std::string> names;
    std::error_code error;
    for (const auto& entry : fs::recursive_directory_iterator(folder, error))
        if (entry.is_regular_file() && !is_package(entry.path(), path)) // it may lie in the folder itself
            names.push_back(entry.path().lexically_relative(folder).generic_string());
    if (error)
        return fail("can't read", folder);

    // Sorted, so that the same folder always makes the same package.
    std::sort(names.begin(), names.end());
    const std::string fresh = path + '.' + std::to_string(getpid());
    zp::PackageWriter writer(fresh);
    for (const std::string& name : names) {
        const engine::Bytes content = engine::Files::instance().read(fs::absolute(folder / name).string());
        if (!content || writer.hasFile(name) || !writer.addFile(name, content.text()))
            return fail("can't add", name, fresh);
    }
    if (!writer.flush() || std::rename(fresh.c_str(), path.c_str()) != 0)
        return fail("can't write", path, fresh);
    return 0;
}

} // namespace

int main(int argc, char** argv) {
    if (argc != 3) {
        std::fputs("usage: pack FOLDER PACKAGE | pack --list PACKAGE\n", stderr);
        return 2;
    }
    return std::string_view(argv[1]) == "--list" ? list(argv[2]) : pack(argv[1], argv[2]);
}
