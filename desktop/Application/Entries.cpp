// The native side of the Java classes in com.qelvo.tovik.desktop.

#include "Engine/Audio/Audio.h"
#include "Engine/Base/Clock.h"
#include "Engine/Base/MainQueue.h"
#include "Engine/Director/Director.h"
#include "Engine/Files/Files.h"
#include "Engine/Host/Desktop/Window.h"
#include "Engine/Host/Jni.h"
#include "desktop/Application/Overlay.h"
#include "desktop/Driver/Driver.h"
#include "desktop/Driver/Troubles.h"
#include "desktop/Server/World/World.h"

#include <chrono>
#include <functional>
#include <memory>
#include <string>
#include <thread>

using namespace qelvo::engine;
namespace overlay = desktop::overlay;

namespace {

std::unique_ptr<Window> window;
std::unique_ptr<qelvo::desktop::World> server;
desktop::Driver driver;
double speed = 1;

/// Calls a java.lang.Runnable, which lives until the last copy of the function goes, on any thread.
std::function<void()> to_function(JNIEnv* env, jobject runnable) {
    const auto release = [](jobject object) {
        if (JNIEnv* e = jni::env())
            e->DeleteGlobalRef(object);
    };
    const std::shared_ptr<_jobject> kept(env->NewGlobalRef(runnable), release);
    return [kept] { jni::method(kept.get(), "run", "()V").call(); };
}

/// Not every display waits for the time of the next picture by itself.
void wait_for_next_frame() {
    using Clock = std::chrono::steady_clock;
    static Clock::time_point last;
    // A little early, so that displays which do wait aren't missed.
    const std::chrono::duration<double> interval(0.9 * Director::instance().getAnimationInterval() / speed);
    std::this_thread::sleep_until(last + interval);
    last = Clock::now();
}

void press_dialog_button(int button) {
    jni::static_method("com/qelvo/tovik/desktop/Dialogs", "answer", "(I)Z").call<bool>(button);
}

} // namespace

#define DESKTOP_ENTRY(result, name) extern "C" JNIEXPORT result JNICALL Java_com_qelvo_tovik_desktop_##name

DESKTOP_ENTRY(void, GameThread_post)(JNIEnv* env, jclass, jobject task) {
    MainQueue::instance().post(to_function(env, task));
}
DESKTOP_ENTRY(jdouble, GameThread_now)(JNIEnv*, jclass) {
    return Clock::instance().seconds();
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
    return window->handleEvents() && driver.beforeFrame() && !Director::instance().isEnding();
}
DESKTOP_ENTRY(void, Window_swap)(JNIEnv*, jclass) {
    driver.afterFrame();
    window->swap();
    wait_for_next_frame();
}
DESKTOP_ENTRY(void, Window_close)(JNIEnv*, jclass) {
    // Scenes leave while what they use is still there.
    Director::instance().shutDown();
    Audio::use(nullptr);
    window.reset();
}

DESKTOP_ENTRY(jboolean, Session_begin)
(JNIEnv*, jclass, jstring serverFolder, jdouble timesAsFast, jstring steps) {
    const std::string folder = jni::to_text(serverFolder);
    server = std::make_unique<qelvo::desktop::World>();
    server->introduce(folder);
    Files::instance().searchFirst(folder);
    speed = timesAsFast;
    Clock::instance().setSpeed(speed);
    driver.readOthers = [](const std::string& verb, const std::string& rest) {
        return desktop::read_trouble(verb, rest, *window, server->getServer());
    };
    return driver.read(jni::to_text(steps), speed);
}
DESKTOP_ENTRY(jboolean, Session_end)(JNIEnv*, jclass) {
    server.reset();
    return driver.end();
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
DESKTOP_ENTRY(void, Overlay_showVideo)(JNIEnv* env, jclass, jstring name, jobject onTap) {
    overlay::show_video(jni::to_text(name), to_function(env, onTap));
}
DESKTOP_ENTRY(void, Overlay_hideVideo)(JNIEnv*, jclass) {
    overlay::hide_video();
}
