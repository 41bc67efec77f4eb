#include "Logic/Update/UpdateManager.h"

#include "Core/Profile/UserProfile.h"
#include "Core/Protocols/HttpClient.h"
#include "Core/Protocols/HttpEnvelope.h"
#include "Core/Protocols/Messages/Update.h"
#include "Core/Protocols/Post.h"
#include "Core/Update/IncrementalUpdate.h"
#include "Core/Update/Version.h"
#include "Engine/Base/MainQueue.h"
#include "Engine/Files/Files.h"
#include "Engine/Files/UserStore.h"
#include "Foundation/IO/File/Files.h"
#include "Foundation/IO/File/PropertiesFile.h"
#include "Foundation/IO/File/TabFile/LanguageDictionary.h"
#include "Foundation/Log.h"
#include "Foundation/TextFormat.h"
#include "Logic/GameMain/Dialogs.h"
#include "Logic/Shortcuts.h"
#include "Logic/Update/BusyIcon.h"
#include "platform/Application/Applications.h"
#include "platform/Application/Native.h"

#include <algorithm>
#include <utility>

namespace qelvo {

namespace {

constexpr char information[] = "TITLE_OF_INFORMATION";
constexpr char currentVersion[] = "current-version-code";
constexpr char downloadedVersion[] = "downloaded-version-code";

/// False when the store doesn't keep the value.
bool store(const char* key, const std::string& value) {
    engine::UserStore& store = engine::UserStore::instance();
    store.setString(key, value);
    return store.flush() && store.getString(key) == value;
}

/// With a slash at its end.
std::string checkUrlPath(const std::string& url) {
    return url.ends_with('/') ? url : url + '/';
}

std::string stored_version() {
    return engine::UserStore::instance().getString(currentVersion);
}

} // namespace

UpdateManager::UpdateManager() = default;
UpdateManager::~UpdateManager() = default;

std::string UpdateManager::getCurrentVersion() const {
    const std::string version = stored_version();
    return version.empty() ? applications::get_application_version() : version;
}

std::string UpdateManager::getUpdatePath() {
    const std::string caches = applications::get_caches_dir();
    return caches.empty() ? "" : caches + "/update";
}

bool UpdateManager::checkUpdate() {
    if (!initData())
        return false;
    initNet();
    checkVersionLegal();
    return true;
}

bool UpdateManager::initData() {
    if (!client().dictionary.open("client/settings/dictionary.txt", 0, 2) || getUpdatePath().empty())
        return false;
    onVersionChanged(getCurrentVersion());

    PropertiesFile settings;
    int connectTimeout = 0, readTimeout = 0;
    if (!settings.open("client/properties/settings.properties") ||
        !settings.getString(marketType, "market_type") ||
        !settings.getString(updateServer, "update_server") ||
        !settings.getInt(connectTimeout, "http_conn_timeout") ||
        !settings.getInt(readTimeout, "http_read_timeout"))
        return false;

    HttpClient& http = HttpClient::getSingleton();
    http.setServerURI(updateServer);
    http.setMarketType(marketType);
    http.setTimeoutForConnect(connectTimeout);
    http.setTimeoutForRead(readTimeout);
    return true;
}

/// The game's own handlers come later, with its windows.
void UpdateManager::initNet() {
    HttpClient& http = HttpClient::getSingleton();
    whileUpdating.clear();
    whileUpdating.listen(http.requestSentEvent, [](bool, bool) { BusyIcon::getSingleton().show(); });
    whileUpdating.listen(http.httpResponseEvent, [this, &http](int status, const std::string&) {
        BusyIcon::getSingleton().hide();
        if (!http.isShowDefaultFailedMessage() || (status >= 200 && status <= 400))
            return;
        silence.renew();
        const std::string message = text("NET_CONN_FAILED_MESSAGE") + std::to_string(status);
        show_choice("NET_CONN_FAILED_TITLE", message, {"BUTTON_QUIT", "BUTTON_RETRY"}, [this](int button) {
            if (button == 0)
                shutDownClient();
            else
                checkUpdateVersion();
        });
    });
    whileUpdating.listen(http.serverErrorEvent, [this, &http](int code, const std::string&) {
        if (http.isShowDefaultFailedMessage())
            showServerError(code);
    });
}

void UpdateManager::showServerError(int code) {
    silence.renew();
    using enum HttpResponseJson::Error;
    const bool known = code >= internalError && code <= newerVersion;
    const bool worthTrying = code == internalError || code == badRequest;
    const std::string message = known ? text(server_error_key(code)) : text("UNKNOWN_ERROR", code);
    show_alert("NET_CONN_FAILED_TITLE", message, [this, worthTrying] {
        if (worthTrying)
            tryAgain("UPDATE_REQUEST_FAILED");
        else
            shutDownClient();
    });
}

void UpdateManager::checkVersionLegal() {
    const std::string version = stored_version();
    if (version.empty() || Version(version) >= Version(applications::get_application_version()))
        return checkUpdateResource();

    // The application itself was replaced by a newer one.
    show_alert(
        information, text("UPDATE_VERSION_INFO_FAILED"),
        [this] {
            clearClentVersion();
            checkUpdateResource();
        },
        "BUTTON_FIX");
}

void UpdateManager::checkUpdateResource() {
    const bool updated = !stored_version().empty();
    if (updated == files::is_directory(getUpdatePath()))
        return checkUpdateVersion();

    show_alert(
        information, text(updated ? "UPDATE_RESOURCE_LOSE" : "UPDATE_RESOURCE_OUTOFDATE"),
        [this] {
            clearClentVersion();
            checkUpdateVersion();
        },
        "BUTTON_FIX");
}

void UpdateManager::checkUpdateVersion() {
    UserProfile profile;
    profile.open();
    const auto request = RequestUpdate()
                             .set_market(marketType)
                             .set_version(getCurrentVersion())
                             .set_zone_code(profile.getZoneCode());

    const auto onReply = [this](const ResponseUpdate& reply) {
        if (reply.get_ret() == reply.supported || reply.get_ret() == reply.supportedWithNotice)
            requestCheckVersionSuccess(reply);
        else
            requestCheckVersionFailed(reply);
    };
    // Some failures tell nobody, and the game would wait for ever. The others have told by the next frame.
    silence.renew();
    const auto offerRetry = silence.only([this] { tryAgain("UPDATE_REQUEST_FAILED"); });
    const auto onEnd = [offerRetry](bool answered) {
        if (!answered)
            engine::MainQueue::instance().post(offerRetry);
    };
    post<ResponseUpdate>("/update/update", request, {"UpdateManager", 394, "operator()"}, alive.only(onReply),
        {}, {.onEnd = onEnd});
}

void UpdateManager::requestCheckVersionFailed(const ResponseUpdate& reply) {
    using enum ResponseUpdate::Ret;
    switch (reply.get_ret()) {
    case marketNotOpen:
        return show_alert(information, text("MARKET_NOT_SUPORT"), shutDownClient);
    case versionInReview:
        return show_alert(information, text("MARKET_VERIFY_VERSION"), shutDownClient);
    case marketUnknown:
        return show_alert(information, text("CLIENT_MARKET_NOT_SUPORT"), shutDownClient);
    }
    const auto answer = [this, url = reply.get_download_url()](int button) {
        if (button == 1) {
            clearClentVersion();
            native::openURL(url);
        }
        shutDownClient();
    };
    show_choice(information, text("APP_VERSION_TOO_LOWER"), {"BUTTON_QUIT", "BUTTON_DOWNLOAD"}, answer);
}

void UpdateManager::requestCheckVersionSuccess(const ResponseUpdate& reply) {
    if (reply.get_ret() == reply.supportedWithNotice && reply.___exist("content") &&
        reply.___exist("title")) {
        native::alert(reply.get_title(), reply.get_content(), {}, text("BUTTON_OK"));
        zoneCodeExist = false;
    }
    if (!reply.get_update())
        return finish();

    updateUrl = checkUrlPath(reply.get_update_url());
    doneBytes = totalBytes = 0;
    versions.clear();
    constexpr long long largest = 1LL << 40; // bytes; sums and percentages of these fit
    for (const VersionJsonObject& version : reply.get_new_versions()) {
        versions.push_back({version.get_version(), std::clamp(version.get_size(), 0LL, largest)});
        totalBytes += versions.back().size;
    }
    if (versions.empty())
        tryAgain("UPDATE_VERSION_LIST_FAILED");
    else
        noticUpdate();
}

void UpdateManager::noticUpdate() {
    constexpr double kilobyte = 1024, megabyte = 1024 * kilobyte;
    const std::string size = totalBytes >= megabyte ? text("PACKAGE_SIZE_MB", totalBytes / megabyte)
                                                    : text("PACKAGE_SIZE_KB", totalBytes / kilobyte);
    show_choice(information, size, {"BUTTON_OK"}, [this](int) { startToUpdate(); });
}

void UpdateManager::startToUpdate() {
    onUpdateStarted();
    if (!incrementalUpdate) {
        incrementalUpdate = std::make_unique<IncrementalUpdate>(getUpdatePath());
        registerUpdateEvent();
    }
    updateNextVersion();
}

void UpdateManager::registerUpdateEvent() {
    incrementalUpdate->progressCallback = [this](int percent) { showProgress(percent); };
    incrementalUpdate->successCallback = [this] { onVersionApplied(); };
    incrementalUpdate->errorCallback = [this](int error) { showUpdateError(error); };
}

void UpdateManager::updateNextVersion() {
    if (versions.empty())
        return tryAgain("UPDATE_NONEW_VERSION_FAILED");

    incrementalUpdate->updateVersion(combinaVersionUrl(), combinaPackageUrl(versions.front().version));
}

std::string UpdateManager::combinaVersionUrl() const {
    const auto request = RequestUpdate().set_version(getCurrentVersion()).set_market(marketType);
    return updateServer + "/update/nextUpdate?req=" + request.write();
}

std::string UpdateManager::combinaPackageUrl(const std::string& targetVersion) const {
    return updateUrl + marketType + "/" + targetVersion + "/" + marketType + "_" + targetVersion + ".zip";
}

void UpdateManager::showProgress(int percent) {
    onUpdateProgress(doneBytes + versions.front().size * std::clamp(percent, 0, 100) / 100, totalBytes);
}

void UpdateManager::onVersionApplied() {
    updateClientVersion();
    doneBytes += versions.front().size;
    versions.pop_front();
    if (versions.empty())
        finish();
    else
        updateNextVersion();
}

void UpdateManager::finish() {
    onUpdateFinished();
    clearData();
}

void UpdateManager::clearData() {
    BusyIcon::getSingleton().hide();
    whileUpdating.clear();
    incrementalUpdate.reset();
}

void UpdateManager::showUpdateError(int error) {
    static constexpr const char* keys[] = {
        "UPDATE_FILE_IO_ERROR",
        "UPDATE_FILE_MD_ERROR",
        "UPDATE_FILE_OPERATOR_ERROR",
        "UPDATE_FILE_TYPE_ERROR",
        "UPDATE_ZIP_CREATE_ERROR",
        "UPDATE_NET_ERROR",
        "UPDATE_NO_NEW_VERSION",
        "UPDATE_UNZIP_ERROR",
    };
    const std::string message =
        error >= 1 && error <= std::ssize(keys) ? text(keys[error - 1]) : text("UNKNOWN_ERROR", error);
    show_alert(information, message, [this] { tryAgain("UPDATE_VERSION_FAILED"); });
}

void UpdateManager::tryAgain(const char* messageKey) {
    show_choice(information, text(messageKey), {"BUTTON_QUIT", "BUTTON_RETRY"}, [this](int button) {
        if (button == 0)
            return shutDownClient();
        store(downloadedVersion, "");
        checkUpdateVersion();
    });
}

void UpdateManager::updateClientVersion() {
    const std::string& version = versions.front().version;
    if (!store(currentVersion, version))
        show_alert(information, text("UPDATE_VERSION_SET_FAILED"), shutDownClient);
    onVersionChanged(version);
}

void UpdateManager::clearClentVersion() {
    // A package that was downloaded lies in the directory that goes.
    store(downloadedVersion, "");
    if (!store(currentVersion, ""))
        return show_alert(information, text("UPDATE_VERSION_RESET_FAILED"), shutDownClient);

    const std::string path = getUpdatePath();
    files::clear_directory(path);
    engine::Files::instance().forgetFound();
    if (files::exist(path))
        show_alert(information, text("UPDATE_RESOURCE_CLEAR_FAILED"), shutDownClient);
}

} // namespace qelvo
