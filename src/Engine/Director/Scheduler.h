#pragma once

#include "Engine/Base/Counted.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace qelvo::engine {

class ActionManager;

/// Lets time pass for everything that the time scale governs: first all actions, then updates and timers in
/// the order in which they were scheduled. What is scheduled meanwhile waits for the next pass. Keeps no
/// reference to its targets: they unschedule themselves before they die; nodes need not.
class Scheduler {
public:
    static constexpr unsigned forEver = ~0u;

    explicit Scheduler(ActionManager& actions);
    ~Scheduler();

    /// Multiplies the time of all actions, updates and timers. At 0 they are still called, with 0 seconds.
    float getTimeScale() const { return timeScale_; }
    void setTimeScale(float scale) { timeScale_ = scale; }

    /// Calls `target->update(dt)` every frame.
    void scheduleUpdate(Counted* target);
    void unscheduleUpdate(Counted* target);

    /// Calls `fn` at most once a frame with the time since its last call, `repeat` + 1 times in all; first
    /// after `delay`, or after one interval when that is 0. Calls that come late don't shift the later ones.
    /// The same key replaces the pending timer.
    void schedule(Counted* target, std::string_view key, float interval, std::function<void(float dt)> fn,
        unsigned repeat = forEver, float delay = 0);
    void unschedule(Counted* target, std::string_view key);
    bool isScheduled(Counted* target, std::string_view key) const;
    /// Updates and timers of this target.
    void unscheduleAll(Counted* target);

    /// Nothing for a target without calls. While paused it gets none, also of those scheduled later.
    void pause(Counted* target);
    void resume(Counted* target);
    bool isPaused(Counted* target) const;

    /// `dt` is the real time; the time scale is applied here.
    void step(float dt);

private:
    struct Call;
    struct Target;

    void add(Counted* object, std::unique_ptr<Call> call);
    void remove(const Call* call);
    Call* find(Counted* object, std::string_view key) const;
    void fire(Call* call, float dt);
    void closeGaps();

    ActionManager& actions_;
    float timeScale_ = 1;
    std::unordered_map<const Counted*, std::unique_ptr<Target>> targets_;
    std::vector<Call*> calls_; // in order, with gaps where one was removed since the last pass
    bool gaps_ = false;
};

} // namespace qelvo::engine
