/*
 * Drives login, accounts and payment through one Java helper object. Requests go out through
 * `tell`, which fetches the object and looks up the method anew each time. Answers arrive in the
 * exported functions at the end, which call what is stored in the shared notification centre. It
 * has one slot for each kind of news, so a function is stored before its request goes out;
 * otherwise a quick answer would reach the one before it.
 */
#include "platform/Publisher/Vensolix.h"

#include "Engine/Base/Log.h"
#include "Engine/Host/Jni.h"
#include "Foundation/Calls.h"
#include "Foundation/Device/Device.h"

#include <utility>

namespace qelvo {

namespace jni = engine::jni;

namespace {

/// Who hears of what happens on the platform: one function for each kind of news.
struct VensolixNotificationCenter : Singleton<VensolixNotificationCenter, VensolixNotificationCenter> {
    Vensolix::LoginCallback onLogin;
    std::function<void()> onLogout;
    std::function<void()> onBindAccount;
    std::function<void()> onCharge;
};

VensolixNotificationCenter& notifications() {
    return VensolixNotificationCenter::getSingleton();
}

/// The platform's one object on the Java side. Null, with a line in the log, when there is none.
jni::Local<> platform() {
    constexpr char name[] = "com/qelvo/tovik/tessik/TessikHelper";
    const auto getInstance =
        jni::static_method(name, "getInstance", "()Lcom/qelvo/tovik/tessik/TessikHelper;");
    if (!getInstance)
        engine::log("Cannot find TessikHelper.instance()");
    return getInstance.call<jni::Local<>>();
}

/// Calls a method without a result.
template<class... Arguments>
void tell(const char* name, const char* signature, const Arguments&... arguments) {
    const auto object = platform();
    // The request is dropped, and the caller isn't told.
    if (!object)
        return;
    const auto method = jni::method(object.get(), name, signature);
    if (!method)
        engine::log("Cannot find TessikHelper.%s:%s", name, signature);
    method.call(arguments...);
}

} // namespace

void Vensolix::init() {
    tell("init", "()V");
    // Holds no object: the helper is fetched again when the game exits.
    Device::getCurrentDevice()->onExitGame += [] { tell("onExitGame", "()V"); };
}

void Vensolix::setAppId(int id) {
    tell("setAppId", "(I)V", id);
}
void Vensolix::setAppKey(const char* key) {
    tell("setAppKey", "(Ljava/lang/String;)V", key);
}
void Vensolix::setZoneCode(const char* code) {
    tell("setZoneCode", "(Ljava/lang/String;)V", code);
}
void Vensolix::useSandbox(bool use) {
    // The Java method takes an int, not a boolean, as the signature says.
    tell("useSandbox", "(I)V", use ? 1 : 0);
}

void Vensolix::accountLogin(LoginCallback onLogin) {
    // `quickLogin` uses the same slot: if a login begun there is still under way, its answer comes
    // to this function.
    notifications().onLogin = std::move(onLogin);
    tell("accountLogin", "()V");
}

void Vensolix::quickLogin(LoginCallback onLogin) {
    notifications().onLogin = std::move(onLogin);
    tell("quickLogin", "()V");
}

int Vensolix::loginType() {
    const auto object = platform();
    // Without the helper the answer is the one for an account, so 2 alone doesn't prove that
    // somebody is logged in.
    if (!object)
        return 2;
    const auto isVisitor = jni::method(object.get(), "isVisitorLogin", "()Z");
    if (!isVisitor)
        engine::log("Cannot find Vensolix.isVisitorLogin:()Z");
    return isVisitor.call<bool>() ? 1 : 2;
}

void Vensolix::logout(std::function<void()> onLogout) {
    notifications().onLogout = std::move(onLogout);
    tell("logout", "()V");
}

void Vensolix::bindAccount(std::function<void()> onBound) {
    notifications().onBindAccount = std::move(onBound);
    tell("bindAccount", "()V");
}

void Vensolix::showForum() {
    tell("showForum", "()V");
}
void Vensolix::showService() {
    tell("showService", "()V");
}

// Asks Java each time and keeps the answer in the member that the returned reference stands for,
// so a later call can change the text a caller still refers to. When the object or the method is
// missing, the last known value comes back, which is empty before the first success.
const std::string& Vensolix::getChargeType() {
    const auto object = platform();
    if (!object)
        return chargeType;
    const auto getChargeType = jni::method(object.get(), "getChargeType", "()Ljava/lang/String;");
    if (getChargeType)
        chargeType = getChargeType.call<std::string>();
    else
        engine::log("Cannot find Vensolix.getChargeType:()Z");
    return chargeType;
}

// Only stores the function and sends nothing. `charge` takes none of its own, so this has to come
// before it for the success to be heard.
void Vensolix::chargeCallBack(std::function<void()> onCharged) {
    notifications().onCharge = std::move(onCharged);
}

// Quantity comes before price. Both are ints, so the signature would not catch a swap, and the
// same goes for the two strings.
void Vensolix::charge(const char* productId, const char* productName, int quantity, int price) {
    tell("charge", "(Ljava/lang/String;Ljava/lang/String;II)V", productId, productName, quantity, price);
}

} // namespace qelvo

extern "C" {

JNIEXPORT void JNICALL Java_com_qelvo_tovik_vensolix_VensolixNotification_onLoginSuccess(
    JNIEnv*, jclass, jstring openId, jstring openToken, jstring userId) {
    using qelvo::engine::jni::to_text;
    // All three are texts, so only their order tells the open id, the token and the user id apart.
    qelvo::call_copy(qelvo::notifications().onLogin, to_text(openId), to_text(openToken), to_text(userId));
}

JNIEXPORT void JNICALL Java_com_qelvo_tovik_vensolix_VensolixNotification_onLogout(JNIEnv*, jclass) {
    // Runs the function last given to `logout`, also when the game did not ask for this logout.
    qelvo::call_copy(qelvo::notifications().onLogout);
}

JNIEXPORT void JNICALL Java_com_qelvo_tovik_vensolix_VensolixNotification_onBindAccountSuccess(
    JNIEnv*, jclass) {
    qelvo::call_copy(qelvo::notifications().onBindAccount);
}

// The news doesn't say what was paid for: two purchases under way look the same here.
JNIEXPORT void JNICALL Java_com_qelvo_tovik_vensolix_VensolixNotification_onChargeSuccess(JNIEnv*, jclass) {
    qelvo::call_copy(qelvo::notifications().onCharge);
}

} // extern "C"
