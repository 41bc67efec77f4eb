#pragma once

#include "Foundation/CallList.h"

#include <functional>

namespace qelvo {

/// Tells any number of listeners that something happened, in the order in which they were added.
/// A listener that returns a bool is dropped once it returns true. Listeners may add and remove listeners
/// while the event fires, and may destroy it. Main thread only.
template<class... Args> class Event {
public:
    /// Returns the handle for removeEventListener. Handles count from 1 for each event.
    template<class Listener> int addEventListener(Listener listener) {
        if constexpr (std::is_same_v<std::invoke_result_t<Listener&, Args...>, bool>)
            return listeners_.add({.boolListener = std::move(listener)});
        else
            return listeners_.add({.voidListener = std::move(listener)});
    }
    template<class Listener> int operator+(Listener listener) {
        return addEventListener(std::move(listener));
    }
    /// For listeners that live as long as the event.
    template<class Listener> Event& operator+=(Listener listener) {
        addEventListener(std::move(listener));
        return *this;
    }

    void removeEventListener(int handle) { listeners_.remove(handle); }
    /// Handles go on counting.
    void removeAllEventListeners() { listeners_.clear(); }
    /// A function that removes the listener later, and does nothing if the event is gone by then.
    auto remover(int handle) const { return listeners_.remover(handle); }

    void operator()(Args... args) { listeners_.call(args...); }

private:
    struct PlaceHolder {
        std::function<void(Args...)> voidListener{};
        std::function<bool(Args...)> boolListener{};

        bool operator()(Args... args) const {
            if (boolListener)
                return boolListener(std::forward<Args>(args)...);
            if (voidListener)
                voidListener(std::forward<Args>(args)...);
            return false;
        }
    };

    CallList<PlaceHolder> listeners_;
};

} // namespace qelvo
