#pragma once

/// The world's clock. It runs with the game's, as fast as that does, and never goes back between two runs.
namespace qelvo::desktop {

/// Milliseconds since 1970.
long long now_millis();
/// Seconds since 1970.
inline long long now() {
    return now_millis() / 1000;
}
/// Counts the days, which begin at midnight in the device's time zone.
int today();
/// When the next day begins, in seconds since 1970.
long long next_midnight();

/// Puts the clock on when it shows an earlier time than this.
void resume_time_at(long long millis);

} // namespace qelvo::desktop
