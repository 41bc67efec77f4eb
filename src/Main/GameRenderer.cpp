// What the Java side calls: the library's start, and the view that draws the game.

#include "Engine/Files/UserStore.h"
#include "Engine/Host/Host.h"
#include "Engine/Host/Jni.h"
#include "Foundation/Device/Device.h"
#include "Logic/GameMain/GameDelegate.h"
#include "Logic/GameMain/GameMain.h"
#include "platform/Crash/CrashCatcher.h"
#include "platform/Map/Gps.h"

#include <csetjmp>
#include <memory>

using namespace qelvo;
namespace host = engine::host;

namespace {

/// A fault in `work` becomes a Java error.
template<class Work> void guarded(JNIEnv* env, const Work& work) {
    // Java may call from inside a frame, whose guard must stay as it is.
    if (crashcat_get_ctx()) {
        // The outer guard covers this call: a fault jumps back to its sigsetjmp, and the cleanup
        // is left to it as well.
        work();
        return;
    }
    // The first pass of sigsetjmp gives 0 and runs the work; a jump back after a fault gives
    // another value and leads to the exception. A failed setup goes there too, without running the
    // work. The 1 saves the signal mask, so that the jump restores it.
    if (crashcat_setup() == 0 && sigsetjmp(*static_cast<sigjmp_buf*>(crashcat_get_ctx()), 1) == 0)
        work();
    else
        crashcat_throw_exception(env);
    crashcat_cleanup();
}

} // namespace

extern "C" {

// The Java runtime calls this when it loads the library, before the other entries can be used. The
// returned number is the JNI version that the library needs; a runtime that does not know it
// refuses to load.
JNIEXPORT jint JNICALL JNI_OnLoad(JavaVM* vm, void*) {
    engine::jni::set_vm(vm);
    Device::getCurrentDevice()->initGps(std::make_shared<AndroidGps>());
    return JNI_VERSION_1_4;
}

// Builds the name by which Java finds the function: `pause` becomes
// Java_com_qelvo_tovik_view_GameRenderer_pause.
#define RENDERER_ENTRY(result, name) JNIEXPORT result JNICALL Java_com_qelvo_tovik_view_GameRenderer_##name

RENDERER_ENTRY(void, openStore)(JNIEnv*, jobject, jstring file) {
    engine::UserStore::instance().open(engine::jni::to_text(file));
}

RENDERER_ENTRY(jboolean, surfaceCreated)(JNIEnv*, jobject, jint width, jint height) {
    // The start of the game is handed over as a function, in which ApplicationMain runs before the
    // delegate is built.
    return host::surface_created(width, height, [] {
        ApplicationMain();
        new GameDelegate; // lives as long as the process
    });
}

RENDERER_ENTRY(void, drawFrame)(JNIEnv* env, jobject) {
    // An exception raised by the guard takes effect in Java once this function has returned.
    guarded(env, host::draw_frame);
}

RENDERER_ENTRY(void, touchBegan)(JNIEnv* env, jobject, jint finger, jfloat x, jfloat y) {
    guarded(env, [=] { host::touch_began(finger, x, y); });
}

RENDERER_ENTRY(void, touchMoved)(JNIEnv* env, jobject, jint finger, jfloat x, jfloat y) {
    guarded(env, [=] { host::touch_moved(finger, x, y); });
}

RENDERER_ENTRY(void, touchEnded)(JNIEnv* env, jobject, jint finger, jfloat x, jfloat y) {
    guarded(env, [=] { host::touch_ended(finger, x, y); });
}

RENDERER_ENTRY(void, touchCancelled)(JNIEnv* env, jobject, jint finger) {
    guarded(env, [=] { host::touch_cancelled(finger); });
}

RENDERER_ENTRY(void, backPressed)(JNIEnv*, jobject) {
    host::back_pressed();
}

RENDERER_ENTRY(void, menuPressed)(JNIEnv*, jobject) {
    host::menu_pressed();
}

RENDERER_ENTRY(void, textTyped)(JNIEnv*, jobject, jstring text) {
    host::text_typed(engine::jni::to_text(text));
}

RENDERER_ENTRY(void, backspacePressed)(JNIEnv*, jobject) {
    host::backspace_pressed();
}

RENDERER_ENTRY(void, pause)(JNIEnv*, jobject) {
    host::pause();
}

RENDERER_ENTRY(void, resume)(JNIEnv*, jobject) {
    host::resume();
}

} // extern "C"
