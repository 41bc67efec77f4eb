#pragma once

#include <memory>
#include <type_traits>
#include <utility>

namespace qelvo {

/// As a member, guards the callbacks that may outlive its owner:
/// `application.setTimeout(Seconds(3), alive.only([this] { hide(); }))` does nothing once the owner is gone.
/// What has to happen in any case stays outside the guard.
class Alive {
public:
    Alive() = default;
    /// A copied owner guards its own callbacks.
    Alive(const Alive&) {}
    Alive& operator=(const Alive&) { return *this; }

    /// A function that came too late gives true where a bool is expected, which ends listeners and
    /// intervals, and else an empty value.
    template<class F> auto only(F function) const {
        return [life = std::weak_ptr(life_), function = std::move(function)](auto&&... args) mutable {
            using Result = std::invoke_result_t<F&, decltype(args)...>;
            if (!life.expired())
                return function(std::forward<decltype(args)>(args)...);
            if constexpr (std::is_same_v<Result, bool>)
                return true;
            else
                return Result();
        };
    }

    /// For after a call that may take the owner away: `const auto isGone = alive.watch();` asks whether it
    /// has.
    auto watch() const {
        return [life = std::weak_ptr(life_)] { return life.expired(); };
    }

    /// Silences all callbacks guarded so far.
    void renew() { life_ = std::make_shared<char>(); }

private:
    std::shared_ptr<char> life_ = std::make_shared<char>();
};

} // namespace qelvo
