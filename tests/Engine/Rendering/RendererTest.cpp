/*
 * Counts the draw calls of a frame to see when the renderer joins sprites and when it must not.
 * add() hangs a sprite on a node, and drawCalls() runs one frame and returns its count, so each
 * check covers all that is on the scene by then. The sprites are mostly 10 × 10 and centred on
 * their position, which decides who overlaps whom. One test compares pixels instead, since joining
 * may change the number of calls but never the picture.
 */
#include "Engine/Rendering/Renderer.h"

#include "Engine/Director/Director.h"
#include "Engine/Drawing/ClipNode.h"
#include "Engine/Drawing/Sprite.h"
#include "Engine/Nodes/SceneNode.h"
#include "Support/Stage/Canvas.h"
#include "Support/Stage/StageTest.h"

#include <random>

using namespace qelvo::engine;

namespace {

struct RendererTest : StageTest {
    Sprite* add(Node* parent, Texture* texture, Point place) {
        auto* sprite = create<Sprite>(texture);
        sprite->setPosition(place);
        parent->addChild(sprite);
        return sprite;
    }

    unsigned drawCalls() {
        step();
        return Director::instance().renderer().getDrawCalls();
    }

    const Ref<Texture> texture = Ref<Texture>::adopt(new Texture(canvas::plain(10, 10, {})));
    // The same pixels as the first but another object, and that alone keeps sprites from sharing a
    // call.
    const Ref<Texture> other = Ref<Texture>::adopt(new Texture(canvas::plain(10, 10, {})));
};

TEST_F(RendererTest, neighbours_that_look_alike_go_out_in_one_call) {
    // 20,000 sprites with 4 corners each make 80,000 vertices, more than the 65,536 that one call
    // can address.
    for (int i = 0; i < 20'000; ++i)
        add(scene, texture.get(), {100, 100});
    EXPECT_EQ(drawCalls(), 2u); // indexes have 16 bits
    scene->removeAllChildren();

    for (const auto& picture : {texture, texture, other, texture})
        add(scene, picture.get(), {100, 100});
    // All lie on the same spot, so the last sprite cannot join the first two past the one between
    // them.
    EXPECT_EQ(drawCalls(), 3u);

    add(scene, texture.get(), {100, 100})->setBlendFunc(Blend::additive());
    EXPECT_EQ(drawCalls(), 4u);
}

TEST_F(RendererTest, rows_that_dont_overlap_share_their_calls) {
    for (int row = 0; row < 30; ++row)
        for (const auto& picture : {texture, other, texture})
            add(scene, picture.get(), {100, 100 + 10.f * static_cast<float>(row)});
    // The rows are 10 apart and the sprites 10 high, so they touch without overlapping. The lowest
    // sprites of all rows can go out together, then the middle ones, then the top ones.
    EXPECT_EQ(drawCalls(), 3u);
}

TEST_F(RendererTest, a_call_moves_up_to_join_what_lies_on_later_tiles_unless_it_is_covered) {
    const auto third = Ref<Texture>::adopt(new Texture(canvas::plain(10, 10, {})));
    add(scene, other.get(), {200, 100});
    Sprite* firstTile = add(scene, third.get(), {100, 100});
    add(scene, texture.get(), {100, 100});
    add(scene, texture.get(), {200, 100});
    // The two sprites with the same texture join, as each still comes after the one it covers:
    // third on the left, other on the right.
    EXPECT_EQ(drawCalls(), 3u);

    firstTile->setPosition(200, 100); // from here on, each covers the one before
    add(scene, other.get(), {200, 100});
    add(scene, texture.get(), {200, 100});
    // Five sprites now lie on top of each other at (200, 100) and need a call each. The one left
    // at (100, 100) joins the call of its texture.
    EXPECT_EQ(drawCalls(), 5u);
}

TEST_F(RendererTest, lists_share_their_calls_but_for_what_they_cut_off) {
    Sprite* last = nullptr;
    for (const float y : {100.f, 200.f, 300.f}) {
        auto* list = create<ClipNode>();
        list->setContentSize({50, 50});
        list->setPosition(100, y);
        scene->addChild(list);
        last = add(list, texture.get(), {20, 20});
    }
    // Each sprite reaches from 15 to 25 within its 50 × 50 list. Nothing is cut off, so the
    // clipping need not separate them.
    EXPECT_EQ(drawCalls(), 1u);
    // Now it reaches from 41 to 51, beyond the edge at 50, so this list needs its clipping and a
    // call of its own.
    last->setPosition(46, 20);
    EXPECT_EQ(drawCalls(), 2u);
}

TEST(Renderer, joining_calls_leaves_the_picture_as_it_is) {
    struct Alone : Sprite {
        // Flushing after each sprite rules out any joining, which gives the picture to compare
        // with.
        void draw() override {
            Sprite::draw();
            if (isAlone)
                Director::instance().renderer().flush();
        }
        bool isAlone = false;
    };
    const auto draw = [](bool oneByOne) {
        std::vector<Ref<Texture>> textures;
        // Two of the colours are translucent, so sprites drawn in the wrong order would show in
        // the mixed pixels.
        for (const Color4 color : {Color4{255, 0, 0, 200}, {0, 255, 0, 255}, {0, 0, 255, 100}})
            textures.push_back(Ref<Texture>::adopt(new Texture(canvas::plain(12, 7, color))));
        // The fixed seed gives both runs the same crowd.
        std::minstd_rand random(1);
        // Steps of a quarter from 0 to just below end: for 360, up to 359.75.
        const auto below = [&random](unsigned end) { return static_cast<float>(random() % (4 * end)) / 4; };
        auto* crowd = create<Node>();
        for (int i = 0; i < 600; ++i) {
            auto* sprite = create<Alone>(textures[random() % textures.size()].get());
            sprite->isAlone = oneByOne;
            sprite->setPosition({below(canvas::width), below(canvas::height)});
            sprite->setRotation(i % 4 == 0 ? below(360) : 0);
            crowd->addChild(sprite);
        }
        return canvas::draw(crowd).rgba;
    };
    const auto joined = draw(false);
    // Makes sure that the 600 sprites really were joined, as the comparison would prove nothing
    // otherwise. It must come before the second drawing, which replaces the count.
    EXPECT_LT(Director::instance().renderer().getDrawCalls(), 100u);
    EXPECT_TRUE(joined == draw(true));
}

TEST_F(RendererTest, programs_draw_together_while_their_uniforms_are_equal) {
    struct Tinted : Sprite {
        void draw() override {
            // The sprites share one program and set its value as they are drawn, so a waiting call
            // must keep the value it was given, not the latest one.
            getShaderProgram()->set("tint", {tint});
            Sprite::draw();
        }
        float tint = 0;
    };
    const auto program = Ref<Program>::adopt(new Program(""));
    for (const float tint : {1.f, 1.f, 2.f, 1.f}) {
        auto* sprite = create<Tinted>(texture.get());
        sprite->setShaderProgram(program.get());
        sprite->tint = tint;
        sprite->setPosition(100, 100);
        scene->addChild(sprite);
    }
    // The first two share a call. The last has their tint again but lies on the one with 2, so it
    // cannot join them.
    EXPECT_EQ(drawCalls(), 3u);
}

TEST_F(RendererTest, what_nobody_can_see_is_left_out) {
    // Reaches from -9 to 1 across and from 639 to 649 up, so just a corner is on stage. The places
    // below are 2 or more further out and miss it.
    Sprite* sprite = add(scene, texture.get(), {-4, 644});
    EXPECT_EQ(drawCalls(), 1u);
    for (const Point place : {Point{-6, 100}, {1142, 100}, {100, -6}, {100, 646}}) {
        sprite->setPosition(place);
        EXPECT_EQ(drawCalls(), 0u) << place.x << ", " << place.y;
    }
    sprite->setPosition(100, 100);
    sprite->setOpacity(0);
    EXPECT_EQ(drawCalls(), 0u);
    sprite->removeFromParent();

    auto* clip = create<ClipNode>();
    clip->setContentSize({50, 50});
    scene->addChild(clip);
    // From 65 to 75 it is on stage, but wholly outside the clip's 50.
    add(clip, texture.get(), {70, 20});
    EXPECT_EQ(drawCalls(), 0u);
    add(clip, texture.get(), {50, 20});
    add(scene, texture.get(), {70, 20});
    // The sprite at 50 is cut in half by the clip and the one at 70 on the scene is not clipped,
    // so they cannot share a call despite their common texture.
    EXPECT_EQ(drawCalls(), 2u);
}

} // namespace
