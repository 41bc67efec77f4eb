#include "Engine/Base/Log.h"

#include "Engine/Base/LogWatch.h"

#include <cstdarg>
#include <cstdio>
#include <cstring>

namespace qelvo::engine {

void log(const char* format, ...) {
    // Held over the whole line, so that lines of other threads don't mix in.
    flockfile(stdout);
    va_list args;
    va_start(args, format);
    std::vfprintf(stdout, format, args);
    va_end(args);
    const size_t length = std::strlen(format);
    if (length == 0 || format[length - 1] != '\n')
        std::fputc('\n', stdout);
    std::fflush(stdout);
    funlockfile(stdout);

    if (is_log_watched()) {
        char line[512];
        va_start(args, format);
        std::vsnprintf(line, sizeof line, format, args);
        va_end(args);
        tell_log_watcher(line);
    }
}

} // namespace qelvo::engine
