#pragma once

#include <thread>

/// Atomic operations on plain variables, each a full memory barrier for what stands before and after it.
/// New code takes std::atomic.
namespace qelvo {

namespace atomics {

template<class T> T replace(T volatile* value, T by) {
    __sync_synchronize();
    const T old = __atomic_exchange_n(value, by, __ATOMIC_SEQ_CST);
    __sync_synchronize();
    return old;
}

} // namespace atomics

/// Adds `delta` and returns the old value.
inline int atomic_int_exchange_and_add(int volatile* value, int delta) {
    return __sync_fetch_and_add(value, delta);
}
inline long long atomic_long_exchange_and_add(long long volatile* value, long long delta) {
    return __sync_fetch_and_add(value, delta);
}

/// Stores `desired` and returns true if the value was `expected`.
inline bool atomic_int_compare_and_exchange(int volatile* value, int expected, int desired) {
    return __sync_bool_compare_and_swap(value, expected, desired);
}
inline bool atomic_long_compare_and_exchange(
    long long volatile* value, long long expected, long long desired) {
    return __sync_bool_compare_and_swap(value, expected, desired);
}
inline bool atomic_pointer_compare_and_exchange(void volatile** value, void* expected, void* desired) {
    return __sync_bool_compare_and_swap(value, expected, desired);
}

/// Stores `by` and returns the old value.
inline int atomic_int_get_and_set(int volatile* value, int by) {
    return atomics::replace(value, by);
}
inline long long atomic_long_get_and_set(long long volatile* value, long long by) {
    return atomics::replace(value, by);
}
inline void* atomic_pointer_get_and_set(void volatile** value, void* by) {
    return const_cast<void*>(atomics::replace<void volatile*>(value, by));
}

/// Lets one thread through to code that must run once. `flag` starts at 0:
///     if (flag != -1 && atomic_dispatch_once_enter(&flag)) { …; flag = -1; }
/// Returns 1 to the thread that has to run the code, and 0 to all others, after that code has run.
inline int atomic_dispatch_once_enter(int volatile* flag) {
    if (atomic_int_compare_and_exchange(flag, 0, 1))
        return 1;
    while (__atomic_load_n(flag, __ATOMIC_SEQ_CST) == 1)
        std::this_thread::yield();
    return 0;
}

/// The 64-bit number made of two halves.
inline long long getLong(int high, int low) {
    return static_cast<long long>(high) << 32 | static_cast<unsigned>(low);
}

} // namespace qelvo
