/*
 * Draws sprites onto a canvas and checks the resulting pixels, then checks the layout of letters
 * and the replacement of missing PNG pictures by JPEGs with masks. plain() places a sprite of one
 * colour at the point that draws() samples. The label tests write their own small font into a
 * temporary folder, and the mask test builds the folders it needs.
 */
#include "Core/Represent/AlphaMaskManager.h"
#include "Core/Represent/LabelBMFontGradient.h"
#include "Core/Represent/SpriteGradient.h"
#include "Core/Represent/TintSprite.h"
#include "Core/Represent/ZqSprite.h"
#include "Engine/Drawing/ParticleSystem.h"
#include "Engine/Files/Files.h"
#include "Foundation/SharedObject.h"
#include "Support/Files/TempDir.h"
#include "Support/Stage/Canvas.h"

#include <gtest/gtest.h>

using namespace qelvo;
using namespace qelvo::engine;

namespace {

template<class S> S* plain(Color4 color) {
    S* sprite = create<S>(autoreleased(new Texture(canvas::plain(40, 40, color))));
    sprite->setPosition(20, 20);
    return sprite;
}

testing::AssertionResult draws(Node* node, Color3 color) {
    const Color4 seen = canvas::pixel(canvas::draw(node), 20, 20);
    // The allowance of 6 is for the three channels together and leaves room for rounding while
    // drawing.
    if (std::abs(seen.r - color.r) + std::abs(seen.g - color.g) + std::abs(seen.b - color.b) <= 6)
        return testing::AssertionSuccess();
    // The plus signs turn the bytes into ints, which would otherwise be printed as characters.
    return testing::AssertionFailure() << "it is " << +seen.r << ", " << +seen.g << ", " << +seen.b;
}

/// "a" and "b" are 10 wide, the space 5; "b" follows "a" closer.
class LabelTest : public testing::Test {
protected:
    LabelTest() {
        write_png(canvas::plain(32, 32, {}), files.path("page.png"));
        // 97 and 98 are the codes of "a" and "b", and 32 is the space. The last number of an entry
        // is the room the letter takes.
        files.write(
            "test.fnt", R"({"lineHeight": 20, "page": "page.png", "kerning": [[97, 98, -2]], "chars": {
            "32": [0, 0, 0, 0, 0, 0, 5], "97": [0, 0, 10, 16, 0, 4, 10], "98": [10, 0, 10, 16, 0, 4, 10]}})");
    }
    LabelBMFontGradient* label(const char* text) {
        return LabelBMFontGradient::create(text, files.path("test.fnt"));
    }

    TempDir files;
};

} // namespace

TEST(ZqSprite, shifts_hue_saturation_and_lightness) {
    // Hue is given in parts of a full turn: half a turn takes red to cyan, a third backwards takes
    // it to blue. Pure red has lightness 0.5, so adding 0.25 gives 0.75, which is 255, 128, 128.
    const struct {
        float h, s, l;
        Color3 seen;
    } cases[] = {{0, 0, 0, {255, 0, 0}}, {0.5f, 0, 0, {0, 255, 255}}, {-1.f / 3, 0, 0, {0, 0, 255}},
        {0, -1, 0, {128, 128, 128}}, {0, 0, 0.25f, {255, 128, 128}}};
    for (const auto& each : cases) {
        auto* sprite = plain<ZqSprite>({255, 0, 0, 255});
        sprite->setHSL(each.h, each.s, each.l);
        EXPECT_TRUE(draws(sprite, each.seen)) << each.h << " " << each.s << " " << each.l;
        // Raising the lightness is the one case that needs the other blend function.
        EXPECT_EQ(sprite->getBlendFunc(), each.l > 0 ? Blend::straight() : Blend::premultiplied());
    }
}

TEST(TintSprite, tints_only_marked_pixels_and_only_when_it_should) {
    const auto sprite = [](uint8_t alpha, bool shouldTint) {
        auto* made = plain<TintSprite>({200, 200, 200, alpha});
        made->setTintColor(Color4{0, 255, 0, 255});
        made->setShouldTintColor(shouldTint);
        return made;
    };
    const auto red = [](Node* node) { return canvas::pixel(canvas::draw(node), 20, 20).r; };
    // 238 and 239 lie on either side of the limit for marked pixels. Tinting grey with pure green
    // takes the red away, so the red channel tells the cases apart.
    EXPECT_LT(red(sprite(238, true)), 5);
    EXPECT_GT(red(sprite(238, false)), 150);
    EXPECT_GT(red(sprite(239, true)), 150);
}

