#pragma once

/// The world's clock. It runs with the game's, as fast as that does, and never goes back.
namespace qelvo::desktop {

/// Milliseconds since 1970: the device's date. When somebody sets that back, the world's time runs on ahead
/// of it until the date has passed it.
long long now_millis();
/// By how much it is ahead.
long long lead_millis();
/// Seconds since 1970.
inline long long now() {
    return now_millis() / 1000;
}
/// Counts the days, which begin at midnight in the device's time zone.
int today();
/// When the next day begins, in seconds since 1970.
long long next_midnight();

/// Goes on from where an earlier run has stopped: what that has shown last, and its lead.
void resume_time_at(long long millis, long long lead);

} // namespace qelvo::desktop
