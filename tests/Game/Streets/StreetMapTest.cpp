/*
 * Checks the street map with its neighbours and the shaking game, by gestures, GPS places and
 * canned server replies. Tests enter the map through go_to_streets or
 * switchToWorldSceneWithLocation, then compare the searches that were sent, the NearbyPlayerGroup
 * nodes in the scene and the state of WorldMapManager. The controller exists only with the world
 * scene, so map() may be used only once that scene runs.
 */
#include "Engine/Director/Director.h"
#include "Logic/Map/WorldMapManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Scenes/WorldScene.h"
#include "Logic/World/NearbyPlayerGroup.h"
#include "Logic/World/WorldMapController.h"
#include "StreetsGame.h"
#include "desktop/Driver/Target.h"
#include "platform/Map/AMapAPI.h"

using namespace qelvo;

namespace {

// The cast to a reference throws std::bad_cast when another scene is running, so a test that comes
// too early fails loudly.
WorldMapController& map() {
    return *dynamic_cast<WorldScene&>(*engine::Director::instance().getRunningScene())
                .getWorldMapController();
}

// Needs at least one search to have been sent, since back() of an empty list is undefined.
RequestNearbyPlayers last_search(Game& game) {
    RequestNearbyPlayers request;
    request.parse(requests_to(game, "/world/nearby_players").back());
    return request;
}

} // namespace

TEST(StreetMap, pinches_stop_at_the_closest_and_the_farthest_zoom_and_keep_the_middle) {
    Game game;
    ASSERT_TRUE(go_to_streets(game));
    const WorldMapManager& manager = client().worldMapManager;
    const LocationCoordinate before = manager.getScreenCenterLocation();
    // More pinches than the zoom range needs, here and below, so that it is the limit which stops
    // them and not the end of the script.
    ASSERT_TRUE(game.play("repeat 12: pinch 3"));
    EXPECT_EQ(manager.getZoomLevel(), 17);
    EXPECT_NEAR(manager.getScreenCenterLocation().latitude, before.latitude, 0.1);
    EXPECT_NEAR(manager.getScreenCenterLocation().longitude, before.longitude, 0.1);
    ASSERT_TRUE(game.play("repeat 14: pinch 0.3"));
    EXPECT_EQ(manager.getZoomLevel(), 5);
}

TEST(StreetMap, searches_again_only_after_a_long_way_and_counts_batches_from_zoom_6) {
    Game game;
    ASSERT_TRUE(go_to_streets(game));
    const auto searches = [&] { return requests_to(game, "/world/nearby_players").size(); };
    const size_t before = searches();
    // A drag of 100 is too short for a new search. After the second one, 300 in all, exactly one
    // more goes out.
    ASSERT_TRUE(game.play("drag 800 500 by -100 0; wait 1.5"));
    EXPECT_EQ(searches(), before);
    ASSERT_TRUE(game.play("drag 800 500 by -200 0; wait 1.5"));
    EXPECT_EQ(searches(), before + 1);

    // From zoom 6 on, asking for the next batch raises the counter from 0 to 1. At zoom 5 it stays
    // 0.
    for (const auto& [zoom, next] : {std::pair(6, 1), std::pair(5, 0)}) {
        nearby().requestNearbyPlayers({31, 121}, zoom, false);
        ASSERT_TRUE(game.play("wait 0.5; tap onClickBtnNextBatch; wait 0.5"));
        EXPECT_EQ(last_search(game).get_next_times(), next);
    }
}

TEST(StreetMap, a_player_who_is_named_twice_leaves_no_ghost) {
    Game game;
    ASSERT_TRUE(go_to_streets(game));
    // Coordinates are in millionths of a degree. Player 5 comes twice, half a degree of longitude
    // apart, so a second group would stand clearly elsewhere.
    answer_with(game, "/world/nearby_players",
        R"({"players":[{"player_id":5,"latitude":31230400,"longitude":121473700},
        {"player_id":5,"latitude":31230400,"longitude":121973700}]})");
    ASSERT_TRUE(game.play("tap onClickBtnNextBatch; wait 0.5"));
    EXPECT_EQ(::desktop::find_all("NearbyPlayerGroup").size(), 1u);
}

TEST(StreetMap, neighbours_keep_off_the_castles_also_after_a_fight) {
    Game game;
    client().worldMapManager.switchToWorldSceneWithLocation(qelvo::desktop::home, 7);
    ASSERT_TRUE(game.play("scene world; wait 2"));
    const auto places = [] {
        std::vector<engine::Point> points;
        for (const engine::Node* group : ::desktop::find_all("NearbyPlayerGroup"))
            points.push_back(group->getPosition());
        return points;
    };
    const std::vector<engine::Point> before = places();

    // Leaving and entering the view is what a fight does to the map. The neighbours must come back
    // to the very same points, in the same order.
    map().viewWillDisappear();
    map().viewWillAppear();
    EXPECT_EQ(places(), before);
}