TEST(TintSprite, pins_its_particles_to_the_frame) {
    auto* sprite = plain<TintSprite>({});
    sprite->setDisplayFrame(
        autoreleased(new SpriteFrame(sprite->getTexture(), {0, 0, 20, 10}, false, {4, 30})));
    const auto particles = make_shared_ccobject_with_init<ParticleSystem>();
    sprite->setParticleEffect(particles);
    sprite->setParticleEffectOffset({0.5f, 0});
    sprite->setScale(2);
    sprite->setFlipX(true);

    canvas::draw(sprite);
    // The 20 by 10 frame is 40 by 20 at scale 2, with its centre at -8, 60. Half a width is 20,
    // and the flip turns it to the left: -8 - 20 = -28.
    EXPECT_EQ(particles->getPosition(), (Point{-28, 60}));
    EXPECT_EQ(sprite->getFrameRect(), (Rect{-28, 50, 40, 20}));
}

TEST_F(LabelTest, letters_get_the_gradient_when_they_are_made) {
    // Starts without letters, so the colours are set before there is anything to paint and must be
    // remembered for the letter made later.
    LabelBMFontGradient* text = label("");
    text->setStartColor(Color3{255, 0, 0});
    text->setEndColor(Color3{0, 0, 255});
    text->setString("a");

    const Quad& quad = dynamic_cast<SpriteGradient&>(*text->getChildByTag(0)).quad();
    EXPECT_EQ(quad.corners[0].color, (Color4{217, 0, 37, 255}));
    EXPECT_EQ(quad.corners[3].color, (Color4{37, 0, 217, 255}));
    text->setOpacity(0);
    // The reference still points into the letter, so the opacity must reach its corners at once.
    // The colours fall to zero along with alpha.
    EXPECT_EQ(quad.corners[0].color, (Color4{0, 0, 0, 0}));
}

TEST_F(LabelTest, letters_are_kerned_and_unknown_ones_take_no_room) {
    LabelBMFontGradient* text = label("a?b");
    // 10 + 0 + 10 - 2 = 18: the unknown letter takes no room and does not part the kerned pair.
    // "b" starts at 8, so its middle is at 13. Tags are positions in the text, which makes "b"
    // number 2.
    EXPECT_EQ(text->getContentSize(), (Size{18, 20}));
    EXPECT_EQ(text->getChildByTag(2)->getPosition(), (Point{13, 8}));

    // A font that cannot be loaded leaves the old one in use, as the width of 10 shows. Letters no
    // longer needed are hidden rather than removed.
    text->setFntFile("missing.fnt");
    text->setString("b");
    EXPECT_EQ(text->getContentSize(), (Size{10, 20}));
    EXPECT_FALSE(text->getChildByTag(2)->isVisible());
    EXPECT_FALSE(LabelBMFontGradient::create("a", "missing.fnt"));
}

TEST_F(LabelTest, lines_break_at_spaces_or_anywhere_and_are_aligned) {
    LabelBMFontGradient* text = label("a aaaa a");
    text->setWidth(30);
    // "aaaa" is 40 wide and is not broken although only 30 is allowed. That makes three lines of
    // 20, and right alignment then goes by the real width of 40.
    EXPECT_EQ(text->getContentSize(), (Size{40, 60}));
    text->setAlignment(LabelBMFontGradient::Alignment::right);
    EXPECT_EQ(text->getLetterPosXRight(text->getChildByTag(0)), 40);

    text->setLineBreakWithoutSpace(true);
    // Now "a a" takes 25 and a further letter would make 35, so "aaa" fills the second line to
    // exactly 30 and the rest goes to the third.
    EXPECT_EQ(text->getContentSize(), (Size{30, 60}));
    EXPECT_EQ(text->getString(), "a aaaa a");
}

TEST(AlphaMask, a_jpeg_and_its_mask_stand_in_for_a_missing_png) {
    const TempDir files;
    files.write("client/images/hero.m.jpg", "jpeg");
    files.write("client/images/both.m.jpg", "jpeg");
    files.write("client/images/both.png", "png");
    // The length is given because the text holds zero bytes, at which the string would otherwise
    // end.
    files.write("client/masks/images/hero.mask", std::string("\3\0\0\2\0\200\7", 7));
    AlphaMaskManager& masks = AlphaMaskManager::getSingleton();

    std::string path = files.path("client/images/both.png");
    // A PNG that exists wins over the JPEG beside it.
    EXPECT_FALSE(masks.changePath(path));
    path = files.path("client/images/hero.png");
    ASSERT_TRUE(masks.changePath(path));
    EXPECT_EQ(path, files.path("client/images/hero.m.jpg"));

    // The second image has fewer pixels than the mask covers, so unpacking must stop at the end of
    // the image instead of writing past it.
    for (const std::vector<int>& alphas : {std::vector{0, 0, 0, 128, 128, 255}, std::vector{0, 0}}) {
        Image image{static_cast<int>(alphas.size()), 1, std::vector<uint8_t>(4 * alphas.size(), 255)};
        masks.handleImage(path, image);
        EXPECT_TRUE(image.premultiplied);
        for (size_t i = 0; i < alphas.size(); ++i)
            EXPECT_EQ(image.rgba[4 * i + 3], alphas[i]);
    }
}
