#pragma once

#include <condition_variable>
#include <mutex>

namespace qelvo {

/// A count that threads can wait for. It starts at 0.
class Semaphore {
public:
    /// Adds one, which lets one waiting thread go on.
    void notify();
    /// Waits for a count and takes it. Always true.
    bool wait();
    /// The same for at most `ms` milliseconds. True when the time ran out, false when a count was taken.
    bool wait(unsigned ms);
    /// Whether there is a count to take. It stays.
    bool tryWait();

private:
    std::mutex mutex_;
    std::condition_variable notified_;
    int count_ = 0;
};

} // namespace qelvo
