/*
 * Drives a UITiledView on a stage with simulated fingers and a clock that moves by steps, and
 * checks which tiles it asks for, which textures it keeps and how far drags, flings and pinches
 * move it. The fixture is the view's data source: it writes down the tiles asked for, and tests
 * deliver textures with updateTileTexture. The viewport position is the map point in the middle of
 * the screen, so a finger going right makes moved negative.
 */
#include "Engine/Base/Clock.h"
#include "Engine/Director/Director.h"
#include "Engine/Input/TouchDispatcher.h"
#include "Engine/Nodes/SceneNode.h"
#include "Logic/Map/UITiledContentView.h"
#include "Logic/Map/UITiledView.h"
#include "Support/Stage/StageTest.h"

using namespace qelvo;
using engine::Point;

namespace {

constexpr Point middle{568, 320};
constexpr float closestMap = 256.f * (1 << 17);

/// A grid of 5 by 7 on the closest street map, whose tiles come only when the test says so.
struct TiledViewTest : engine::StageTest, UITiledViewDataSource {
    TiledViewTest() {
        view->setContentSize({1136, 640});
        view->initWithDataSource(this);
        view->setEntireMapSize({closestMap, closestMap});
        view->setZLevel(17);
        view->setFlingEndListener([this] { ++rests; });
        scene->addChild(view);
        // Being the data source, the fixture gets its first 35 requests, 5 rows of 7, during this
        // set-up.
        view->setViewPortPosition(start.x, start.y, false);
    }
    // The stage lasts longer, and at its end lifts the fingers that are still down.
    ~TiledViewTest() override { view->removeFromParent(true); }

    void getTextureWithGID(const TileGID& gid) override { asked.push_back(gid); }
    engine::Texture* getDefaultTexture() override { return nullptr; }
    engine::Size getTileSize() override { return {256, 256}; }
    int getVisibleTileRow() override { return 5; }
    int getVisibleTileColumn() override { return 7; }

    MapPoint moved() const { return view->getViewPortPosition() - start; }

    /// The map point that the sprites really show there.
    MapPoint shownAt(Point screen) const {
        for (engine::Node* node : view->getChildren().front()->getChildren()) {
            const Point inside = node->convertToNodeSpace(screen);
            const TileGID gid = static_cast<UITile*>(node)->getGID();
            // Tile rows count from the top while map points count from the bottom, so row 0 begins
            // at closestMap - 256. The sums are done in double, as a float near 30,000,000 has
            // steps of 2.
            if (engine::Rect{0, 0, 256, 256}.contains(inside))
                return MapPoint(gid.x * 256.0, closestMap - (gid.y + 1) * 256.0) + inside;
        }
        return {};
    }

    const MapPoint start{30'000'000, 20'000'000};
    UITiledView* view = engine::create<UITiledView>();
    std::vector<TileGID> asked;
    int rests = 0;
};

} // namespace

TEST_F(TiledViewTest, asks_from_the_middle_outwards_and_later_only_for_what_is_new) {
    const auto [x, y, z] = view->getCenterGID();
    ASSERT_EQ(asked.size(), 35u);
    EXPECT_EQ(std::vector(asked.begin(), asked.begin() + 5),
        (std::vector<TileGID>{{x, y, z}, {x, y + 1, z}, {x, y - 1, z}, {x + 1, y, z}, {x - 1, y, z}}));

    asked.clear();
    // One tile to the right brings in one new column of 5. The middle is now x + 1, and the grid
    // reaches 3 columns beyond it.
    view->setViewPortPosition(start.x + 256, start.y, false);
    EXPECT_EQ(asked.size(), 5u);
    for (const TileGID& gid : asked)
        EXPECT_EQ(gid.x, x + 4);
    EXPECT_EQ(shownAt(middle), view->getViewPortPosition());
}

