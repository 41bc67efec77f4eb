/*
 * Leads from the list of zones to the base camp through a chain of replies. Once the list arrives,
 * a player with a stored login goes on by himself; others choose in the apple_login window. Both
 * ways select a zone, log in on the platform, save its tokens in the profile and post to the
 * zone's server, whose answer onLoginResponse sorts. Guards drop late callbacks: stay is renewed
 * on exit, latest by each game login and by endLogin.
 */
#include "Logic/Scenes/LoginScene.h"

#include "Core/Protocols/HttpClient.h"
#include "Core/Protocols/Messages/Login.h"
#include "Core/Protocols/Post.h"
#include "Engine/Files/Files.h"
#include "Foundation/IO/File/PropertiesFile.h"
#include "Foundation/TextFormat.h"
#include "Foundation/Values.h"
#include "Logic/GameMain/Dialogs.h"
#include "Logic/Managers/Notifications/TickRequestServer.h"
#include "Logic/Managers/Shop/IAPManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Scenes/SceneManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Windows.h"
#include "Logic/UI/UISystem.h"
#include "Logic/UI/Wnd/Login/LoginGameInitializer.h"
#include "Logic/UI/Wnd/Login/UIAppleLogin.h"
#include "Logic/UI/Wnd/Login/UILogin.h"
#include "Logic/Update/UpdateManager.h"
#include "platform/Publisher/Vensolix.h"

#include <algorithm>
#include <utility>

