/*
 * Checks that post() reports the end of a request exactly once and hands over a typed reply only
 * when it parses and holds the required keys. Each case registers an answer, posts through the
 * shared client, waits, and compares the reports in order.
 */
#include "Core/Protocols/Post.h"

#include "Core/Protocols/HttpClient.h"
#include "Support/MainLoop.h"
#include "desktop/Server/GameServer.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using namespace qelvo;
using desktop::GameServer;

namespace {

struct RequestBuy : JsonObject {
    JSON_KEY(int, id)
};

struct ResponseBuy : JsonObject {
    JSON_KEY(int, ret)
    JSON_KEY(int, left)
};

} // namespace

TEST(Post, ends_once_on_every_road_and_hands_over_whole_replies_only) {
    GameServer server;
    HttpClient::getSingleton().setServerURI(server.address());
    // The second row is dropped because "ret", named as required in the call, is absent. Only the
    // 500 runs onFail, and it does so before onEnd.
    const struct {
        desktop::GameReply reply;
        std::vector<std::string> reports;
    } cases[] = {
        {{.body = R"({"ret":0,"left":3})"}, {"3 left", "answered"}},
        {{.body = R"({"left":3})"}, {"dropped"}},
        {{.body = "rubbish"}, {"dropped"}},
        {{.errorCode = 5}, {"dropped"}},
        {{.transport = {.body = R"({"cipher_code":1,"zip_type":0,"cipher_msg":""})"}}, {"dropped"}},
        {{.transport = {.status = 500}}, {"failed", "dropped"}},
    };
    for (const auto& [answer, expected] : cases) {
        server.on("/buy", answer);
        std::vector<std::string> reports;
        post<ResponseBuy>("/buy", RequestBuy().set_id(7), LogPlace("PostTest"),
            [&](ResponseBuy& reply) { reports.push_back(std::to_string(reply.get_left()) + " left"); },
            {"ret"},
            {.onFail = [&] { reports.push_back("failed"); },
                .onEnd = [&](bool answered) { reports.push_back(answered ? "answered" : "dropped"); }});
        // Using >= lets a surplus report end the wait and fail the comparison. The callbacks refer
        // to this round's list, so the request must end before the round does.
        EXPECT_TRUE(run_until([&, count = expected.size()] { return reports.size() >= count; }));
        EXPECT_EQ(reports, expected);
        EXPECT_EQ(server.calls().back().body, R"({"id":7})");
    }
}
