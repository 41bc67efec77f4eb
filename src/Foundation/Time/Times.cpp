#include "Foundation/Time/Times.h"

#include "Engine/Base/Clock.h"

#include <algorithm>
#include <optional>
#include <utility>

namespace qelvo::times {

namespace {

/// The server's time, in milliseconds, when the clock that nobody can set showed 0.
std::optional<long long> serverStart;

long long steady_millis() {
    return engine::Clock::instance().micros() / 1000;
}

} // namespace

void set_freeze_time(const MilliSeconds& serverTime) {
    // Any number can arrive; sums with these stay within bounds.
    constexpr long long year9999 = 253'402'300'799'999;
    serverStart = std::clamp(serverTime.value(), 0LL, year9999) - steady_millis();
}

void reset() {
    serverStart.reset();
}

MilliSeconds get_current_time() {
    return MilliSeconds(
        serverStart ? *serverStart + steady_millis() : engine::Clock::instance().wallMillis());
}

Calendar get_now() {
    Calendar now;
    now.setTimeInMillis(get_current_time());
    return now;
}

bool inTimeLimits(int fromHour, int fromMinute, int toHour, int toMinute) {
    const Calendar now = get_now();
    // Unsigned on purpose: an end of -1 means no end.
    using TimeOfDay = std::pair<unsigned, unsigned>;
    const TimeOfDay time(now.getHour(), now.getMinute());
    return time >= TimeOfDay(fromHour, fromMinute) && time <= TimeOfDay(toHour, toMinute);
}

} // namespace qelvo::times
