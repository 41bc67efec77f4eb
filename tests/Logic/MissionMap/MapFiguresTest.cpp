/*
 * Makes one map figure of a given kind at a time, lets it live on a stage, and counts its clicks,
 * ended shows and ended awards. put() does the whole setup, and the tests then tap, wait, or take
 * the figure off the stage and bring it back. Fish and corsairs, which run by themselves, are
 * watched through their children instead.
 */
#include "Engine/Drawing/Sprite.h"
#include "Logic/MissionMap/Objects/MMECreatures.h"
#include "Logic/MissionMap/Objects/MMEProps.h"
#include "Logic/MissionMap/Objects/MMETravellers.h"
#include "Logic/WorldBroadcast.h"
#include "MapTest.h"

using namespace qelvo;
using engine::Point;
using TouchMode = MMEDisplayBaseNode::TouchMode;

namespace {

constexpr int chestAnimation = 23001; // 100 points square, 0.6 seconds
// The values are handed to make_display_object() as they are, so the order counts: dropBox is 7
// and autoMove 10.
enum Kind { plain = 1, eagle, corsair, dolphin, attackedShip, whale, dropBox, playsOnce, volcano, autoMove };

class MapFigure : public MapTest {
protected:
    static constexpr Point place{400, 300};

    MapFigure() {
        // Only adds up the coins; the function that comes with them is not called.
        listeners.listen(client().getWorldBroadcast()->onAwardFly,
            [this](const Point&, int coins, std::function<void()>) { coinsFlown += coins; });
    }
    ~MapFigure() override { figure->remove(); }

    // Replaces the current figure. The old one is removed before the counts are cleared, so
    // nothing it reports on leaving is counted, and the callbacks are set before the new one
    // enters, so nothing is missed.
    void put(int kind, std::vector<Point> route = {}, float speed = 100) {
        if (figure)
            figure->remove();
        clicks = showsOver = awardsOver = 0;

        figure = make_display_object(kind);
        figure->setAnimationId(chestAnimation, false);
        figure->touchMode = TouchMode::frame;
        figure->route = std::move(route);
        figure->moveSpeed = speed;
        figure->onClicked = [this] { ++clicks; };
        figure->onDisplayOver = [this] { ++showsOver; };
        figure->onProcessAwardOver = [this] { ++awardsOver; };
        figure->setSinglePosition(place);
        figure->addToParent(scene);
        figure->prepared();
        play(0.05f);
    }

    std::shared_ptr<MMEDisplayBaseNode> figure;
    int clicks = 0, showsOver = 0, awardsOver = 0, coinsFlown = 0;
};

} // namespace

TEST_F(MapFigure, a_tap_counts_once_for_each_entry_and_a_drag_not_at_all) {
    put(plain);
    press(place);
    drag(place + Point{5, 5});
    lift(place + Point{5, 5});
    EXPECT_EQ(clicks, 0);

    tap(place);
    tap(place);
    // One entry takes one tap; entering the stage again makes the figure ready for another.
    EXPECT_EQ(clicks, 1);
    reopen(figure.get());
    play(0.05f);
    tap(place);
    EXPECT_EQ(clicks, 2);
}

TEST_F(MapFigure, the_touch_mode_says_how_near_a_finger_has_to_be) {
    // The picture is 100 points wide, so a frame reaches 50 to each side and 100 when doubled; a
    // square of side 40 reaches 20. A side of 0 or an unknown mode can't be hit, even in the
    // middle.
    constexpr struct {
        TouchMode mode;
        float multiple, side, beside;
        bool hits;
    } cases[] = {
        {TouchMode::frame, 1, 0, 49, true},
        {TouchMode::frame, 1, 0, 51, false},
        {TouchMode::frame, 2, 0, -99, true},
        {TouchMode::square, 1, 40, 19, true},
        {TouchMode::square, 1, 40, 21, false},
        {TouchMode::square, 1, 0, 0, false},
        {TouchMode{7}, 1, 40, 0, false},
    };
    for (const auto& each : cases) {
        put(plain);
        figure->touchMode = each.mode;
        figure->touchSquareSide = each.side;
        figure->setTouchMultiple(each.multiple);
        tap(place + Point{each.beside, 0});
        // The difference is the index of the case, which works because the loop variable refers
        // into the array.
        EXPECT_EQ(clicks, each.hits ? 1 : 0) << &each - cases;
    }
}

TEST_F(MapFigure, an_award_is_over_once_also_when_the_scene_is_left_in_the_middle_of_it) {
    put(plain);
    figure->processAwardEffect(30, 0);
    figure->removeFromParent(false);
    // Leaving ends the award at once, and neither its report nor its coins may come a second time
    // on return.
    EXPECT_EQ(awardsOver, 1);

    scene->addChild(figure.get());
    play(1);
    EXPECT_EQ(awardsOver, 1);
    EXPECT_EQ(coinsFlown, 30);
}

