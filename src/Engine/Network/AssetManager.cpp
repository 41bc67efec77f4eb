/*
 * Runs an update on a worker thread and posts progress and result to the main queue, where the
 * delegate is called. The worker asks for the version's name, downloads the package unless the
 * store records it as downloaded already, unpacks it and puts storagePath first in the file
 * search. That record links separate runs: it is written once the package is complete and cleared
 * once unpacking was tried, so an update interrupted in between skips the download next time.
 */
#include "Engine/Network/AssetManager.h"

#include "Engine/Base/MainQueue.h"
#include "Engine/Files/Files.h"
#include "Engine/Files/UserStore.h"
#include "Engine/Network/Unzip.h"

#include <cstdio>
#include <filesystem>
#include <unistd.h>
#include <utility>

namespace qelvo::engine {

namespace {

constexpr char currentVersion[] = "current-version-code";
constexpr char downloadedVersion[] = "downloaded-version-code"; // its package waits to be unpacked

} // namespace

AssetManager::~AssetManager() {
    // Cancelling first makes a blocked transfer return, so the join doesn't wait for the network;
    // unpacking that has begun still runs to its end. The join must come before the members go,
    // since the worker uses them.
    connection_.cancel();
    if (worker_.joinable())
        worker_.join();
}

template<class F> void AssetManager::onMainThread(F report) {
    MainQueue::instance().post([alive = std::weak_ptr(alive_), report] {
        if (!alive.expired())
            report();
    });
}

void AssetManager::update(Source source) {
    if (running_)
        return;
    running_ = true;
    // The last worker has posted its result but is still joinable, and assigning over a joinable
    // std::thread ends the process.
    if (worker_.joinable())
        worker_.join();
    worker_ = std::thread([this, source = std::move(source)] {
        const std::optional<Error> error = fetchAndUnpack(source);
        onMainThread([this, error] {
            // Cleared before the delegate is called, or an update started from inside the call
            // would return at once.
            running_ = false;
            // This object may be gone after either call.
            if (error)
                delegate_.onError(*error);
            else
                delegate_.onSuccess();
        });
    });
}

std::optional<AssetManager::Error> AssetManager::fetchAndUnpack(const Source& source) {
    const HttpResponse version =
        connection_.perform({.url = source.versionUrl}, {.connect = source.connectTimeout});
    if (!version.ok() || version.body.empty())
        return Error::Network;

    UserStore& store = UserStore::instance();
    if (version.body == store.getString(currentVersion)) {
        Files::instance().searchFirst(source.storagePath);
        return Error::NoNewVersion;
    }

    const std::string package = source.storagePath + "/downloaded-package.zip";
    if (version.body != store.getString(downloadedVersion)) {
        if (const auto error = download(source, package))
            return error;
        store.setString(downloadedVersion, version.body);
        store.flush();
    }
    const auto clean = [&source] {
        std::error_code ignored;
        if (!source.unpackPath.empty())
            std::filesystem::remove_all(source.unpackPath, ignored);
    };
    clean();
    const bool unpacked =
        unzip(package, source.unpackPath.empty() ? source.storagePath : source.unpackPath, source.maxBytes);
    // Also after a failure: a package may have come damaged, and the next update has to download it anew.
    store.setString(downloadedVersion, "");
    // Flushed before the package is removed: the other way round, an interruption could leave a
    // record of a package that is gone.
    store.flush();
    std::remove(package.c_str());
    if (!unpacked) {
        clean();
        return Error::Uncompress;
    }
    Files::instance().searchFirst(source.storagePath);
    return {};
}

std::optional<AssetManager::Error> AssetManager::download(const Source& source, const std::string& file) {
    std::FILE* out = std::fopen(file.c_str(), "wbe");
    if (!out)
        return Error::CreateFile;

    int64_t done = 0;
    // No real percentage, so that 0 is reported too.
    int percent = -1;
    bool written = true;
    const auto write = [&](std::string_view piece, int64_t total) {
        done += static_cast<int64_t>(piece.size());
        // Leaves `written` true, so a package over the limit ends as Error::Network and a failed
        // write as Error::CreateFile.
        if (done > source.maxBytes)
            return false;
        written = std::fwrite(piece.data(), 1, piece.size(), out) == piece.size();
        // Of 2000 bytes, 500 and 510 both make 25 percent, and only the first is reported. With an
        // unknown total there is no progress.
        if (total > 0 && percent != done * 100 / total) {
            percent = static_cast<int>(done * 100 / total);
            onMainThread([this, percent] { delegate_.onProgress(percent); });
        }
        return written;
    };
    // However long it takes, as long as something comes.
    const HttpLimits limits{.connect = source.connectTimeout,
        .total = std::chrono::seconds(0),
        .silence = std::chrono::seconds(30)};
    const HttpResponse response = connection_.perform({.url = source.packageUrl}, limits, write);

    // On disk before the store says so, or a power cut could leave a version that can't be unpacked.
    written = std::fflush(out) == 0 && fsync(fileno(out)) == 0 && written;
    written = std::fclose(out) == 0 && written;
    if (written && response.ok())
        return {};
    std::remove(file.c_str());
    return written ? Error::Network : Error::CreateFile;
}

} // namespace qelvo::engine
