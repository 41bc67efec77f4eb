#include "desktop/Server/World/Time.h"

#include "Engine/Base/Clock.h"

#include <algorithm>
#include <ctime>

namespace qelvo::desktop {

namespace {

constexpr long long secondsADay = 24 * 60 * 60;

long long ahead = 0;

/// Seconds since 1970 as the device's clock shows them.
long long local_now() {
    const std::time_t time = now();
    std::tm local{};
    localtime_r(&time, &local);
    return time + local.tm_gmtoff;
}

} // namespace

long long now_millis() {
    return engine::Clock::instance().wallMillis() + ahead;
}

int today() {
    return static_cast<int>(local_now() / secondsADay);
}

long long next_midnight() {
    return now() + secondsADay - local_now() % secondsADay;
}

void resume_time_at(long long millis) {
    ahead = std::max(0LL, millis - engine::Clock::instance().wallMillis());
}

} // namespace qelvo::desktop
