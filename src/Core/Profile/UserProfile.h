#pragma once

#include <string>

namespace qelvo {

/// What the device remembers of the login between runs. Make one, open it, change it, save it and let it go.
class UserProfile {
public:
    /// Stored by number.
    enum LoginType { NoLogin, QuickLogin, AccountLogin };

    /// Takes the stored values. Always true: a missing one gets its default.
    bool open();
    /// Nothing reaches the store before this.
    void save() const;

    void setAuth(const std::string& openID, const std::string& openToken);
    const std::string& getOpenID() const { return openID; }
    const std::string& getOpenToken() const { return openToken; }
    void setZoneCode(const std::string& code) { zoneCode = code; }
    const std::string& getZoneCode() const { return zoneCode; }
    void setZoneName(const std::string& name) { zoneName = name; }
    const std::string& getZoneName() const { return zoneName; }

    bool hasLoginProfile() const { return lastLoginType != NoLogin; }
    void setLastLoginType(LoginType type) { lastLoginType = type; }
    LoginType getLastLoginType() const { return lastLoginType; }

    void setMusicOn(bool on) { musicOn = on; }
    bool isMusicOn() const { return musicOn; }
    void setSoundOn(bool on) { soundOn = on; }
    bool isSoundOn() const { return soundOn; }
    /// The opening film has been shown.
    void setPlayedCG(bool played) { playedCG = played; }
    bool isPlayedCG() const { return playedCG; }
    /// The island map's flash at the first visit is still to come.
    void setFirstFlash(bool first) { firstFlash = first; }
    bool getFirstFlash() const { return firstFlash; }

private:
    struct Keys;

    std::string openID, openToken, zoneCode, zoneName;
    bool soundOn = true;
    bool musicOn = true;
    bool playedCG = false;
    bool firstFlash = true;
    bool reservedA = false;
    bool reservedB = false;
    LoginType lastLoginType = NoLogin;
};

} // namespace qelvo
