#include "Engine/Drawing/Sprite.h"

#include "Engine/Nodes/ColorLayer.h"
#include "Support/Canvas.h"

#include <gtest/gtest.h>

using namespace qelvo::engine;

namespace {

constexpr Color4 red{255, 0, 0}, green{0, 255, 0}, blue{0, 0, 255}, white{255, 255, 255}, black{0, 0, 0};

/// Red and green above, blue and white below.
Ref<Texture> four_colors() {
    return Ref<Texture>::adopt(new Texture(canvas::picture(2, 2, {red, green, blue, white})));
}

TEST(Sprite, draws_its_picture_upright_turned_and_flipped) {
    const Ref<Texture> texture = four_colors();
    texture->setSmooth(false);
    auto* sprite = create<Sprite>(texture.get());
    sprite->setPosition(80, 60);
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
    sprite->setFlipX(false);
    sprite->setFlipY(false);
    sprite->setRotation(90);
    EXPECT_EQ(corners(), (std::vector{blue, red, white, green}));
}

} // namespace
