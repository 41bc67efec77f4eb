#pragma once

#include <atomic>
#include <functional>
#include <memory>
#include <vector>

namespace qelvo {

struct ExecutorContext;

/// A fixed number of worker threads that get tasks in turn; each runs its own one after the other.
/// A task hands its result back itself. Destroying the executor waits for the tasks that are running
/// and drops the others.
class AsyncExecutor {
public:
    /// 0 workers count as 1.
    explicit AsyncExecutor(unsigned workers);
    ~AsyncExecutor();

    /// From any thread.
    void push(std::function<void()> task);

private:
    std::atomic<unsigned> pushed_ = 0;
    std::vector<std::unique_ptr<ExecutorContext>> workers_;
};

} // namespace qelvo
