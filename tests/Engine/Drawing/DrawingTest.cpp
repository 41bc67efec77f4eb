/*
 * Draws small node trees on a test canvas and compares single pixels with the colours expected
 * there. A test builds a node, places it, hands it to canvas::draw and reads the returned picture
 * through canvas::pixel, whose y counts upwards as it does for nodes. Sample points are chosen on
 * both sides of an edge, so a shifted or missing piece changes a colour. Textures made by
 * texture() rest in the autorelease pool, which the fixture empties after each test.
 */
#include "Engine/Drawing/ClipNode.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Drawing/MotionStreak.h"
#include "Engine/Drawing/NineSlice.h"
#include "Engine/Drawing/ParticleSystem.h"
#include "Engine/Drawing/SpriteBatch.h"
#include "Engine/Nodes/ColorLayer.h"
#include "Support/Stage/Canvas.h"

#include <gtest/gtest.h>

using namespace qelvo::engine;

namespace {

constexpr Color4 black{0, 0, 0, 255}, white{255, 255, 255, 255}, red{255, 0, 0, 255}, green{0, 255, 0, 255},
    blue{0, 0, 255, 255}, grey{100, 100, 100, 255};

Texture* texture(Image image) {
    auto* texture = new Texture(std::move(image));
    texture->autorelease();
    return texture;
}

/// How much of the picture inside a box is lit, from 0 to 1.
float light(const Image& picture, const Rect& box) {
    float sum = 0;
    // Samples are taken at pixel centres, hence the half. Green alone is read, which is enough for
    // white letters on black.
    for (float y = box.y + 0.5f; y < box.maxY(); ++y)
        for (float x = box.x + 0.5f; x < box.maxX(); ++x)
            sum += static_cast<float>(canvas::pixel(picture, x, y).g) / 255;
    // The box must have an area, since the sum is divided by it; 30 white pixels in a box of 10 by
    // 10 give 0.3.
    return sum / (box.width * box.height);
}

struct DrawingTest : testing::Test {
    ~DrawingTest() override { empty_autorelease_pool(); }
};

} // namespace

TEST_F(DrawingTest, a_nine_slice_keeps_its_corners_upright) {
    const std::vector<Color4> pixels{red, red, blue, blue, //
        red, red, blue, blue,                              //
        green, green, white, white,                        //
        green, green, white, white};
    const auto frame =
        Ref<SpriteFrame>::adopt(new SpriteFrame(texture(canvas::picture(4, 4, pixels)), {0, 0, 4, 4}));
    auto* box = create<NineSlice>(frame.get());
    // Each colour fills 2 by 2 pixels, so with insets of 1 every corner piece has a single colour.
    box->setInsets({1, 1, 1, 1});
    box->setContentSize({100, 60});
    // The position is the middle of the box, which therefore covers x from 10 to 110 and y from 10
    // to 70. The samples are its outermost pixels, and 9.5 lies just outside.
    box->setPosition(60, 40);
    const Image picture = canvas::draw(box);
    EXPECT_EQ(canvas::pixel(picture, 10.5f, 69.5f), red);
    EXPECT_EQ(canvas::pixel(picture, 109.5f, 69.5f), blue);
    EXPECT_EQ(canvas::pixel(picture, 10.5f, 10.5f), green);
    EXPECT_EQ(canvas::pixel(picture, 109.5f, 10.5f), white);
    EXPECT_EQ(canvas::pixel(picture, 9.5f, 40), black);
}

TEST_F(DrawingTest, a_label_is_drawn_upright_inside_its_box_with_its_shadow_beneath) {
    auto* label = create<LabelTTF>("L", "Helvetica-Bold", 80.f);
    label->setPosition(80, 60);
    const Rect box = label->boundingBox();
    Image picture = canvas::draw(label);
    // An L is bright on the left and dark at its upper right.
    const Size half{box.width / 2, box.height / 2};
    EXPECT_GT(light(picture, {box.x, box.y, half.width, half.height}), 0.2f);
    EXPECT_LT(light(picture, {box.center().x, box.center().y, half.width, half.height}), 0.02f);
    EXPECT_EQ(light(picture, {0, 0, box.x - 1, 120}), 0);

    auto* ground = create<ColorLayer>(Color4{0, 255, 0, 255}, Size{160, 120});
    label->enableShadow({20, 0});
    label->setColor({255, 0, 0});
    ground->addChild(label);
    picture = canvas::draw(ground);
    // A fifth of the way across lies in the upright stroke of the L. At y 60, half way up, the
    // foot of the letter does not disturb the samples to the right.
    const float stem = box.x + box.width * 0.2f;
    EXPECT_EQ(canvas::pixel(picture, stem, 60), red);
    // The shadow has a colour of its own, which setColor leaves alone, and it hides the green
    // ground entirely. At the stem itself the letter is red, so the shadow lies below it.
    EXPECT_EQ(canvas::pixel(picture, stem + 20, 60), (Color4{40, 20, 8, 255}));
    EXPECT_EQ(canvas::pixel(picture, stem + 40, 60), green);
}

TEST_F(DrawingTest, a_label_survives_a_lost_context) {
    auto* label = create<LabelTTF>("L", "Helvetica-Bold", 80.f);
    label->setPosition(80, 60);
    // A reference of the test's own keeps the label alive through both draws and the loss between
    // them.
    const Ref<LabelTTF> kept = label;
    const Image before = canvas::draw(label);
    canvas::loseContext();
    // Every byte is compared, so the letters have to come back in full and in the same place.
    EXPECT_EQ(canvas::draw(label).rgba, before.rgba);
}

