/*
 * Turns each request for a timer into a TaskStore with a handle and a delay in milliseconds, and
 * queues it in the executor until tick runs it. The overloads differ in the unit of the delay and
 * in the callback they fill, which decides whether the task runs once or repeats.
 */
#include "Foundation/Time/Application.h"

#include "Engine/Base/Clock.h"
#include "Foundation/Device/Device.h"
#include "Foundation/Time/TaskExecutor.h"

#include <type_traits>
#include <utility>

namespace qelvo {

namespace {

// Far beyond what the clock reaches, yet small enough that adding a start time to it doesn't
// overflow.
constexpr long long never = 1LL << 60;

long long delay_millis(const FPS& delay) {
    const float seconds = static_cast<float>(delay.frames) * Device::getCurrentDevice()->getSecondsPerFrame();
    // Fractions are dropped: one frame of a sixtieth of a second gives 16.
    return static_cast<long long>(seconds * 1000.0);
}

template<class Rep, long long N> long long delay_millis(const Duration<Rep, N>& delay) {
    return delay.value() < 0 ? never : delay.millis();
}

} // namespace

Application::Application() : executor_(*new TaskExecutor) {}

unsigned Application::setTimeout(const FPS& delay, std::function<void()> callback) {
    return start({.delayMs = delay_millis(delay), .onTimeout = std::move(callback)});
}
unsigned Application::setTimeout(const Seconds& delay, std::function<void()> callback) {
    return start({.delayMs = delay_millis(delay), .onTimeout = std::move(callback)});
}
unsigned Application::setTimeout(const Minutes& delay, std::function<void()> callback) {
    return start({.delayMs = delay_millis(delay), .onTimeout = std::move(callback)});
}

unsigned Application::setInterval(const FPS& delay, std::function<bool()> callback) {
    return start({.delayMs = delay_millis(delay), .onInterval = std::move(callback)});
}
unsigned Application::setInterval(const Seconds& delay, std::function<bool()> callback) {
    return start({.delayMs = delay_millis(delay), .onInterval = std::move(callback)});
}
unsigned Application::setInterval(const Minutes& delay, std::function<bool()> callback) {
    return start({.delayMs = delay_millis(delay), .onInterval = std::move(callback)});
}

unsigned Application::start(TaskStore task) {
    // Kept aside, because the task is moved away on the next line.
    const unsigned handle = task.handle = ++lastHandle_;
    executor_.add(std::move(task));
    return handle;
}

void Application::cancelByHandle(unsigned handle) {
    executor_.cancel(handle);
}

void Application::tick() {
    const auto& clock = engine::Clock::instance();
    // Set before the timers run, so that their callbacks see the date of this tick.
    now_ = MilliSeconds(clock.wallMillis());
    executor_.tick(clock.micros() / 1000);
}

Seconds Application::getCurrentSeconds() const {
    return Seconds(static_cast<int>(now_.value() / 1000));
}

} // namespace qelvo