TEST(StreetMap, the_first_search_waits_until_a_located_player_has_been_left) {
    Game game;
    // Asked for before the map is open, so the map starts with this one player instead of its
    // usual search.
    nearby().requestSearchNearByPlayer(qelvo::desktop::made_up_player(Trait::strong).name);
    ASSERT_TRUE(game.play("scene world; wait 2"));
    EXPECT_EQ(requests_to(game, "/world/report_location").size(), 1u);
    EXPECT_EQ(::desktop::find_all("NearbyPlayerGroup").size(), 1u);

    // Once the castle has been visited, the next way into the streets brings the ordinary search,
    // with more than one group.
    ASSERT_TRUE(game.play("tap onClickBtnCastle; scene basecamp"));
    ASSERT_TRUE(go_to_streets(game));
    EXPECT_GT(::desktop::find_all("NearbyPlayerGroup").size(), 1u);
}

TEST(StreetMap, the_first_search_is_around_the_phone) {
    Game game;
    ASSERT_TRUE(game.play("gps 39.9 116.4; tap btnWorld; scene world; wait 2"));
    // The request carries millionths: 39.9 degrees travel as 39900000.
    EXPECT_NEAR(last_search(game).get_latitude() / 1e6, 39.9, 0.1);
}

TEST(StreetMap, a_player_located_from_the_streets_stays_alone_until_others_are_searched_for) {
    Game game;
    ASSERT_TRUE(go_to_streets(game) && game.play("open friend; until friend"));
    nearby().requestSearchNearByPlayer(qelvo::desktop::made_up_player(Trait::strong).name);
    // The pinch changes the view but must not bring the others back. Only the next batch does
    // that, and it also ends the focus on the located player.
    ASSERT_TRUE(game.play("gone friend; pinch 0.8; wait 1"));
    EXPECT_EQ(::desktop::find_all("NearbyPlayerGroup").size(), 1u);

    ASSERT_TRUE(game.play("tap onClickBtnNextBatch; wait 1; drag 800 500 by -500 0; wait 1"));
    EXPECT_GT(::desktop::find_all("NearbyPlayerGroup").size(), 1u);
    EXPECT_FALSE(client().worldMapManager.isFocused());
}

TEST(StreetMap, an_object_that_is_freed_while_pinned_is_forgotten) {
    Game game;
    ASSERT_TRUE(go_to_streets(game));
    struct Pin : MapObjBase {
        // Counts each question in an int outside the object, so the test can still read the count
        // after the pin is freed.
        engine::Node* getObjNode() override { return ++*asked, node.get(); }
        engine::Ref<engine::Node> node = engine::create<engine::Node>();
        int* asked = nullptr;
    };
    int asked = 0;
    auto pin = std::make_unique<Pin>();
    pin->asked = &asked;
    map().pinToObjLayer(pin.get());
    pin = nullptr;

    // Pinning may itself have asked for the node, so the count starts anew. From here on a
    // question could only come through a pointer to the freed pin.
    asked = 0;
    map().resetMapCenter({30, 120}, 8);
    EXPECT_EQ(asked, 0);
}

TEST(StreetMap, bytes_that_are_no_picture_are_no_tile) {
    Game game;
    ASSERT_TRUE(go_to_streets(game));
    WorldMapManager& manager = client().worldMapManager;
    // Empties the cache first, so that a count of 0 can only mean that the rubbish was not kept.
    manager.clearTileTextureCache();
    AMapAPI::getSingleton().tileReceiver(
        "rubbish", 7, manager.getTiledGIDWithLocation(qelvo::desktop::home), 0);
    EXPECT_EQ(manager.getCachedTileCount(), 0u);
}

TEST(Shaking, is_reported_once_and_a_failure_does_not_block_the_next_one) {
    Game game;
    answer_with(game, "/papa/upload_position", "rubbish");
    // Both replies are unreadable. Were the first shake still regarded as under way, the second
    // would send nothing and the count would stay at 1.
    ASSERT_TRUE(
        game.play("allow \"failed\"; open papa_main; wait 1; shake; wait 1; no lblMate; shake; wait 1"));
    EXPECT_EQ(requests_to(game, "/papa/upload_position").size(), 2u);
}

TEST(Shaking, leaves_the_streets_their_gps) {
    Game game;
    ASSERT_TRUE(go_to_streets(game));
    // The shaking window uses the position as well. Closing it must not switch GPS off for the map
    // beneath, or the move to 39.9 would never reach the player.
    ASSERT_TRUE(game.play("open papa_main; wait 1; close papa_main; gps 39.9 116.4"));
    EXPECT_TRUE(game.playUntil([] { return client().player.getLocation().latitude > 39; }));
}

TEST(Shaking, a_prize_that_the_table_lacks_is_a_blank) {
    Game game;
    // No such reward is in the table, so the game has to show the message for no prize.
    answer_with(game, "/papa/request_papa_result", R"({"ret":0,"reward_id":2000000000})");
    EXPECT_TRUE(
        game.play("open papa_main; wait 1; shake; tap btnLottery; until lblMsg; expect lblMsg has 没有中奖"));
}