TEST_F(MapFigure, a_box_goes_when_it_is_open_and_its_award_has_come_in_either_order) {
    // Opening takes the 0.6 seconds of the animation. With an immediate reply the box is still
    // opening after 0.5 seconds; with a late one it is long open, and the award ends it within
    // that time.
    for (const float replyTakes : {0.f, 2.f}) {
        put(dropBox);
        tap(place);
        play(replyTakes);
        EXPECT_EQ(awardsOver, 0);
        figure->processAwardEffect(0, 0);
        play(0.5f);
        EXPECT_EQ(awardsOver, replyTakes > 0 ? 1 : 0);
        play(2);
        EXPECT_EQ(awardsOver, 1);
    }
}

TEST_F(MapFigure, each_kind_reports_the_end_of_its_show_once_and_in_time) {
    const std::vector<Point> route{{0, 0}, {300, 0}, {300, 100}};
    constexpr struct {
        Kind kind;
        float speed, seconds;
    } cases[] = {
        {autoMove, 100, 6}, {autoMove, 0, 2}, {corsair, 100, 6}, {whale, 100, 6}, {playsOnce, 0, 0.6f}};

    for (const auto& each : cases) {
        put(each.kind, route, each.speed);
        // Together with the 0.05 seconds in put(), this stops a tenth of a second before the end.
        play(each.seconds - 0.15f);
        EXPECT_EQ(showsOver, 0) << each.kind;
        play(8);
        EXPECT_EQ(showsOver, 1) << each.kind;
    }
    for (const Kind kind : {autoMove, corsair, whale, dolphin}) {
        // A single point is no route: the figure stays where it was put and its show doesn't end.
        put(kind, {{1, 1}});
        play(10);
        EXPECT_EQ(showsOver, 0) << kind;
        EXPECT_EQ(figure->getPosition(), place) << kind;
    }
}

TEST_F(MapFigure, travellers_face_the_way_they_go) {
    for (const Kind kind : {autoMove, corsair}) {
        put(kind, {{0, 0}, {300, 0}, {300, 300}});
        // Going right is 225 degrees; after the turn upwards it is a quarter turn less, 135.
        EXPECT_NEAR(figure->getRotation(), 225, 0.01);
        play(5);
        EXPECT_NEAR(figure->getRotation(), 135, 0.2);
    }
}

TEST_F(MapFigure, a_dolphin_sets_out_each_time_it_enters) {
    put(dolphin, {{0, 0}, {300, 0}});
    play(2);
    reopen(figure.get());
    play(0.1f);
    // Back at the start of its route, where it waits a moment before it sets out.
    EXPECT_EQ(figure->getPosition(), Point());
    play(2);
    EXPECT_GT(figure->getPosition().x, 30);
}

TEST_F(MapFigure, the_eagle_grows_as_it_comes_nearer) {
    put(eagle);
    const float atTheBack = figure->getScale();
    play(20);
    EXPECT_NEAR(atTheBack, 1, 0.01);
    EXPECT_NEAR(figure->getScale(), 1.38f, 0.01);
}

TEST_F(MapFigure, an_eagle_without_a_picture_for_gliding_flies_on) {
    writeTable("no_animations.txt", "id\n");
    TabFile none;
    none.open("no_animations.txt");
    client().animationManager.init(none);
    // Without this the test could pass with the gliding picture still there.
    ASSERT_TRUE(client().animationManager.getAnimationFrames(17).empty());

    put(eagle);
    play(20);
    EXPECT_NEAR(figure->getScale(), 1.38f, 0.01);
}

using SeaLife = MapTest;

TEST_F(SeaLife, a_fish_shows_itself_now_and_then) {
    const engine::Node& picture = *add<Fish>()->getChildren().front();
    int surfaced = 0;
    for (int tenth = 0; tenth < 600; ++tenth) {
        // Looked at before the step, so only a change from hidden to visible counts, over 60
        // seconds in all.
        const bool wasUnder = !picture.isVisible();
        step(0.1f);
        surfaced += wasUnder && picture.isVisible();
    }
    EXPECT_GE(surfaced, 3);
    EXPECT_LE(surfaced, 14);
}

TEST_F(SeaLife, corsairs_take_four_routes_in_turn_and_leave_with_the_scene) {
    auto* sea = add<MMECorsairController>();
    const std::vector<engine::Node*>& ships = sea->getChildren();
    std::vector<int> starts;
    for (const engine::Node* newest = nullptr; starts.size() < 9; step(0.25f))
        if (!ships.empty() && std::exchange(newest, ships.back()) != ships.back())
            starts.push_back(static_cast<int>(newest->getPosition().x));

    EXPECT_EQ(starts, (std::vector{1300, 3164, 2650, 3682, 1300, 3164, 2650, 3682, 1300}));
    // Nine have set out by now, so at least one must have been taken away after its crossing.
    EXPECT_LE(ships.size(), 8u) << "a crossing takes 71 seconds";
    reopen(sea);
    EXPECT_TRUE(ships.empty());
}
