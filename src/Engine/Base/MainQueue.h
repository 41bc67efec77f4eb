#pragma once

#include <functional>
#include <mutex>
#include <vector>

namespace qelvo::engine {

/// Functions that other threads hand to the main thread, which runs them at the start of each frame.
class MainQueue {
public:
    static MainQueue& instance();

    /// From any thread.
    void post(std::function<void()> function);
    /// Runs what was posted, in that order. What these functions post themselves waits for the next run.
    void run();

private:
    std::mutex mutex_;
    std::vector<std::function<void()>> posted_;
    std::vector<std::function<void()>> running_; // kept, so that a frame allocates nothing
};

} // namespace qelvo::engine
