/*
 * Puts the parts of the island map and the detail map on a stage and checks them from outside, by
 * turning angles, visible children, loaded textures and events sent through the client. Input goes
 * in as presses, drags and lifts, and time passes through step() and play(). Several tests take a
 * node off the stage and bring it back with reopen(), because turns, fades and clouds have to end
 * or start afresh then. The clock, the texture cache and the client are shared between tests, so a
 * test that depends on them sets them up first.
 */
#include "Engine/Drawing/Sprite.h"
#include "Engine/Textures/Textures.h"
#include "Foundation/Time/Times.h"
#include "Logic/Managers/Carnival/CarnivalManager.h"
#include "Logic/Mission/MissionChapterManager.h"
#include "Logic/Mission/MissionManager.h"
#include "Logic/MissionMap/Detail/DetailMapTiles.h"
#include "Logic/MissionMap/Detail/DetailMissionMapController.h"
#include "Logic/MissionMap/Effects/MMEOceanWave.h"
#include "Logic/MissionMap/Island/MissionMap.h"
#include "Logic/MissionMap/Island/MissionMapEffects.h"
#include "Logic/MissionMap/Island/MissionMapView.h"
#include "Logic/MissionMap/Island/MissionSky.h"
#include "Logic/MissionMap/MissionMapViewController.h"
#include "Logic/MissionMap/TaskDirectionHint.h"
#include "Logic/WorldBroadcast.h"
#include "MapTest.h"

#include <algorithm>

using namespace qelvo;
using engine::Point;

using IslandMap = MapTest;
using DetailMap = MapTest;

TEST_F(IslandMap, a_drag_turns_it_within_its_limits_and_the_skies_run_ahead) {
    auto* view = add<MissionMapView>();
    MissionMap& map = view->getMissionMap();

    press({100, 300});
    drag({200, 300});
    // A point of dragging turns the map by 0.0127324 degrees, so 100 points make 1.27324.
    EXPECT_NEAR(map.getRotation() - MissionMap::initialRotation, 1.27324f, 1e-4);
    EXPECT_NEAR(view->getOceanNode()->getRotation(), map.getRotation(), 1e-4);
    // The skies multiply only the turn away from the initial rotation: here 1.2 times makes about
    // 1.528 degrees and 1.4 times about 1.783.
    EXPECT_NEAR(view->getLowSkyNode()->getRotation() - MissionMap::initialRotation, 1.2f * 1.27324f, 1e-4);
    EXPECT_NEAR(view->getHighSkyNode()->getRotation() - MissionMap::initialRotation, 1.4f * 1.27324f, 1e-4);

    drag({9000, 300});
    EXPECT_EQ(map.getRotation(), MissionMap::maxRotation);
    drag({-9000, 300});
    EXPECT_EQ(map.getRotation(), MissionMap::minRotation);
}

TEST_F(IslandMap, a_throw_goes_on_equally_far_to_both_sides) {
    auto* map = add<MissionMap>();
    for (const float way : {10.f, -10.f}) {
        press({500, 300});
        drag({500 + way, 300});
        drag({500 + way * 1.1f, 300});
        lift({500 + way * 1.1f, 300});
        // Measured after the lift, so that only the coasting counts. Ten points in the last move
        // but one carry it 200 points on, about 2.55 degrees; the final move of one point would
        // give a tenth of that.
        const float released = map->getRotation();

        play(5);
        // The last move but one, and 95 % of it again in each frame: twenty times as far.
        EXPECT_NEAR(map->getRotation() - released, 20 * way * 0.0127324f, 0.01);
    }
}

TEST_F(IslandMap, a_turn_to_an_island_is_not_disturbed) {
    auto* map = add<MissionMap>();
    int arrived = 0;
    map->rotateToIslandPosition({map->getAnchorPointInPoints().x, 900}, [&] { arrived += 1; });
    // A second turn is refused while the first is under way. Adding 100 instead of 1 shows in the
    // sum which callback ran.
    map->rotateToIslandPosition({0, 900}, [&] { arrived += 100; });
    press({100, 300});
    // If this drag counted, its 500 points would move the result by about 6.4 degrees.
    drag({600, 300});
    lift({600, 300});

    play(1);
    EXPECT_NEAR(map->getRotation(), -8.54973f, 1e-3);
    EXPECT_EQ(arrived, 1);
}

TEST_F(IslandMap, a_turn_ends_when_the_map_leaves_the_stage) {
    auto* map = add<MissionMap>();
    bool arrived = false;
    map->rotateToIslandPosition({0, 900}, [&] { arrived = true; });
    reopen(map);
    play(2);
    // Being back on the stage doesn't resume the turn: its callback stays silent for two seconds,
    // though one second is enough for a turn that is left alone.
    EXPECT_FALSE(arrived);
}

