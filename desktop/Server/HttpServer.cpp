/*
 * Serves HTTP on a loopback port, with one thread that accepts and another for each connection. A
 * connection's thread reads call after call, passes each to the handler and sends the answer once
 * holdBack lets it go. Delays run in real time until passTime is used, and from then on by a clock
 * that only passTime moves. mutex_ guards the connections, that clock and the stop flag, while
 * handling_ lets just one handler run at a time. The destructor wakes all threads and joins them.
 */
#include "desktop/Server/HttpServer.h"

#include <algorithm>
#include <arpa/inet.h>
#include <charconv>
#include <netinet/in.h>
#include <netinet/tcp.h>
#include <optional>
#include <stdexcept>
#include <strings.h>
#include <sys/socket.h>
#include <unistd.h>

namespace qelvo::desktop {

namespace {

// 16 MiB, applied to the header and to the body separately.
constexpr size_t maxCall = 16 << 20;
// How long an answer that never comes is held back on the clock of passTime.
constexpr HttpServer::Seconds longestSilence{30};

/// Reads on until `text` has `size` bytes. False when the other side hung up before.
bool receive(int socket, std::string& text, size_t size) {
    char buffer[16384];
    while (text.size() < size) {
        // One read may bring less than is missing, or more. What goes beyond `size` stays in
        // `text` for the next call.
        const ssize_t count = recv(socket, buffer, sizeof buffer, 0);
        if (count <= 0)
            return false;
        text.append(buffer, static_cast<size_t>(count));
    }
    return true;
}

bool send_all(int socket, std::string_view text) {
    while (!text.empty()) {
        // Without MSG_NOSIGNAL, writing to a client that has hung up would raise SIGPIPE and by
        // default end the whole process.
        const ssize_t count = send(socket, text.data(), text.size(), MSG_NOSIGNAL);
        if (count <= 0)
            return false;
        text.remove_prefix(static_cast<size_t>(count));
    }
    return true;
}

/// Null when the header has no such line.
const char* find_line(const std::string& header, std::string_view name) {
    // Starts at the first line break, so the request line itself is never matched. Names are given
    // with their colon and compared without regard to case; the result points just behind the
    // colon.
    for (size_t at = header.find("\r\n"); at != std::string::npos; at = header.find("\r\n", at + 2))
        if (strncasecmp(header.c_str() + at + 2, name.data(), name.size()) == 0)
            return header.c_str() + at + 2 + name.size();
    return nullptr;
}

/// A page in the player's browser can't leave this line out.
bool is_from_web_page(const HttpCall& call) {
    return find_line(call.header, "origin:");
}

/// Takes one call off the front of `text`, which may hold the beginning of the next one. Nobody waits for the
/// body of a web page's call.
std::optional<HttpCall> read_call(int socket, std::string& text) {
    size_t end;
    // Asking for one byte more than there is means waiting for whatever comes next.
    while ((end = text.find("\r\n\r\n")) == std::string::npos)
        if (text.size() > maxCall || !receive(socket, text, text.size() + 1))
            return {};

    HttpCall call;
    call.header = text.substr(0, end + 2);
    text.erase(0, end + 4);
    // In "GET /a HTTP/1.1" the spaces are at 3 and 6, which makes the target "/a". Without any
    // space both searches find nothing, and the call is refused.
    const size_t first = call.header.find(' '), second = call.header.find(' ', first + 1);
    if (second == std::string::npos)
        return {};
    call.method = call.header.substr(0, first);
    call.target = call.header.substr(first + 1, second - first - 1);

    // The unread body would look like the next call, so serve has to close the connection after
    // this.
    if (is_from_web_page(call))
        return call;
    // Without this line the length is 0, and the body stays empty.
    const char* size = find_line(call.header, "content-length:");
    const size_t length = size ? std::strtoul(size, nullptr, 10) : 0;
    if (length > maxCall)
        return {};
    if (!receive(socket, text, length))
        return {};
    call.body = text.substr(0, length);
    text.erase(0, length);
    return call;
}

} // namespace

HttpServer::HttpServer(Handler handler) : handler_(std::move(handler)) {
    listener_ = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
    sockaddr_in local{};
    local.sin_family = AF_INET;
    local.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof local;
    auto* address = reinterpret_cast<sockaddr*>(&local);
    // The port in `local` is still 0, which lets the system pick a free one; getsockname then
    // writes the chosen port back.
    if (bind(listener_, address, size) != 0 || listen(listener_, 64) != 0 ||
        getsockname(listener_, address, &size) != 0)
        throw std::runtime_error("no port on the loopback interface");
    address_ = "http://127.0.0.1:" + std::to_string(ntohs(local.sin_port));
    // Comes last, when the listener and the address are ready.
    acceptor_ = std::thread([this] { accept(); });
}

HttpServer::~HttpServer() {
    {
        const std::lock_guard lock(mutex_);
        stopped_ = true;
        // Ends reads and writes that are under way. Connections that have ended are left out,
        // since the system may have given their numbers to other files.
        for (const Connection& connection : connections_)
            if (connection.socket != ended)
                shutdown(connection.socket, SHUT_RDWR);
    }
    wake_.notify_all();
    // Wakes the acceptor out of accept4. The descriptor is closed only after that thread has
    // ended.
    shutdown(listener_, SHUT_RDWR);
    acceptor_.join();
    // The list can't grow any more once the acceptor is gone. The mutex must not be held here,
    // because each thread takes it once more before it ends.
    for (Connection& connection : connections_)
        connection.thread.join();
    close(listener_);
}

void HttpServer::accept() {
    while (true) {
        const int socket = accept4(listener_, nullptr, nullptr, SOCK_CLOEXEC);
        const std::lock_guard lock(mutex_);
        // Checked under the lock, so no connection can join the list after the destructor has gone
        // through it.
        if (stopped_) {
            close(socket);
            return;
        }
        if (socket < 0)
            continue;
        // Clears away connections that have ended. Joining under the lock can't get stuck, as
        // their threads set `ended` in their last use of it.
        connections_.remove_if([](Connection& connection) {
            if (connection.socket != ended)
                return false;
            connection.thread.join();
            return true;
        });
        const int on = 1;
        setsockopt(socket, IPPROTO_TCP, TCP_NODELAY, &on, sizeof on);
        Connection& connection = connections_.emplace_back(Connection{socket});
        // The thread keeps a reference to its element, so the list must not move its elements
        // while it grows or shrinks.
        connection.thread = std::thread([this, &connection] { serve(connection); });
    }
}

void HttpServer::serve(Connection& connection) {
    const int socket = connection.socket;
    std::string text;
    while (const auto call = read_call(socket, text)) {
        if (is_from_web_page(*call)) {
            answer(socket, {.status = 403, .header = "Connection: close\r\n"});
            break;
        }
        HttpAnswer reply;
        {
            // Covers the handler alone. The answer is sent after the lock is gone, so one that is
            // held back doesn't stop other connections.
            const std::lock_guard lock(handling_);
            reply = handler_(*call);
        }
        if (!answer(socket, reply))
            break;
    }
    const std::lock_guard lock(mutex_);
    close(socket);
    // Set under the same lock as the close, so the destructor never shuts down a number that is no
    // longer this connection's.
    connection.socket = ended;
}

void HttpServer::passTime(Seconds time) {
    {
        const std::lock_guard lock(mutex_);
        passed_ += time;
    }
    // Wakes all waiting answers, since each has its own due time to compare.
    wake_.notify_all();
}

bool HttpServer::isHoldingBack() const {
    const std::lock_guard lock(mutex_);
    return lastDue_ > passed_;
}

bool HttpServer::holdBack(const HttpAnswer& answer) {
    std::unique_lock lock(mutex_);
    if (passed_ > Seconds(0)) {
        // With 10 seconds passed and an answer 5 late, it is due at 15: passTime(3) leaves it
        // waiting at 13, and another 3 let it go.
        const Seconds due = passed_ + (answer.never ? longestSilence : Seconds(answer.late));
        // Keeps the latest due time, so isHoldingBack stays true until the clock has reached that
        // one too.
        lastDue_ = std::max(lastDue_, due);
        wake_.wait(lock, [this, due] { return stopped_ || due <= passed_; });
    } else if (answer.never) {
        wake_.wait(lock, [this] { return stopped_; });
    } else {
        wake_.wait_for(lock, answer.late, [this] { return stopped_; });
    }
    // False when the server is stopping. Then nothing is sent, and the connection's thread ends.
    return !stopped_;
}

bool HttpServer::answer(int socket, const HttpAnswer& answer) {
    if (!holdBack(answer))
        return false;
    const std::string head = "HTTP/1.1 " + std::to_string(answer.status) +
                             " Answer\r\nContent-Length: " + std::to_string(answer.body.size()) + "\r\n" +
                             answer.header + "\r\n";
    // A client that has heard nothing at all would send the request again on a new connection.
    const size_t cutAfter = answer.never ? 0 : answer.cutAfter;
    // The header names the full length, so a client can tell that a body was cut. With 100 bytes
    // and a cut after 40, it gets 40, and the false returned here makes serve close the
    // connection.
    return send_all(socket, head + answer.body.substr(0, cutAfter)) && cutAfter >= answer.body.size();
}

} // namespace qelvo::desktop