TEST_F(TiledViewTest, fills_its_grid_in_the_corner_of_a_map_without_zoom_levels) {
    view->setZLevel(-1);
    view->clearTiledTextures();
    asked.clear();
    // This is the top left corner, where part of the grid lies outside the map, and yet the full
    // 35 are asked for.
    view->setViewPortPosition(0, closestMap, false);
    EXPECT_EQ(asked.size(), 35u);
}

TEST_F(TiledViewTest, drops_textures_of_other_zoom_levels_and_of_tiles_that_have_left) {
    const auto texture = engine::Ref<engine::Texture>::adopt(new engine::Texture(256, 256));
    const auto [x, y, z] = view->getCenterGID();
    view->updateTileTexture({x, y, z - 1}, texture.get());
    // Column x + 4 is just outside the grid, while x - 3 and y + 2 below are its last column and
    // row. A count of 1 is the test's own reference.
    view->updateTileTexture({x + 4, y, z}, texture.get());
    EXPECT_EQ(texture->count(), 1u);
    view->updateTileTexture({x - 3, y + 2, z}, texture.get());
    EXPECT_GT(texture->count(), 1u);
}

TEST_F(TiledViewTest, old_pictures_bridge_a_change_of_zoom_but_not_a_move) {
    const auto texture = engine::Ref<engine::Texture>::adopt(new engine::Texture(256, 256));
    const auto showing = [&] {
        const auto& tiles = view->getChildren().front()->getChildren();
        return std::count_if(tiles.begin(), tiles.end(),
            [&](engine::Node* tile) { return static_cast<UITile*>(tile)->getTexture() == texture.get(); });
    };
    // The exchange empties the list, so that the count below holds the requests of the new zoom
    // level alone.
    for (const TileGID& gid : std::exchange(asked, {}))
        view->updateTileTexture(gid, texture.get());

    view->setZLevel(16);
    // One level down the map is half as large, so half the coordinates show the same place. The
    // old textures stay until new ones come.
    view->setViewPortPosition(start.x / 2, start.y / 2, false);
    EXPECT_EQ(asked.size(), 35u);
    EXPECT_EQ(showing(), 35);

    view->setViewPortPosition(start.x / 2 + 256, start.y / 2, false);
    // The move brings in a column of 5, and those sprites must not show pictures of another place.
    EXPECT_EQ(showing(), 30);
}

TEST_F(TiledViewTest, the_slowest_drag_moves_the_closest_map) {
    view->setContentViewScale(2);
    view->refreshTiledTextures();
    press(middle);
    // At scale 2 a finger step of 1 is half a map unit. Kept in floats, such steps would be
    // rounded away at this position.
    for (float way = 1; way <= 100; ++way)
        drag(middle + Point{way, 0});
    EXPECT_EQ(moved(), MapPoint(-50, 0));
}

TEST_F(TiledViewTest, a_fling_goes_on_with_the_speed_of_the_drag_and_rests_within_a_second) {
    press(middle);
    for (float way = 10; way <= 300; way += 10) {
        step();
        drag(middle + Point{way, 0});
    }
    lift(middle + Point{300, 0});
    play(1);

    EXPECT_EQ(rests, 1);
    // 10 a frame is 600 a second, and the fling carries on for 0.4 times that speed, 240 more.
    EXPECT_NEAR(moved().x, -300 - 0.4 * 600, 8);
}

TEST_F(
    TiledViewTest, a_rest_before_lifting_weakens_the_fling_and_a_pause_in_the_drag_drops_what_came_before) {
    const auto dragFor300 = [&] {
        press(middle);
        for (float way = 10; way <= 300; way += 10) {
            step();
            drag(middle + Point{way, 0});
        }
        play(1.5f);
    };

    dragFor300();
    lift(middle + Point{300, 0});
    play(1);
    // 300 in 0.5 s of dragging plus 1.5 s of rest is 150 a second, so the fling adds 60.
    EXPECT_NEAR(moved().x, -300 - 0.4 * 150, 4);

    view->setViewPortPosition(start.x, start.y, false);
    dragFor300();
    drag(middle + Point{310, 0});
    step();
    lift(middle + Point{310, 0});
    play(1);
    // The pause dropped the long drag and the lift comes where the last move ended, so no speed is
    // left. The end of the fling is reported all the same.
    EXPECT_EQ(moved().x, -310);
    EXPECT_EQ(rests, 2);
}

