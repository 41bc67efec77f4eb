#pragma once

#include "Foundation/FinalClass.h"
#include "Foundation/Singleton.h"

#include <functional>
#include <string>

namespace qelvo {

/// The publisher's platform: accounts and payment. Its answers come in later frames; a function given to it
/// stays and may be called again, until the next one of its kind takes its place.
class Vensolix : public Singleton<Vensolix, Vensolix>, private virtual FinalClass<Vensolix, true> {
public:
    /// Gets the account's open id, its open token and the player's user id on the platform.
    using LoginCallback = std::function<void(const std::string&, const std::string&, const std::string&)>;

    void init();
    void setAppId(int id);
    void setAppKey(const char* key);
    void setZoneCode(const char* code);
    void useSandbox(bool use);

    void accountLogin(LoginCallback onLogin);
    /// As a visitor, without an account.
    void quickLogin(LoginCallback onLogin);
    /// 1 for a visitor, 2 for an account.
    int loginType();
    void logout(std::function<void()> onLogout);
    /// Turns the visitor into an account.
    void bindAccount(std::function<void()> onBound);

    void showForum();
    void showService();

    const std::string& getChargeType();
    void chargeCallBack(std::function<void()> onCharged);
    void charge(const char* productId, const char* productName, int quantity, int price);

    // The platform's floating menu. There is none here.
    void setFlowMenuPos(int /*x*/, int /*y*/) {}
    void updateFlowMenuPos(int /*x*/, int /*y*/) {}
    void showMenu(bool /*visible*/) {}
    void updateHideMenuCount(bool /*hide*/) {}
    void updateCoinCount() {}
    void setViewController(void* /*nativeView*/) {}

private:
    std::string chargeType;
};

} // namespace qelvo
