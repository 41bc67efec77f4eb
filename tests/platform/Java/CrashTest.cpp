/*
 * Real memory faults are raised to see where they end: as a Java error when native code faults
 * inside a guard, as an ordinary Java exception when the machine itself provoked the fault, or as
 * the death of the process when Java frames lie between guard and fault. guarded() runs the work
 * between crashcat_setup() and crashcat_cleanup() and keeps the resulting error, so that a test
 * can go on to ask it for its cause and stack trace.
 */
#include "BuildPaths.h"
#include "Engine/Host/Jni.h"
#include "Support/JavaTest.h"
#include "platform/Application/Native.h"
#include "platform/Crash/CrashCatcher.h"
#include "platform/Crash/Unwinder.h"

#include <gmock/gmock.h>

#include <atomic>
#include <csetjmp>
#include <functional>
#include <string>
#include <thread>

using namespace qelvo;
namespace jni = engine::jni;
using testing::HasSubstr;
using testing::StartsWith;

namespace {

struct CrashTest : JavaTest {
    /// As the view's entries do it. The text of the Java error, empty when there is none.
    std::string guarded(const std::function<void()>& work) {
        // sigsetjmp returns 0 at first and something else when a fault jumps back to it, which
        // leads into the else branch. Its second argument saves the signal mask; without that the
        // signal could stay blocked after the jump, and the next fault would kill the process.
        if (crashcat_setup() == 0 && sigsetjmp(*static_cast<sigjmp_buf*>(crashcat_get_ctx()), 1) == 0)
            work();
        else
            crashcat_throw_exception(env);
        crashcat_cancel_pending_alarm();
        EXPECT_EQ(crashcat_cleanup(), 0);

        // The exception must be cleared before toString is called, as JNI forbids such calls while
        // one is pending. The reference in error keeps the object for the test.
        error = env->ExceptionOccurred();
        env->ExceptionClear();
        return text_of(error.get(), "toString", "()Ljava/lang/String;");
    }

    static std::string text_of(jobject object, const char* method, const char* signature) {
        return jni::method(object, method, signature).call<std::string>();
    }

    JNIEnv* env = jni::env();
    jni::Local<jthrowable> error;
};

// volatile keeps the compiler from dropping the write, and the sanitizers are kept out so that the
// signal comes before any report of theirs.
__attribute__((no_sanitize("address", "undefined"), noinline)) void write_to_null() {
    *static_cast<volatile char*>(nullptr) = 1;
}

/// Java finds out about the null in `"pet".compareTo(null)` by a fault. True when that became its exception.
bool compare_with_null(JNIEnv* env) {
    const jni::Local<jclass> type = env->FindClass("java/lang/String");
    const jmethodID compare = env->GetMethodID(type.get(), "compareTo", "(Ljava/lang/String;)I");
    const jni::Local<jstring> text = env->NewStringUTF("pet");
    env->CallIntMethod(text.get(), compare, nullptr);
    const bool thrown = env->ExceptionCheck();
    env->ExceptionClear();
    return thrown;
}

} // namespace

TEST_F(CrashTest, a_fault_in_native_code_becomes_a_java_error) {
    EXPECT_THAT(
        guarded(write_to_null), StartsWith("java.lang.Error: signal 11 (Address not mapped to object)"));
    EXPECT_FALSE(jni::method(error.get(), "getCause", "()Ljava/lang/Throwable;").call<jni::Local<>>());
    EXPECT_EQ(guarded([] {}), "");
}

TEST_F(CrashTest, java_goes_on_using_faults_in_and_beside_guards) {
    std::atomic<bool> done = false;
    std::atomic<int> failures = 0;
    std::thread other([&] {
        // A JNIEnv belongs to one thread, so this one fetches its own instead of using the
        // fixture's.
        while (!done)
            failures += !compare_with_null(jni::env());
    });
    for (int i = 0; i < 100; ++i) {
        EXPECT_EQ(guarded([&] { failures += !compare_with_null(env); }), "");
        EXPECT_NE(guarded(write_to_null), "");
    }
    done = true;
    other.join();
    EXPECT_EQ(failures, 0);
}

// A jump back to the guard would leave the machine believing that it is still in the middle of its own
// frames.
TEST_F(CrashTest, a_fault_below_frames_of_java_is_left_to_the_java_machine) {
    testing::GTEST_FLAG(death_test_style) = "threadsafe"; // the machine doesn't survive a fork
    const auto fault_in_callback = [&] {
        // answer() only queues the callback. The fault comes in step(), called through Java from
        // inside the guard.
        native::alert("News", "", write_to_null, "OK");
        answer(0);
        guarded([&] { step(); });
    };
    EXPECT_EXIT(fault_in_callback(), testing::KilledBySignal(SIGABRT), "");
}

TEST_F(CrashTest, where_the_system_tells_the_frames_they_are_the_stack_trace_of_the_cause) {
    unwinder::load(BUILD_DIR "/libstacks.so");
    guarded(write_to_null);
    const auto cause = jni::method(error.get(), "getCause", "()Ljava/lang/Throwable;").call<jni::Local<>>();
    ASSERT_TRUE(cause);
    const auto trace = jni::method(cause.get(), "getStackTrace", "()[Ljava/lang/StackTraceElement;")
                           .call<jni::Local<jobjectArray>>();
    const auto text =
        jni::static_method("java/util/Arrays", "toString", "([Ljava/lang/Object;)Ljava/lang/String;")
            .call<std::string>(trace);
    EXPECT_EQ(text, "[data.lib_game_so.0x10(feed():0x8:0), <unknown>.0x20(Native Method)]");
}
