#pragma once

#include "Foundation/FinalClass.h"
#include "Foundation/Singleton.h"
#include "Foundation/Time/Durations.h"

#include <atomic>
#include <functional>

namespace qelvo {

class TaskExecutor;
struct TaskStore;

/// The game's timers. Any thread may set and cancel them; they run on the main thread, inside `tick`.
/// They follow a clock that nobody can set and that goes on while the device sleeps.
class Application : public Singleton<Application, Application>,
                    private virtual FinalClass<Application, true> {
public:
    Application();

    /// Runs the callback once. The delay counts from the next tick, and even with none a later tick runs it.
    /// A negative delay never ends. Returns the handle for cancelByHandle; handles count from 1.
    unsigned setTimeout(const FPS& delay, std::function<void()> callback);
    unsigned setTimeout(const Seconds& delay, std::function<void()> callback);
    unsigned setTimeout(const Minutes& delay, std::function<void()> callback);

    /// Repeats the callback until it returns true. Each delay counts from the tick of the last run.
    unsigned setInterval(const FPS& delay, std::function<bool()> callback);
    unsigned setInterval(const Seconds& delay, std::function<bool()> callback);
    unsigned setInterval(const Minutes& delay, std::function<bool()> callback);

    /// From the main thread: the callback does not run any more, not even when it is due in this very tick.
    void cancelByHandle(unsigned handle);

    /// Runs what is due. The frame calls it; nothing else does.
    void tick();

    /// The device's date at the latest tick, since 1970; 0 before the first one.
    Seconds getCurrentSeconds() const;

private:
    unsigned start(TaskStore task);

    std::atomic<unsigned> lastHandle_ = 0;
    // Never destroyed: objects that outlive this one still cancel their timers as the process ends.
    TaskExecutor& executor_;
    MilliSeconds now_{0};
};

} // namespace qelvo
