/*
 * Map, positioning and the publisher's account are asked for something, and their answers are
 * collected in a log as callbacks bring them in later frames. step() is enough for the account,
 * while tiles and locations are awaited with run_until(). The map and the account are singletons,
 * so what a test hooks into them would outlast it.
 */
#include "Engine/Textures/Image.h"
#include "Foundation/Device/Device.h"
#include "Support/JavaTest.h"
#include "Support/MainLoop.h"
#include "platform/Map/AMapAPI.h"
#include "platform/Map/Gps.h"
#include "platform/Publisher/Vensolix.h"

#include <string>

using namespace qelvo;

namespace {

struct ServicesTest : JavaTest {
    std::string log;
};

} // namespace

TEST_F(ServicesTest, map_conversions_agree_with_each_other) {
    AMapAPI& map = AMapAPI::getSingleton();
    const LocationCoordinate place{31.2304, 121.4737};
    const TileGID tile = map.getTiledGIDWithLocation(place, 9);
    const auto point = map.locationToScreenPoint(place, 9);
    EXPECT_EQ(tile, (TileGID{428, 209, 9}));
    // At zoom 9 the world is 512 tiles of 256 pixels wide. Screen y grows upwards but tile rows
    // count from the top, so y is turned round before the division.
    EXPECT_EQ(static_cast<int>(point.x) / 256, tile.x);
    EXPECT_EQ((512 * 256 - 1 - static_cast<int>(point.y)) / 256, tile.y);
    const LocationCoordinate back = map.screenPointToLocation(point, 9);
    // A pixel is about 0.0027 degrees of longitude here, so 0.01 forgives the loss of a few
    // pixels.
    EXPECT_NEAR(back.latitude, place.latitude, 0.01);
    EXPECT_NEAR(back.longitude, place.longitude, 0.01);
}

TEST_F(ServicesTest, tiles_and_locations_arrive_in_a_later_frame) {
    AMapAPI& map = AMapAPI::getSingleton();
    map.tileReceiver = [&](const void* bytes, int size, const TileGID& tile, int) {
        const auto image =
            engine::decode_image({static_cast<const uint8_t*>(bytes), static_cast<size_t>(size)});
        ASSERT_TRUE(image);
        log += "tile " + std::to_string(tile.x) + " of " + std::to_string(image->width) + " ";
    };
    Gps* gps = Device::getCurrentDevice()->getGps();
    ASSERT_TRUE(gps);
    gps->onLocationUpdated += [&](Gps&, const LocationCoordinate& place) {
        log += "at " + std::to_string(place.latitudeInMillionths());
        return true;
    };
    map.getTileData({428, 209, 9});
    EXPECT_TRUE(gps->openGps());
    EXPECT_EQ(log, "");
    // The tile's entry has 16 characters and the location's 11: more than 20 takes a second entry,
    // and the two may come in either order.
    EXPECT_TRUE(run_until([&] { return log.size() > 20; }));
    EXPECT_NE(log.find("tile 428 of 256"), std::string::npos) << log;
    EXPECT_NE(log.find("at 31230400"), std::string::npos) << log;
    // The receiver writes to this test's log, so the map must not keep it.
    map.tileReceiver = nullptr;
    EXPECT_TRUE(gps->closeGps());
}

TEST_F(ServicesTest, the_local_account_logs_in_is_bound_pays_and_logs_out) {
    Vensolix& platform = Vensolix::getSingleton();
    platform.quickLogin([&](const std::string& id, const std::string& token, const std::string&) {
        // An empty token would leave a "!" in the log.
        log += "login " + id + (token.empty() ? "!" : "") + " ";
    });
    step();
    EXPECT_EQ(platform.loginType(), 1);
    platform.bindAccount([&] { log += "bound "; });
    platform.chargeCallBack([&] { log += "never "; });
    // A new charge callback replaces the one before, so "never" must not appear.
    platform.chargeCallBack([&] { log += "charged "; });
    step();
    // Button 1 cancels and adds nothing to the log; only button 0 leads to "charged".
    for (const int button : {1, 0}) { // cancelled, then taken
        platform.charge("1", "Diamonds", 1, 6);
        EXPECT_TRUE(answer(button));
        step();
    }
    platform.logout([&] { log += "out"; });
    step();
    EXPECT_EQ(platform.loginType(), 2);
    EXPECT_EQ(log, "login desktop bound charged out");
    EXPECT_EQ(platform.getChargeType(), "desktop");
}