TEST_F(IslandMap, every_tile_under_the_screen_is_shown_and_few_others) {
    auto* map = add<MissionMap>();
    for (float angle = MissionMap::minRotation; angle <= MissionMap::maxRotation; angle += 3) {
        map->setRotation(angle);
        step();
        // A copy, so that striking out the hidden tiles leaves the map's own children alone.
        std::vector<engine::Node*> shown = map->getChildren();
        std::erase_if(shown, [](engine::Node* tile) { return !tile->isVisible(); });
        EXPECT_LE(shown.size(), 15u);

        for (const Point corner :
            {Point{0, 0}, Point{1136, 0}, Point{0, 540}, Point{1136, 540}, Point{568, 320}}) {
            const auto covers = [&](engine::Node* tile) {
                // The boxes of the tiles are in the map's coordinates, which turn with it, so the
                // screen point has to be converted at each angle.
                return tile->boundingBox().contains(map->convertToNodeSpace(corner));
            };
            EXPECT_TRUE(std::any_of(shown.begin(), shown.end(), covers)) << angle;
        }
    }
}

TEST_F(IslandMap, the_day_lasts_from_seven_to_seven) {
    using enum MissionSky::Period;
    // The hours on both sides of each change: 7 is the first hour of day and 19 the first of
    // night.
    for (const auto& [hour, period] : {std::pair(6, night), {7, day}, {18, day}, {19, night}})
        EXPECT_EQ(MissionSky::periodAt(hour), period) << hour;
}

TEST_F(IslandMap, the_old_sky_fades_out_under_the_new_one_and_goes_at_once_when_the_scene_is_left) {
    auto* sky = add<MissionSky>();
    const auto comeBackHalfADayLater = [&] {
        // Day and night last twelve hours each, so this step changes the period whatever time the
        // test starts at.
        times::set_freeze_time(MilliSeconds(times::get_current_time().millis() + 12 * 3'600'000));
        reopen(sky);
    };

    comeBackHalfADayLater();
    // Two pictures of the old sky and two of the new one, until the fade has ended.
    EXPECT_EQ(sky->getChildren().size(), 4u);
    play(1);
    EXPECT_EQ(sky->getChildren().size(), 2u);

    comeBackHalfADayLater();
    play(0.1f);
    // Leaving after a tenth of a second cuts the fade short: the old pictures must be gone at
    // once, and the new ones must not stay half transparent.
    reopen(sky);
    EXPECT_EQ(sky->getChildren().size(), 2u);
    play(1);
    for (engine::Node* picture : sky->getChildren())
        EXPECT_EQ(engine::color_node(picture)->getOpacity(), 255);
    // The frozen time is global and would reach the tests that follow.
    times::reset();
}

TEST_F(IslandMap, without_a_figure_for_the_events_their_award_shows_nothing) {
    // The test means something only while event 0 has no figure, which the -1 stands for.
    ASSERT_EQ(client().getCarnivalManager()->getCarnivalEnterFigure(0).enterId, -1);
    auto* ocean = add<MissionMapOceanEffect>();

    client().getWorldBroadcast()->onCarnivalEntryAward(0, true);
    EXPECT_EQ(ocean->getChildren().size(), 1u) << "the waves";
}

TEST_F(IslandMap, clouds_keep_coming_and_are_used_again) {
    auto* sky = add<MissionMapHighSkyEffect>();
    // Holding references keeps each cloud alive, so a new one can't get the address of an old one
    // and pass for it.
    std::vector<engine::Ref<engine::Node>> seen;
    size_t most = 0;
    for (int second = 0; second < 900; ++second) {
        step(1);
        // Each flies for two minutes, and the next may be a minute behind: then one goes just before another
        // comes.
        EXPECT_GE(sky->getChildren().size(), 1u);
        most = std::max(most, sky->getChildren().size());
        for (engine::Node* cloud : sky->getChildren())
            if (std::find(seen.begin(), seen.end(), cloud) == seen.end())
                seen.push_back(cloud);
    }
    EXPECT_GE(most, 2u);
    // With a cloud always in the air and two minutes to a flight, 900 seconds take at least eight
    // flights; five clouds or fewer can manage that only by flying again.
    EXPECT_LE(seen.size(), 5u);

    reopen(sky);
    // Clouds in flight don't outlast the scene: it starts again with a single one.
    EXPECT_EQ(sky->getChildren().size(), 1u);
}

TEST_F(IslandMap, waves_come_one_by_one_and_stand_still_under_a_chapter) {
    writeTable(
        "client/settings/mission/effect/map_wave_effect.txt", "id animation_id\n1 23005\n2 23005\n3 23005\n");
    auto* waves = add<MMEOceanWave>();
    play(0.11f);
    const engine::Node& batch = *waves->getChildren().back();
    // Two of the three waves in the table have come by now; the third is still due.
    EXPECT_EQ(batch.getChildren().size(), 2u);

    play(1);
    const auto& wave = dynamic_cast<engine::Sprite&>(*batch.getChildren().front());
    // The argument says whether the chapter window is hidden: false stops the waves, true sets
    // them going again.
    client().missionManager.chapterWndHideEvent(false);
    const engine::SpriteFrame* frozen = wave.displayFrame();
    play(1);
    EXPECT_EQ(wave.displayFrame(), frozen);
    client().missionManager.chapterWndHideEvent(true);
    play(1);
    EXPECT_NE(wave.displayFrame(), frozen);
}

