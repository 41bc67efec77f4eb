/*
 * Loads the machine's library while the program runs and finds its start function by name, so the
 * program needn't be linked to it.
 */
#include "Engine/Host/Desktop/JavaMachine.h"

#include "Engine/Base/Log.h"
#include "Engine/Host/Jni.h"

#include <dlfcn.h>

namespace qelvo::engine {

JavaVM* start_java_machine(const char* library, std::vector<std::string> options) {
    void* file = dlopen(library, RTLD_NOW);
    void* create = file ? dlsym(file, "JNI_CreateJavaVM") : nullptr;
    if (!create) {
        log("There is no Java machine: %s", dlerror());
        return nullptr;
    }

    std::vector<JavaVMOption> list;
    // Only pointers are stored: `options` must stay unchanged until the machine is created.
    for (std::string& option : options)
        list.push_back({option.data(), nullptr});
    // The false at the end makes an unknown option a failure to start.
    JavaVMInitArgs arguments{JNI_VERSION_1_8, static_cast<jint>(list.size()), list.data(), false};
    JavaVM* vm = nullptr;
    void* env = nullptr;
    if (reinterpret_cast<decltype(&JNI_CreateJavaVM)>(create)(&vm, &env, &arguments) != JNI_OK) {
        log("The Java machine does not start");
        return nullptr;
    }
    jni::set_vm(vm);
    return vm;
}

} // namespace qelvo::engine
