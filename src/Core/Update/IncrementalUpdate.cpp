#include "Core/Update/IncrementalUpdate.h"

#include "Core/Update/UpdateList.h"
#include "Foundation/IO/File/Files.h"

#include <fcntl.h>
#include <unistd.h>

namespace qelvo {

namespace {

/// Brings everything on the directory's disk out of the caches.
void sync_disk(const std::string& directory) {
    const int handle = open(directory.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (handle < 0)
        return;
    syncfs(handle);
    close(handle);
}

UpdateError update_error(engine::AssetManager::Error error) {
    using Error = engine::AssetManager::Error;
    switch (error) {
    case Error::CreateFile:
        return UpdateError::CreateFile;
    case Error::Network:
        return UpdateError::Network;
    case Error::NoNewVersion:
        return UpdateError::NoNewVersion;
    case Error::Uncompress:
        return UpdateError::Unpack;
    }
    return UpdateError::Other;
}

/// Calls a copy: the callback may replace itself or go with its owner.
template<class... Args> void call(std::function<void(Args...)> callback, Args... args) {
    if (callback)
        callback(args...);
}

} // namespace

IncrementalUpdate::IncrementalUpdate(const std::string& storage) : storagePath(storage) {
    files::resursionCreateDir(storagePath);
}

bool IncrementalUpdate::updateVersion(const std::string& versionUrl, const std::string& packageUrl) {
    assetManager.update({.versionUrl = versionUrl,
        .packageUrl = packageUrl,
        .storagePath = storagePath,
        .unpackPath = unpackPath()});
    return true;
}

void IncrementalUpdate::onError(engine::AssetManager::Error error) {
    call(errorCallback, static_cast<int>(update_error(error)));
}

void IncrementalUpdate::onProgress(int percent) {
    call(progressCallback, percent);
}

void IncrementalUpdate::onSuccess() {
    const UpdateError error = apply_package(unpackPath(), storagePath);
    files::clear_directory(unpackPath());
    if (error != UpdateError::None)
        return call(errorCallback, static_cast<int>(error));

    // The caller notes the version as current now: its files must be there even if the power goes.
    sync_disk(storagePath);
    call(successCallback);
}

} // namespace qelvo
