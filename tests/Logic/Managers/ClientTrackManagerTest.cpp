/*
 * Records steps of a new player against a local server and reads the requests that arrive. A step
 * is sent when tracking is on, the step is a known one and it hasn't been sent before.
 */
#include "Logic/Managers/ClientTrackManager.h"

#include "Core/Protocols/HttpClient.h"
#include "Support/MainLoop.h"
#include "desktop/Server/GameServer.h"

#include <gmock/gmock.h>

using namespace qelvo;

TEST(ClientTrackManager, tells_each_first_step_once_and_only_of_new_accounts) {
    desktop::GameServer server;
    server.on("/client_track/track", desktop::GameReply{});
    HttpClient::getSingleton().setServerURI(server.address());

    ClientTrackManager manager;
    // Dropped, as tracking is still off, but not marked as told: the same step is sent below.
    manager.recordBehavior(ClientTrackManager::islandOpened);
    manager.enableTrack(true);
    for (const int point : std::initializer_list<int>{ClientTrackManager::islandOpened,
             ClientTrackManager::islandOpened, 9, ClientTrackManager::taskIconTouched})
        manager.recordBehavior(point);

    // Four calls make two requests: the repeated step and the 9 send nothing.
    EXPECT_TRUE(run_until([&] { return server.calls().size() == 2; }));
    EXPECT_THAT(server.calls()[0].body,
        testing::MatchesRegex(R"(\{"datas":\[\{"type":2,"seconds":\[[0-9]{13}\]\}\]\})"));
    EXPECT_THAT(server.calls()[1].body, testing::HasSubstr(R"("type":3)"));
}
