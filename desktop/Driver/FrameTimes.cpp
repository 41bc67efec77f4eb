#include "desktop/Driver/FrameTimes.h"

#include "Foundation/TextFormat.h"

#include <algorithm>
#include <ctime>
#include <sys/resource.h>

namespace desktop {

namespace {

double thread_milliseconds() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
}

} // namespace

void FrameTimes::begin() {
    began = thread_milliseconds();
}

void FrameTimes::end(const std::string& doing, bool changedScene, unsigned drawCalls) {
    const double time = thread_milliseconds() - began;
    milliseconds.push_back(static_cast<float>(time));
    if (Worst& worst = changedScene ? sceneChange : frame; time > worst.amount)
        worst = {time, doing};
    if (drawCalls > calls.amount)
        calls = {static_cast<double>(drawCalls), doing};
}

std::string FrameTimes::report() {
    if (milliseconds.empty())
        return {};
    std::sort(milliseconds.begin(), milliseconds.end());
    rusage usage{};
    getrusage(RUSAGE_SELF, &usage);
    return qelvo::text_format("%d frames: median %.2f ms, 99 of 100 under %.2f ms, %d MB at most\n"
                              "  worst frame %.1f ms: %s\n  worst change of scene %.1f ms: %s\n"
                              "  most draw calls %.0f: %s\n",
        milliseconds.size(), milliseconds[milliseconds.size() / 2], milliseconds[milliseconds.size() * 99 / 100],
        usage.ru_maxrss / 1024, frame.amount, frame.doing, sceneChange.amount, sceneChange.doing, calls.amount,
        calls.doing);
}

} // namespace desktop
