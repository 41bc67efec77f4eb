#pragma once

#include "Engine/Network/HttpConnection.h"

#include <chrono>
#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <thread>

namespace qelvo::engine {

/// Fetches one version of the game's files: asks for its name, downloads its package and unpacks it.
/// After an interruption at any point the next update goes on where this one got to.
class AssetManager {
public:
    enum class Error { CreateFile, Network, NoNewVersion, Uncompress };

    /// Called on the main thread. The manager may be destroyed, or started again, from inside
    /// `onError` and `onSuccess`.
    class Delegate {
    public:
        virtual void onError(Error error) = 0;
        virtual void onProgress(int percent) = 0;
        virtual void onSuccess() = 0;

    protected:
        ~Delegate() = default;
    };

    struct Source {
        std::string versionUrl;      // answers with the version's name
        std::string packageUrl;      // a zip file
        std::string storagePath;     // an existing directory, which becomes the first search path
        std::string unpackPath = {}; // emptied and filled with the package, which else goes to storagePath
        std::chrono::milliseconds connectTimeout{50'000};
        int64_t maxBytes = int64_t{1} << 30; // of the package, and again of what is in it
    };

    explicit AssetManager(Delegate& delegate) : delegate_(delegate) {}
    /// Breaks off what is going on; the delegate hears no more.
    ~AssetManager();

    /// Does nothing while an update is running. The name of a version that is in use stands in the user store
    /// under "current-version-code"; the caller puts it there.
    void update(Source source);

private:
    std::optional<Error> fetchAndUnpack(const Source& source);
    std::optional<Error> download(const Source& source, const std::string& file);
    template<class F> void onMainThread(F report);

    Delegate& delegate_;
    bool running_ = false;
    /// Reports that wait in the main queue look whether it is still there.
    std::shared_ptr<bool> alive_ = std::make_shared<bool>(true);
    HttpConnection connection_;
    std::thread worker_;
};

} // namespace qelvo::engine
