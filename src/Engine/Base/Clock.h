#pragma once

#include <cstdint>
#include <mutex>

namespace qelvo::engine {

/// The one clock behind frames, timers and the game's date. Any thread may read it.
class Clock {
public:
    static Clock& instance();

    /// Microseconds since some start. Nobody can set it back, and it goes on while the device sleeps.
    int64_t micros() const;
    double seconds() const { return static_cast<double>(micros()) / 1e6; }
    /// Milliseconds since 1970: the device's date, which its user can change.
    int64_t wallMillis() const;

    /// From now on time runs this many times as fast. 0 stops it, so that only `advance` moves it.
    void setSpeed(double speed);
    void advance(double seconds);
    /// What a user does who sets the device's date on by so much: nothing but `wallMillis` follows.
    void changeDate(double seconds);
    /// For runs that must be alike to the microsecond: this clock goes on to a time that is the same on every
    /// device, and later than any has been running. That is this date; the device's own no longer counts.
    void pinDate(int64_t secondsSince1970);

private:
    int64_t microsLocked() const;

    mutable std::mutex mutex_;
    double speed_ = 1;
    int64_t realStart_ = 0; // real time when the speed was last set
    int64_t gameStart_ = 0; // what this clock showed then
    int64_t dateShift_ = 0;
    bool isPinned_ = false;
};

} // namespace qelvo::engine
