#pragma once

#include <cstdint>
#include <jni.h>

/// Turns faults in native code (a bad access, an abort) into a Java error that the application can report.
///
///     if (crashcat_setup() == 0 && sigsetjmp(*static_cast<sigjmp_buf*>(crashcat_get_ctx()), 1) == 0)
///         work();
///     else
///         crashcat_throw_exception(env);
///     crashcat_cleanup();
///
/// What `work` held is lost: the application is broken after a fault, and may only say so and end. It has 30
/// seconds for that. Faults of the Java machine, which uses them in normal running, of code that Java called
/// and of other threads go to the handler that was there before.
extern "C" {

/// Begins a guard on this thread. 0, or -1 when that fails; `crashcat_cleanup` is due in any case.
/// A guard inside another takes its place: after the inner one the rest of the outer one is not guarded.
JNIEXPORT int crashcat_setup();
/// Ends it. 0, or the error of the step that failed.
JNIEXPORT int crashcat_cleanup();
/// The place to jump back to. Null outside guards.
JNIEXPORT void* crashcat_get_ctx();

/// The error describes this thread's fault; its cause has the native frames, where the system can tell them.
JNIEXPORT void crashcat_throw_exception(JNIEnv* env);
/// Valid until the thread's next guard.
JNIEXPORT const char* crashcat_get_message();
/// -1 outside guards.
JNIEXPORT int crashcat_get_signal();

/// -1 when the system can't tell the frames.
JNIEXPORT int crashcat_get_backtrace_size();
/// The program counter of a frame; -1 is the last one. 0 when there is no such frame.
JNIEXPORT uintptr_t crashcat_get_backtrace(int index);
/// Calls back for each frame with its module, its place in there, the function and the distance from its
/// start.
JNIEXPORT void crashcat_get_backtrace_info(void (*frame)(void* argument, const char* module, uintptr_t place,
                                               const char* function, uintptr_t offset),
    void* argument);

/// 0 when this thread's fault had started the 30 seconds, which don't run out any more; else -1.
JNIEXPORT int crashcat_cancel_pending_alarm();

/// Aborts; the error will read as this failed assertion.
[[noreturn]] JNIEXPORT void crashcat_abort(const char* expression, const char* file, int line);
}
