/*
 * Styled text is handed to the Java side to be drawn, and the picture that comes back is judged by
 * its size and by counting pixels of exact colours. A test sets up the shared text, then draw()
 * fills in words and width and renders it. The last test skips the drawing and gives the reader of
 * Java's answers objects filled by hand, to see which it accepts.
 */
#include "Engine/Host/JavaObject.h"
#include "Foundation/StyleString/UIStyleString.h"
#include "Support/JavaTest.h"
#include "platform/StyleString/UIStyleStringRender.h"

#include <string>

using namespace qelvo;
using engine::Color3;
using engine::Image;

namespace {

/// What the Java side makes of a text, in white, 20 pixels high, with a shadow one pixel down.
struct StyledTextTest : JavaTest {
    StyledTextTest() {
        text.defaultAttri.fontSize = 20;
        text.defaultAttri.shadowX = 0;
        // A negative shadowY points down and adds one row to the picture, hence the "+ 1" in the
        // heights below.
        text.defaultAttri.shadowY = -1;
    }

    void style(int start, int length, const char* name, const char* value) {
        // Styles pile up in the text and hold for each later draw() of the same test.
        text.attris.push_back({start, length, {{name, value}}});
    }

    Image draw(const char* words, float width = 0) {
        text.plainText = words;
        text.boundWidth = width;
        return UIStyleStringRender::renderToBuffer(text, false).picture;
    }

    /// Pixels of exactly this colour.
    static int count(const Image& image, Color3 color) {
        int found = 0;
        for (size_t i = 0; i < image.rgba.size(); i += 4) {
            const uint8_t* pixel = &image.rgba[i];
            // Demanding full opacity leaves out the blended pixels at the edges of letters.
            found += pixel[0] == color.r && pixel[1] == color.g && pixel[2] == color.b && pixel[3] == 255;
        }
        return found;
    }

    UIStyleString text;
};

} // namespace

TEST_F(StyledTextTest, lines_break_after_spaces_and_between_chinese_characters) {
    const int line = 23;
    EXPECT_EQ(draw("宠物宠物").height, line + 1);
    // At 20 pixels a character, 45 hold two of the four.
    EXPECT_EQ(draw("宠物宠物", 45).height, 2 * line + 1);
    EXPECT_LE(draw("宠物宠物", 45).width, 45);
    // Three characters fit into 65, which would put the comma at the start of the second line. So
    // the character before it moves down too.
    EXPECT_EQ(draw("宠物宠，物", 65).height, 2 * line + 1); // no line starts with a comma
    EXPECT_EQ(draw("ab cd", 30).height, 2 * line + 1);
    // A word without spaces is broken inside when it is wider than the bound.
    EXPECT_EQ(draw("abcdef", 30).height, 3 * line + 1);
    // "\r\n" is one break, and the empty line between keeps its height.
    EXPECT_EQ(draw("a\r\n\r\nb").height, 3 * line + 1);
    EXPECT_TRUE(draw("").rgba.empty());
}

TEST_F(StyledTextTest, runs_count_characters_and_damaged_styles_change_nothing) {
    // Position 2 is the first L if each dragon counts as one character. Counted in UTF-16 units it
    // would fall on the second dragon.
    style(2, 1, "color", "255, 0, 0");
    style(3, 1, "size", "large");
    // Only one character is left at position 4, so the length is cut. At size 40 its line is twice
    // 23 high.
    style(4, 5, "size", "40");
    const Image image = draw("🐉🐉L宠L");
    EXPECT_GT(count(image, {255, 0, 0}), 10);
    EXPECT_GT(count(image, {255, 255, 255}), 10);
    EXPECT_GT(count(image, {0, 0, 0}), 0);
    EXPECT_EQ(image.height, 46 + 1);
}

TEST_F(StyledTextTest, all_of_the_look_counts_and_measuring_gives_the_same_sizes) {
    text.defaultAttri.color = {0, 255, 0, 255};
    text.defaultAttri.shadowColor = {0, 0, 255, 255};
    text.defaultAttri.shadowX = -3;
    text.defaultAttri.hAlignment = UIStyleStringHorizonAlignment::Right;
    const Image image = draw("I\nWWWW");
    EXPECT_GT(count(image, {0, 255, 0}), 10);
    EXPECT_GT(count(image, {0, 0, 255}), 10);
    EXPECT_EQ(image.rgba[size_t{4} * 10 * image.width + 3], 0) << "the short line stands on the right";

    const auto measured = UIStyleStringRender::renderToBuffer(text, true);
    EXPECT_EQ(measured.picture.size(), image.size());
    EXPECT_TRUE(measured.picture.rgba.empty());
    EXPECT_EQ(measured.shadowFixedX, 3);
    // The bounds are those of the text alone, without the 3 columns and the row that the shadow
    // adds.
    EXPECT_EQ(measured.realBoundWidth, static_cast<float>(image.width - 3));
    EXPECT_EQ(measured.realBoundHeight, static_cast<float>(image.height - 1));
}

TEST_F(StyledTextTest, a_picture_needs_all_of_its_pixels) {
    const struct {
        int width, height, bytes, size;
        // 3 * 2 pixels need 24 bytes. Surplus is dropped, but both the array and the size it
        // claims must reach 24. Two negative sides also multiply to 24, and 2^20 * 2^20 * 4 wraps
        // to 0 in 32 bits, so the product alone can't decide.
        bool whole;
    } cases[] = {{3, 2, 24, 24, true}, {3, 2, 30, 30, true}, {3, 2, 20, 24, false}, {3, 2, 24, 20, false},
        {-3, -2, 24, 24, false}, {1 << 20, 1 << 20, 24, 24, false}};
    JNIEnv* env = engine::jni::env();
    for (const auto& c : cases) {
        const auto answer =
            engine::jni::JavaObject::create("com/qelvo/tovik/stylestring/UIStyleStringRenderRet", "()V");
        ASSERT_TRUE(answer);
        const engine::jni::Local<jclass> type = env->GetObjectClass(answer.get());
        const auto set = [&](const char* field, int value) {
            env->SetIntField(answer.get(), env->GetFieldID(type.get(), field, "I"), value);
        };
        set("width", c.width);
        set("height", c.height);
        set("size", c.size);
        const engine::jni::Local<jbyteArray> data = env->NewByteArray(c.bytes);
        env->SetObjectField(answer.get(), env->GetFieldID(type.get(), "data", "[B"), data.get());

        const Image picture = UIStyleStringRender::readAnswer(answer, false).picture;
        EXPECT_EQ(picture.rgba.size(), c.whole ? 24u : 0u) << c.width << " " << c.bytes << " " << c.size;
        EXPECT_EQ(picture.width, c.whole ? 3 : 0);
    }
}
