/*
 * Adds up the thread's processor time within blocks: subtracting the clock on entry and adding it
 * on exit leaves the difference.
 */
#include "Engine/Rendering/InGL.h"

#include <ctime>

namespace qelvo::engine {

namespace {

bool isMeasured = false;
double inside = 0;

double thread_milliseconds() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
}

} // namespace

InGL::InGL() {
    if (isMeasured)
        inside -= thread_milliseconds();
}

InGL::~InGL() {
    if (isMeasured)
        inside += thread_milliseconds();
}

double InGL::millisecondsOutside() {
    isMeasured = true;
    // A block from 5 to 8 leaves 3, so 10 gives 7.
    return thread_milliseconds() - inside;
}

} // namespace qelvo::engine
