#pragma once

#include "Foundation/Time/Calendar.h"

/// The server's clock. Every rule of the game that depends on the time reads it here.
namespace qelvo::times {

/// Sets the clock, with the time that the login reply brought. From then on the device's date doesn't matter.
void set_freeze_time(const MilliSeconds& serverTime);
/// Back to the device's own clock.
void reset();

MilliSeconds get_current_time();
/// The server's time as a date in the device's time zone.
Calendar get_now();

/// Whether the time of day lies between the two, whose minutes both belong to it.
/// The span can't go past midnight: one that ends before it starts is never.
bool inTimeLimits(int fromHour, int fromMinute, int toHour, int toMinute);

} // namespace qelvo::times
