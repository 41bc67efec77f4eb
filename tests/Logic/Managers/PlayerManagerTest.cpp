/*
 * Runs the player manager against a local server to see how it applies syncs, when it repeats them
 * and whom it tells. A sync changes the player first, then come the reply's notifications, then
 * onCaughtUp. Lost replies bring new syncs after growing pauses, which are played through second
 * by second. The client, its player and the HTTP client are singletons, so the fixture sets the
 * pets and the server anew and tests take their listeners away.
 */
#include "Logic/Managers/PlayerManager.h"

#include "Core/Npc/Npc.h"
#include "Core/Npc/NpcModule.h"
#include "Core/Protocols/HttpClient.h"
#include "Core/Protocols/Messages/PlayerSync.h"
#include "Core/Protocols/Post.h"
#include "Foundation/Subscriptions.h"
#include "Logic/Client.h"
#include "Logic/Managers/Notifications/TickRequestServer.h"
#include "Logic/NearbyPlayer/CharacterInfo.h"
#include "Logic/Player/Player.h"
#include "Support/MainLoop.h"
#include "Support/Pets.h"
#include "Support/Stage/StageTest.h"
#include "desktop/Server/GameServer.h"

#include <gmock/gmock.h>

using namespace qelvo;

namespace {

class PlayerManagerTest : public engine::StageTest {
protected:
    PlayerManagerTest() {
        HttpClient::getSingleton().setServerURI(server.address());
        add_up_formulas();
        load_pets();
        player.getPets().cleanAllNpc();
        // One pet with id 1, so that both a replaced list and an untouched one can be recognised.
        player.getPets().add(client.npcModule.createNpc(1, 1, 1, 0), false);
        player.getCharacter().setNpc(client.npcModule.createNpc(9, 1, 1, 0));
    }

    // The player's data travels as a string within the message, so the envelope may be readable
    // while its content isn't.
    static desktop::GameReply syncReply(int type, const std::string& data) {
        return {.body = ResponseSyncData().set_type(type).set_data(data).write()};
    }

    // Gives back the flag of the update event, or false when none came. It waits for the HTTP
    // reply because an unreadable sync may bring no update to wait for.
    bool sync(const desktop::GameReply& reply) {
        server.on("/player/sync_data", reply);
        bool answered = false, updated = false;
        auto& responses = HttpClient::getSingleton().httpResponseEvent;
        const int response = responses + [&](int, const std::string&) { answered = true; };
        const int update = manager.onPlayerDataUpdated + [&](bool full) { updated = full; };
        manager.syncData();
        EXPECT_TRUE(run_until([&] { return answered; }));
        responses.removeEventListener(response);
        manager.onPlayerDataUpdated.removeEventListener(update);
        return updated;
    }

    desktop::GameServer server;
    Client& client = Client::getSingleton();
    Player& player = client.player;
    PlayerManager& manager = *client.getPlayerManager();
};

} // namespace

