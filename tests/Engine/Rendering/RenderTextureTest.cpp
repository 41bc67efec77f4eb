/*
 * Fills pictures by visiting nodes between begin(), which clears to a colour, and end(), then
 * draws the result on a test canvas and checks single pixels. The tests cover where a picture
 * stands, filling it again after the GL context was lost, and nodes that are drawn both into a
 * picture and on the stage in one frame. The last one asks alpha_at which points of a sprite are
 * opaque.
 */
#include "Engine/Rendering/RenderTexture.h"

#include "Engine/Drawing/Sprite.h"
#include "Engine/Nodes/ColorLayer.h"
#include "Support/Stage/Canvas.h"

#include <gtest/gtest.h>

using namespace qelvo::engine;

namespace {

constexpr Color4 red{255, 0, 0}, green{0, 255, 0}, black{0, 0, 0}, clear{0, 0, 0, 0};

Ref<Texture> texture(int width, int height, const std::vector<Color4>& pixels) {
    return Ref<Texture>::adopt(new Texture(canvas::picture(width, height, pixels)));
}

TEST(RenderTexture, stands_on_its_origin_and_draws_no_other_child_by_itself) {
    canvas::open();
    auto* picture = create<RenderTexture>(40, 20);
    // With this anchor the 40 × 20 picture reaches up and right from its position, from (50, 50)
    // to (90, 70).
    picture->getSprite()->setAnchorPoint({0, 1});
    picture->setPosition(50, 50);

    auto* lower = create<ColorLayer>(Color4{255, 0, 0, 255}, Size{10, 10});
    picture->addChild(lower);
    picture->begin({0, 1, 0, 1});
    // Being a child is not enough for lower to appear. This visit puts it into the picture, as a
    // red square from (50, 50) to (60, 60) on the canvas.
    lower->visit();
    picture->end();

    const Image shown = canvas::draw(picture);
    EXPECT_EQ(canvas::pixel(shown, 55, 55), red);
    EXPECT_EQ(canvas::pixel(shown, 55, 65), green);
    EXPECT_EQ(canvas::pixel(shown, 85, 55), green);
    EXPECT_EQ(canvas::pixel(shown, 55, 75), black);

    // With the sprite hidden, the red child must not show in its place.
    picture->getSprite()->setVisible(false);
    EXPECT_EQ(canvas::pixel(canvas::draw(picture), 55, 55), black);
}

TEST(RenderTexture, takes_pictures_again_after_the_GL_context_was_lost) {
    canvas::open();
    auto* picture = create<RenderTexture>(10, 10);
    picture->getSprite()->setAnchorPoint({0, 1});
    const auto fill = [picture](Color4F color) {
        picture->begin(color);
        picture->end();
        return canvas::pixel(canvas::draw(picture), 5, 5);
    };
    EXPECT_EQ(fill({1, 0, 0, 1}), red);
    // What the picture held is lost with the context, so the next begin() needs a fresh target to
    // draw into.
    canvas::loseContext();
    EXPECT_EQ(fill({0, 1, 0, 1}), green);
}

// Drawn into the picture while its own node is being drawn, and drawn in its place on the stage as well.
TEST(RenderTexture, nodes_keep_their_place_on_stage_after_being_drawn_into_a_picture) {
    struct Painter : Node {
        void draw() override {
            picture->begin({0, 0, 0, 0});
            // Visited outside its group, the subject does not get the group's (100, 80) and lands
            // in the picture's corner.
            subject->visit();
            picture->end();
        }
        RenderTexture* picture = nullptr;
        Node* subject = nullptr;
    };
    auto* scene = create<Node>();
    auto* subject = create<ColorLayer>(red, Size{10, 10});
    auto* group = create<Node>();
    group->setPosition(100, 80);
    group->addChild(subject);
    auto* painter = create<Painter>();
    auto* picture = create<RenderTexture>(20, 20);
    picture->getSprite()->setAnchorPoint({0, 1});
    painter->picture = picture;
    painter->subject = subject;
    // The order matters: the group has its subject on stage first, then the painter fills the
    // picture, and only then is the picture shown.
    for (Node* node : {group, static_cast<Node*>(painter), static_cast<Node*>(picture)})
        scene->addChild(node);

    const Image shown = canvas::draw(scene);
    EXPECT_EQ(canvas::pixel(shown, 105, 85), red);
    EXPECT_EQ(canvas::pixel(shown, 5, 5), red);
    EXPECT_EQ(canvas::pixel(shown, 15, 15), black);
    // Nothing has moved since the first drawing, so a place remembered from the visit into the
    // picture would show up now.
    EXPECT_EQ(canvas::pixel(canvas::draw(scene), 105, 85), red);
}

TEST(AlphaAt, finds_the_opaque_pixels_of_a_nearly_invisible_sprite) {
    canvas::open();
    const auto picture = texture(2, 1, {red, clear});
    // Without smoothing, a point takes the colour of one pixel and no mixture of the opaque and
    // the clear one.
    picture->setSmooth(false);
    auto* sprite = create<Sprite>(picture.get());
    sprite->setOpacity(1);
    // The points below are in the sprite's own space, so neither this place nor the rotation may
    // change the answers.
    sprite->setPosition(500, -300);
    sprite->setRotation(30);
    // Covers the sprite with opaque red. The clear half must still give 0, so children do not
    // count.
    sprite->addChild(create<ColorLayer>(red, Size{2, 1}));

    EXPECT_GE(alpha_at(*sprite, {0.5f, 0.5f}), 1);
    EXPECT_EQ(alpha_at(*sprite, {1.5f, 0.5f}), 0);
    EXPECT_EQ(alpha_at(*sprite, {2.5f, 0.5f}), 0);
    sprite->setVisible(false);
    EXPECT_EQ(alpha_at(*sprite, {0.5f, 0.5f}), 0);

    Image photo = canvas::plain(1, 1, red);
    // Now with colours not multiplied by alpha. Were the alpha multiplied by itself on the way,
    // 1/255 · 1/255 would round to 0 and the pixel would be missed.
    photo.premultiplied = false;
    auto* opaque = create<Sprite>(Ref<Texture>::adopt(new Texture(photo)).get());
    opaque->setOpacity(1);
    EXPECT_GE(alpha_at(*opaque, {0.5f, 0.5f}), 1);
}

} // namespace
