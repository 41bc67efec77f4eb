#pragma once

#include <chrono>
#include <condition_variable>
#include <functional>
#include <list>
#include <mutex>
#include <string>
#include <thread>

namespace qelvo::desktop {

struct HttpCall {
    std::string method;
    std::string target; // path and query, as sent
    std::string header;
    std::string body;
};

struct HttpAnswer {
    int status = 200;
    std::string body = {};
    std::string header = {};             // further lines, each ended by "\r\n"
    std::chrono::milliseconds late{0};   // waits so long first
    bool never = false;                  // says nothing and leaves the connection open
    size_t cutAfter = std::string::npos; // hangs up after so many bytes of the body, though it promised all
};

/// A small HTTP server on 127.0.0.1, at a port of its own. It can behave as badly as servers do. Web pages
/// are refused.
class HttpServer {
public:
    /// Called on threads of the server, one call at a time.
    using Handler = std::function<HttpAnswer(const HttpCall&)>;
    using Seconds = std::chrono::duration<double>;

    explicit HttpServer(Handler handler);
    ~HttpServer();

    /// "http://127.0.0.1:PORT"
    const std::string& address() const { return address_; }

    /// From the first call on, answers that are held back wait for this time, not for the real one, and a
    /// connection without an answer breaks after half a minute.
    void passTime(Seconds time);
    /// Whether an answer waits for more time to pass.
    bool isHoldingBack() const;

private:
    static constexpr int ended = -1;
    struct Connection {
        int socket; // or `ended`: then the next connection takes this one's place
        std::thread thread = {};
    };

    void accept();
    void serve(Connection& connection);
    /// Waits until the answer may go out. False when the server ends first.
    bool holdBack(const HttpAnswer& answer);
    /// False when the connection ends with this answer.
    bool answer(int socket, const HttpAnswer& answer);

    Handler handler_;
    std::string address_;
    int listener_ = -1;

    std::mutex handling_;
    mutable std::mutex mutex_;
    std::condition_variable wake_;
    bool stopped_ = false;
    Seconds passed_{0};  // 0 while real time counts
    Seconds lastDue_{0}; // when the last answer that was held back goes out
    std::list<Connection> connections_;
    std::thread acceptor_;
};

} // namespace qelvo::desktop
