#include "Engine/Base/MainQueue.h"

#include <utility>

namespace qelvo::engine {

MainQueue& MainQueue::instance() {
    // Never destroyed: workers may still post while the process ends.
    static MainQueue* queue = new MainQueue;
    return *queue;
}

void MainQueue::post(std::function<void()> function) {
    const std::lock_guard lock(mutex_);
    posted_.push_back(std::move(function));
}

void MainQueue::run() {
    {
        const std::lock_guard lock(mutex_);
        running_.swap(posted_);
    }
    for (auto& function : running_) {
        function();
        function = nullptr; // what it holds goes before the next one runs
    }
    running_.clear();
}

} // namespace qelvo::engine
