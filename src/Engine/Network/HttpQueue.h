#pragma once

#include "Engine/Network/HttpConnection.h"

#include <condition_variable>
#include <deque>
#include <functional>
#include <memory>
#include <mutex>
#include <thread>

namespace qelvo::engine {

/// Sends requests from the main thread, strictly one after the other: the server counts them and refuses
/// what comes out of turn. Replies come back in the same order, at the start of a frame.
class HttpQueue {
public:
    using OnReply = std::function<void(HttpResponse&)>;

    static HttpQueue& instance();

    HttpQueue() = default;
    ~HttpQueue(); // stops

    /// In seconds, for requests sent from now on: until there is a connection, and for the whole transfer.
    void setConnectTimeout(int seconds) { connectTimeout_ = seconds; }
    void setReadTimeout(int seconds) { readTimeout_ = seconds; }
    int connectTimeout() const { return connectTimeout_; }
    int readTimeout() const { return readTimeout_; }

    /// `onReply` always runs, unless the queue is stopped first. A failed transfer has the status -1.
    void send(HttpRequest request, OnReply onReply);
    /// Whether a reply is still to be handed to the main thread.
    bool isSending();
    /// Breaks off what is being sent and takes nothing more. No reply arrives from then on.
    void stop();

private:
    struct Job {
        HttpRequest request;
        HttpLimits limits;
        OnReply onReply;
    };

    void work();

    int connectTimeout_ = 30;
    int readTimeout_ = 60;
    /// Gone when stopped. Replies that wait in the main queue look at it.
    std::shared_ptr<bool> alive_ = std::make_shared<bool>(true);
    HttpConnection connection_;

    std::mutex mutex_;
    std::condition_variable wake_;
    std::deque<Job> jobs_;
    bool stopped_ = false;
    std::thread worker_; // starts with the first request
};

} // namespace qelvo::engine
