#pragma once

#include "Foundation/Event.h"
#include "Foundation/Time/Application.h"

#include <functional>
#include <list>
#include <memory>
#include <utility>
#include <vector>

namespace qelvo {

/// Listeners, callbacks and timers that end with their owner, whose member this is. Events and slots may
/// die before the owner does. Subscribe once in an owner's life, not each time it is shown.
class Subscriptions {
public:
    Subscriptions() = default;
    /// A copied owner subscribes for itself.
    Subscriptions(const Subscriptions&) {}
    Subscriptions& operator=(const Subscriptions&) { return *this; }
    ~Subscriptions() { clear(); }

    template<class E, class F> void listen(E& event, F listener) {
        endings_.push_back(event.remover(event + std::move(listener)));
    }

    /// Puts a function into a std::function of another object. At the end the slot is emptied, unless someone
    /// else's function is in it by then.
    template<class Signature, class F> void install(std::function<Signature>& slot, F function) {
        Installed<F> installed{std::move(function), {}};
        const std::weak_ptr<char> held = installed.mark.inSlot;
        slot = std::move(installed);
        endings_.push_back([&slot, held] {
            if (const auto mark = held.lock()) {
                const auto* present = slot.template target<Installed<F>>();
                if (present && present->mark.inSlot == mark)
                    slot = nullptr;
            }
        });
    }

    /// Runs the function once after a delay in FPS, Seconds or Minutes. Returns Application's handle.
    template<class Delay> unsigned after(Delay delay, std::function<void()> function) {
        const auto timer = timers_.insert(timers_.end(), 0);
        return *timer = Application::getSingleton().setTimeout(delay, [this, timer, function] {
            timers_.erase(timer);
            function();
        });
    }

    void clear() {
        for (const unsigned timer : std::exchange(timers_, {}))
            Application::getSingleton().cancelByHandle(timer);
        for (const auto& end : std::exchange(endings_, {}))
            end();
    }

private:
    /// Lives exactly as long as the function in the slot: copies made of it for a call don't count.
    struct Mark {
        std::shared_ptr<char> inSlot = std::make_shared<char>();

        Mark() = default;
        Mark(const Mark&) : inSlot(nullptr) {}
        Mark(Mark&&) = default;
    };
    template<class F> struct Installed {
        F function;
        Mark mark;

        template<class... Args> auto operator()(Args&&... args) {
            return function(std::forward<Args>(args)...);
        }
    };

    std::vector<std::function<void()>> endings_;
    std::list<unsigned> timers_; // those that have not run yet
};

} // namespace qelvo
