/*
 * Sends dialogs and requests to the Java side through `phone` and brings the answers back. A
 * dialog's function is stored in FunctionMap under an id, which travels to Java with the dialog;
 * the exported callbacks return that id, and viewCallBack finds the function by it.
 */
#include "platform/Application/Native.h"

#include "Engine/Host/Jni.h"
#include "Engine/Host/MobClickCpp.h"

#include <utility>

namespace qelvo::native {

namespace jni = engine::jni;

namespace {

constexpr char javaClass[] = "com/qelvo/tovik/zqnative/NativeHelper";

// An alert hands over its first button alone, so the list must not be empty; a message box hands
// over the whole list.
void show(const Dialog& dialog) {
    if (dialog.isAlert)
        jni::static_method(
            javaClass, "notifyAlert", "(Ljava/lang/String;Ljava/lang/String;ILjava/lang/String;)V")
            .call(dialog.title, dialog.message, dialog.id, dialog.buttons.front());
    else
        jni::static_method(
            javaClass, "notifyMessageBox", "(Ljava/lang/String;Ljava/lang/String;I[Ljava/lang/String;)V")
            .call(dialog.title, dialog.message, dialog.id, jni::to_java(dialog.buttons));
}

} // namespace

// The functions stand in the order of Phone's fields: show, openURL, exitApp.
Phone phone{show,
    [](const std::string& url) {
        jni::static_method(javaClass, "openURL", "(Ljava/lang/String;)V").call(url);
    },
    [] { jni::static_method(javaClass, "exitApp", "()V").call(); }};

void alert(const std::string& title, const std::string& message, std::function<void()> onClosed,
    const std::string& button) {
    // Wrapped to fit the map's type: the button's index is ignored, and an empty onClosed is
    // allowed.
    const int id = FunctionMap::getSingleton().insertFunction([onClosed = std::move(onClosed)](int) {
        if (onClosed)
            onClosed();
    });
    phone.show({id, title, message, {button}, true});
}

void message_box(const std::string& title, const std::string& message, std::function<void(int)> onButton,
    const std::vector<std::string>& buttons) {
    // Without buttons no answer can come, so nothing is stored. Ids start at 1, and -1 never
    // matches one.
    const int id = buttons.empty() ? -1 : FunctionMap::getSingleton().insertFunction(std::move(onButton));
    phone.show({id, title, message, buttons, false});
}

void openURL(const std::string& url) {
    phone.openURL(url);
}

void exitApp() {
    // Has to come before the request that ends the application.
    engine::MobClickCpp::end();
    phone.exitApp();
}

int FunctionMap::insertFunction(std::function<void(int)> onButton) {
    functions.emplace(++lastId, std::move(onButton));
    return lastId;
}

void FunctionMap::viewCallBack(int id, int button) {
    // Taken out first: the answer may open the next dialog, or end the game.
    const auto answered = functions.extract(id);
    // An unknown id gives an empty node. If id 3 is answered twice, the second call finds nothing,
    // as the first has taken the entry out.
    if (answered && answered.mapped())
        answered.mapped()(button);
}

} // namespace qelvo::native

extern "C" {

JNIEXPORT void JNICALL Java_com_qelvo_tovik_zqnative_NativeHelper_nativeAlertCallBack(
    JNIEnv*, jclass, jint id) {
    // An alert has a single button, so its index is 0.
    qelvo::native::FunctionMap::getSingleton().viewCallBack(id, 0);
}

JNIEXPORT void JNICALL Java_com_qelvo_tovik_zqnative_NativeHelper_nativeMessageBoxCallBack(
    JNIEnv*, jclass, jint id, jint button) {
    qelvo::native::FunctionMap::getSingleton().viewCallBack(id, button);
}

} // extern "C"