TEST_F(PlayerManagerTest, a_full_sync_replaces_the_pets) {
    EXPECT_TRUE(sync(syncReply(1, R"({"character_level":12,"character_xp":34,
        "pets":[{"npc_id":9007199254740993,"type_id":1,"level":2,"xp":3}],"tasks":[]})")));
    EXPECT_EQ(player.getCharacter().npc->getLevel(), 12);
    std::shared_ptr<Npc> pet;
    EXPECT_FALSE(player.getPets().find(pet, 1));
    // This id is 2^53 + 1, which a double can't hold: read as one, it would become ...992 and the
    // pet wouldn't be found.
    ASSERT_TRUE(player.getPets().find(pet, 9007199254740993));
    EXPECT_EQ(pet->getLevel(), 2);
}

TEST_F(PlayerManagerTest, the_game_has_caught_up_once_the_news_of_an_applied_sync_are_told) {
    std::vector<std::string> log;
    Subscriptions subscriptions;
    subscriptions.listen(manager.onPlayerDataUpdated, [&](bool) { log.push_back("pets"); });
    subscriptions.listen(HttpClient::getSingleton().notificationEvent,
        [&](const std::string& key, const std::string&) { log.push_back(key); });
    subscriptions.listen(manager.onCaughtUp, [&] { log.push_back("all"); });

    desktop::GameReply reply = syncReply(1, R"({"pets":[]})");
    reply.notifications = {{"prices", "{}"}};
    sync(reply);
    EXPECT_THAT(log, testing::ElementsAre("pets", "prices", "all"));

    log.clear();
    // The notification is kept in the reply and is still told, but a sync that couldn't be applied
    // brings neither the update nor onCaughtUp.
    reply.body = syncReply(1, "rubbish").body;
    sync(reply);
    EXPECT_THAT(log, testing::ElementsAre("prices"));
}

TEST_F(PlayerManagerTest, a_reply_that_says_nothing_about_pets_leaves_them) {
    // In turn: no word of pets, a list in a sync of type 0, unreadable data in a good message, and
    // an unreadable message. An empty list clears the pets only in a sync of type 1.
    for (const auto& reply :
        {syncReply(1, R"({"character_level":2,"character_xp":0})"), syncReply(0, R"({"pets":[]})"),
            syncReply(1, "rubbish"), desktop::GameReply{.body = "rubbish"}}) {
        sync(reply);
        EXPECT_EQ(player.getPets().size(), 1);
    }
}

TEST_F(PlayerManagerTest, after_a_lost_reply_the_server_is_asked_ever_less_often_until_it_answers) {
    HttpClient& http = HttpClient::getSingleton();
    PlayerManager manager;
    manager.init();
    int sent = 0, answered = 0;
    Subscriptions subscriptions;
    subscriptions.listen(http.requestSentEvent, [&](bool, bool) { ++sent; });
    subscriptions.listen(http.httpResponseEvent, [&](int, const std::string&) { ++answered; });
    // Counts the requests sent while the seconds pass. After each second everything sent must have
    // been answered, so a reply event fired by hand needs its own ++sent, or the two counts would
    // stay apart and the wait would fail.
    const auto syncsWithin = [&](int seconds) {
        const int before = sent;
        for (; seconds > 0; --seconds) {
            Application::getSingleton().tick();
            play(1);
            Application::getSingleton().tick();
            EXPECT_TRUE(run_until([&] { return answered == sent; }));
        }
        return sent - before;
    };

    http.replyLostEvent(false);
    EXPECT_EQ(syncsWithin(5), 0); // nobody has logged in

    http.setLoginToken("token");
    server.on("/player/sync_data", desktop::GameReply{.transport = {.status = 500}});
    // Two losses in a row ask for one sync between them, not one each.
    http.replyLostEvent(false);
    http.replyLostEvent(false);
    EXPECT_EQ(syncsWithin(2), 1);
    // The pauses add up to 30 seconds; the next one, of 32, ends after this minute is over.
    EXPECT_EQ(syncsWithin(60), 4); // after pauses of 2, 4, 8 and 16 seconds

    // It needn't wait for its turn once another request has come through.
    server.on("/player/sync_data", syncReply(1, R"({"pets":[]})"));
    http.httpResponseEvent(200, "");
    ++sent; // the one that this stands for
    // The sync left within the event above, before syncsWithin took its starting count, hence 0.
    // The emptied pets show that it was sent and applied.
    EXPECT_EQ(syncsWithin(200), 0);
    EXPECT_EQ(player.getPets().size(), 0);

    // A server in trouble may fail in a whole reply, which is no sign that it is back.
    server.on("/player/sync_data", desktop::GameReply{.errorCode = 1});
    http.replyLostEvent(false);
    EXPECT_EQ(syncsWithin(2), 1);
    http.httpResponseEvent(200, "");
    ++sent;
    // The event's sync came at once and took the place of the one due after 2 seconds. It failed
    // too, so the pauses go on from 4; 4 + 8 + 16 = 28, and 32 more would pass the 50.
    EXPECT_EQ(syncsWithin(50), 3); // after pauses of 4, 8 and 16 seconds
    server.on("/player/sync_data", syncReply(1, R"({"pets":[]})"));
    // The pending pause runs out within this time, the sync succeeds, and nothing more follows.
    EXPECT_EQ(syncsWithin(200), 1);

    // A request that is lost time and again must not bring a sync each second.
    for (int losses = 0; losses < 2; ++losses) {
        http.replyLostEvent(false);
        EXPECT_EQ(syncsWithin(4), 1);
    }
    http.replyLostEvent(false);
    // The third loss waits 4 seconds although the syncs before it succeeded: none within 3, one
    // within the next 3.
    EXPECT_EQ(syncsWithin(3), 0);
    EXPECT_EQ(syncsWithin(3), 1);

    // Nor may two that fail after each sync, in whole replies, bring the next one at once.
    server.on("/list", desktop::GameReply{.errorCode = 1});
    // A long quiet time, after which the pauses begin again at 1.
    syncsWithin(100);
    int syncs = 0;
    subscriptions.listen(manager.onCaughtUp, [&] {
        // Each applied sync sends two requests that fail in turn. The limit of 20 keeps a manager
        // that answers them without a pause from going round endlessly.
        for (int lists = 0; lists < 2 && syncs < 20; ++lists)
            repeat_quietly([&http] { http.post("/list", "{}"); });
        ++syncs;
    });
    http.replyLostEvent(false);
    syncsWithin(10);
    // 1 + 2 + 4 = 7 seconds; the next pause, of 8, would end at 15, beyond the 10 played.
    EXPECT_EQ(syncs, 3); // after pauses of 1, 2 and 4 seconds
    // The token stays in the singleton, and with it later tests would count as logged in.
    http.setLoginToken("");
}

TEST_F(PlayerManagerTest, the_detail_keeps_what_the_reply_leaves_out) {
    player.setConquerorFight(77);
    server.on("/player/my_detail",
        desktop::GameReply{.body = R"({"female_subor":1,"male_subor":2,"power":3,"power_credit":4,
        "conqueror_id":5,"title_id":6})"});
    bool updated = false;
    // The detail is announced with false, as it isn't a full sync; an update with true wouldn't
    // end the wait.
    const int update = manager.onPlayerDataUpdated + [&](bool full) { updated = !full; };
    manager.requestMyDetail(false);
    EXPECT_TRUE(run_until([&] { return updated; }));
    manager.onPlayerDataUpdated.removeEventListener(update);

    CharacterInfo info;
    manager.getCharacterInfo(info);
    EXPECT_FALSE(info.isOther);
    // The reply doesn't mention this value, so the 77 set before must survive.
    EXPECT_EQ(info.conquerorFight, 77);
    EXPECT_EQ(info.maleSubordinateNum, 2);
    EXPECT_EQ(info.powerCredit, 4);
    EXPECT_EQ(info.titleId, 6);
}

TEST_F(PlayerManagerTest, news_are_fetched_at_the_interval_once_it_is_started) {
    server.on("/player/sync_data", desktop::GameReply{});
    TickRequestServer ticker;
    ticker.setSyncInterval(4);
    ticker.setSyncInterval(2.5f); // too short
    // Time before startTick doesn't count: the first request comes 4 seconds after the start,
    // between 3.9 and 4.1. The refused 2.5 has left the interval at 4.
    play(10);
    ticker.startTick();
    play(3.9f);
    EXPECT_TRUE(server.calls().empty());
    play(0.2f);
    EXPECT_TRUE(run_until([&] { return !server.calls().empty(); }));
    EXPECT_EQ(server.calls()[0].body, R"({"type":0})");
}
