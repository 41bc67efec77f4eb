#include "desktop/Server/World/Time.h"

#include "Engine/Base/Clock.h"

#include <algorithm>
#include <ctime>

namespace qelvo::desktop {

namespace {

constexpr long long secondsADay = 24 * 60 * 60;

// What the world's clock has shown last, and by how much that was ahead of the device's date.
long long latest = 0, lead = 0;

/// Seconds since 1970 as the device's clock shows them.
long long local_now() {
    const std::time_t time = now();
    std::tm local{};
    localtime_r(&time, &local);
    return time + local.tm_gmtoff;
}

} // namespace

long long now_millis() {
    const long long date = engine::Clock::instance().wallMillis();
    lead = date >= latest ? 0 : std::max(lead, latest - date);
    return latest = date + lead;
}

long long lead_millis() {
    return lead;
}

int today() {
    return static_cast<int>(local_now() / secondsADay);
}

long long next_midnight() {
    return now() + secondsADay - local_now() % secondsADay;
}

void resume_time_at(long long millis, long long earlierLead) {
    latest = millis;
    lead = earlierLead;
}

} // namespace qelvo::desktop
