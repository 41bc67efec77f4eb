#pragma once

#include "Core/Profile/UserProfile.h"
#include "Foundation/Alive.h"
#include "Foundation/Subscriptions.h"
#include "Logic/Scenes/Scene.h"
#include "Logic/UI/Wnd/Login/ZoneInfo.h"

#include <functional>
#include <string>
#include <vector>

namespace qelvo {

class JsonObject;
struct ResponseLogin;

/// The way from the loaded game to the base camp: a list of zones, a login on the publisher's platform, one
/// on the zone's game server, and for a new account a character. A player who was here before is logged in
/// without a question.
///
/// Each step is the answer to the one before and finds what it needs in the UserProfile.
class LoginScene : public Scene {
public:
    void destroyAll() override;

private:
    void initOnce() override { initZoneServerURI(); }
    void onEnterScene() override;
    void onExitScene() override;

    // Zones
    void initZoneServerURI();
    void requestZoneList(std::function<void()> onList = {});
    void showAccountLoginUI();
    void updateZoneListUI();
    const ZoneInfo* findZoneInfo(const std::string& code) const;
    void updateToSelectedZone(const ZoneInfo& zone);
    // These make a zone of the list the present one. False when the list hasn't got it.
    bool findAndUpdateZoneInfo(const std::string& code);
    bool selectZone(int index);

    // Publisher's platform
    void tryLoginVensolix();
    void quickVensoLogin();
    void authVensoLogin();
    /// Ends a login of the other kind. Returns what the platform is to call when this one has succeeded.
    auto prepareVensoLogin(UserProfile::LoginType type);
    void clearLoginStatus();

    // Game server
    /// Only when the zone in the profile is still in the list. A quiet login leaves the player free to choose
    /// another zone, and is repeated when it gets no answer.
    void tryLoginGameImmediately(bool quiet = false);
    void tryLoginGame(bool quiet);
    void requestLoginGame(const JsonObject& request, bool quiet);
    /// At once the first time, then quietly and ever less often.
    void repeatLogin();
    /// The player wants something else. Neither a repeat nor a late reply may interfere.
    void endLogin();
    void onLoginResponse(const ResponseLogin& reply);
    void processLoginGameSuccess(const ResponseLogin& reply);
    void showSelectCharacterUI();
    void requestCreateCharacter(int gender);

    std::string zoneServer;
    std::vector<ZoneInfo> zones;
    int repeatPause = 0; // seconds until the next repeat of the login
    Subscriptions repeat;
    Alive alive;
    Alive latest; // login: the token in an older one's reply may be another zone's
    Alive stay;   // ends with each exit: a late list of zones must not disturb the next scene
};

} // namespace qelvo
