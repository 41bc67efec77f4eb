#pragma once

namespace qelvo::engine {

/// GL blend factors of source and destination, by their GL numbers.
struct Blend {
    unsigned source = 1, destination = 0x0303;
    bool operator==(const Blend&) const = default;

    static constexpr Blend premultiplied() { return {1, 0x0303}; } // ONE, ONE_MINUS_SRC_ALPHA
    static constexpr Blend straight() { return {0x0302, 0x0303}; } // SRC_ALPHA, ONE_MINUS_SRC_ALPHA
    static constexpr Blend additive() { return {0x0302, 1}; }      // SRC_ALPHA, ONE
};

} // namespace qelvo::engine
