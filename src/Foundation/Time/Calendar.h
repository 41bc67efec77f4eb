#pragma once

#include "Foundation/Time/Durations.h"

#include <ctime>
#include <string>

namespace qelvo {

/// A date and time of day in the device's time zone.
class Calendar {
public:
    /// Now.
    Calendar() { reset(); }
    /// A moment since 1970; exactly 0 means now.
    explicit Calendar(const MilliSeconds& moment);

    /// Back to now.
    void reset();
    /// Here 0 is 1970.
    void setTimeInMillis(const MilliSeconds& moment);
    MilliSeconds getTimeInMillis() const { return moment_; }

    int getYear() const { return local_.tm_year + 1900; }
    /// 1 to 12.
    int getMonth() const { return local_.tm_mon + 1; }
    /// Of the month.
    int getDay() const { return local_.tm_mday; }
    int getHour() const { return local_.tm_hour; }
    int getMinute() const { return local_.tm_min; }
    int getSecond() const { return local_.tm_sec; }
    int getMillis() const { return static_cast<int>(moment_.value() % 1000); }

    /// As "2015-03-07 09:05:03".
    std::string toString() const;
    /// The same, valid until the next call on this calendar.
    const char* toCharString();

private:
    MilliSeconds moment_{0};
    std::tm local_{};
    std::string text_;
};

} // namespace qelvo
