/*
 * Keeps a moment together with its local date fields; both are set only in setTimeInMillis, so
 * they belong to the same moment.
 */
#include "Foundation/Time/Calendar.h"

#include "Engine/Base/Clock.h"
#include "Foundation/TextFormat.h"

namespace qelvo {

Calendar::Calendar(const MilliSeconds& moment) {
    if (moment.value() == 0)
        reset();
    else
        setTimeInMillis(moment);
}

void Calendar::reset() {
    setTimeInMillis(MilliSeconds(engine::Clock::instance().wallMillis()));
}

void Calendar::setTimeInMillis(const MilliSeconds& moment) {
    moment_ = moment;
    const std::time_t seconds = moment.value() / 1000;
    // Writes into this calendar's own field, where plain localtime would use a buffer shared by
    // all callers.
    localtime_r(&seconds, &local_);
}

std::string Calendar::toString() const {
    return text_format("%04d-%02d-%02d %02d:%02d:%02d", getYear(), getMonth(), getDay(), getHour(),
        getMinute(), getSecond());
}

const char* Calendar::toCharString() {
    text_ = toString();
    return text_.c_str();
}

} // namespace qelvo
