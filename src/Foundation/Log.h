#pragma once

#include "Foundation/Singleton.h"

#include <atomic>

namespace qelvo {

enum LogLevel : int { ERROR = 4, WARN = 16 };

/// Writes to standard output. All levels are off until a developer turns them on.
class Logger : public Singleton<Logger, Logger> {
public:
    void addLevel(int bits) { levels_ |= bits; }
    void removeLevel(int bits) { levels_ &= ~bits; }
    /// True when any of these levels is on.
    bool isPermitted(int bits) const { return (levels_ & bits) != 0; }
    /// Writes just this, whatever levels are on.
    void log(const char* format, ...) __attribute__((format(printf, 2, 3)));

private:
    std::atomic<int> levels_ = 0;
};

/// Where a log line says it comes from. Line and function are the caller's unless given. A given number is
/// the place's name for those who read logs from phones: it stays when the code moves, and is no line of the
/// source.
struct LogPlace {
    constexpr LogPlace(
        const char* file, int line = __builtin_LINE(), const char* function = __builtin_FUNCTION())
        : file(file), line(line), function(function) {}

    const char* file; // without folder and ending
    int line;
    const char* function;
};

void write_log_line(LogLevel level, const LogPlace& place, const char* format, ...)
    __attribute__((format(printf, 3, 4)));

/// LOG_LINE(WARN, LogPlace("TextTabFile"), "out of range, columnSize : %d", size) writes one line with level,
/// time and place. With the level off, the arguments are not even computed.
#define LOG_LINE(level, place, ...)                                                                          \
    do {                                                                                                     \
        if (::qelvo::Logger::getSingleton().isPermitted(level))                                              \
            ::qelvo::write_log_line(level, place, __VA_ARGS__);                                              \
    } while (false)

/// Logs "assert failed" at level ERROR when `ok` is false, and returns `ok`: the caller decides how to go on.
bool check(bool ok, const LogPlace& place);

/// Prints " **error** :: " and the message, whatever levels are on.
void ___Zq_diep(const char* format, ...) __attribute__((format(printf, 1, 2)));

} // namespace qelvo
