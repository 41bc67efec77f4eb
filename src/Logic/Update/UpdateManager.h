#pragma once

#include "Foundation/Alive.h"
#include "Foundation/Event.h"
#include "Foundation/FinalClass.h"
#include "Foundation/Singleton.h"
#include "Foundation/Subscriptions.h"

#include <deque>
#include <memory>
#include <string>

namespace qelvo {

class IncrementalUpdate;
struct ResponseUpdate;

/// Brings the game's files up to the server's version, one version after the other, before anything else is
/// loaded. The player is asked on the way; whatever goes wrong ends in a dialog that tries again or quits.
class UpdateManager : public Singleton<UpdateManager, UpdateManager>,
                      private virtual FinalClass<UpdateManager, true> {
public:
    UpdateManager();
    ~UpdateManager();

    /// Nothing is left to do.
    Event<> onUpdateFinished;
    /// The player has agreed to the download.
    Event<> onUpdateStarted;
    /// Bytes done and all bytes.
    Event<long long, long long> onUpdateProgress;
    Event<const std::string&> onVersionChanged;

    /// Starts it. False, and nothing happens, when a setting that it needs is missing.
    bool checkUpdate();

    /// The version of the game's files: the application's own before the first update.
    std::string getCurrentVersion() const;
    /// Updated files lie here. Empty when the phone has no place for them.
    static std::string getUpdatePath();
    /// False after the server had something to say about the player's zone.
    bool isZoneCodeExist() const { return zoneCodeExist; }

private:
    struct VersionData {
        std::string version;
        long long size = 0;
    };

    // In this order. Each goes on to the next, some after a dialog.
    bool initData();
    void checkVersionLegal();
    void checkUpdateResource();
    void checkUpdateVersion();
    void requestCheckVersionSuccess(const ResponseUpdate& reply);
    void noticUpdate();
    void startToUpdate();
    void updateNextVersion();
    void onVersionApplied();
    void finish();

    void initNet();
    void registerUpdateEvent();
    /// Lets go of the listeners and of the downloader.
    void clearData();
    /// Where the server names the version that follows the present one.
    std::string combinaVersionUrl() const;
    std::string combinaPackageUrl(const std::string& targetVersion) const;
    void requestCheckVersionFailed(const ResponseUpdate& reply);
    void showProgress(int percent);
    void showUpdateError(int error);
    void showServerError(int code);
    /// Asks whether to begin again with the request to the server.
    void tryAgain(const char* messageKey);

    void updateClientVersion();
    /// Back to the application's own files.
    void clearClentVersion();

    std::deque<VersionData> versions; // still to apply, oldest first
    std::string updateUrl;            // ends with a slash
    std::string marketType;
    std::string updateServer;
    std::unique_ptr<IncrementalUpdate> incrementalUpdate;
    long long doneBytes = 0, totalBytes = 0;
    bool zoneCodeExist = true;
    Alive alive;
    Alive silence; // of the present check: ends when its failure is shown
    Subscriptions whileUpdating;
};

} // namespace qelvo