TEST_F(TiledViewTest, a_finger_stops_a_fling) {
    press(middle);
    step();
    drag(middle + Point{50, 0});
    lift(middle + Point{50, 0});
    step();

    const MapPoint caught = moved();
    press(middle);
    play(1);
    EXPECT_EQ(moved(), caught);
}

TEST_F(TiledViewTest, a_throw_ends_when_the_map_is_left_even_with_the_finger_down) {
    // Removal takes away the scene's hold on the view, so this keeps it alive until it is added
    // again.
    const engine::KeepAlive kept(view);
    for (const bool held : {false, true}) {
        press(middle);
        step();
        drag(middle + Point{50, 0});
        if (!held)
            lift(middle + Point{50, 0});
        scene->removeChild(view, false);

        view->setViewPortPosition(start.x, start.y, false);
        scene->addChild(view);
        // A throw that had survived the removal would move the view on during this second.
        play(1);
        EXPECT_EQ(moved(), MapPoint()) << held;
    }
}

TEST_F(TiledViewTest, a_swipe_that_falls_into_one_long_frame_goes_no_farther_than_a_quick_one) {
    press(middle);
    drag(middle + Point{200, 0});
    engine::Clock::instance().advance(0.0005);
    lift(middle + Point{200, 0});
    play(1);
    // Taken literally, 200 in 0.5 ms would be 400,000 a second. The time counts as at least 0.05
    // s, giving 4,000 a second and 1,600 of fling.
    EXPECT_NEAR(moved().x, -200 - 0.4 * 200 / 0.05, 40);
    EXPECT_EQ(rests, 1);
}

TEST_F(TiledViewTest, a_pinch_keeps_the_place_between_the_fingers_while_the_grid_moves_on) {
    // Away from the middle of the screen, so holding this place while zooming shifts the viewport
    // and with it the centre tile.
    const Point between{1000, 540};
    const MapPoint place = shownAt(between);
    const TileGID center = view->getCenterGID();
    engine::TouchDispatcher& fingers = engine::Director::instance().touches();
    fingers.began(1, between - Point{30, 0});
    fingers.began(2, between + Point{30, 0});
    // A move on the spot while the fingers are still 60 apart. Spreading them to 180 then gives
    // the scale of 3.
    fingers.moved(1, between - Point{30, 0});
    for (float apart = 32; apart <= 90; apart += 2) {
        fingers.moved(1, between - Point{apart, 0});
        fingers.moved(2, between + Point{apart, 0});
    }

    EXPECT_FLOAT_EQ(view->getContentViewScale(), 3);
    EXPECT_NE(view->getCenterGID(), center);
    EXPECT_LT((shownAt(between) - place).toPoint().length(), 0.5f);
    fingers.cancelAll();
}

TEST_F(TiledViewTest, the_right_edge_wins_in_a_bound_that_is_narrower_than_the_view) {
    view->setMovingBound({1000, 1500, 0, 5000});
    view->setViewPortPosition(0, 0, false);
    // The bound is 500 wide and the view 1136. The left edge would ask for 1000 + 568 and the
    // right one for 1500 - 568, and the right one decides. The height has room, so y stops at half
    // the view.
    EXPECT_EQ(view->getViewPortPosition(), MapPoint(1500 - 568, 320));
}

TEST_F(TiledViewTest, an_animated_move_ends_once_near_its_target) {
    int ends = 0;
    view->onMoveEnded += [&] { ++ends; };
    view->setViewPortPosition(start.x + 100, start.y, true);
    play(0.1f);
    // The second move replaces the first on its way, so a single end is reported, within about 35
    // of the target.
    view->setViewPortPosition(start.x + 600, start.y, true);
    play(1);
    EXPECT_EQ(ends, 1);
    EXPECT_NEAR(moved().x, 600, 600 / 17.0);
}
