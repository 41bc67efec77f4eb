/*
 * Map tiles are fetched through the Java side, which reads the system property tovik.tiles: a
 * pattern there names a tile server, while an empty one gives made-up tiles. The tests point it at
 * a small local server and compare the bytes that reach the map's receiver. If the server's answer
 * is of no use, the made-up tile must arrive instead, byte for byte.
 */
#include "Engine/Host/Jni.h"
#include "Engine/Textures/Image.h"
#include "Support/Files/TempDir.h"
#include "Support/JavaTest.h"
#include "Support/MainLoop.h"
#include "desktop/Server/HttpServer.h"
#include "platform/Map/AMapAPI.h"

using namespace qelvo;
using qelvo::desktop::HttpAnswer;
using qelvo::desktop::HttpCall;
using qelvo::desktop::HttpServer;

namespace {

struct TilesTest : JavaTest {
    // The property belongs to the Java machine and would otherwise send the next test to a server
    // that is gone.
    ~TilesTest() override { fetchFrom(""); }

    static void fetchFrom(const std::string& address) {
        engine::jni::static_method(
            "java/lang/System", "setProperty", "(Ljava/lang/String;Ljava/lang/String;)Ljava/lang/String;")
            .call<std::string>("tovik.tiles", address);
    }

    static std::string bytesOf(const TileGID& tile) {
        std::string bytes;
        AMapAPI& map = AMapAPI::getSingleton();
        // The receiver doesn't look at which tile came, so only one may be under way at a time. It
        // writes to a local variable and is taken off before that goes.
        map.tileReceiver = [&](const void* data, int size, const TileGID&, int) {
            bytes.assign(static_cast<const char*>(data), static_cast<size_t>(size));
        };
        map.getTileData(tile);
        EXPECT_TRUE(run_until([&] { return !bytes.empty(); }));
        map.tileReceiver = nullptr;
        return bytes;
    }

    static engine::Image pictureOf(const TileGID& tile) {
        const std::string bytes = bytesOf(tile);
        return engine::decode_image({reinterpret_cast<const uint8_t*>(bytes.data()), bytes.size()}).value();
    }
};

std::string grey_png(int side) {
    const TempDir dir;
    engine::write_png(
        {side, side, std::vector<uint8_t>(static_cast<size_t>(side * side * 4), 200)}, dir.path("a.png"));
    return dir.read("a.png");
}

/// How much two columns of pixels differ.
int difference(const engine::Image& one, size_t oneColumn, const engine::Image& other, size_t otherColumn) {
    // Both pictures must be 256 pixels square, as the index is worked out from that width without
    // a check.
    int sum = 0;
    for (size_t y = 0; y < 256; ++y)
        for (size_t channel = 0; channel < 3; ++channel)
            sum += std::abs(one.rgba[(y * 256 + oneColumn) * 4 + channel] -
                            other.rgba[(y * 256 + otherColumn) * 4 + channel]);
    return sum;
}

} // namespace

TEST_F(TilesTest, made_up_tiles_fit_together_at_every_zoom) {
    // These are the same place at three zooms: 428 / 16 is 26 and 109763 / 256 is 428.
    for (const TileGID tile : {TileGID{26, 13, 5}, TileGID{428, 209, 9}, TileGID{109'763, 53'557, 17}}) {
        const engine::Image left = pictureOf(tile), right = pictureOf({tile.x + 1, tile.y, tile.z});
        // The edges that meet must differ by less than half as much as the left tile's edge and a
        // column inside its neighbour.
        EXPECT_LT(difference(left, 255, right, 0) * 2, difference(left, 255, right, 100)) << tile.z;
    }
}

TEST_F(TilesTest, a_tile_server_is_asked_by_zoom_column_and_row) {
    const std::string png = grey_png(256);
    // Declared before the server, whose handler writes to it, so that it outlives it.
    HttpCall asked;
    const HttpServer server([&](const HttpCall& call) {
        asked = call;
        return HttpAnswer{.body = png};
    });
    fetchFrom(server.address() + "/{z}/{x}/{y}.png");

    EXPECT_EQ(bytesOf({428, 209, 9}), png);
    EXPECT_EQ(asked.target, "/9/428/209.png");
    EXPECT_NE(asked.header.find("Tovik"), std::string::npos);
}

TEST_F(TilesTest, whatever_fails_the_made_up_tile_comes) {
    // Taken while the property is still empty, as the measure for all that follows.
    const std::string madeUp = bytesOf({428, 209, 9}), png = grey_png(256);
    // In turn: an error status in spite of a good picture, a page instead of a picture, a picture
    // of the wrong size, a good picture with far too much behind it, and an answer that breaks
    // off.
    const HttpAnswer failures[] = {
        {.status = 404, .body = png},
        {.body = "<html>Please log in</html>"},
        {.body = grey_png(512)},
        {.body = png + std::string(2'000'000, ' ')},
        {.body = png, .cutAfter = 50},
    };
    for (const HttpAnswer& failure : failures) {
        const HttpServer server([&](const HttpCall&) { return failure; });
        fetchFrom(server.address() + "/{z}/{x}/{y}.png");
        // Compared inside EXPECT_TRUE, so that a failure prints the number of the case and not the
        // bytes.
        EXPECT_TRUE(bytesOf({428, 209, 9}) == madeUp) << &failure - failures;
    }

    // No server is involved here: the pattern itself is no address.
    fetchFrom("no address {z}");
    EXPECT_TRUE(bytesOf({428, 209, 9}) == madeUp);
}
