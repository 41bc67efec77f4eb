#include "Support/JavaTest.h"
#include "BuildPaths.h"

#include "Engine/Host/Desktop/JavaMachine.h"
#include "Engine/Host/Jni.h"

namespace jni = qelvo::engine::jni;

extern "C" {

/// The machine uses SIGSEGV for its own ends and keeps its memory until the process is over.
JNIEXPORT const char* __asan_default_options() {
    return "handle_segv=0:detect_leaks=0";
}

jint JNI_OnLoad(JavaVM* vm, void* reserved);

/// Makes Java take this program for the library "tovik".
JNIEXPORT jint JNICALL JNI_OnLoad_tovik(JavaVM* vm, void* reserved) {
    JNI_OnLoad(vm, reserved);
    return JNI_VERSION_1_8; // the first version that knows such programs
}
}

bool start_java(std::vector<std::string> options) {
    if (jni::env())
        return true;
    options.insert(
        options.end(), {"-Djava.class.path=" JAVA_CLASS_PATH, "-Dtovik.content=" BUILD_DIR "/content",
                           "-Dtovik.video_reader=" BUILD_DIR "/video_reader", "-Djava.awt.headless=true",
                           "-XX:ErrorFile=/dev/null", "-XX:TieredStopAtLevel=1", "-XX:+UseSerialGC"});
    // Finding the class initialises it, which loads the library.
    return qelvo::engine::start_java_machine(JVM_LIBRARY, options) &&
           jni::find_class("com/qelvo/tovik/view/GameRenderer");
}

void JavaTest::SetUpTestSuite() {
    ASSERT_TRUE(start_java());
}

bool JavaTest::answer(int button) {
    return jni::static_method("com/qelvo/tovik/desktop/Dialogs", "answer", "(I)Z").call<bool>(button);
}