TEST_F(IslandMap, an_arrow_bobs_on_until_another_appears_and_then_in_step_with_it) {
    auto* arrows = add<TaskDirectionHint>();
    // The arrows are found among the children by their enum value, so the order in which they are
    // added has to match it.
    const engine::Node& left = *arrows->getChildren()[TaskDirectionHint::left];
    arrows->updateHints(true, false, false, false);
    play(0.5f);

    arrows->updateHints(true, false, false, false);
    // Repeating the same hints must not restart the movement: after half a second the arrow is
    // still 25 points out.
    EXPECT_NEAR(left.getPosition().x, 25, 1);
    arrows->updateHints(true, true, false, false);
    // A new arrow sends those already shown back to their start, so that all move together.
    EXPECT_EQ(left.getPosition().x, 0);
    arrows->updateHints(false, true, false, false);
    EXPECT_FALSE(arrows->isShown(TaskDirectionHint::left));
}

TEST_F(IslandMap, arrows_stand_at_the_edges_of_a_map_that_is_not_on_the_stage_yet) {
    // No parent owns this node, so the reference has to keep it alive. The arrows take their
    // places from its size, 960 points wide, and not from the stage.
    const engine::Ref<engine::Node> map = engine::create<engine::Node>();
    map->setContentSize({960, 640});
    auto* arrows = engine::create<TaskDirectionHint>();
    map->addChild(arrows);
    arrows->updateHints(false, true, false, false);
    EXPECT_EQ(arrows->getChildren()[TaskDirectionHint::right]->getPosition().x, 960);
}

TEST_F(IslandMap, an_area_opens_as_it_was_left_unless_a_jump_says_otherwise) {
    MissionMapViewController controller;
    controller.visitChapterArea({.areaId = 3});
    controller.visitChapterArea({.areaId = 5});
    controller.updateChapterAreaState(3, MissionDifficulty::hard, 4);

    EXPECT_EQ(controller.visitChapterArea({.areaId = 3}).section, 4);
    EXPECT_EQ(controller.visitChapterArea({.areaId = 5}).section, 0);
    // With overwrite the request's own values count, here the default difficulty, and the
    // remembered "hard" is passed over.
    EXPECT_EQ(
        controller.visitChapterArea({.areaId = 3, .overwrite = true}).difficulty, MissionDifficulty::normal);
}

TEST_F(DetailMap, tiles_come_seven_a_frame_unless_they_are_needed_at_once) {
    engine::Textures& textures = engine::Textures::instance();
    // Asks the texture cache for each tile's path, so it counts what is loaded and not what is
    // shown.
    const auto loaded = [&textures] {
        int count = 0;
        for (int row = 0; row < detail_map::rows; ++row)
            for (int column = 0; column < detail_map::columns; ++column)
                count += textures.find(detail_map::tile_path(column, row)) != nullptr;
        return count;
    };

    for (const bool delayed : {false, true}) {
        // Tiles left in the cache by the first round would be counted in the second.
        textures.removeAll();
        client().missionChapterManager.setDelayLoadTexture(delayed);
        DetailMissionMapController map;
        map.initWithViewSize({1136, 640});
        // In the third column: the one before the first doesn't exist.
        map.setMapMovingPosition(1, {0, 2600}, {0, 1536, 2176, 3072}, false);
        map.showView(scene);
        EXPECT_EQ(loaded(), delayed ? 0 : 42);
        map.update(0);
        // Even a frame without any time brings a batch, so the 42 tiles need six frames.
        EXPECT_EQ(loaded(), delayed ? 7 : 42);
        // The position asked for has x 0, but the view stops at the edge of the area: half its
        // width, 568, stays in the middle. The height of 2600 is free to stand at the centre, 320.
        EXPECT_EQ(map.getObjContainer()->convertToWorldSpace({568, 2600}), (Point{568, 320}));
    }
}

TEST_F(DetailMap, only_the_effects_of_the_chapter_are_shown) {
    writeTable("client/settings/mission/effect/detail_map_simple_effect.txt",
        "id chapter_id particle_id\n1 3 4001\n2 5 4001\n3 3 4001\n");
    DetailMissionMapController map;
    map.initWithViewSize({1136, 640});
    map.showView(scene);
    // A reference to the live list, so it shows the change after each chapter.
    const std::vector<engine::Node*>& shown = map.getObjContainer()->getChildren();

    for (const auto& [chapter, count] : {std::pair(3, 2u), {5, 1u}, {3, 2u}}) {
        map.setMapMovingPosition(chapter, {568, 2600}, {0, 1536, 2176, 3072}, false);
        map.showEffects();
        ASSERT_EQ(shown.size(), count);
        // Chapter 3 comes twice, which would give its effects a second set of particles if they
        // were added on each showing.
        EXPECT_EQ(shown.front()->getChildren().size(), 2u) << "its sprite, and particles only once";
    }
}
