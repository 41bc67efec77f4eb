#pragma once

#include <csignal>
#include <cstddef>
#include <cstdint>

/// The phone's library for looking at the stack of a crashed thread. Desktops have none.
namespace qelvo::unwinder {

struct Frame {
    uintptr_t programCounter;
    uintptr_t stackTop;
    size_t stackSize;
};

/// What the library finds out about a frame.
struct FrameSymbol {
    uintptr_t place;
    uintptr_t functionPlace;
    const char* module;
    const char* name;
    const char* readableName;
};

/// Frames are counted and kept up to here.
constexpr int mostFrames = 32;

/// Looks for the library. It can't be done in a signal handler.
void load(const char* library);

/// Fills in the frames of the interrupted code and returns their number, or -1 without the library.
/// For signal handlers.
int unwind(siginfo_t* info, void* machine, Frame* frames);

/// Called with the frame's module, its place in there, the function's name and the distance from its start.
/// Names can be null.
using Symbol = void (*)(
    void* argument, const char* module, uintptr_t place, const char* name, uintptr_t offset);
void symbolise(const Frame* frames, int count, Symbol symbol, void* argument);

} // namespace qelvo::unwinder
