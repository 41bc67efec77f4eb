// Stands in for the phone's library for looking at stacks. A test program can't offer these functions itself:
// the sanitizers' runtime has variables of the same names.

#include "platform/Crash/Unwinder.h"

#include <sys/types.h>

namespace unwinder = qelvo::unwinder;

extern "C" {

[[gnu::visibility("default")]] ssize_t unwind_backtrace_signal_arch(
    siginfo_t*, void*, const void*, unwinder::Frame* frames, size_t, size_t) {
    frames[0] = {0x1010, 0, 0};
    frames[1] = {0x2020, 0, 0};
    return 2;
}
[[gnu::visibility("default")]] void* acquire_my_map_info_list() {
    return nullptr;
}
[[gnu::visibility("default")]] void release_my_map_info_list(void*) {}
[[gnu::visibility("default")]] void get_backtrace_symbols(
    const unwinder::Frame*, size_t, unwinder::FrameSymbol* symbols) {
    symbols[0] = {0x10, 0x8, "/data/lib-game.so", "_Z4feedv", "feed()"};
    symbols[1] = {0x20, 0, nullptr, nullptr, nullptr};
}
[[gnu::visibility("default")]] void free_backtrace_symbols(unwinder::FrameSymbol*, size_t) {}
}
