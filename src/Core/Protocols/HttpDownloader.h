#pragma once

#include "Engine/Network/HttpConnection.h"
#include "Foundation/FinalClass.h"
#include "Foundation/Singleton.h"
#include "Foundation/Threads/AsyncExecutor.h"

#include <functional>
#include <mutex>
#include <set>
#include <string>

namespace qelvo {

/// Fetches plain addresses, up to six at a time.
class HttpDownloader : public Singleton<HttpDownloader, HttpDownloader>,
                       private virtual FinalClass<HttpDownloader, true> {
public:
    ~HttpDownloader();

    /// `onDone` gets the body on a worker thread, and only when the status is 200.
    void download(const std::string& url, std::function<void(const std::string&)> onDone);

private:
    /// On a worker: the whole transfer, which the end of the downloader breaks off.
    engine::HttpResponse processGetTask(const std::string& url);

    std::mutex mutex_;
    std::set<engine::HttpConnection*> running_;
    bool stopped_ = false;
    AsyncExecutor workers_{6}; // last, since its tasks use the others
};

} // namespace qelvo
