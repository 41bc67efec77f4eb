/*
 * Reads a crashed thread's stack through a system library that is opened by name at run time.
 * `load` fills a table of function pointers, which `unwind` and `symbolise` share. What isn't
 * found stays null, and both check the entries they need. `load` has to come first, so that a
 * signal handler finds the pointers ready and looks nothing up.
 */
#include "platform/Crash/Unwinder.h"

#include <algorithm>
#include <array>
#include <dlfcn.h>
#include <sys/types.h>

namespace qelvo::unwinder {

namespace {

// Frame and FrameSymbol go straight to the library, so their layout is part of its interface.
struct Library {
    ssize_t (*unwind)(siginfo_t*, void* machine, const void* maps, Frame*, size_t skip, size_t most);
    void* (*getMaps)();
    void (*releaseMaps)(void* maps);
    void (*getSymbols)(const Frame*, size_t count, FrameSymbol*);
    void (*freeSymbols)(FrameSymbol*, size_t count);
};

Library library{};

// dlsym gives a bare address: nothing checks that the type of the pointer fits the function.
template<class F> void find(void* opened, F*& function, const char* name) {
    function = reinterpret_cast<F*>(dlsym(opened, name));
}

} // namespace

void load(const char* name) {
    void* opened = dlopen(name, RTLD_LAZY);
    if (!opened)
        return;
    find(opened, library.unwind, "unwind_backtrace_signal_arch");
    find(opened, library.getMaps, "acquire_my_map_info_list");
    find(opened, library.releaseMaps, "release_my_map_info_list");
    find(opened, library.getSymbols, "get_backtrace_symbols");
    find(opened, library.freeSymbols, "free_backtrace_symbols");
}

int unwind(siginfo_t* info, void* machine, Frame* frames) {
    if (!library.unwind || !library.getMaps || !library.releaseMaps)
        return -1;
    void* maps = library.getMaps();
    const ssize_t count = library.unwind(info, machine, maps, frames, 0, mostFrames);
    library.releaseMaps(maps);
    // Errors below -1 become -1 and counts stop at the size of the caller's array: -5 gives -1, 40
    // gives 32.
    return static_cast<int>(std::clamp<ssize_t>(count, -1, mostFrames));
}

void symbolise(const Frame* frames, int count, Symbol symbol, void* argument) {
    if (count < 1 || !library.getSymbols || !library.freeSymbols)
        return;
    // Has room for `mostFrames` entries, so `count` may not be larger; `unwind` keeps to that.
    std::array<FrameSymbol, mostFrames> symbols{};
    library.getSymbols(frames, static_cast<size_t>(count), symbols.data());
    for (int i = 0; i < count; ++i) {
        const FrameSymbol& found = symbols[static_cast<size_t>(i)];
        symbol(argument, found.module, found.place, found.readableName ? found.readableName : found.name,
            found.place - found.functionPlace);
    }
    // The names belong to the library and end here, so the callback has to copy what it keeps.
    library.freeSymbols(symbols.data(), static_cast<size_t>(count));
}

} // namespace qelvo::unwinder
