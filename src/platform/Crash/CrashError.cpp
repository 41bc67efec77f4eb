// Tells Java of a caught fault.

#include "Engine/Host/JavaObject.h"
#include "platform/Crash/CrashCatcher.h"

#include <algorithm>
#include <cctype>
#include <cinttypes>
#include <cstdio>
#include <string>
#include <vector>

namespace {

namespace jni = qelvo::engine::jni;
using jni::JavaObject;

constexpr char errorClass[] = "java/lang/Error";

/// A native frame, dressed up as one of Java.
struct StackElement {
    // Stays when the frame's module isn't known.
    std::string className = "<unknown>";
    std::string method;
    std::string file = "<unknown>";
    int line = -2; // marks native methods
};

// The longest result, for 64 bits, takes 19 characters: the prefix, 16 digits and the closing
// null.
std::string hex(uintptr_t number) {
    char text[32];
    std::snprintf(text, sizeof(text), "0x%" PRIxPTR, number);
    return text;
}

/// "/data/app/libgame.so" reads as the class "data.app.libgame_so".
std::string class_name(const char* module) {
    std::string name = module[0] == '/' ? module + 1 : module;
    std::ranges::transform(name, name.begin(), [](char c) {
        if (c == '/')
            return '.';
        // A dot becomes an underscore too, so that only slashes make package levels. The cast is
        // needed because isalnum is undefined for negative values, which a plain char can have.
        return std::isalnum(static_cast<unsigned char>(c)) ? c : '_';
    });
    return name;
}

std::vector<StackElement> stack_elements() {
    std::vector<StackElement> elements;
    // It captures nothing, so that it converts to a plain function pointer; the list comes in
    // through `argument`.
    const auto add = [](void* argument, const char* module, uintptr_t place, const char* function,
                         uintptr_t offset) {
        StackElement element{.method = hex(place)};
        if (module)
            element.className = class_name(module);
        if (function) {
            element.file = std::string(function) + ":" + hex(offset);
            // Java prints "Native Method" in place of the file for line -2, so the function's name
            // shows only with another number.
            element.line = 0;
        }
        static_cast<std::vector<StackElement>*>(argument)->push_back(std::move(element));
    };
    crashcat_get_backtrace_info(add, &elements);
    return elements;
}

jni::Local<jobjectArray> to_java(JNIEnv* env, const std::vector<StackElement>& elements) {
    constexpr char type[] = "java/lang/StackTraceElement";
    // The slots start as null and are filled in the loop, since setStackTrace throws on a null
    // element.
    jni::Local<jobjectArray> array =
        env->NewObjectArray(static_cast<jsize>(elements.size()), jni::find_class(type).get(), nullptr);
    for (jsize i = 0; const StackElement& element : elements) {
        const auto made =
            JavaObject::create(type, "(Ljava/lang/String;Ljava/lang/String;Ljava/lang/String;I)V",
                {element.className, element.method, element.file, element.line});
        env->SetObjectArrayElement(array.get(), i++, made.get());
    }
    return array;
}

/// Null when the system can't tell the native frames.
JavaObject make_cause(JNIEnv* env, const std::string& message) {
    // Covers -1, when there is no library to ask, and 0, when there are no frames or no guard.
    if (crashcat_get_backtrace_size() < 1)
        return {};
    JavaObject cause = JavaObject::create(errorClass, "(Ljava/lang/String;)V", {message});
    // Replaces the Java frames that the constructor recorded with the native ones.
    jni::method(cause.get(), "setStackTrace", "([Ljava/lang/StackTraceElement;)V")
        .call(to_java(env, stack_elements()));
    return cause;
}

} // namespace

// Makes two errors with the same text: the outer one keeps the Java stack of this call, its cause
// has the native frames. It has to run on the thread of the fault and before that thread's last
// `crashcat_cleanup`, after which message and frames can't be reached.
void crashcat_throw_exception(JNIEnv* env) {
    env->ExceptionClear(); // the fault came before Java could see it
    // Read before the Java objects are made: without a caught fault the text comes from errno,
    // which later calls may change.
    const std::string message = crashcat_get_message();
    const JavaObject cause = make_cause(env, message);
    const JavaObject error =
        JavaObject::create(errorClass, "(Ljava/lang/String;Ljava/lang/Throwable;)V", {message, cause.get()});
    // If the full error can't be made, a plain one with the message alone is thrown.
    if (error)
        env->Throw(static_cast<jthrowable>(error.get()));
    else
        env->ThrowNew(jni::find_class(errorClass).get(), message.c_str());
}
