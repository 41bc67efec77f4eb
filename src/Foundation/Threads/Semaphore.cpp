#include "Foundation/Threads/Semaphore.h"

#include <chrono>

namespace qelvo {

void Semaphore::notify() {
    // Notified under the lock: the thread that wakes may destroy this object at once.
    const std::lock_guard lock(mutex_);
    ++count_;
    notified_.notify_one();
}

bool Semaphore::wait() {
    std::unique_lock lock(mutex_);
    notified_.wait(lock, [this] { return count_ > 0; });
    --count_;
    return true;
}

bool Semaphore::wait(unsigned ms) {
    std::unique_lock lock(mutex_);
    if (!notified_.wait_for(lock, std::chrono::milliseconds(ms), [this] { return count_ > 0; }))
        return true;
    --count_;
    return false;
}

bool Semaphore::tryWait() {
    const std::lock_guard lock(mutex_);
    return count_ > 0;
}

} // namespace qelvo