namespace qelvo {

namespace {

constexpr char ZONE_SERVER_KEY[] = "zone_server";
constexpr char publicPath[] = "client/settings/crypto/rsa_public.key";
constexpr int loginMusic = 5;
constexpr int shortestPause = 5, longestPause = 60; // seconds

ZoneInfo parseZoneInfo(const ResponseZoneInfo& zone) {
    return {zone.get_zone_code(), zone.get_ip(), zone.get_port(), zone.get_name(), zone.get_channel(),
        zone.get_prior()};
}

// Read afresh on each call, so that a step sees what the one before has saved.
UserProfile stored_profile() {
    UserProfile profile;
    profile.open();
    return profile;
}

/// How logging in and creating a character both begin.
template<class Request> Request account_of(const UserProfile& profile) {
    // Zone and tokens come from the profile, so both must have been saved before a request is
    // built.
    Request request;
    request.set_quick_login(1); // for visitors and accounts alike
    request.set_open_id(profile.getOpenID());
    request.set_open_token(profile.getOpenToken());
    request.set_zone_code(profile.getZoneCode());
    return request;
}

} // namespace

void LoginScene::destroyAll() {
    zones.clear();
    Scene::destroyAll();
}

void LoginScene::onEnterScene() {
    setBackGroundVisible(true);
    // List and window may be ready in either order, since the reply and showAccountLoginUI both
    // end in updateZoneListUI.
    requestZoneList([this] { tryLoginVensolix(); });
    showAccountLoginUI();
    client().playBG(loginMusic, true, true);
}

void LoginScene::onExitScene() {
    // Silences a zone list still under way; endLogin does the same for a login and its repeats.
    stay.renew();
    endLogin();
    UISystem& ui = client().uiSystem;
    ui.closeWnd("login");
    ui.closeWnd("apple_login");
}

// Zones

void LoginScene::initZoneServerURI() {
    PropertiesFile settings;
    settings.open("client/properties/settings.properties");
    zoneServer.clear();
    settings.getString(zoneServer, ZONE_SERVER_KEY);
}

void LoginScene::requestZoneList(std::function<void()> onList) {
    RequestZoneList request;
    HttpClient& http = HttpClient::getSingleton();
    request.set_channel(http.getMarketType());
    request.set_version_code(UpdateManager::getSingleton().getCurrentVersion());

    // Only this request goes there. A login may be under way to the server of the chosen zone.
    const std::string gameServer = http.getServerURI();
    http.setServerURI(zoneServer);
    post<ResponseZoneList>("/zone_list", request, LogPlace("LoginScene"),
        stay.only([this, onList = std::move(onList)](ResponseZoneList& reply) {
            // Any other result keeps the old zones and skips onList, so no automatic login
            // follows.
            if (reply.get_ret() != reply.listed)
                return;
            zones.clear();
            for (const ResponseZoneInfo& zone : reply.get_list())
                zones.push_back(parseZoneInfo(zone));
            updateZoneListUI();
            if (onList)
                onList();
        }),
        {"ret"}, {.onFail = stay.only([this] { showAccountLoginUI(); })});
    // This relies on post taking the address while it is being called, not when the reply arrives.
    http.setServerURI(gameServer);
}

// Does nothing while the window is open, so entering the scene and a failed list request may both
// ask for it.
void LoginScene::showAccountLoginUI() {
    UISystem& ui = client().uiSystem;
    auto* window = ui.isWndOpening("apple_login") ? nullptr : ui.getWnd<UIAppleLogin>("apple_login");
    if (!window)
        return;

    window->quickLoginCallback = [this](int zone) {
        if (selectZone(zone))
            quickVensoLogin();
    };
    window->authLoginCallback = [this](int zone) {
        if (selectZone(zone))
            authVensoLogin();
    };
    // Without onList, a new list only refreshes the window and doesn't log the player in.
    window->retryZoneCallback = [this] { requestZoneList(); };
    window->chooseZoneCallback = [this] { endLogin(); };
    window->show();
    updateZoneListUI();
}

void LoginScene::updateZoneListUI() {
    UISystem& ui = client().uiSystem;
    if (!ui.isWndOpening("apple_login"))
        return;
    if (auto* window = ui.getWnd<UIAppleLogin>("apple_login"))
        window->setZoneList(zones);
}

// The result points into zones and dies when the list is refilled, so it must be used at once. It
// is null when no zone has the code.
const ZoneInfo* LoginScene::findZoneInfo(const std::string& code) const {
    return find_by(zones, code, &ZoneInfo::code);
}

// Three places must agree on the zone: the profile, from which requests take its code, the
// HttpClient with its address, and the platform. A host "abc" with port 80 becomes "abc:80".
void LoginScene::updateToSelectedZone(const ZoneInfo& zone) {
    UserProfile profile = stored_profile();
    profile.setZoneCode(zone.code);
    profile.setZoneName(zone.name);
    profile.save();
    HttpClient::getSingleton().setServerURI(zone.ip + ":" + std::to_string(zone.port));
    Vensolix::getSingleton().setZoneCode(zone.code.c_str());
}

bool LoginScene::findAndUpdateZoneInfo(const std::string& code) {
    const ZoneInfo* zone = findZoneInfo(code);
    if (zone)
        updateToSelectedZone(*zone);
    return zone != nullptr;
}

// With three zones, 0 to 2 pass. An index of -1 or 3 brings a toast and a new list, and false
// keeps the caller from logging in. An empty list refuses every index.
bool LoginScene::selectZone(int index) {
    if (index < 0 || index >= std::ssize(zones)) {
        toast("LOGIN_NOT_EXIST_ZONE");
        requestZoneList();
        return false;
    }
    updateToSelectedZone(zones[index]);
    return true;
}

// Publisher's platform

auto LoginScene::prepareVensoLogin(UserProfile::LoginType type) {
    // Ends the older game login and its repeats before the platform is asked, or they could go on
    // with the old account.
    endLogin();
    client().player.setIsPlayerFirstLogin(false); // this zone may know the player
    const UserProfile before = stored_profile();
    // Quick login after an account login logs out first; quick after quick keeps the platform's
    // session.
    if (before.hasLoginProfile() && before.getLastLoginType() != type)
        Vensolix::getSingleton().logout({});

    return alive.only(
        [this, type](const std::string& openId, const std::string& openToken, const std::string& userId) {
            // Read again instead of reusing before, because the profile may have changed while the
            // platform was answering.
            UserProfile profile = stored_profile();
            profile.setLastLoginType(type);
            profile.setAuth(openId, openToken);
            profile.save();
            client().iapManager.setPlatformId(userId);
            // The profile has to be saved by now, as the game login reads zone and tokens from it.
            tryLoginGameImmediately();
        });
}

// Must stay below prepareVensoLogin, whose auto return type is known only after its body.
void LoginScene::quickVensoLogin() {
    Vensolix::getSingleton().quickLogin(prepareVensoLogin(UserProfile::QuickLogin));
}

void LoginScene::authVensoLogin() {
    Vensolix::getSingleton().accountLogin(prepareVensoLogin(UserProfile::AccountLogin));
}

void LoginScene::tryLoginVensolix() {
    const UserProfile profile = stored_profile();
    // The zone is tried first, so a stored zone that is still listed is selected even when there
    // is no login to continue with.
    if (!findAndUpdateZoneInfo(profile.getZoneCode()) || !profile.hasLoginProfile())
        return;
    if (profile.getLastLoginType() == UserProfile::QuickLogin)
        quickVensoLogin();
    else
        authVensoLogin();
}

void LoginScene::clearLoginStatus() {
    UserProfile profile = stored_profile();
    // Only the kind of login and the tokens are reset; the zone's code and name stay in the
    // profile.
    profile.setLastLoginType(UserProfile::NoLogin);
    profile.setAuth("", "");
    profile.save();
    Vensolix::getSingleton().logout({});
    client().uiSystem.closeWnd("login"); // nobody is left to create a character for
}

// Game server

void LoginScene::tryLoginGameImmediately(bool quiet) {
    if (findZoneInfo(stored_profile().getZoneCode()))
        tryLoginGame(quiet);
}

void LoginScene::tryLoginGame(bool quiet) {
    const UserProfile profile = stored_profile();
    if (profile.hasLoginProfile())
        requestLoginGame(
            account_of<RequestLogin>(profile).set_aes_key(HttpClient::getSingleton().getAESPassword()),
            quiet);
}

void LoginScene::requestLoginGame(const JsonObject& request, bool quiet) {
    HttpClient& http = HttpClient::getSingleton();
    http.setRsaPublicKeyPath(engine::Files::instance().fullPath(publicPath));
    // The request carries the AES key to the server, so it goes out under the RSA public key.
    // processLoginGameSuccess changes to AES. requestCreateCharacter sets no type and uses the one
    // in force.
    http.setEncryptType(HttpClient::EncryptType::Rsa);
    http.setShowDefaultFailedMessage(!quiet);
    // Renewed before the callbacks below are made, so that they belong to this login and those of
    // an older one fall silent.
    latest.renew();
    const auto onEnd = latest.only([this, quiet](bool answered) {
        // A login that isn't quiet shows the client's default failure message instead of being
        // repeated.
        if (quiet && !answered)
            repeatLogin();
    });
    post<ResponseLogin>("/player/login", request, LogPlace("LoginScene"),
        latest.only([this](ResponseLogin& reply) { onLoginResponse(reply); }), {"ret"},
        {.busyAtOnce = true, .onEnd = onEnd});
}

void LoginScene::repeatLogin() {
    // exchange returns the present pause and stores the next. From 0 the pauses run 0, 5, 10, 20,
    // 40, 60 and then stay at 60, since the clamp lifts 0 to 5 and cuts 80 to 60.
    const int pause = std::exchange(repeatPause, std::clamp(2 * repeatPause, shortestPause, longestPause));
    if (pause == 0)
        return tryLoginGameImmediately();
    // True once in each series, so the toast doesn't come back with every repeat.
    if (pause == shortestPause)
        toast("LOGIN_REPEATS");
    repeat.after(Seconds(pause), [this] { tryLoginGameImmediately(true); });
}

void LoginScene::endLogin() {
    latest.renew();
    repeat.clear();
    // The next series starts again with a repeat at once.
    repeatPause = 0;
}

void LoginScene::onLoginResponse(const ResponseLogin& reply) {
    using enum ResponseLogin::Ret;
    // Login and character creation both end here, as they share the reply type. Only tryAgain
    // repeats the login from here; a missing answer is handled by onEnd in requestLoginGame.
    switch (const int ret = reply.get_ret()) {
    case welcome:
        return processLoginGameSuccess(reply);
    case noCharacter:
        showSelectCharacterUI();
        return client().player.setIsPlayerFirstLogin(true);
    case tryAgain:
        return repeatLogin();
    case badToken:
        clearLoginStatus();
        return tryLoginVensolix();
    case badGender:
        return inform(text("GENDER_ERROR"));
    case badZone:
        inform(text("INVALID_ZONE"));
        // Emptied before the new list arrives, so that findZoneInfo can't find the refused zone in
        // the meantime.
        zones.clear();
        return requestZoneList();
    case developersOnly:
        return inform("仅开发人员可用");
    case platformFailed:
        return inform(text("PLATFORM_ERROR"));
    default:
        // A code that isn't listed above also drops the stored login, and its number goes into the
        // message.
        clearLoginStatus();
        return inform(text("UNKNOWN_ERROR", ret));
    }
}

void LoginScene::processLoginGameSuccess(const ResponseLogin& reply) {
    HttpClient& http = HttpClient::getSingleton();
    // Encryption, token and player id are in place before the game is initialised and the ticks
    // start, so that later requests can use them.
    http.setEncryptType(HttpClient::EncryptType::Aes);
    http.setLoginToken(reply.get_login_token());
    http.setPlayerID(static_cast<unsigned long long>(reply.get_player_id()));
    http.resetRequestTime();

    init_game_after_login_game(reply);
    client().sceneManager.switchTo("basecamp");
    client().tickRequestServer.startTick();
}

void LoginScene::showSelectCharacterUI() {
    UISystem& ui = client().uiSystem;
    ui.openLoginWnd();
    if (auto* window = ui.getWnd<UILogin>("login"))
        window->beginGameCallback = [this](int gender) { requestCreateCharacter(gender); };
}

void LoginScene::requestCreateCharacter(int gender) {
    // No repeat of the login may run beside the creation. This also renews latest, so when the
    // player asks twice only the second reply counts.
    endLogin();
    auto request = account_of<RequestCreate>(stored_profile());
    request.set_gender(gender).set_aes_key(HttpClient::getSingleton().getAESPassword());
    request.set_platform_id(client().iapManager.getPlatformId());
    post<ResponseLogin>("/player/create", request, LogPlace("LoginScene"),
        latest.only([this](ResponseLogin& reply) { onLoginResponse(reply); }));
}

} // namespace qelvo
