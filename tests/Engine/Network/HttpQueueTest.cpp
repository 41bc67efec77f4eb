/*
 * Runs an HttpQueue against a local HttpServer whose handler picks its answer by the target of the
 * call: late, cut short, redirected or none at all. Replies arrive in callbacks, so a test gives
 * run_until a condition that the callbacks fulfil and checks what they left behind. The tests look
 * at the order of requests, at what reaches the server and comes back, at failures, and at a queue
 * destroyed with work still to do.
 */
#include "Engine/Network/HttpQueue.h"

#include "Support/MainLoop.h"
#include "desktop/Server/HttpServer.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using namespace qelvo::engine;
using qelvo::desktop::HttpAnswer;
using qelvo::desktop::HttpCall;
using qelvo::desktop::HttpServer;
using testing::ElementsAre;

namespace {

// Turns the callback into a return value. If no reply comes in time, the expectation fails and an
// empty response is returned, so that the caller's own checks can still run.
HttpResponse fetch(HttpQueue& client, HttpRequest request) {
    std::optional<HttpResponse> reply;
    client.send(std::move(request), [&](HttpResponse& response) { reply = std::move(response); });
    EXPECT_TRUE(run_until([&] { return reply.has_value(); }));
    return reply.value_or(HttpResponse{});
}

} // namespace

TEST(HttpQueue, sends_one_request_after_the_other_and_replies_in_that_order) {
    std::vector<std::string> received, replied;
    HttpServer server([&](const HttpCall& call) {
        received.push_back(call.target);
        // Were the requests sent side by side, /a and /b would overtake /slow during its 100 ms
        // and replied would start with /a.
        return HttpAnswer{
            .body = call.target, .late = std::chrono::milliseconds(call.target == "/slow" ? 100 : 0)};
    });
    // Declared after the server and the lists, so it is destroyed before them and its callbacks
    // never find them gone.
    HttpQueue client;
    for (const char* path : {"/slow", "/a", "/b"})
        client.send({.url = server.address() + path, .post = true},
            [&](HttpResponse& response) { replied.push_back(response.body); });
    ASSERT_TRUE(run_until([&] { return replied.size() == 3; }));
    EXPECT_THAT(received, ElementsAre("/slow", "/a", "/b"));
    EXPECT_THAT(replied, ElementsAre("/slow", "/a", "/b"));
}

TEST(HttpQueue, sends_method_headers_body_and_address_as_they_stand) {
    HttpCall received;
    HttpServer server([&](const HttpCall& call) {
        received = call;
        return HttpAnswer{.status = 404, .body = "none", .header = "X-Place: here\r\n"};
    });
    HttpQueue client;
    const std::string body("a\0b", 3), withoutScheme = server.address().substr(7);

    const HttpResponse reply =
        fetch(client, {.url = withoutScheme + R"(/next?req={"version":"1.0","of":"a b"})",
                          .post = true,
                          .body = body,
                          .headers = {"X-Name: value"}});
    EXPECT_EQ(received.method, "POST");
    // Only the space is escaped, while quotes and braces arrive as they were given.
    EXPECT_EQ(received.target, R"(/next?req={"version":"1.0","of":"a%20b"})");
    EXPECT_EQ(received.body, body);
    EXPECT_THAT(received.header, testing::HasSubstr("X-Name: value\r\n"));
    EXPECT_EQ(reply.status, 404);
    EXPECT_EQ(reply.body, "none");
    EXPECT_THAT(reply.header, testing::HasSubstr("X-Place: here\r\n"));

    // A bare request on the same queue: neither the POST nor the X-Name of the one before may
    // stick to it.
    fetch(client, {.url = server.address()});
    EXPECT_EQ(received.method, "GET");
    EXPECT_THAT(received.header, testing::Not(testing::HasSubstr("X-Name")));
}

TEST(HttpQueue, failed_transfers_have_no_status_and_the_next_request_still_goes_through) {
    HttpServer server([&](const HttpCall& call) {
        if (call.target == "/cut")
            return HttpAnswer{.body = "a whole reply", .cutAfter = 7};
        // The redirect leads to a local file. It has to end as an error, with neither the 302 nor
        // the file's text as the result.
        if (call.target == "/file")
            return HttpAnswer{.status = 302, .header = "Location: file:///etc/passwd\r\n"};
        return HttpAnswer{.body = "fine", .never = call.target == "/never"};
    });
    HttpQueue client;
    // A request to /never ends only by this timeout, so it is kept short here and raised again for
    // the last request.
    client.setReadTimeout(1);
    // The server is a temporary that is gone when the lambda returns, which leaves an address
    // where nobody listens.
    const std::string closedPort = [] { return HttpServer([](auto&) { return HttpAnswer{}; }).address(); }();
    for (const std::string& url : {server.address() + "/cut", server.address() + "/never",
             server.address() + "/file", closedPort, std::string("file:///etc/passwd"), std::string()}) {
        const HttpResponse reply = fetch(client, {.url = url});
        EXPECT_EQ(reply.status, -1) << url;
        EXPECT_NE(reply.error, "") << url;
    }
    client.setReadTimeout(60);
    EXPECT_EQ(fetch(client, {.url = server.address()}).body, "fine");
}

TEST(HttpQueue, stops_at_once_and_calls_nobody_afterwards) {
    HttpServer server([](const HttpCall& call) { return HttpAnswer{.never = call.target == "/never"}; });
    bool called = false;
    const auto start = std::chrono::steady_clock::now();
    {
        HttpQueue client;
        client.send({.url = server.address()}, [&](HttpResponse&) { called = true; });
        client.send({.url = server.address() + "/never"}, [&](HttpResponse&) { called = true; });
        // Time for the queue to get under way. Nothing here turns the main loop, so even a reply
        // that is already in has not been handed over when the queue is destroyed.
        std::this_thread::sleep_for(std::chrono::milliseconds(50));
    }
    // The destructor must not wait for the answer that never comes.
    EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(30));
    // A callback left over in the main loop could still turn up here, so this has to come before
    // the check.
    run_until([] { return true; });
    EXPECT_FALSE(called);
}
