#pragma once

#include <type_traits>
#include <utility>

/// Calls of std::function slots that the call itself may replace, empty or destroy. Empty slots do nothing.
namespace qelvo {

/// Calls a slot that may refill or replace itself. The result of an empty slot is an empty value.
template<class F, class... Args> auto call_copy(const F& slot, Args&&... args) {
    const F function = slot;
    using Result = std::invoke_result_t<const F&, Args...>;
    return function ? function(std::forward<Args>(args)...) : Result();
}

/// Empties the slot, then calls what it held.
template<class F, class... Args> void call_once(F& slot, Args&&... args) {
    // Copied, not moved: Subscriptions know by the original's end that the slot has let go of it.
    const F function = slot;
    slot = nullptr;
    if (function)
        function(std::forward<Args>(args)...);
}

} // namespace qelvo
