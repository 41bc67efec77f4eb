#pragma once

#include "Foundation/Threads/Queue.h"

#include <functional>
#include <vector>

namespace qelvo {

/// One timer: one of the two callbacks is set.
struct TaskStore {
    unsigned handle = 0;
    long long delayMs = 0;
    std::function<void()> onTimeout{};
    std::function<bool()> onInterval{};
    long long startMs = 0; // the delay counts from here; set when the task is taken in
    bool finished = false; // or cancelled
};

/// The list of timers behind Application. Its times are milliseconds of any clock that never runs back.
class TaskExecutor {
public:
    /// From any thread.
    void add(TaskStore task);
    void cancel(unsigned handle);

    /// Takes in what was added and runs what is due, in the order in which it was taken in.
    void tick(long long nowMs);

private:
    /// A task to add or, when `cancels` is set, one to cancel. Both use one queue,
    /// so that a cancellation can't overtake its task.
    struct Order {
        TaskStore task{};
        bool cancels = false;
    };

    void readOrders();
    static void run(TaskStore& task, long long nowMs);

    concurrent::Queue<Order> orders_;
    std::vector<TaskStore> incoming_; // for the next tick
    std::vector<TaskStore> tasks_;
};

} // namespace qelvo
