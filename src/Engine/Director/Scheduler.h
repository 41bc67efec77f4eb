#pragma once

#include "Engine/Base/Counted.h"

#include <functional>
#include <memory>
#include <string_view>

namespace qelvo::engine {

/// Calls objects every frame or at intervals, in the order in which they were scheduled.
/// Keeps no reference to them: they unschedule themselves before they die, nodes by themselves.
class Scheduler {
public:
    static constexpr unsigned forEver = ~0u;

    Scheduler();
    ~Scheduler();

    /// Multiplies the time of all actions, updates and timers. At 0 they are still called, with 0 seconds.
    float getTimeScale() const { return timeScale_; }
    void setTimeScale(float scale) { timeScale_ = scale; }

    /// Calls `target->update(dt)` every frame.
    void scheduleUpdate(Counted* target, bool paused = false);
    void unscheduleUpdate(Counted* target);

    /// Calls `fn` at most once a frame with the time since its last call, `repeat` + 1 times in all.
    /// What is left of a frame counts for the next call. The same key replaces the pending timer.
    void schedule(Counted* target, std::string_view key, float interval, std::function<void(float dt)> fn,
        unsigned repeat = forEver, float delay = 0, bool paused = false);
    void unschedule(Counted* target, std::string_view key);
    bool isScheduled(Counted* target, std::string_view key) const;
    /// Updates and timers of this target.
    void unscheduleAll(Counted* target);

    void pause(Counted* target);
    void resume(Counted* target);
    bool isPaused(Counted* target) const;

    /// `dt` has been scaled by the director.
    void step(float dt);

private:
    struct Impl;
    std::unique_ptr<Impl> impl_;
    float timeScale_ = 1;
};

} // namespace qelvo::engine
