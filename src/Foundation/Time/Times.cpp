#include "Foundation/Time/Times.h"

#include "Engine/Base/Clock.h"

#include <utility>

namespace qelvo::times {

namespace {

long long behindDevice = 0; // milliseconds

long long device_millis() {
    return engine::Clock::instance().wallMillis();
}

} // namespace

void set_freeze_time(const MilliSeconds& serverTime) {
    behindDevice = device_millis() - serverTime.value();
}

void reset() {
    behindDevice = 0;
}

MilliSeconds get_current_time() {
    return MilliSeconds(device_millis() - behindDevice);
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
