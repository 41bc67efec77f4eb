#pragma once

#include <algorithm>
#include <climits>

namespace qelvo {

/// The nearest int. For sums of the server's numbers, which would else change their sign.
constexpr int saturated(long long value) {
    return static_cast<int>(std::clamp<long long>(value, INT_MIN, INT_MAX));
}

} // namespace qelvo
