/*
 * Runs a client against a test server and checks what it reports and in which order. The fixture's
 * event handlers append lines to one shared log. post() counts the requests and the status event
 * counts the endings; reports() runs the main loop until the two numbers meet, then hands over the
 * log and empties it. A test therefore registers an answer with server.on(), posts, and compares
 * reports().
 */
#include "Core/Protocols/HttpClient.h"

#include "Support/MainLoop.h"
#include "desktop/Server/GameServer.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using namespace qelvo;
using desktop::GameCall;
using desktop::GameReply;
using desktop::GameServer;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

/// Writes down everything the client reports, in order.
class HttpClientTest : public testing::Test {
protected:
    HttpClientTest() {
        // The slash added here meets paths that begin with a slash, so the client has to join the
        // two without a doubled one upsetting the server.
        client.setServerURI(server.address() + "/");
        // The status closes a request, even one whose connection broke. A "lost" line comes after
        // it, so the client must raise both before run_until() looks at its condition again.
        client.httpResponseEvent += [this](int status, const std::string&) {
            log.push_back("status " + std::to_string(status));
            ++ended;
        };
        client.serverErrorEvent += [this](int code, const std::string& message) {
            log.push_back("error " + std::to_string(code) + " " + message);
        };
        client.replyLostEvent += [this](bool) { log.push_back("lost"); };
        client.notificationEvent += [this](const std::string& key, const std::string& payload) {
            log.push_back("news " + key + " " + payload);
        };
    }

    void post(const std::string& path, bool notificationsFirst = false) {
        // The returned bool tells the client whether the reply could be used; false makes it
        // report the reply as lost although the transfer went well.
        const auto read = [this](const std::string& text) {
            log.push_back("reply " + text);
            return text != "useless";
        };
        client.post(path, R"({"x":1})", read,
            {.notificationsFirst = notificationsFirst, .onFail = [this] { log.push_back("failed"); }});
        ++posted;
    }
    std::vector<std::string> reports() {
        EXPECT_TRUE(run_until([this] { return ended == posted; }));
        return std::exchange(log, {});
    }

    GameServer server;
    HttpClient client;
    int posted = 0, ended = 0;
    std::vector<std::string> log;
};

} // namespace

TEST_F(HttpClientTest, request_reaches_the_server_under_each_cipher) {
    server.on("/a", {.body = R"({"ret":0})", .zipped = true});
    // The server needs the client's password to open Aes bodies, and the client needs the server's
    // public key for Rsa. The reply is zipped, so unpacking is tested along with the ciphers.
    server.setPassword(client.getAESPassword());
    client.setRsaPublicKeyPath(server.publicKeyPath());
    client.setMarketType("market");
    client.setAppVersion("1.0");
    for (const auto type :
        {HttpClient::EncryptType::None, HttpClient::EncryptType::Rsa, HttpClient::EncryptType::Aes}) {
        client.setEncryptType(type);
        post("/a");
        EXPECT_THAT(reports(), ElementsAre(R"(reply {"ret":0})", "status 200"));
        const GameCall call = server.calls().back();
        EXPECT_EQ(call.cipherType, int(type));
        EXPECT_EQ(call.marketType, "market");
        EXPECT_EQ(call.versionCode, "1.0");
        EXPECT_EQ(call.body, R"({"x":1})");
        EXPECT_EQ(call.playerId, 0);
    }

    client.setLoginToken("token");
    // This is 2^53 + 1, the first whole number a double cannot hold. An id that passed through a
    // double on its way would arrive as 9007199254740992.
    client.setPlayerID(9007199254740993);
    client.resetRequestTime();
    post("/a");
    post("/a");
    reports();
    // The loop above made calls 0 to 2, numbered 1 to 3. After the reset the count starts again,
    // so calls 3 and 4 carry 1 and 2 instead of 4 and 5.
    const auto calls = server.calls();
    EXPECT_EQ(calls[2].requestTime, 3);
    EXPECT_EQ(calls[3].requestTime, 1);
    EXPECT_EQ(calls[4].requestTime, 2);
    EXPECT_EQ(calls[4].loginToken, "token");
    EXPECT_EQ(calls[4].playerId, 9007199254740993);
}

TEST_F(HttpClientTest, reply_comes_before_its_notifications_unless_asked_otherwise) {
    server.on("/a", {.notifications = {{"coin", "5"}, {"sp", "6"}}});
    post("/a");
    EXPECT_THAT(reports(), ElementsAre("reply {}", "news coin 5", "news sp 6", "status 200"));
    // The flag moves only the notifications to the front; the status stays last in both orders.
    post("/a", true);
    EXPECT_THAT(reports(), ElementsAre("news coin 5", "news sp 6", "reply {}", "status 200"));
}

