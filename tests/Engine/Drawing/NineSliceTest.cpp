/*
 * Checks the geometry of a NineSlice by reading the quads from pieces() instead of drawing them.
 * Positions count upwards from the lower left corner of the box, while texture coordinates count
 * downwards from the top of the picture. The frames come from frame(), whose texture is 100 pixels
 * wide and high, so a texture coordinate is simply the pixel divided by 100.
 */
#include "Engine/Drawing/NineSlice.h"

#include <gtest/gtest.h>

using namespace qelvo::engine;

namespace {

Ref<SpriteFrame> frame(const Rect& rect, bool rotated = false) {
    Image image{.width = 100, .height = 100, .rgba = std::vector<uint8_t>(40'000), .premultiplied = true};
    const auto texture = Ref<Texture>::adopt(new Texture(std::move(image)));
    // The local texture reference ends here, so the frame has to keep the texture alive.
    return Ref<SpriteFrame>::adopt(new SpriteFrame(texture.get(), rect, rotated));
}

const Vertex& upper_left(const Quad& quad) {
    return quad.corners[0];
}
const Vertex& lower_right(const Quad& quad) {
    return quad.corners[3];
}

struct NineSliceTest : testing::Test {
    ~NineSliceTest() override { empty_autorelease_pool(); }
};

} // namespace

TEST_F(NineSliceTest, corners_keep_their_size_and_the_middle_grows) {
    auto* box = create<NineSlice>(frame({0, 0, 30, 30}).get());
    box->setInsets({10, 5, 8, 6}); // left, right, top, bottom
    box->setContentSize({200, 100});
    const Quad& middle = box->pieces()[4];
    EXPECT_EQ(upper_left(middle).x, 10);
    EXPECT_EQ(upper_left(middle).y, 100 - 8);
    EXPECT_EQ(lower_right(middle).x, 200 - 5);
    EXPECT_EQ(lower_right(middle).y, 6);
    // The picture is cut at 10 and 30 - 5 = 25 across, and at 8 and 30 - 6 = 24 down.
    EXPECT_FLOAT_EQ(upper_left(middle).u, 0.10f);
    EXPECT_FLOAT_EQ(upper_left(middle).v, 0.08f);
    EXPECT_FLOAT_EQ(lower_right(middle).u, 0.25f);
    EXPECT_FLOAT_EQ(lower_right(middle).v, 0.24f);
}

TEST_F(NineSliceTest, a_size_below_the_insets_shrinks_the_edges) {
    auto* box = create<NineSlice>(frame({0, 0, 40, 40}).get());
    // Left and right need 40 but have 20, so both are halved to 15 and 5. The middle then starts
    // and ends at 15 and has no width.
    box->setInsets({30, 10, 0, 0});
    box->setContentSize({20, 40});
    const Quad& middle = box->pieces()[4];
    EXPECT_FLOAT_EQ(upper_left(middle).x, 15);
    EXPECT_FLOAT_EQ(lower_right(middle).x, 15);
}

TEST_F(NineSliceTest, another_picture_keeps_size_and_insets_that_were_set) {
    auto* box = create<NineSlice>(frame({0, 0, 30, 30}).get());
    EXPECT_EQ(box->getContentSize(), (Size{30, 30}));
    box->setSpriteFrame(frame({0, 0, 60, 60}).get());
    EXPECT_EQ(box->getContentSize(), (Size{60, 60}));
    // Insets that were never set follow the picture as a third of it: 60 / 3 = 20.
    EXPECT_FLOAT_EQ(box->getInsets().left, 20);

    box->setInsets({5, 5, 0, 0});
    box->setContentSize({80, 20});
    box->setSpriteFrame(frame({0, 0, 90, 90}).get());
    EXPECT_EQ(box->getContentSize(), (Size{80, 20}));
    EXPECT_EQ(box->getInsets().left, 5);
}

TEST_F(NineSliceTest, a_frame_that_is_stored_turned_is_drawn_upright) {
    // 20 wide and 40 high, so it takes 40 × 20 on the texture, with its upper left corner at the upper right.
    auto* box = create<NineSlice>(frame({10, 10, 20, 40}, true).get());
    // On the texture the frame covers x 10 to 50 and y 10 to 30, so its upper right corner there
    // is (50, 10).
    const Vertex& corner = upper_left(box->pieces()[0]);
    EXPECT_FLOAT_EQ(corner.u, 0.5f);
    EXPECT_FLOAT_EQ(corner.v, 0.1f);
}