TEST_F(DrawingTest, clipping_shows_the_stencil_and_an_empty_one_shows_nothing) {
    auto* clip = create<ClipNode>();
    const Ref<ClipNode> kept = clip;
    clip->setPosition(20, 20);
    clip->setContentSize({60, 60});
    // Far larger than the clip, so the edge at 80 can only come from clipping. With no stencil
    // set, the content size is the window: 20 to 80 both ways.
    clip->addChild(create<ColorLayer>(red, Size{200, 200}));
    Image picture = canvas::draw(clip);
    EXPECT_EQ(canvas::pixel(picture, 79, 79), red);
    EXPECT_EQ(canvas::pixel(picture, 81, 50), black);

    // Stencil boxes are in the clip's own coordinates. On the canvas the first covers x 20 to 80
    // and y 70 to 80, the second x 20 to 40 and y 60 to 70, so (70, 65) is in neither.
    clip->setStencil({{0, 50, 60, 10}, {0, 40, 20, 10}});
    picture = canvas::draw(clip);
    EXPECT_EQ(canvas::pixel(picture, 70, 75), red);
    EXPECT_EQ(canvas::pixel(picture, 30, 65), red);
    EXPECT_EQ(canvas::pixel(picture, 70, 65), black);

    // An empty list means that nothing passes; it does not bring back the window of the content
    // size.
    clip->setStencil({});
    EXPECT_EQ(canvas::pixel(canvas::draw(clip), 50, 50), black);
}

TEST_F(DrawingTest, clips_inside_clips_show_only_what_both_let_through) {
    auto* outer = create<ClipNode>();
    outer->setContentSize({50, 50});
    auto* inner = create<ClipNode>();
    // The inner window covers 30 to 80 and the outer one 0 to 50, so both let through only 30 to
    // 50. The sample at 60 lies in the inner one alone.
    inner->setPosition(30, 30);
    inner->setContentSize({50, 50});
    inner->addChild(create<ColorLayer>(red, Size{50, 50}));
    outer->addChild(inner);
    // Drawn after the inner clip and outside its window, so it shows only if the outer window is
    // restored. The green layer outside checks the same for no clip at all.
    auto* after = create<ColorLayer>(blue, Size{10, 10});
    outer->addChild(after);
    auto* root = create<Node>();
    root->addChild(outer);
    auto* outside = create<ColorLayer>(green, Size{10, 10});
    outside->setPosition(100, 100);
    root->addChild(outside);

    const Image picture = canvas::draw(root);
    EXPECT_EQ(canvas::pixel(picture, 40, 40), red);
    EXPECT_EQ(canvas::pixel(picture, 60, 60), black);
    EXPECT_EQ(canvas::pixel(picture, 5, 5), blue);
    EXPECT_EQ(canvas::pixel(picture, 105, 105), green);
}

TEST_F(DrawingTest, a_batch_draws_its_sprites_with_its_own_blending) {
    auto* batch = create<SpriteBatch>(texture(canvas::plain(20, 20, grey)));
    // One and one add the picture to what is there: two sprites of 100 on the same spot give 200,
    // while covering would leave 100.
    batch->setBlendFunc({1, 1});
    for (int i = 0; i < 2; ++i) {
        auto* sprite = create<Sprite>(batch->getTexture());
        sprite->setPosition(50, 50);
        batch->addChild(sprite);
    }
    EXPECT_EQ(canvas::pixel(canvas::draw(batch), 50, 50), (Color4{200, 200, 200, 255}));
}

TEST_F(DrawingTest, free_particles_stay_behind_and_grouped_ones_move_along) {
    ParticleSystem::Settings settings;
    settings.rate = 1000;
    // The update below is long enough for ten particles at this rate, but the limit leaves exactly
    // one, born where the system stood.
    settings.most = 1;
    settings.life = {100, 0};
    settings.startSize = settings.endSize = {10, 0};
    for (const auto type : {ParticleSystem::PositionType::free, ParticleSystem::PositionType::grouped}) {
        auto* system = create<ParticleSystem>(settings, texture(canvas::plain(4, 4, red)));
        system->setPositionType(type);
        system->setPosition(30, 30);
        system->update(0.01f);
        // Moved without another update, so only the position type decides where the particle is
        // drawn.
        system->setPosition(80, 80);
        const bool grouped = type == ParticleSystem::PositionType::grouped;
        const Image picture = canvas::draw(system);
        EXPECT_EQ(canvas::pixel(picture, 30, 30), grouped ? black : red);
        EXPECT_EQ(canvas::pixel(picture, 80, 80), grouped ? red : black);
    }
}

TEST_F(DrawingTest, a_streak_lies_on_the_way_and_is_forgotten) {
    auto* streak = create<MotionStreak>(1.f, 3.f, 20.f, Color3{}, texture(canvas::plain(4, 4, green)));
    const Ref<MotionStreak> kept = streak;
    streak->setPosition(20, 50);
    // The way is recorded by setPosition itself, with no update between. A streak 20 wide along y
    // 50 covers 40 to 60, so 58 is inside and 62 outside.
    streak->setPosition(120, 50);
    const Image picture = canvas::draw(streak);
    EXPECT_EQ(canvas::pixel(picture, 70, 58), green);
    EXPECT_EQ(canvas::pixel(picture, 70, 62), black);
    // One second is the life given to create, so the whole streak has run out.
    streak->update(1);
    EXPECT_EQ(canvas::pixel(canvas::draw(streak), 70, 50), black);
}