TEST_F(HttpClientTest, every_bad_answer_ends_in_its_own_way) {
    // Replaces the whole answer on the wire, envelope included, so a case can break the envelope
    // itself.
    const auto raw = [](std::string body, int status = 200) {
        return GameReply{.transport = {.status = status, .body = std::move(body)}};
    };
    // Wraps the text in an envelope without cipher or compression. The text lands inside a JSON
    // string, so its own quotes must already be escaped.
    const auto plain = [&](const std::string& text) {
        return raw(R"({"cipher_code":0,"zip_type":0,"cipher_type":0,"cipher_text":")" + text + "\"}");
    };
    const char unreadable[] = "error -1 fail to parse json response.";
    // Pairs an answer with the complete log it must cause. Code 5 ends without "lost" and drops
    // its coin notification, while code 8 does count as lost. Only the last two rows, a 500 and a
    // cut connection, run onFail; a connection without a usable status reports -1. A half
    // character in a body turns into U+FFFD and the reply still arrives.
    const struct {
        GameReply reply;
        std::vector<std::string> reports;
    } cases[] = {
        {{.errorCode = 5, .errorMessage = "no", .notifications = {{"coin", "5"}}},
            {"error 5 no", "status 200"}},
        {{.errorCode = 8, .errorMessage = "twice"}, {"error 8 twice", "status 200", "lost"}},
        {{.body = "useless"}, {"reply useless", "status 200", "lost"}},
        {raw("rubbish"), {unreadable, "status 200", "lost"}},
        {raw(R"({"cipher_code":0,"zip_type":0})"), {unreadable, "status 200", "lost"}},
        {raw(R"({"cipher_code":1,"zip_type":0,"cipher_msg":"no"})"), {"status 200", "lost"}},
        {plain(""), {"status 200", "lost"}},
        {plain("rubbish"), {unreadable, "status 200", "lost"}},
        {plain("{\\\"error_code\\\":0,\\\"response_body\\\":\\\"cut name \xE5\\\"}"),
            {"reply cut name \uFFFD", "status 200"}},
        {plain(R"({\"error_code\":0})"), {unreadable, "status 200", "lost"}},
        {plain(R"({\"error_code\":0,\"response_body\":\"\",\"notifications\":[{\"type\":\"a\"}]})"),
            {unreadable, "status 200", "lost"}},
        {raw(R"({"cipher_code":0,"zip_type":1,"cipher_type":2,"cipher_text":"AAAA"})"),
            {"status 200", "lost"}},
        {raw("down", 500), {"failed", "status 500", "lost"}},
        {{.transport = {.cutAfter = 5}}, {"failed", "status -1", "lost"}},
    };
    for (const auto& [reply, expected] : cases) {
        server.on("/a", reply);
        post("/a");
        EXPECT_EQ(reports(), expected) << reply.transport.body;
    }
}

TEST_F(HttpClientTest, unreported_requests_fail_in_silence) {
    // Posted past the fixture's post(), because without reports there is no status event to
    // balance the count. Its "lost" is expected first, which holds only if requests end in the
    // order they were posted.
    client.post("/missing", "{}", {}, {.report = false, .onFail = [this] { log.push_back("failed"); }});
    server.on("/a", GameReply{});
    post("/a");
    EXPECT_THAT(reports(), ElementsAre("lost", "reply {}", "status 200"));
}

TEST_F(HttpClientTest, popups_switched_off_for_one_request_are_off_while_its_reply_is_handled) {
    server.on("/a", GameReply{});
    std::vector<bool> shown;
    client.httpResponseEvent +=
        [&](int, const std::string&) { shown.push_back(client.isShowDefaultFailedMessage()); };
    // The switch covers the next request only. Both posts go out before the main loop runs, so the
    // setting has to travel with its request: false for the first reply, true again for the
    // second.
    client.setShowDefaultFailedMessage(false);
    post("/a");
    post("/a");
    reports();
    EXPECT_THAT(shown, ElementsAre(false, true));
}

TEST_F(HttpClientTest, password_is_new_in_each_client_and_stays) {
    EXPECT_EQ(client.getAESPassword().size(), 16u);
    // A server is told the password once and then opens many requests with it, so it must not
    // change during the client's life.
    EXPECT_EQ(client.getAESPassword(), client.getAESPassword());
    EXPECT_NE(client.getAESPassword(), HttpClient().getAESPassword());
}
