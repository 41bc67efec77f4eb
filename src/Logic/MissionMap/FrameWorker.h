#pragma once

#include <deque>
#include <functional>

namespace qelvo {

/// Spreads work over frames: a queue of tasks, of which a few run each time an interval has passed. Its owner
/// calls `update` once a frame.
class FrameWorker {
public:
    /// Runs whenever a task has left the queue empty.
    std::function<void()> finishCallback;

    void addTask(std::function<void()> task) { tasks.push_back(std::move(task)); }
    /// Runs one batch at most; time that is left over counts for the next calls.
    void update(float dt);

    /// The size of a batch, 1 at first. Less than 1 is ignored.
    void setPerTaskNum(int number);
    /// Seconds between batches; 0, as at first, is every update.
    void setWorkInterval(float seconds) { interval = seconds > 0 ? seconds : 0; }
    /// Drops the tasks and the callback. Interval and batch size stay.
    void reset();

private:
    std::deque<std::function<void()>> tasks;
    float elapsed = 0;
    float interval = 0;
    int perTaskNum = 1;
};

} // namespace qelvo
