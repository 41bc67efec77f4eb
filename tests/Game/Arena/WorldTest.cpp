// The stand-in world's rules, further than the tours get.
#include "ArenaGame.h"
#include "Core/Npc/Npc.h"
#include "Core/Protocols/Messages/Arena/Arena.h"
#include "Core/Protocols/Messages/Arena/LegionWar.h"
#include "Core/Protocols/Messages/Arena/WorldBoss.h"
#include "Core/Protocols/Messages/Carnival/Awards.h"
#include "Core/Protocols/Post.h"
#include "Foundation/Subscriptions.h"
#include "Logic/Managers/Arena/Boss/WorldBossManager.h"
#include "Logic/Managers/Arena/LegionWarManager.h"
#include "desktop/Server/World/Arena/Arena.h"

#include <set>

using namespace qelvo;
namespace server = qelvo::desktop;

namespace {

// Puts requests straight to the server, past the windows and the managers' own checks, so the
// codes that come back are the server's rules.
struct ArenaWorld : ArenaGame {
    // Replaces the members through the reference, so the team keeps its size and order while each
    // place gets a new pet of level 100.
    void makeMighty() {
        for (long long& member : account().team)
            member = account().addPet(1003, 100).id;
    }
    ResponseWorldBossFight fightBoss(int id) {
        RequestWorldBossFight request;
        request.set_data_version(client().worldBossManager.getWorldBossSeting().get_data_version())
            .set_id(id);
        // Positions go out doubled, as the client sends them: 0, 2, 4 and so on.
        for (int pos = 0; const long long petId : account().team)
            request.add_pet_list(RequestPetInfo()
                                     .set_player_id(account().id)
                                     .set_pet_id(petId)
                                     .set_source(1)
                                     .set_pos(2 * pos++));
        return ask_server<ResponseWorldBossFight>(game, "/abyss_invasion/request_challenge", request);
    }
    int challengeTeam(int arenaId, int seat) {
        const auto request = RequestArenaChallenge().set_arena_id(arenaId).set_node_id(seat);
        return ask_server<ResponseArenaChallenge>(game, "/arena/arena_challenge", request).get_ret();
    }
};

} // namespace

TEST_F(ArenaWorld, a_mighty_team_beats_boss_after_boss_as_long_as_fights_are_left) {
    makeMighty();
    EXPECT_EQ(fightBoss(2).get_ret(), 9); // not met yet

    // Each win opens the next boss. Ids 1 to 5 use up the day's fights, so the sixth is refused
    // with 3 until the day has changed.
    for (int id = 1; id <= 6; ++id) {
        if (id == 6) {
            EXPECT_EQ(fightBoss(id).get_ret(), 3);
            ASSERT_TRUE(play("tomorrow"));
        }
        const ResponseWorldBossFight reply = fightBoss(id);
        ASSERT_EQ(reply.get_ret(), 0) << id;
        EXPECT_TRUE(reply.get_reward().___exist("require_reward")) << id;
    }
}

TEST_F(ArenaWorld, the_top_of_a_ladder_is_reached_layer_by_layer_and_each_try_costs_a_challenge) {
    constexpr int noChallenges = 2, outOfRange = 3, layerLocked = 4, ownSeat = 6;
    // Seat 15 of ladder 2 is closed to the ordinary team and opens to the mighty one, which in
    // turn is shut out of ladder 0.
    EXPECT_EQ(challengeTeam(2, 15), outOfRange);
    makeMighty();
    EXPECT_EQ(challengeTeam(0, 15), outOfRange);
    EXPECT_EQ(challengeTeam(2, 6), layerLocked);

    // Seat 6 was locked above; it opens once 15, 12 and 9 have been won. With seat 3 that makes
    // five wins, and the next try finds no challenge left.
    for (const int seat : {15, 12, 9, 6})
        EXPECT_EQ(challengeTeam(2, seat), 0) << seat;
    EXPECT_EQ(challengeTeam(2, 6), ownSeat);
    EXPECT_EQ(challengeTeam(2, 3), 0);
    EXPECT_EQ(challengeTeam(2, 2), noChallenges);
}

TEST_F(ArenaWorld, the_prizes_of_a_day_lie_in_the_inbox_on_the_next) {
    std::set<int> reasons;
    Subscriptions listening;
    // Listens before anything is earned, so no inbox news is missed. The set keeps a reason once,
    // however often the inbox is sent.
    listening.listen(HttpClient::getSingleton().notificationEvent,
        [&reasons](const std::string& key, const std::string& json) {
            if (ResponseAwardList inbox; key == "award_list" && inbox.parse(json))
                for (const ResponseAwardListItem& item : inbox.get_awards())
                    reasons.insert(item.get_award_type());
        });

    makeMighty();
    fightBoss(1);
    challengeTeam(2, 15);
    client().legionWarManager.requestLegionWarGeneralInfo();
    settle();
    for (int duel = 0; duel < 2; ++duel)
        ask_server<ResponseLegionWarFight>(game, "/legion_war/request_legion_fight", RequestLegionWarFight());
    EXPECT_TRUE(reasons.contains(server::forArenaLayer));
    // The layer's prize comes at once, but the seat's must wait for the next day; without this
    // check an early payment would go unnoticed.
    EXPECT_FALSE(reasons.contains(server::forArenaSeat));

    ASSERT_TRUE(play("tomorrow"));
    client().worldBossManager.requestRankInfo();
    settle();
    for (const int reason :
        {server::forArenaSeat, server::forBossRank, server::forWarWon, server::forWarRank})
        EXPECT_TRUE(reasons.contains(reason)) << reason;
}
