#include "platform/Crash/CrashCatcher.h"

#include "Engine/Host/Jni.h"
#include "platform/Crash/SignalText.h"
#include "platform/Crash/Unwinder.h"

#include <algorithm>
#include <array>
#include <cerrno>
#include <cinttypes>
#include <csetjmp>
#include <csignal>
#include <cstdarg>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <dlfcn.h>
#include <iterator>
#include <link.h>
#include <memory>
#include <mutex>
#include <pthread.h>
#include <ucontext.h>
#include <unistd.h>

namespace qelvo {

namespace {

constexpr int caughtSignals[] = {SIGABRT, SIGILL, SIGTRAP, SIGBUS, SIGFPE, SIGSEGV, SIGSTKFLT};
constexpr unsigned secondsToEnd = 30;

/// The handler before ours, the Java machine's too, runs on this stack.
constexpr size_t stackSize = 256 * 1024;

/// What a thread needs for its guards. It is kept from one guard to the next.
struct Context {
    sigjmp_buf jump; // stands first: callers get it as the context
    int guards = 0;
    volatile bool armed = false;
    int javaCalls = 0; // under way when the guard began

    std::unique_ptr<char[]> stack{new char[stackSize]};
    stack_t stackBefore{};

    int signal = 0;
    siginfo_t info{};
    uintptr_t programCounter = 0;
    std::array<unwinder::Frame, unwinder::mostFrames> frames{};
    int frameCount = 0;
    bool alarmIsSet = false;

    const char* assertion = nullptr;
    const char* assertionFile = nullptr;
    int assertionLine = 0;

    char message[8192];
};

std::mutex guards_mutex;
int guards = 0;       // of all threads
size_t installed = 0; // handlers, in the order of the list
// Other threads' handlers read it at any time.
struct sigaction actions_before[NSIG];

// Unlike thread_local, a key can be read in a handler on a thread that never had a guard.
const pthread_key_t context_key = [] {
    pthread_key_t key{};
    pthread_key_create(&key, [](void* context) { delete static_cast<Context*>(context); });
    return key;
}();

/// Null outside guards.
Context* this_guard() {
    auto* context = static_cast<Context*>(pthread_getspecific(context_key));
    return context && context->guards > 0 ? context : nullptr;
}

uintptr_t program_counter(const void* machine) {
    if (!machine)
        return 0;
    const mcontext_t& registers = static_cast<const ucontext_t*>(machine)->uc_mcontext;
#if defined(__x86_64__)
    return static_cast<uintptr_t>(registers.gregs[REG_RIP]);
#elif defined(__i386__)
    return static_cast<uintptr_t>(registers.gregs[REG_EIP]);
#elif defined(__aarch64__)
    return registers.pc;
#elif defined(__arm__)
    return registers.arm_pc;
#endif
}

/// The file that the code at this place was loaded from. Null when it was made at run time.
const char* module_of(uintptr_t code) {
#if defined(__GLIBC__)
    // dladdr takes locks, which a handler must not.
    dl_find_object found{};
    return _dl_find_object(reinterpret_cast<void*>(code), &found) == 0 ? found.dlfo_link_map->l_name
                                                                       : nullptr;
#else
    Dl_info found{};
    return dladdr(reinterpret_cast<void*>(code), &found) != 0 ? found.dli_fname : nullptr;
#endif
}

/// True for the code of the Java machine and for what it compiled. A jump into nowhere is neither.
bool is_java(uintptr_t code, const siginfo_t& info) {
    const char* module = module_of(code);
    if (module)
        return std::strstr(module, "libjvm.so") || std::strstr(module, "libart.so");
    return info.si_addr != reinterpret_cast<void*>(code);
}

void hand_on(int signal, siginfo_t* info, void* machine) {
    const struct sigaction& before = actions_before[signal];
    if (before.sa_handler == SIG_IGN && info->si_code <= 0)
        return; // sent by a process, and ignored
    if (before.sa_handler == SIG_DFL || before.sa_handler == SIG_IGN) {
        std::signal(SIGABRT, SIG_DFL);
        std::abort();
    }
    if (before.sa_flags & SA_SIGINFO)
        before.sa_sigaction(signal, info, machine);
    else
        before.sa_handler(signal);
}

void on_fault(int signal, siginfo_t* info, void* machine) {
    Context* context = this_guard();
    const uintptr_t code = program_counter(machine);
    // Frames of Java can't be jumped over.
    if (!context || !context->armed || engine::jni::calls_under_way() != context->javaCalls ||
        is_java(code, *info)) {
        hand_on(signal, info, machine);
        return;
    }
    context->armed = false;
    context->alarmIsSet = true;
    alarm(secondsToEnd);
    // The Java machine goes on needing its handler.
    sigaction(signal, &actions_before[signal], nullptr);

    context->signal = signal;
    context->info = *info;
    context->programCounter = code;
    context->frameCount = unwinder::unwind(info, machine, context->frames.data());
    siglongjmp(context->jump, signal);
}

// Both are called with the mutex held and stop at the first failure.

bool install_handlers() {
    struct sigaction action {};
    action.sa_sigaction = on_fault;
    action.sa_flags = SA_SIGINFO | SA_ONSTACK;
    for (installed = 0; installed < std::size(caughtSignals); ++installed) {
        const int signal = caughtSignals[installed];
        if (sigaction(signal, &action, &actions_before[signal]) != 0)
            return false;
    }
    return true;
}

int restore_handlers() {
    for (size_t i = 0; i < installed; ++i) {
        if (sigaction(caughtSignals[i], &actions_before[caughtSignals[i]], nullptr) != 0)
            return errno;
    }
    return 0;
}

/// Text that grows in a buffer of fixed size, and is cut at its end.
class Writer {
public:
    Writer(char* buffer, size_t size) : at_(buffer), room_(size) {}

