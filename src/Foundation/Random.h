#pragma once

#include <cstdint>

namespace qelvo {

/// The number generator of java.util.Random: the same seed gives the same numbers here, on the server and
/// in scripts. Not for secrets.
class Random {
public:
    /// Seeded with the processor time used so far: generators made at the same moment start alike.
    Random();
    explicit Random(long long seed) { setSeed(seed); }
    /// From now on generators without a seed get this one and the numbers after it: a run can be repeated.
    static void seedAllFrom(long long seed);

    void setSeed(long long seed);
    /// The present state, which is not the value given to setSeed.
    long long getSeed() const { return static_cast<long long>(state_); }

    /// The next 1 to 32 bits.
    int next(int bits);

    int nextInt() { return next(32); }
    /// 0 to n - 1. Throws std::invalid_argument unless n is positive.
    int nextInt(int n);
    long long nextInt64();
    bool nextBool() { return next(1) != 0; }
    /// 0 to 1, without 1.
    float nextFloat();
    double nextDouble();

private:
    uint64_t state_ = 0; // 48 bits
};

/// The questions that the game asks a generator.
class RandomNumberGenerator {
public:
    RandomNumberGenerator() = default;
    explicit RandomNumberGenerator(long long seed) : random_(seed) {}

    /// Any number from one to the other, both included, in either order.
    int between(int a, int b);
    /// The same without the larger one.
    float between(float a, float b);

    /// True with a chance of `chance` in `total`.
    bool event(int chance, int total);
    bool event(int percent) { return event(percent, 100); }

private:
    Random random_;
};

} // namespace qelvo
