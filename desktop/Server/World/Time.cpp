#include "desktop/Server/World/Time.h"

#include "Engine/Base/Clock.h"

#include <algorithm>
#include <ctime>

namespace qelvo::desktop {

namespace {
long long ahead = 0;
}

long long now_millis() {
    return engine::Clock::instance().wallMillis() + ahead;
}

int today() {
    const std::time_t time = now();
    std::tm local{};
    localtime_r(&time, &local);
    return static_cast<int>((time + local.tm_gmtoff) / (24 * 60 * 60));
}

void resume_time_at(long long millis) {
    ahead = std::max(0LL, millis - engine::Clock::instance().wallMillis());
}

} // namespace qelvo::desktop
