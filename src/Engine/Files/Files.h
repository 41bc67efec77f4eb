#pragma once

#include "Engine/Files/Bytes.h"

#include <atomic>
#include <functional>
#include <memory>
#include <mutex>
#include <nlohmann/json_fwd.hpp>
#include <string>
#include <string_view>
#include <vector>

namespace qelvo::engine {

/// Finds the game's files by name along the search paths and reads them. A package can stand before the disk.
/// Any thread may look up and read.
class Files {
public:
    /// Gets a full path; gives the file's content, or no file when the package hasn't got it.
    using DataHook = std::function<Bytes(const std::string& path)>;
    using ExistsHook = std::function<bool(const std::string& path)>;

    static Files& instance();
    Files();

    /// The whole file, a package's copy before the one on disk. No file when there is none.
    Bytes read(std::string_view name) const;
    /// The parsed file, null when it is missing or no JSON.
    nlohmann::ordered_json readJson(std::string_view name) const;
    bool exists(std::string_view name) const;

    /// Where the first search path that has the file keeps it. Absolute names, and names found nowhere,
    /// come back as they are. A file in a package gets the path it would have on disk.
    std::string fullPath(std::string_view name) const;
    /// The full path of a name that is written relative to the folder of another file.
    std::string fullPathBeside(std::string_view file, std::string_view name) const;

    /// Directories in the order they are searched, without slashes at their ends.
    /// At first it is the working directory alone.
    std::vector<std::string> searchPaths() const;
    void setSearchPaths(std::vector<std::string> paths);
    /// Puts a directory in front of all others, also when it is already in the list.
    void searchFirst(std::string path);
    /// Forgets where files were found. Call it after files were unpacked, moved or deleted.
    void forgetFound();
    /// Another number after each of these changes, when what was made of files may be out of date.
    unsigned version() const { return version_; }

    /// `data` is asked first on every read, `exists` last in every search.
    /// While a hook runs, what it looks up itself is searched on the disk alone.
    void setPackageHooks(DataHook data, ExistsHook exists);

private:
    struct Setup;

    std::shared_ptr<const Setup> setup() const;
    void change(const std::function<void(Setup&)>& edit);

    std::atomic<unsigned> version_ = 0;
    mutable std::mutex mutex_;
    std::shared_ptr<const Setup> setup_;
};

} // namespace qelvo::engine
