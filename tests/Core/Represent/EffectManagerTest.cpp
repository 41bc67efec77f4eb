/*
 * Checks how rows of the effect table become animations, particles, sounds and shakes, and when
 * the end callback runs. The fixture fills the client's animation and particle managers and hangs
 * a node below a ground; load() then writes the effect and shake tables and must come before
 * playEffect(). The tests move time with play() and look at the node's children, the ground's
 * position and the number of endings.
 */
#include "Core/Represent/EffectManager.h"
#include "BuildPaths.h"

#include "Core/Represent/ActionShake.h"
#include "Core/Represent/AnimationManager.h"
#include "Core/Represent/ParticleManager.h"
#include "Engine/Drawing/ParticleSystem.h"
#include "Engine/Drawing/Sprite.h"
#include "Foundation/IO/File/TabFile/TabFile.h"
#include "Support/Stage/WindowTest.h"

using namespace qelvo;
using engine::Node;
using engine::Point;

namespace {

/// Animation 1 lasts half a second. Particles 901 last a second in all, 902 never end.
class EffectManagerTest : public WindowTest {
protected:
    EffectManagerTest() {
        TabFile animations, particles;
        animations.read("animation_id\tplist_path\tduration\n1\tclient/images/hop.json\t0.5\n");
        Client::getSingleton().animationManager.init(animations);
        // Half a second of emission plus a longest life of 0.4 + 0.1 gives the full second.
        files.write(
            "short.json", R"({"texture": "glow.png", "duration": 0.5, "most": 9, "life": [0.4, 0.1]})");
        std::filesystem::copy(BUILD_DIR "/content/client/images/glow.png", files.path());
        particles.read("particle_id\tplist_path\n901\tshort.json\n902\tclient/particles/fire.json\n");
        Client::getSingleton().particleManager.init(particles);

        scene->addChild(ground);
        ground->addChild(node);
    }

    void load(const std::string& table) {
        writeTable("client/settings/represent/effects.txt", table);
        writeTable(
            "client/settings/represent/shake.txt", "shake_id direction duration strength\n1 3,4 1 -10\n");
        // Reads the two tables, so it has to follow the writing.
        effects.init();
    }

    EffectManager& effects = Client::getSingleton().effectManager;
    Node* ground = engine::create<Node>();
    Node* node = engine::create<Node>();
    int ends = 0;
    const std::function<void()> ended = [this] { ++ends; };
};

} // namespace

TEST_F(EffectManagerTest, an_effect_lasts_as_long_as_its_longest_part) {
    // An effect's length is that of its longest row. Effect 1 takes 0.2 + 2 * 0.5 = 1.2, effect 2
    // takes 0.3 + 1 = 1.3 rather than 0.5, effect 3 waits 0.1 + 0.5 for its sound, and effect 4
    // shakes for 1 second after 0.5. Effect 5 has a negative start and unknown ids, and comes to
    // 0.
    load("effect_id animation_id particle_id start_time loops sound_id sound_delay shake_id\n"
         "1 1 -1 0.2 2\n"
         "2 -1 901 0.3\n"
         "2 1 -1 0 1\n"
         "3 -1 -1 0.1 1 2001 0.5\n"
         "4 -1 -1 0.5 1 -1 0 1\n"
         "5 1 -1 -1 0\n"
         "5 77 77 0 1 -1 0 77\n");
    for (const auto& [id, length] : {std::pair(1, 1.2f), {2, 1.3f}, {3, 0.6f}, {4, 1.5f}, {5, 0.f}}) {
        ends = 0;
        EXPECT_FLOAT_EQ(effects.playEffect(node, id, ended, ground), length) << id;
        if (length > 0)
            play(length - 0.05f);
        // Holds for effect 5 as well: a length of 0 ends on the next step of time, not inside
        // playEffect().
        EXPECT_EQ(ends, 0) << id;
        play(0.1f);
        EXPECT_EQ(ends, 1) << id;
        EXPECT_TRUE(node->getChildren().empty()) << id;
        EXPECT_EQ(ground->getPosition(), Point()) << id;
    }
}

TEST_F(EffectManagerTest, nothing_to_play_calls_back_at_once) {
    // The table does list -1, so its refusal comes from the id and not from a missing row. No time
    // passes before the count is checked, so both callbacks must run inside the calls.
    load("effect_id animation_id\n1 1\n-1 1\n");
    EXPECT_EQ(effects.playEffect(node, -1, ended), 0);
    EXPECT_EQ(effects.playEffect(nullptr, 1, ended), 0);
    EXPECT_EQ(ends, 2);
}

