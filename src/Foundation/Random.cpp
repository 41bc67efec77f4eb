/*
 * Steps a 48-bit linear congruential state and derives ranges, fractions and chances from it.
 * Every draw goes through `next`, so the number and order of its calls must stay as they are for
 * equal seeds to give equal results.
 */
#include "Foundation/Random.h"

#include <algorithm>
#include <atomic>
#include <ctime>
#include <limits>
#include <stdexcept>

namespace qelvo {

namespace {

constexpr uint64_t multiplier = 0x5DEECE66D;
constexpr uint64_t mask = (uint64_t{1} << 48) - 1;

std::atomic<bool> isRepeatable = false;
std::atomic<long long> nextSeed = 0;

} // namespace

// The atomic addition gives generators built on different threads different seeds.
Random::Random() : Random(isRepeatable ? nextSeed += 7919 : static_cast<long long>(std::clock())) {}

void Random::seedAllFrom(long long seed) {
    // Stored before the flag, so that a thread seeing the flag also sees this seed.
    nextSeed = seed;
    isRepeatable = true;
}

void Random::setSeed(long long seed) {
    state_ = (static_cast<uint64_t>(seed) ^ multiplier) & mask;
}

int Random::next(int bits) {
    state_ = (state_ * multiplier + 0xB) & mask;
    // Takes the topmost bits. With 31 or fewer the result is never negative; with 32 it covers
    // every int.
    return static_cast<int>(state_ >> (48 - bits));
}

int Random::nextInt(int n) {
    if (n <= 0)
        throw std::invalid_argument("n must be positive");
    // A power of two divides the range evenly and needs no second draw: for 8 this keeps the upper
    // three of 31 bits.
    if ((n & (n - 1)) == 0)
        return static_cast<int>((static_cast<int64_t>(n) * next(31)) >> 31);

    // The last numbers of the range would favour small results, so they are drawn again.
    for (;;) {
        const int64_t bits = next(31);
        const int64_t value = bits % n;
        // For n = 3, a draw of 2147483646 starts a group that would end at 2147483648, past the
        // largest int, so it is rejected.
        if (bits - value + (n - 1) <= std::numeric_limits<int>::max())
            return static_cast<int>(value);
    }
}

long long Random::nextInt64() {
    const auto high = static_cast<uint64_t>(next(32)) << 32;
    // The low half is sign-extended, so a negative one lowers the high half by one, as in Java.
    return static_cast<long long>(high + static_cast<uint64_t>(next(32)));
}

float Random::nextFloat() {
    return static_cast<float>(next(24)) / (1 << 24);
}

double Random::nextDouble() {
    const int64_t high = static_cast<int64_t>(next(26)) << 27;
    return static_cast<double>(high + next(27)) / static_cast<double>(int64_t{1} << 53);
}

int RandomNumberGenerator::between(int a, int b) {
    const auto [low, high] = std::minmax(a, b);
    const int64_t count = int64_t{high} - low + 1;
    if (count <= std::numeric_limits<int>::max())
        return low + random_.nextInt(static_cast<int>(count));

    // The range holds at least half of all ints here, so the loop needs two draws or fewer on
    // average.
    int number = random_.nextInt();
    while (number < low || number > high)
        number = random_.nextInt();
    return number;
}

float RandomNumberGenerator::between(float a, float b) {
    const auto [low, high] = std::minmax(a, b);
    return low + (high - low) * random_.nextFloat();
}

bool RandomNumberGenerator::event(int chance, int total) {
    // Certain outcomes return without a draw and leave the generator's state alone.
    if (chance < 1)
        return false;
    if (chance >= total)
        return true;
    return chance >= 1 + random_.nextInt(total);
}

} // namespace qelvo
