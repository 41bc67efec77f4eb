#include "Engine/Network/HttpQueue.h"

#include "Engine/Base/MainQueue.h"

#include <cstdlib>
#include <curl/curl.h>
#include <utility>

namespace qelvo::engine {

HttpQueue& HttpQueue::instance() {
    // Never destroyed, since what dies at process exit may still send. Only its worker ends there, and before
    // the libraries that it uses: they register their own clean-up in curl_global_init.
    static HttpQueue* queue = [] {
        curl_global_init(CURL_GLOBAL_DEFAULT);
        std::atexit([] { instance().stop(); });
        return new HttpQueue;
    }();
    return *queue;
}

HttpQueue::~HttpQueue() {
    stop();
}

void HttpQueue::send(HttpRequest request, OnReply onReply) {
    using std::chrono::seconds;
    const HttpLimits limits{.connect = seconds(connectTimeout_), .total = seconds(readTimeout_)};
    const std::lock_guard lock(mutex_);
    if (stopped_)
        return;
    jobs_.push_back({std::move(request), limits, std::move(onReply)});
    if (!worker_.joinable())
        worker_ = std::thread([this] { work(); });
    wake_.notify_one();
}

bool HttpQueue::isSending() {
    const std::lock_guard lock(mutex_);
    return !stopped_ && !jobs_.empty();
}

void HttpQueue::stop() {
    {
        const std::lock_guard lock(mutex_);
        stopped_ = true;
    }
    connection_.cancel();
    wake_.notify_one();
    if (worker_.joinable())
        worker_.join();
    alive_.reset();
}

void HttpQueue::work() {
    std::unique_lock lock(mutex_);
    while (true) {
        wake_.wait(lock, [this] { return stopped_ || !jobs_.empty(); });
        if (stopped_)
            return;

        // The job stays in the list meanwhile: its callback may only be destroyed on the main thread.
        Job& job = jobs_.front();
        lock.unlock();
        HttpResponse response = connection_.perform(job.request, job.limits);
        lock.lock();
        if (stopped_)
            return;
        MainQueue::instance().post([alive = std::weak_ptr(alive_), response = std::move(response),
                                       onReply = std::move(job.onReply)]() mutable {
            if (!alive.expired() && onReply)
                onReply(response);
        });
        jobs_.pop_front();
    }
}

} // namespace qelvo::engine
