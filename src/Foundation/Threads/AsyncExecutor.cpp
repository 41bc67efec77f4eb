#include "Foundation/Threads/AsyncExecutor.h"

#include "Foundation/Threads/Queue.h"
#include "Foundation/Threads/Semaphore.h"
#include "Foundation/Threads/Thread.h"

#include <algorithm>
#include <utility>

namespace qelvo {

/// One worker.
struct ExecutorContext {
    concurrent::Queue<std::function<void()>> tasks;
    Semaphore pushed;
    std::atomic<bool> running = true;
    Thread thread{[this] { run(); }}; // last, since it uses all the others

    void stop() {
        running = false;
        pushed.notify();
    }

    void run() {
        while (pushed.wait() && running) {
            std::function<void()> task;
            if (tasks.pop(task))
                task();
        }
    }
};

AsyncExecutor::AsyncExecutor(unsigned workers) {
    for (unsigned i = 0; i < std::max(workers, 1u); ++i)
        workers_.push_back(std::make_unique<ExecutorContext>());
}

AsyncExecutor::~AsyncExecutor() {
    // All at once, so that the longest task decides how long this takes, not their sum.
    for (const auto& worker : workers_)
        worker->stop();
    // And all before the first is gone, since a running task may still push to any of them.
    for (const auto& worker : workers_)
        worker->thread.join();
}

void AsyncExecutor::push(std::function<void()> task) {
    ExecutorContext& worker = *workers_[++pushed_ % workers_.size()];
    worker.tasks.push(std::move(task));
    worker.pushed.notify();
}

} // namespace qelvo
