#pragma once

#include <atomic>
#include <cstdlib>
#include <new>

/// Counts what the program allocates with `new`. Include it in one source file of a program only.
inline std::atomic<size_t> allocation_count;

// Inlined, these would look to the compiler like calls that don't belong together.

[[gnu::noinline]] void* operator new(size_t size, const std::nothrow_t&) noexcept {
    ++allocation_count;
    return std::malloc(size > 0 ? size : 1);
}

[[gnu::noinline]] void* operator new(size_t size) {
    if (void* memory = operator new(size, std::nothrow))
        return memory;
    throw std::bad_alloc();
}

[[gnu::noinline]] void operator delete(void* memory) noexcept {
    std::free(memory);
}
[[gnu::noinline]] void operator delete(void* memory, size_t) noexcept {
    std::free(memory);
}
