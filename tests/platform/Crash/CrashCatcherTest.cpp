/*
 * Causes real faults and checks how the crash catcher reports them, or passes them on. A guard
 * goes from crashcat_setup through sigsetjmp on its context to crashcat_cleanup; fault_in wraps
 * this order around a piece of work and returns the message. The fixture maps a page without
 * access rights, and RepairingHandler can stand behind the catcher as an earlier handler that
 * opens the page and counts its calls.
 */
#include "platform/Crash/CrashCatcher.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <csetjmp>
#include <csignal>
#include <functional>
#include <string>
#include <sys/mman.h>
#include <thread>
#include <unistd.h>

using testing::HasSubstr;
using testing::StartsWith;

/// Sanitizers would report the faults in their own way.
extern "C" JNIEXPORT const char* __asan_default_options() {
    // AddressSanitizer asks this function for its options at the start; each 0 leaves that signal
    // to the catcher.
    return "handle_segv=0:handle_sigbus=0:handle_abort=0:handle_sigill=0:handle_sigfpe=0";
}

namespace {

/// The sanitizers don't look at this access.
__attribute__((no_sanitize("address", "undefined"), noinline)) void write_to(volatile char* place) {
    *place = 1;
}

/// The text of the fault in `work`, empty when there is none.
std::string fault_in(const std::function<void()>& work) {
    std::string message;
    // The first return of sigsetjmp is 0 and starts the work; a fault jumps back here with another
    // value and so into the else. The saved signal mask is restored by the jump, so that the same
    // signal can be caught again.
    if (crashcat_setup() == 0 && sigsetjmp(*static_cast<sigjmp_buf*>(crashcat_get_ctx()), 1) == 0)
        work();
    else
        message = crashcat_get_message();
    // A fault leaves an alarm behind that would end the whole test run later.
    crashcat_cancel_pending_alarm();
    EXPECT_EQ(crashcat_cleanup(), 0);
    return message;
}

// A signal handler gets no data of ours, so page and counter are global.
char* page = nullptr;
volatile int repairs = 0;

/// Stands for a Java machine's handler: makes good what caused the signal.
void repair(int, siginfo_t*, void*) {
    // When the handler returns, the write that failed is run again and now succeeds.
    mprotect(page, 4096, PROT_READ | PROT_WRITE);
    repairs = repairs + 1;
}

struct CrashCatcherTest : testing::Test {
    CrashCatcherTest() {
        // The page is mapped but closed to every access, which gives another fault than an address
        // where nothing is mapped.
        page = static_cast<char*>(mmap(nullptr, 4096, PROT_NONE, MAP_PRIVATE | MAP_ANONYMOUS, -1, 0));
        repairs = 0;
    }
    ~CrashCatcherTest() override { munmap(page, 4096); }

    /// Until the test ends.
    struct RepairingHandler {
        RepairingHandler() {
            struct sigaction action {};
            action.sa_sigaction = repair;
            action.sa_flags = SA_SIGINFO;
            // Has to come before crashcat_setup, so that the catcher finds this handler as the
            // earlier one.
            sigaction(SIGSEGV, &action, &before);
        }
        ~RepairingHandler() { sigaction(SIGSEGV, &before, nullptr); }
        struct sigaction before {};
    };
};

} // namespace

TEST_F(CrashCatcherTest, faults_in_a_guard_are_described_again_and_again) {
    // Three rounds show that a guard can be set up again after every kind of fault.
    for (int i = 0; i < 3; ++i) {
        EXPECT_THAT(fault_in([] { write_to(nullptr); }),
            StartsWith("signal 11 (Address not mapped to object) at address 0x0 [at "));
        EXPECT_THAT(fault_in([] { write_to(page); }), HasSubstr("(Invalid permissions for mapped object)"));
        EXPECT_THAT(fault_in([] { std::abort(); }), StartsWith("signal 6 (Process abort signal)"));
        EXPECT_THAT(fault_in([] { raise(SIGFPE); }), StartsWith("signal 8 (Floating-point)"));
        EXPECT_EQ(fault_in([] { crashcat_abort("pets > 0", "Bag.cpp", 12); }),
            "assertion 'pets > 0' failed at Bag.cpp:12");
        // A call of a function that isn't there.
        EXPECT_THAT(
            fault_in([] { reinterpret_cast<void (*)()>(uintptr_t{64})(); }), HasSubstr("address 0x40"));
        EXPECT_EQ(fault_in([] {}), "");
    }
}

TEST_F(CrashCatcherTest, a_stack_that_has_run_out_is_caught_as_well) {
    // The thread has a stack of its own to use up. The guard is set up inside it, since guards
    // count only for their own thread.
    std::thread([] {
        // Adding the depth after the call gives each call a reason to keep its frame.
        const std::function<int(int)> fall = [&](int depth) { return fall(depth + 1) + depth; };
        EXPECT_THAT(fault_in([&] { fall(0); }), StartsWith("signal 11"));
    }).join();
}

TEST_F(CrashCatcherTest, a_fault_ends_the_process_in_half_a_minute_unless_that_is_cancelled) {
    ASSERT_EQ(crashcat_setup(), 0);
    EXPECT_EQ(crashcat_cancel_pending_alarm(), -1);
    if (sigsetjmp(*static_cast<sigjmp_buf*>(crashcat_get_ctx()), 1) == 0)
        write_to(nullptr);
    EXPECT_EQ(crashcat_get_signal(), SIGSEGV);
    EXPECT_EQ(crashcat_get_backtrace_size(), -1);
    EXPECT_EQ(crashcat_get_backtrace(0), 0u);
    EXPECT_EQ(crashcat_cancel_pending_alarm(), 0);
    // alarm(0) returns the seconds left, so 0 means that none was pending any more.
    EXPECT_EQ(alarm(0), 0u);
    EXPECT_EQ(crashcat_cleanup(), 0);
    EXPECT_EQ(crashcat_get_signal(), -1);
}

TEST_F(CrashCatcherTest, faults_outside_guards_go_to_the_handler_before) {
    const RepairingHandler handler;
    // This thread has a guard but the new one hasn't, so its fault goes to the repairing handler
    // and leaves no message.
    EXPECT_EQ(fault_in([] { std::thread(write_to, page).join(); }), "");
    EXPECT_EQ(repairs, 1);

    // Also after a caught fault, while the guard still stands.
    ASSERT_EQ(crashcat_setup(), 0);
    if (sigsetjmp(*static_cast<sigjmp_buf*>(crashcat_get_ctx()), 1) == 0)
        write_to(nullptr);
    crashcat_cancel_pending_alarm();
    // The first repair opened the page, so it is closed again to cause another fault.
    mprotect(page, 4096, PROT_NONE);
    write_to(page);
    EXPECT_EQ(repairs, 2);
    EXPECT_EQ(crashcat_cleanup(), 0);

    mprotect(page, 4096, PROT_NONE);
    // After the cleanup the signal reaches the repairing handler as it did before the setup.
    write_to(page);
    EXPECT_EQ(repairs, 3);
}

TEST_F(CrashCatcherTest, without_such_a_handler_they_end_the_process) {
    // This style starts the test program anew for the death test instead of going on in a fork,
    // which suits a test with threads.
    testing::GTEST_FLAG(death_test_style) = "threadsafe";
    // The process ends by SIGABRT, though the fault itself was a SIGSEGV.
    EXPECT_EXIT(
        fault_in([] { std::thread(write_to, nullptr).join(); }), testing::KilledBySignal(SIGABRT), "");
}
