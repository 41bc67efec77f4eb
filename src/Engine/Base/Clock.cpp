/*
 * Derives game time from real time: the game time at a start point, plus the real time since then
 * multiplied by the speed. The date is that time plus offsets. A mutex guards all fields, so no
 * reader sees a new start with an old speed.
 */
#include "Engine/Base/Clock.h"

#include <chrono>
#include <ctime>

namespace qelvo::engine {

namespace {

int64_t real_micros() {
    timespec now{};
    // Unlike CLOCK_MONOTONIC, this one counts the time asleep.
    clock_gettime(CLOCK_BOOTTIME, &now);
    return int64_t{now.tv_sec} * 1'000'000 + now.tv_nsec / 1000;
}

int64_t wall_micros() {
    using namespace std::chrono;
    return duration_cast<microseconds>(system_clock::now().time_since_epoch()).count();
}

} // namespace

Clock& Clock::instance() {
    // Never destroyed: timers and log lines read it until the process ends.
    static auto* clock = new Clock;
    return *clock;
}

// The caller holds the mutex. At speed 2, 3 real seconds after a start at 10 s, it gives 16 s.
int64_t Clock::microsLocked() const {
    const auto passed = static_cast<double>(real_micros() - realStart_);
    return gameStart_ + static_cast<int64_t>(passed * speed_);
}

int64_t Clock::micros() const {
    std::lock_guard lock(mutex_);
    return microsLocked();
}

int64_t Clock::wallMillis() const {
    std::lock_guard lock(mutex_);
    const int64_t deviceOffset = isPinned_ ? 0 : wall_micros() - real_micros();
    return (microsLocked() + deviceOffset + dateShift_) / 1000;
}

void Clock::setSpeed(double speed) {
    std::lock_guard lock(mutex_);
    // Comes first, as it needs the old start and speed; otherwise the new speed would also apply
    // to time already passed.
    gameStart_ = microsLocked();
    realStart_ = real_micros();
    speed_ = speed;
}

void Clock::advance(double seconds) {
    std::lock_guard lock(mutex_);
    gameStart_ += static_cast<int64_t>(seconds * 1e6);
}

void Clock::changeDate(double seconds) {
    std::lock_guard lock(mutex_);
    dateShift_ += static_cast<int64_t>(seconds * 1e6);
}

void Clock::pinDate(int64_t secondsSince1970) {
    constexpr int64_t second = 1'000'000;
    std::lock_guard lock(mutex_);
    gameStart_ = 1'000'000'000 * second;
    realStart_ = real_micros();
    // `wallMillis` adds the game time again, so the date begins exactly at `secondsSince1970`.
    dateShift_ = secondsSince1970 * second - gameStart_;
    isPinned_ = true;
}

} // namespace qelvo::engine
