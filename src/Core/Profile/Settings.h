#pragma once

#include <string>

namespace qelvo {

/// What this run knows about the client as a whole: texts of the settings window, and what is on offer.
class Settings {
public:
    void setZoneName(const std::string& name) { zoneName = name; }
    const std::string& getZoneName() const { return zoneName; }
    void setVersionCode(const std::string& code) { versionCode = code; }
    const std::string& getVersionCode() const { return versionCode; }

    void setSupportQuickLogin(bool offered) { quickLogin = offered; }
    bool isSupportQuickLogin() const { return quickLogin; }
    void setSupportNameSpecialLogin(bool offered) { nameSpecialLogin = offered; }
    bool isSupportNameSpecialLogin() const { return nameSpecialLogin; }
    void setChargOpening(bool open) { chargOpening = open; }
    bool isChargOpening() const { return chargOpening; }

private:
    std::string zoneName;
    std::string versionCode;
    bool quickLogin = true;
    bool nameSpecialLogin = true;
    bool chargOpening = true;
};

} // namespace qelvo
