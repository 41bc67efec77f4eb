#pragma once

#include <compare>

namespace qelvo {

/// A delay in drawn frames at the device's normal frame rate.
struct FPS {
    constexpr explicit FPS(unsigned frames) : frames(frames) {}
    unsigned frames;
};

/// A number of units of `N` milliseconds each.
template<class Rep, long long N> class Duration {
public:
    constexpr explicit Duration(Rep value) : value_(value) {}

    constexpr Rep value() const { return value_; }
    constexpr long long millis() const { return static_cast<long long>(value_) * N; }
    constexpr auto operator<=>(const Duration&) const = default;

private:
    Rep value_;
};

/// As a moment: since 1970.
struct MilliSeconds : Duration<long long, 1> {
    using Duration::Duration;
};
struct Seconds : Duration<int, 1000> {
    using Duration::Duration;
};
struct Minutes : Duration<int, 60'000> {
    using Duration::Duration;
};

} // namespace qelvo
