#pragma once

#include <atomic>
#include <chrono>
#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace qelvo::engine {

struct HttpRequest {
    std::string url; // http unless it names https
    bool post = false;
    std::string body = {};
    std::vector<std::string> headers = {}; // "Name: value"
};

struct HttpResponse {
    int status = -1; // -1: no whole reply came
    std::string body;
    std::string header;
    std::string error; // why none came

    bool ok() const { return status == 200; }
};

/// When to give a transfer up; 0 means never.
struct HttpLimits {
    std::chrono::milliseconds connect{30'000};
    std::chrono::milliseconds total{60'000};
    std::chrono::seconds silence{0}; // not a byte for so long
};

/// Makes one transfer after the other and keeps connections open between them. Belongs to one thread.
class HttpConnection {
public:
    /// Takes the body piece by piece, with its whole length (-1: unknown). False ends the transfer.
    using Sink = std::function<bool(std::string_view piece, int64_t total)>;

    HttpConnection();
    ~HttpConnection();

    /// Blocks until the reply is there or the transfer has failed. With a sink, the response's body stays
    /// empty.
    HttpResponse perform(const HttpRequest& request, const HttpLimits& limits = {}, const Sink& sink = {});
    /// Ends the running transfer and all later ones at once. From any thread.
    void cancel();

private:
    struct Handles;
    std::unique_ptr<Handles> handles_;
    std::atomic<bool> cancelled_ = false;
};

} // namespace qelvo::engine
