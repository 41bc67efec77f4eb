#pragma once

#include "Engine/Network/AssetManager.h"

#include <functional>
#include <string>

namespace qelvo {

/// Downloads one version after the other and brings the game's files up to it.
class IncrementalUpdate final : private engine::AssetManager::Delegate {
public:
    /// Updated files live in `storage`, which is created when it is missing.
    explicit IncrementalUpdate(const std::string& storage);

    /// The first address answers with the version's name, the second is its package.
    /// One of the first two callbacks ends it, where the next version may start or this object be destroyed.
    bool updateVersion(const std::string& versionUrl, const std::string& packageUrl);

    std::function<void()> successCallback;
    std::function<void(int error)> errorCallback; // an UpdateError
    std::function<void(int percent)> progressCallback;

private:
    void onError(engine::AssetManager::Error error) override;
    void onProgress(int percent) override;
    void onSuccess() override;

    /// Beside the game's files, out of reach of the paths in an update list.
    std::string unpackPath() const { return storagePath + ".unpacked"; }

    std::string storagePath;
    engine::AssetManager assetManager{*this};
};

} // namespace qelvo
