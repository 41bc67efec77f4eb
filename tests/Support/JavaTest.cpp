#include "Support/JavaTest.h"

#include "Engine/Host/Jni.h"

#include <dlfcn.h>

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

void JavaTest::SetUpTestSuite() {
    if (jni::env())
        return; // a process gets only one machine
    void* library = dlopen(JVM_LIBRARY, RTLD_NOW);
    ASSERT_TRUE(library) << dlerror();
    const auto create = reinterpret_cast<decltype(&JNI_CreateJavaVM)>(dlsym(library, "JNI_CreateJavaVM"));
    JavaVMOption options[] = {
        {const_cast<char*>("-Djava.class.path=" JAVA_CLASS_PATH), nullptr},
        {const_cast<char*>("-Dtovik.content=" BUILD_DIR "/content"), nullptr},
        {const_cast<char*>("-Djava.awt.headless=true"), nullptr},
        {const_cast<char*>("-XX:ErrorFile=/dev/null"), nullptr},
    };
    JavaVMInitArgs arguments{JNI_VERSION_1_8, std::size(options), options, false};
    JavaVM* vm = nullptr;
    void* env = nullptr;
    ASSERT_EQ(create(&vm, &env, &arguments), JNI_OK);
    jni::set_vm(vm);
    // Finding the class initialises it, which loads the library.
    const jclass renderer = jni::env()->FindClass("com/qelvo/tovik/view/GameRenderer");
    if (!renderer)
        jni::env()->ExceptionDescribe();
    ASSERT_TRUE(renderer);
}

bool JavaTest::answer(int button) {
    return jni::static_method("com/qelvo/tovik/desktop/Dialogs", "answer", "(I)Z").call<bool>(button);
}
