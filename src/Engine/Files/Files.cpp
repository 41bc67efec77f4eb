#include "Engine/Files/Files.h"

#include "Engine/Base/Log.h"

#include <algorithm>
#include <cerrno>
#include <fcntl.h>
#include <filesystem>
#include <nlohmann/json.hpp>
#include <sys/stat.h>
#include <unistd.h>
#include <unordered_map>

namespace qelvo::engine {

namespace {

struct TextHash {
    using is_transparent = void;
    size_t operator()(std::string_view text) const { return std::hash<std::string_view>()(text); }
};

thread_local bool insideHook = false;

/// Runs a hook unless this thread is inside one already: hooks look paths up, which would ask them again.
template<class Hook> auto ask(const Hook& hook, const std::string& path) -> decltype(hook(path)) {
    if (!hook || insideHook)
        return {};
    insideHook = true;
    auto answer = hook(path);
    insideHook = false;
    return answer;
}

std::string without_end_slash(std::string path) {
    while (path.size() > 1 && path.back() == '/')
        path.pop_back();
    return path;
}

bool on_disk(const std::string& path) {
    struct stat info;
    return stat(path.c_str(), &info) == 0 && S_ISREG(info.st_mode);
}

Bytes read_from_disk(const std::string& path) {
    const int file = open(path.c_str(), O_RDONLY | O_CLOEXEC);
    if (file < 0)
        return {};

    Bytes bytes;
    struct stat info;
    if (fstat(file, &info) == 0 && S_ISREG(info.st_mode))
        bytes = Bytes(static_cast<size_t>(info.st_size));

    size_t done = 0;
    while (done < bytes.size()) {
        const ssize_t count = ::read(file, bytes.data() + done, bytes.size() - done);
        if (count < 0 && errno == EINTR)
            continue;
        if (count < 0)
            bytes = {};
        if (count <= 0)
            break;
        done += static_cast<size_t>(count);
    }
    bytes.shrink(done);
    close(file);
    return bytes;
}

} // namespace

/// Never changes once it is in use, but for the paths found. A change makes a new one, so that a search
/// that still runs on the old one can't leave its finds in the new one.
struct Files::Setup {
    std::vector<std::string> paths;
    DataHook data;
    ExistsHook exists;

    mutable std::mutex mutex;
    mutable std::unordered_map<std::string, std::string, TextHash, std::equal_to<>> found;

    bool has(const std::string& path) const { return on_disk(path) || ask(exists, path); }
    /// Empty when the file is nowhere.
    std::string find(std::string_view name) const;
};

std::string Files::Setup::find(std::string_view name) const {
    if (name.empty())
        return {};
    if (name.front() == '/')
        return has(std::string(name)) ? std::string(name) : std::string();

    {
        std::lock_guard lock(mutex);
        if (const auto known = found.find(name); known != found.end())
            return known->second;
    }
    for (const std::string& directory : paths) {
        std::string path = directory + '/';
        path += name;
        if (!has(path))
            continue;
        // A hook's own search doesn't see packages, so its finds hold for it alone.
        if (!insideHook) {
            std::lock_guard lock(mutex);
            found.emplace(name, path);
        }
        return path;
    }
    return {};
}

Files& Files::instance() {
    // Never destroyed: background threads may read until the process ends.
    static Files& files = *new Files;
    return files;
}

Files::Files() {
    setSearchPaths({"."});
}

std::shared_ptr<const Files::Setup> Files::setup() const {
    std::lock_guard lock(mutex_);
    return setup_;
}

void Files::change(const std::function<void(Setup&)>& edit) {
    std::lock_guard lock(mutex_);
    auto next = std::make_shared<Setup>();
    if (setup_) {
        next->paths = setup_->paths;
        next->data = setup_->data;
        next->exists = setup_->exists;
    }
    edit(*next);
    setup_ = std::move(next);
    ++version_;
}

Bytes Files::read(std::string_view name) const {
    const auto setup = this->setup();
    const std::string path = setup->find(name);
    if (path.empty())
        return {};
    if (Bytes packed = ask(setup->data, path))
        return packed;
    return read_from_disk(path);
}

nlohmann::ordered_json Files::readJson(std::string_view name) const {
    const Bytes bytes = read(name);
    if (!bytes)
        return nullptr;
    auto json = nlohmann::ordered_json::parse(bytes.begin(), bytes.end(), nullptr, false);
    if (!json.is_discarded())
        return json;
    log("%.*s is no JSON", static_cast<int>(name.size()), name.data());
    return nullptr;
}

bool Files::exists(std::string_view name) const {
    return !setup()->find(name).empty();
}

std::string Files::fullPath(std::string_view name) const {
    if (!name.empty() && name.front() == '/')
        return std::string(name);
    std::string path = setup()->find(name);
    return path.empty() ? std::string(name) : path;
}

std::string Files::fullPathBeside(std::string_view file, std::string_view name) const {
    if (!name.empty() && name.front() == '/')
        return std::string(name);
    std::string path(file.substr(0, file.rfind('/') + 1));
    path += name;
    // A package knows its files by their plain names only, and has no folders to walk up through.
    return fullPath(std::filesystem::path(path).lexically_normal().generic_string());
}

std::vector<std::string> Files::searchPaths() const {
    return setup()->paths;
}

void Files::setSearchPaths(std::vector<std::string> paths) {
    std::transform(paths.begin(), paths.end(), paths.begin(), without_end_slash);
    change([&](Setup& setup) { setup.paths = std::move(paths); });
}

void Files::searchFirst(std::string path) {
    path = without_end_slash(std::move(path));
    change([&](Setup& setup) {
        std::erase(setup.paths, path);
        setup.paths.insert(setup.paths.begin(), path);
    });
}

void Files::forgetFound() {
    change([](Setup&) {});
}

void Files::setPackageHooks(DataHook data, ExistsHook exists) {
    change([&](Setup& setup) {
        setup.data = std::move(data);
        setup.exists = std::move(exists);
    });
}

} // namespace qelvo::engine
