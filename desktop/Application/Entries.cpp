// The native side of the Java classes in com.qelvo.tovik.desktop.

#include "Engine/Audio/Audio.h"
#include "Engine/Base/MainQueue.h"
#include "Engine/Director/Director.h"
#include "Engine/Host/Desktop/Window.h"
#include "Engine/Host/Jni.h"
#include "desktop/Application/Overlay.h"
#include "desktop/Application/Session.h"
#include "desktop/Server/World/Shop/Shop.h"

#include <functional>
#include <memory>
#include <string>

using namespace qelvo::engine;
namespace overlay = desktop::overlay;

namespace {

std::unique_ptr<Window> window;
std::unique_ptr<desktop::Session> session;

/// Calls a java.lang.Runnable, which lives until the last copy of the function goes, on any thread.
std::function<void()> to_function(JNIEnv* env, jobject runnable) {
    const auto release = [](jobject object) {
        if (JNIEnv* e = jni::env())
            e->DeleteGlobalRef(object);
    };
    const std::shared_ptr<_jobject> kept(env->NewGlobalRef(runnable), release);
    return [kept] { jni::method(kept.get(), "run", "()V").call(); };
}

void press_dialog_button(int button) {
    jni::static_method("com/qelvo/tovik/desktop/Dialogs", "answer", "(I)Z").call<bool>(button);
}

} // namespace

#define DESKTOP_ENTRY(result, name) extern "C" JNIEXPORT result JNICALL Java_com_qelvo_tovik_desktop_##name

DESKTOP_ENTRY(void, GameThread_post)(JNIEnv* env, jclass, jobject task) {
    MainQueue::instance().post(to_function(env, task));
}

DESKTOP_ENTRY(jboolean, Window_open)(JNIEnv*, jclass, jstring title, jint width, jint height) {
    window = Window::create(jni::to_text(title), width, height);
    if (window)
        Audio::use(open_audio_device());
    return window != nullptr;
}
DESKTOP_ENTRY(jint, Window_width)(JNIEnv*, jclass) {
    return static_cast<jint>(window->getFrameSize().width);
}
DESKTOP_ENTRY(jint, Window_height)(JNIEnv*, jclass) {
    return static_cast<jint>(window->getFrameSize().height);
}
DESKTOP_ENTRY(jboolean, Window_handleEvents)(JNIEnv*, jclass) {
    overlay::follow_scene();
    return window->handleEvents() && session->beforeFrame() && !Director::instance().isEnding();
}
DESKTOP_ENTRY(void, Window_swap)(JNIEnv*, jclass) {
    session->afterFrame();
}
DESKTOP_ENTRY(void, Window_close)(JNIEnv*, jclass) {
    // Scenes leave while what they use is still there.
    Director::instance().shutDown();
    Audio::use(nullptr);
    window.reset();
}

DESKTOP_ENTRY(void, Session_prepare)(JNIEnv*, jclass) {
    session = std::make_unique<desktop::Session>(*window);
}
DESKTOP_ENTRY(jboolean, Session_begin)(JNIEnv*, jclass, jstring caches, jstring files) {
    return session->begin(jni::to_text(caches), jni::to_text(files));
}
DESKTOP_ENTRY(jint, Session_end)(JNIEnv*, jclass) {
    return static_cast<jint>(std::exchange(session, nullptr)->end());
}

DESKTOP_ENTRY(void, Payments_report)(JNIEnv*, jclass, jstring productId) {
    qelvo::desktop::report_payment(jni::to_text(productId));
}

DESKTOP_ENTRY(void, Overlay_showDialog)
(JNIEnv*, jclass, jstring title, jstring message, jobjectArray buttons) {
    overlay::show_dialog(
        jni::to_text(title), jni::to_text(message), jni::to_texts(buttons), press_dialog_button);
}
DESKTOP_ENTRY(void, Overlay_hideDialog)(JNIEnv*, jclass) {
    overlay::hide_dialog();
}
DESKTOP_ENTRY(void, Overlay_showBusy)(JNIEnv*, jclass, jboolean busy) {
    overlay::show_busy(busy);
}
DESKTOP_ENTRY(void, Overlay_showVideo)
(JNIEnv* env, jclass, jstring path, jstring reader, jobject onTap, jobject onOver) {
    overlay::show_video(
        jni::to_text(path), jni::to_text(reader), to_function(env, onTap), to_function(env, onOver));
}
DESKTOP_ENTRY(void, Overlay_hideVideo)(JNIEnv*, jclass) {
    overlay::hide_video();
}