TEST_F(EffectManagerTest, clearing_ends_every_effect_on_the_node_and_nothing_else) {
    // Zero loops means endless. Effect 3 starts after 2 seconds, so at 1 second its two copies
    // have no children yet, and the three counted are the sprite and the parts of effects 1 and 2.
    load("effect_id animation_id particle_id loops start_time\n1 1 -1 0\n2 -1 902\n3 -1 901 1 2\n");
    node->addChild(engine::create<engine::Sprite>());
    EXPECT_EQ(effects.playEffect(node, 1, ended), EffectManager::endless);
    EXPECT_EQ(effects.playEffect(node, 2, ended), EffectManager::endless);
    effects.playEffect(node, 3, ended);
    effects.playEffect(node, 3, ended);
    play(1);
    EXPECT_EQ(node->getChildren().size(), 3u);

    effects.clearEffect(node);
    // Runs well past the time at which the two waiting copies would have started and ended, so
    // clearing must cancel them too, without calling back.
    play(5);
    EXPECT_EQ(node->getChildren().size(), 1u);
    EXPECT_EQ(ends, 0);
}

TEST_F(EffectManagerTest, a_mirror_moves_animations_across_but_only_turns_particles) {
    load("effect_id animation_id particle_id flip_x offset scale_y\n1 1 901 0 30,10 2\n1 -1 901 -1 1,2,3\n");
    effects.playEffect(node, 1, {}, nullptr, true);
    play(0.1f);

    const auto& parts = node->getChildren();
    // The parts follow the order of the rows, with the animation before the particles of the same
    // row. The mirror turns the animation's x from 30 to -30 but leaves the particles at 30. The
    // second row's offset has three numbers, which is no point, so its part stays at the origin.
    ASSERT_EQ(parts.size(), 3u);
    EXPECT_FALSE(dynamic_cast<engine::Sprite&>(*parts[0]).isFlipX());
    EXPECT_EQ(parts[0]->getPosition(), (Point{-30, 10}));
    EXPECT_EQ(parts[0]->getScaleX(), 2);
    EXPECT_EQ(parts[1]->getPosition(), (Point{30, 10}));
    EXPECT_EQ(parts[1]->getScaleX(), 2);
    EXPECT_EQ(parts[2]->getPosition(), Point());
    EXPECT_EQ(parts[2]->getScaleX(), -1);
}

TEST_F(EffectManagerTest, a_shake_swings_along_its_direction_and_comes_to_rest) {
    const Point rest{100, 100};
    // The direction 3,4 has length 5 and only points the way. A two-sided shake of strength 10
    // swings 5 to either side, hence 3,4 a quarter into a period; a one-sided one goes the full
    // 10, hence 6,8 at the middle. Two periods halve the time to the first peak, and zero periods
    // do not move at all.
    const struct {
        bool twoSided;
        int periods;
        float progress;
        Point offset;
    } cases[] = {{true, 1, 0, {0, 0}}, {true, 1, 0.25f, {3, 4}}, {true, 1, 0.75f, {-3, -4}},
        {true, 2, 0.125f, {3, 4}}, {false, 1, 0.5f, {6, 8}}, {true, 0, 0.3f, {0, 0}}};
    for (const auto& each : cases) {
        node->setPosition(rest);
        ActionShake* shake = ActionShake::create(1, 10, each.periods, {3, 4});
        shake->setTwoSided(each.twoSided);
        shake->startWithTarget(node);
        shake->update(each.progress);
        EXPECT_LT(distance(node->getPosition(), rest + each.offset), 0.001f) << each.progress;
        // Some cases stop at the very peak, so stop() itself has to bring the node back.
        shake->stop();
        EXPECT_EQ(node->getPosition(), rest);
    }
}

TEST_F(EffectManagerTest, shakes_that_overlap_leave_the_ground_where_it_was) {
    load("effect_id shake_id\n1 1\n");
    ground->setPosition(-700, 0);
    for (int hit = 0; hit < 10; ++hit) {
        effects.playEffect(node, 1, {}, ground);
        // Shakes last 1 second and start every 0.3, so up to four run together. If one took the
        // shifted position for its resting place, the ground would drift away with the hits.
        play(0.3f);
    }
    play(2);
    EXPECT_LT(distance(ground->getPosition(), {-700, 0}), 0.01f);
}
