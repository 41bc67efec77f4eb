/*
 * Runs each download on a worker with its own connection, and keeps the running connections in a
 * set so that the destructor can cancel them.
 */
#include "Core/Protocols/HttpDownloader.h"

#include <utility>

namespace qelvo {

HttpDownloader::~HttpDownloader() {
    // Held to the end of the body only, so that cancelled tasks can still leave running_.
    const std::lock_guard lock(mutex_);
    stopped_ = true;
    for (engine::HttpConnection* connection : running_)
        connection->cancel();
}

void HttpDownloader::download(const std::string& url, std::function<void(const std::string&)> onDone) {
    workers_.push([this, url, onDone = std::move(onDone)] {
        const engine::HttpResponse response = processGetTask(url);
        if (response.ok() && onDone)
            onDone(response.body);
    });
}

engine::HttpResponse HttpDownloader::processGetTask(const std::string& url) {
    engine::HttpConnection connection;
    {
        const std::lock_guard lock(mutex_);
        // A task that starts after the cancelling would otherwise run on uncancelled.
        if (stopped_)
            return {};
        running_.insert(&connection);
    }
    engine::HttpResponse response = connection.perform({.url = url});
    const std::lock_guard lock(mutex_);
    running_.erase(&connection);
    return response;
}

} // namespace qelvo