    __attribute__((format(printf, 2, 3))) void add(const char* format, ...) {
        va_list arguments;
        va_start(arguments, format);
        const int length = std::vsnprintf(at_, room_, format, arguments);
        va_end(arguments);
        const size_t written = std::min(static_cast<size_t>(std::max(length, 0)), room_ - 1);
        at_ += written;
        room_ -= written;
    }

private:
    char* at_;
    size_t room_;
};

/// Files are loaded anywhere, so only the distance from their start means something.
uintptr_t place_in_module(uintptr_t code, const Dl_info& module) {
    const char* ending = std::strstr(module.dli_fname, ".so");
    const bool isLibrary = ending && (ending[3] == '.' || ending[3] == '\0');
    return isLibrary ? code - reinterpret_cast<uintptr_t>(module.dli_fbase) : code;
}

void add_place(Writer& text, uintptr_t code) {
    Dl_info module{};
    if (dladdr(reinterpret_cast<void*>(code), &module) == 0 || !module.dli_fname) {
        text.add(" [at 0x%" PRIxPTR "]", code);
        return;
    }
    text.add(" [at %s:0x%" PRIxPTR, module.dli_fname, place_in_module(code, module));
    if (module.dli_sname)
        text.add(
            " (%s+0x%" PRIxPTR ")", module.dli_sname, code - reinterpret_cast<uintptr_t>(module.dli_saddr));
    text.add("]");
}

void describe(const Context& context, Writer text) {
    const siginfo_t& info = context.info;
    const auto address = reinterpret_cast<uintptr_t>(info.si_addr);
    // The address is how older systems mark an abort.
    const bool aborted =
        context.signal == SIGABRT || (context.signal == SIGSEGV && address == uintptr_t{0xdeadbaad});
    if (aborted && context.assertion) {
        text.add("assertion '%s' failed at %s:%d", context.assertion, context.assertionFile,
            context.assertionLine);
        return;
    }
    text.add("signal %d (%s)", info.si_signo, signal_text(info.si_signo, info.si_code));
    if (info.si_signo == SIGSEGV || info.si_signo == SIGILL)
        text.add(" at address 0x%" PRIxPTR, address);
    if (info.si_errno != 0)
        text.add(": %s", std::strerror(info.si_errno));
    if (context.programCounter != 0)
        add_place(text, context.programCounter);
}

} // namespace

} // namespace qelvo

using namespace qelvo;

int crashcat_setup() {
    {
        const std::lock_guard lock(guards_mutex);
        static const bool loaded = (unwinder::load("libcorkscrew.so"), true);
        static_cast<void>(loaded);
        if (guards++ == 0 && !install_handlers())
            return -1;
    }
    auto* context = static_cast<Context*>(pthread_getspecific(context_key));
    if (!context) {
        context = new Context;
        if (pthread_setspecific(context_key, context) != 0) {
            delete context;
            return -1;
        }
    }
    if (context->guards == 0) {
        const stack_t stack{.ss_sp = context->stack.get(), .ss_flags = 0, .ss_size = stackSize};
        if (sigaltstack(&stack, &context->stackBefore) != 0)
            return -1;
        context->signal = context->frameCount = 0;
        context->assertion = nullptr;
        context->alarmIsSet = false;
    }
    ++context->guards;
    context->javaCalls = engine::jni::calls_under_way();
    context->armed = true;
    return 0;
}

int crashcat_cleanup() {
    if (Context* context = this_guard()) {
        context->armed = false;
        if (--context->guards == 0 && sigaltstack(&context->stackBefore, nullptr) != 0)
            return -1;
    }
    const std::lock_guard lock(guards_mutex);
    return --guards == 0 ? restore_handlers() : 0;
}

void* crashcat_get_ctx() {
    return this_guard();
}

const char* crashcat_get_message() {
    Context* context = this_guard();
    if (!context || context->signal == 0)
        return std::strerror(errno); // why the guard failed
    describe(*context, Writer(context->message, sizeof(context->message)));
    return context->message;
}

int crashcat_get_signal() {
    const Context* context = this_guard();
    return context ? context->signal : -1;
}

int crashcat_get_backtrace_size() {
    const Context* context = this_guard();
    return context ? context->frameCount : 0;
}

uintptr_t crashcat_get_backtrace(int index) {
    const Context* context = this_guard();
    if (!context)
        return 0;
    if (index < 0)
        index += context->frameCount;
    const bool known = index >= 0 && index < context->frameCount;
    return known ? context->frames[static_cast<size_t>(index)].programCounter : 0;
}

void crashcat_get_backtrace_info(
    void (*frame)(void*, const char*, uintptr_t, const char*, uintptr_t), void* argument) {
    if (const Context* context = this_guard())
        unwinder::symbolise(context->frames.data(), context->frameCount, frame, argument);
}

int crashcat_cancel_pending_alarm() {
    Context* context = this_guard();
    if (!context || !context->alarmIsSet)
        return -1;
    context->alarmIsSet = false;
    alarm(0);
    return 0;
}

void crashcat_abort(const char* expression, const char* file, int line) {
    if (Context* context = this_guard()) {
        context->assertion = expression;
        context->assertionFile = file;
        context->assertionLine = line;
    }
    std::abort();
}
