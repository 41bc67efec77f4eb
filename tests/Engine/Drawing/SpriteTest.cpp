/*
 * Checks how a Sprite shows its picture and what it keeps when the picture changes. The drawing
 * tests enlarge pictures of a few pixels and sample the middle of each enlarged pixel, so
 * orientation, trimming and blending can be read from single colours. The other tests look at the
 * sprite's properties after setTexture, setDisplayFrame or initWithFile. The last one draws the
 * same stage before and after a lost GL context, with textures from several sources.
 */
#include "Engine/Drawing/Sprite.h"
#include "Engine/Files/Files.h"

#include "Engine/Nodes/ColorLayer.h"
#include "Engine/Textures/Textures.h"
#include "Support/Files/TempDir.h"
#include "Support/Stage/Canvas.h"

#include <gtest/gtest.h>

using namespace qelvo::engine;

namespace {

constexpr Color4 red{255, 0, 0}, green{0, 255, 0}, blue{0, 0, 255}, white{255, 255, 255}, black{0, 0, 0};

/// Red and green above, blue and white below.
Ref<Texture> four_colors() {
    // Pixels are listed row by row from the top.
    return Ref<Texture>::adopt(new Texture(canvas::picture(2, 2, {red, green, blue, white})));
}

TEST(Sprite, draws_its_picture_upright_turned_and_flipped) {
    const Ref<Texture> texture = four_colors();
    // Enlarged forty times, smoothed pixels would run into each other and the samples would no
    // longer be pure colours.
    texture->setSmooth(false);
    auto* sprite = create<Sprite>(texture.get());
    sprite->setPosition(80, 60);
    // Two pixels at scale 40 cover x 40 to 120 and y 20 to 100, so the four points are the middles
    // of the quarters and (30, 60) lies outside.
    sprite->setScale(40);

    const auto corners = [&] { // upper left, upper right, lower left, lower right
        const Image picture = canvas::draw(sprite);
        std::vector<Color4> colors;
        for (const Point p : {Point{60, 80}, {100, 80}, {60, 40}, {100, 40}})
            colors.push_back(canvas::pixel(picture, p.x, p.y));
        EXPECT_EQ(canvas::pixel(picture, 30, 60), black);
        return colors;
    };
    EXPECT_EQ(corners(), (std::vector{red, green, blue, white}));
    sprite->setFlipX(true);
    EXPECT_EQ(corners(), (std::vector{green, red, white, blue}));
    sprite->setFlipY(true);
    EXPECT_EQ(corners(), (std::vector{white, blue, green, red}));
    // The flips are taken back first, so that the turn is seen alone. It goes clockwise: blue
    // moves from the lower left to the upper left.
    sprite->setFlipX(false);
    sprite->setFlipY(false);
    sprite->setRotation(90);
    EXPECT_EQ(corners(), (std::vector{blue, red, white, green}));
}

TEST(Sprite, shows_a_trimmed_and_turned_frame_like_the_picture_it_was_cut_from) {
    // Stored turned clockwise: red above green, trimmed on the right.
    const auto texture = Ref<Texture>::adopt(new Texture(canvas::picture(3, 1, {blue, green, red})));
    texture->setSmooth(false);
    // The size is given upright, 1 by 2, but on the texture the frame takes 2 by 1 from x 1, green
    // and red. The blue pixel beside it must not show. In the full picture of 3 by 2 the column's
    // middle is at 0.5 and the picture's at 1.5, hence the offset of -1.
    const auto frame =
        Ref<SpriteFrame>::adopt(new SpriteFrame(texture.get(), {1, 0, 1, 2}, true, {-1, 0}, {3, 2}));
    auto* sprite = create<Sprite>(frame.get());
    // The size is that of the untrimmed picture, so layout does not depend on the trimming.
    EXPECT_EQ(sprite->getContentSize(), (Size{3, 2}));
    sprite->setAnchorPoint({0, 0});
    sprite->setScale(20);

    Image picture = canvas::draw(sprite);
    EXPECT_EQ(canvas::pixel(picture, 10, 30), red);
    EXPECT_EQ(canvas::pixel(picture, 10, 10), green);
    EXPECT_EQ(canvas::pixel(picture, 30, 30), black);
    // The flip is about the middle of the full picture: the column moves from x 0 to 20 over to 40
    // to 60.
    sprite->setFlipX(true);
    picture = canvas::draw(sprite);
    EXPECT_EQ(canvas::pixel(picture, 10, 30), black);
    EXPECT_EQ(canvas::pixel(picture, 50, 30), red);
}

TEST(Sprite, blends_premultiplied_and_straight_pictures_alike) {
    auto* stage = create<Node>();
    stage->addChild(create<ColorLayer>(blue));
    Image straight = canvas::plain(1, 1, red);
    // Red stays at full strength beside an alpha of 128, which is what the cleared flag below
    // announces.
    straight.rgba = {255, 0, 0, 128};
    straight.premultiplied = false;
    const Ref<Texture> textures[] = {
        Ref<Texture>::adopt(new Texture(canvas::plain(1, 1, {255, 0, 0, 128}))),
        Ref<Texture>::adopt(new Texture(straight)),
    };
    for (int i = 0; i < 2; ++i) {
        auto* sprite = create<Sprite>(textures[i].get());
        sprite->setScale(20);
        sprite->setPosition(20 + 40.f * i, 20);
        sprite->setOpacity(128);
        stage->addChild(sprite);
    }
    const Image picture = canvas::draw(stage);
    for (const float x : {20.f, 60.f}) {
        const Color4 color = canvas::pixel(picture, x, 20);
        // Alpha and opacity are 128 / 255 each and multiply to about 0.252. That leaves 255 *
        // 0.252 = 64 of red and 255 * 0.748 = 191 of the blue ground, for both kinds of picture.
        EXPECT_NEAR(color.r, 64, 2) << x;
        EXPECT_NEAR(color.b, 191, 2) << x;
    }
}

TEST(Sprite, a_blend_function_that_was_set_outlives_the_picture) {
    const Ref<Texture> texture = four_colors();
    Image jpeg = canvas::plain(1, 1, red);
    jpeg.premultiplied = false;
    const auto opaque = Ref<Texture>::adopt(new Texture(jpeg));

    auto* sprite = create<Sprite>();
    sprite->setTexture(opaque.get());
    // As long as none was set, the blend function follows the picture, here one that is not
    // premultiplied.
    EXPECT_EQ(sprite->getBlendFunc(), Blend::straight());
    sprite->setBlendFunc(Blend::additive());
    // Goes through no picture at all and then a frame of another texture, as either change might
    // choose a blend function anew.
    sprite->setTexture(nullptr);
    const auto frame = Ref<SpriteFrame>::adopt(new SpriteFrame(texture.get(), {0, 0, 1, 1}));
    sprite->setDisplayFrame(frame.get());
    EXPECT_EQ(sprite->getBlendFunc(), Blend::additive());
}

TEST(Sprite, a_new_picture_changes_nothing_but_picture_and_size) {
    const TempDir folder;
    ASSERT_TRUE(write_png(canvas::plain(7, 5, red), folder.path("new.png")));
    const Ref<Texture> texture = four_colors();
    auto* sprite = create<Sprite>(texture.get());
    // Every property gets a value that is not the default, so a reset by initWithFile would be
    // noticed.
    sprite->setAnchorPoint({0, 0.25f});
    sprite->ignoreAnchorPointForPosition(true);
    sprite->setFlipX(true);
    sprite->setColor({1, 2, 3});
    sprite->setOpacity(100);
    sprite->setScale(3);
    sprite->addChild(create<Node>());
    sprite->after(1, [] {});

    // A failed load must leave the old picture and its size in place, not an empty sprite.
    EXPECT_FALSE(sprite->initWithFile(folder.path("missing.png")));
    EXPECT_EQ(sprite->getTexture(), texture.get());
    EXPECT_EQ(sprite->getContentSize(), (Size{2, 2}));

    EXPECT_TRUE(sprite->initWithFile(folder.path("new.png")));
    EXPECT_EQ(sprite->getContentSize(), (Size{7, 5}));
    EXPECT_EQ(sprite->getAnchorPoint(), (Point{0, 0.25f}));
    EXPECT_TRUE(sprite->isIgnoreAnchorPointForPosition());
    EXPECT_TRUE(sprite->isFlipX());
    EXPECT_EQ(sprite->getColor(), (Color3{1, 2, 3}));
    EXPECT_EQ(sprite->getOpacity(), 100);
    EXPECT_EQ(sprite->getScale(), 3);
    EXPECT_EQ(sprite->getChildren().size(), 1u);
    // The action is the one started by after(); its second has not passed, as no time runs in this
    // test.
    EXPECT_EQ(sprite->numberOfRunningActions(), 1u);
}

// What a file has is read again, what only memory has is sent again.
TEST(Sprite, shows_the_same_after_the_GL_context_was_lost) {
    const TempDir folder;
    ASSERT_TRUE(write_png(canvas::plain(1, 1, green), folder.path("a.png")));
    const auto drawn = Ref<Texture>::adopt(new Texture(canvas::plain(1, 1, red)));
    auto* stage = create<Node>();
    auto* program = new Program("uniform lowp vec4 tint; void main() { gl_FragColor = tint; }");
    program->autorelease();
    // Paints blue whatever the texture holds. The value is set only once, so the program has to
    // bring it back itself after the loss.
    program->set("tint", {0, 0, 1, 1});
    // The file's bytes are gone when the lambda returns, so restoring this texture cannot rely on
    // the caller's memory.
    const Ref<Texture> received = [&folder] {
        const Bytes file = Files::instance().read(folder.path("a.png"));
        return Textures::instance().loadFromMemory({file.data(), file.size()});
    }();
    Sprite* sprites[] = {create<Sprite>(folder.path("a.png")), create<Sprite>(drawn.get()),
        create<Sprite>(drawn.get()), create<Sprite>(received.get())};
    sprites[2]->setShaderProgram(program);
    for (float x = 20; Sprite * sprite : sprites) {
        sprite->setScale(20);
        // Uses the present x and moves it on by 40 for the next sprite: 20, 60, 100, 140.
        sprite->setPosition(std::exchange(x, x + 40), 20);
        stage->addChild(sprite);
    }
    // The first round draws before any loss and shows that the stage is right; the second draws
    // what was restored.
    for (int round = 0; round < 2; ++round) {
        const Image picture = canvas::draw(stage);
        EXPECT_EQ(canvas::pixel(picture, 20, 20), green);
        EXPECT_EQ(canvas::pixel(picture, 60, 20), red);
        EXPECT_EQ(canvas::pixel(picture, 100, 20), blue);
        EXPECT_EQ(canvas::pixel(picture, 140, 20), green);
        canvas::loseContext();
    }
    // The cache is shared with other tests, so what was loaded from here is dropped.
    Textures::instance().removeAll();
}

} // namespace
