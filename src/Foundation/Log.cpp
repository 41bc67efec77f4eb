/*
 * Writes printf-style lines to standard output, locked so that those of several threads stay
 * whole. write_log_line puts level, time and place before the message and then passes errors to
 * the log watcher, if there is one; check reports a failed condition through it.
 */
#include "Foundation/Log.h"

#include "Engine/Base/LogWatch.h"
#include "Foundation/Time/Calendar.h"

#include <cstdarg>
#include <cstdio>

namespace qelvo {

void Logger::log(const char* format, ...) {
    va_list arguments;
    va_start(arguments, format);
    std::vprintf(format, arguments);
    va_end(arguments);
}

void write_log_line(LogLevel level, const LogPlace& place, const char* format, ...) {
    // Held over the whole line, so that lines of other threads don't mix in.
    flockfile(stdout);
    // The lock counts per thread, so the printing calls below can take it again.
    Logger::getSingleton().log("%-5s::%s %s[%d] %s: ", level == ERROR ? "ERROR" : "WARN",
        Calendar().toCharString(), place.file, place.line, place.function);
    va_list arguments;
    va_start(arguments, format);
    std::vprintf(format, arguments);
    va_end(arguments);
    std::putchar('\n');
    std::fflush(stdout); // the last lines before a crash matter most
    funlockfile(stdout);

    if (level == ERROR && engine::is_log_watched()) {
        char message[512];
        // vprintf has used up the argument list, so it is started anew. The watcher's copy of the
        // message is cut to 511 characters.
        va_start(arguments, format);
        std::vsnprintf(message, sizeof message, format, arguments);
        va_end(arguments);
        engine::tell_log_watcher(std::string("ERROR ") + place.file + ' ' + place.function + ": " + message);
    }
}

bool check(bool ok, const LogPlace& place) {
    if (!ok)
        LOG_LINE(ERROR, place, "assert failed");
    return ok;
}

// Neither flushes nor tells the watcher, unlike write_log_line.
void ___Zq_diep(const char* format, ...) {
    flockfile(stdout);
    std::fputs(" **error** :: ", stdout);
    va_list arguments;
    va_start(arguments, format);
    std::vprintf(format, arguments);
    va_end(arguments);
    std::putchar('\n');
    funlockfile(stdout);
}

} // namespace qelvo
