/*
 * Calls the HTTP server over real loopback sockets and compares the start of its replies. Each
 * call opens a connection, sends one request and closes again, which lets the tests watch the
 * server's open files and its early refusals.
 */
#include "desktop/Server/HttpServer.h"

#include <arpa/inet.h>
#include <filesystem>
#include <gtest/gtest.h>
#include <sys/socket.h>
#include <unistd.h>

using qelvo::desktop::HttpAnswer;
using qelvo::desktop::HttpCall;
using qelvo::desktop::HttpServer;

namespace {

/// One call on a connection of its own, and the beginning of what comes back.
std::string ask(const HttpServer& server, const std::string& lines) {
    sockaddr_in place{};
    place.sin_family = AF_INET;
    place.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    // The port follows after 17 characters: 7 for the scheme, 9 for the loopback address and a
    // colon.
    place.sin_port = htons(static_cast<uint16_t>(std::stoi(server.address().substr(17))));
    const int connection = socket(AF_INET, SOCK_STREAM, 0);
    EXPECT_EQ(connect(connection, reinterpret_cast<sockaddr*>(&place), sizeof place), 0);
    // Each of the lines has to bring its own line end; the empty line added here closes the
    // header.
    const std::string call = "GET / HTTP/1.1\r\n" + lines + "\r\n";
    EXPECT_EQ(send(connection, call.data(), call.size(), 0), static_cast<ssize_t>(call.size()));
    char reply[12];
    // Twelve bytes reach just to the end of the status code. MSG_WAITALL waits for them all, even
    // if they come in pieces.
    EXPECT_EQ(recv(connection, reply, sizeof reply, MSG_WAITALL), static_cast<ssize_t>(sizeof reply));
    close(connection);
    return {reply, sizeof reply};
}

auto open_files() {
    // The iterator's own descriptor is counted too, but in both counts alike.
    return std::distance(std::filesystem::directory_iterator("/proc/self/fd"), {});
}

} // namespace

TEST(HttpServer, gives_back_what_ended_connections_held) {
    const HttpServer server([](const HttpCall&) { return HttpAnswer{}; });
    const auto before = open_files();
    for (int i = 0; i < 200; ++i)
        EXPECT_EQ(ask(server, ""), "HTTP/1.1 200");
    // The margin of 20 leaves room for connections that the server hasn't finished closing; a leak
    // of one per call would make 200.
    EXPECT_LT(open_files(), before + 20);
}

TEST(HttpServer, refuses_web_pages_before_their_body_has_come) {
    int handled = 0;
    const HttpServer server([&](const HttpCall&) {
        ++handled;
        return HttpAnswer{};
    });
    // The announced body is never sent, so a server that waited for it would leave this call
    // hanging.
    EXPECT_EQ(ask(server, "Host: here\r\norigin: https://example.org\r\nContent-Length: 9000000\r\n"),
        "HTTP/1.1 403");
    EXPECT_EQ(handled, 0);
}
