/*
 * Connects the engine's file access to one package. `init` opens it and installs two hooks,
 * through which the engine asks for files by full path; `Impl` cuts off the folder in front to get
 * the package's own names. The other two queries take such names directly. Until `init` succeeds
 * `impl` is null and every query answers that there is nothing.
 */
#include "Core/Package/ZpackManager.h"

#include "Core/Package/Package.h"
#include "Engine/Files/Files.h"

namespace qelvo {

/// The package, asked by the full paths that the engine makes of names.
class ZpackManager::Impl {
public:
    bool open(const std::string& packagePath) {
        const std::string fullPath = engine::Files::instance().fullPath(packagePath);
        mainPackage = zp::Package::open(fullPath);
        setWorkBasePath(fullPath, packagePath);
        return mainPackage != nullptr;
    }

    // Needs an open package: `init` keeps an `Impl` only when its `open` succeeded.
    bool isFileExist(std::string_view path) const { return mainPackage->hasFile(getRelativePath(path)); }
    engine::Bytes getDataByFileName(std::string_view path) const {
        return mainPackage->readFileDataByName(getRelativePath(path));
    }

    const zp::Package& package() const { return *mainPackage; }

private:
    /// "/data/game/main.zpk" for "main.zpk": the package's own names begin behind "/data/game/".
    void setWorkBasePath(const std::string& fullPath, const std::string& packagePath) {
        workBasePath = fullPath;
        if (workBasePath.ends_with(packagePath))
            workBasePath.resize(workBasePath.size() - packagePath.size());
    }

    /// A path that leads elsewhere stays as it is.
    std::string_view getRelativePath(std::string_view path) const {
        if (workBasePath.empty())
            return {};
        // Behind "/data/game/", "/data/game/ui/a.png" becomes "ui/a.png". The folder's path alone
        // is not longer than the base and stays whole, so no empty name comes out.
        const bool inside = path.size() > workBasePath.size() && path.starts_with(workBasePath);
        return inside ? path.substr(workBasePath.size()) : path;
    }

    std::unique_ptr<const zp::Package> mainPackage;
    std::string workBasePath;
};

bool ZpackManager::init(const std::string& packagePath) {
    const auto opened = std::make_shared<Impl>();
    if (!opened->open(packagePath))
        return false;
    // Set only now, so a later `init` that fails leaves the earlier package and its hooks in use.
    impl = opened;
    // The hooks own the package: a background thread may read to the very end of the process.
    engine::Files::instance().setPackageHooks(
        [impl = impl](const std::string& path) { return impl->getDataByFileName(path); },
        [impl = impl](const std::string& path) { return impl->isFileExist(path); });
    return true;
}

bool ZpackManager::isFileExist(const std::string& path) const {
    return impl && impl->isFileExist(path);
}

engine::Bytes ZpackManager::getDataByFileName(const std::string& path) const {
    return impl ? impl->getDataByFileName(path) : engine::Bytes();
}

bool ZpackManager::getFileInfo(
    const std::string& name, unsigned& unpackedBytes, unsigned& storedBytes) const {
    const zp::Entry* entry = impl ? impl->package().getFileInfo(name) : nullptr;
    // Both sizes keep the caller's values when the file isn't found.
    if (entry) {
        unpackedBytes = entry->unpackedBytes;
        storedBytes = entry->storedBytes;
    }
    return entry != nullptr;
}

unsigned ZpackManager::readFileDataByName(
    const std::string& name, unsigned char* buffer, unsigned size) const {
    // Opened anew for each call, so reading starts at the beginning every time. A buffer larger
    // than the file is filled only in part; a missing or damaged file gives 0.
    const auto file = impl ? impl->package().openFile(name) : nullptr;
    return file ? file->read(buffer, size) : 0;
}

} // namespace qelvo
