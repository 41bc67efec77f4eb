#pragma once

#include <functional>
#include <thread>

namespace qelvo {

/// A thread that starts at once. Destroying it waits until its function has returned.
class Thread {
public:
    using Id = std::thread::native_handle_type;

    explicit Thread(std::function<void()> function) : thread_(std::move(function)) {}
    Thread(const Thread&) = delete;
    Thread& operator=(const Thread&) = delete;
    ~Thread() {
        if (joinable())
            join();
    }

    bool joinable() const { return thread_.joinable(); }
    void join() { thread_.join(); }
    void detach() { thread_.detach(); }
    Id getId() { return thread_.native_handle(); }

private:
    std::thread thread_;
};

namespace this_thread {

inline Thread::Id get_id() {
    return pthread_self();
}

} // namespace this_thread

/// Puts the calling thread to sleep.
inline void thread_wait(unsigned ms) {
    std::this_thread::sleep_for(std::chrono::milliseconds(ms));
}

} // namespace qelvo
