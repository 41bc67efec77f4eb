/*
 * Checks when UIStyleLabelTTF draws its text, how large it says it is and where the picture stands
 * in its box. StyledTexts keeps finished texts and calls a render function for new ones. The
 * fixture replaces that function with one that makes blank pictures of predictable size and counts
 * drawing and measuring apart. The counts show whether a text was found or made again.
 */
#include "Logic/UI/Ctrl/Texts/UIStyleLabelTTF.h"

#include "Engine/Drawing/Sprite.h"
#include "Logic/UI/Ctrl/Texts/StyledTexts.h"
#include "Support/Stage/WindowTest.h"

using namespace qelvo;
using engine::Point;
using engine::Size;

/// Letters of 10 × 20 pixels, with a shadow as the default look has it.
struct UIStyleLabelTTFTest : WindowTest {
    UIStyleLabelTTFTest() {
        // A text kept from an earlier test would be found without drawing and spoil the counts.
        texts.clear();
        texts.render = [this](const UIStyleString& text, bool measureOnly) {
            ++(measureOnly ? measured : drawn);
            const int width = static_cast<int>(text.plainText.size()) * 10;
            // The picture is 2 pixels wider and higher than the letters to hold the shadow, while
            // the last two values give the size of the letters alone. ABCD is 40 × 20 in a picture
            // of 42 × 22.
            UIStyleStringRenderRet result{
                {.width = width + 2, .height = 22, .rgba = {}, .premultiplied = true}, 0,
                static_cast<float>(width), 20};
            if (!measureOnly)
                result.picture.rgba.resize(size_t{4} * (width + 2) * 22);
            return text.plainText.empty() ? UIStyleStringRenderRet{} : result;
        };
        scene->addChild(label);
    }
    ~UIStyleLabelTTFTest() override {
        texts.clear();
        texts.render = UIStyleStringRender::renderToBuffer;
    }

    const engine::Sprite& picture(const engine::Node* of) {
        return dynamic_cast<const engine::Sprite&>(*of->getChildren()[0]);
    }

    StyledTexts& texts = StyledTexts::getSingleton();
    int drawn = 0, measured = 0;
    UIStyleLabelTTF* label = engine::create<UIStyleLabelTTF>();
};

TEST_F(UIStyleLabelTTFTest, changes_are_drawn_together_and_a_text_that_was_there_before_not_at_all) {
    label->setString("<color=255,0,0>AB<size=30>CD");
    EXPECT_EQ(label->getPlainText(), "ABCD");
    EXPECT_EQ(label->getContentSize(), (Size{40, 20}));
    label->setFontSize(30);
    label->setFontColor({1, 2, 3});
    label->setFontSize(28);
    step();
    step();
    // One drawing for the string and one for the three style changes, which wait until the next
    // step.
    EXPECT_EQ(drawn, 2);

    label->setString("E");
    label->setString("<color=255,0,0>AB<size=30>CD");
    // Only E is new. The coloured text was already drawn in the present style and is found again.
    EXPECT_EQ(drawn, 3);
    label->setString("<color=255,0,1>AB<size=30>CD");
    EXPECT_EQ(drawn, 4);
    label->setString("");
    EXPECT_EQ(label->getContentSize(), Size());
    EXPECT_FALSE(picture(label).getTexture());
}

TEST_F(UIStyleLabelTTFTest, measuring_leaves_the_picture_and_showing_the_same_text_later_works) {
    label->setString("AB");
    label->setStringForCalSize("ABCD");
    // The measured size includes the shadow, while getContentSize above leaves it out.
    EXPECT_EQ(label->getStringSize(), (Size{42, 22}));
    step();
    EXPECT_EQ(picture(label).getContentSize(), (Size{22, 22}));
    label->setString("ABCD");
    EXPECT_EQ(picture(label).getContentSize(), (Size{42, 22}));

    for (int i = 0; i < 3; ++i) {
        label->setDimensions({100, 0});
        label->setStringForCalSize("row");
        label->setDimensions({200, 0}); // the same text in another box
        label->setStringForCalSize("row");
    }
    // ABCD is measured once, and row once for each of the two widths. The later rounds find both,
    // so the box has to be part of what a kept text is looked up by.
    EXPECT_EQ(measured, 3);
}

TEST_F(UIStyleLabelTTFTest, the_letters_stand_in_the_box_and_the_shadow_hangs_over) {
    using enum UIStyleStringHorizonAlignment;
    using Vertical = UIStyleStringVerticalAlignment;
    label->setDimensions({100, 60});
    // At the right, the whole picture fits: 100 - 42 = 58. At the bottom it reaches 1.5 below the
    // box, and in the middle half of that, so y is (60 - 22) / 2 - 0.75 = 18.25. At the top it is
    // 60 - 22 = 38.
    const struct {
        UIStyleStringHorizonAlignment horizontal;
        Vertical vertical;
        Point corner; // of the picture, 42 × 22 with the shadow at the lower right
    } cases[] = {
        {Left, Vertical::Top, {0, 38}},
        {Center, Vertical::Center, {29, 18.25f}},
        {Right, Vertical::Bottom, {58, -1.5f}},
    };
    for (const auto& c : cases) {
        label->setHorizonAlignment(c.horizontal);
        label->setVerticalAlignment(c.vertical);
        label->setString("ABCD");
        EXPECT_EQ(picture(label).boundingBox().origin(), c.corner);
        EXPECT_EQ(label->getContentSize(), (Size{100, 60}));
    }
}

TEST_F(UIStyleLabelTTFTest, a_label_of_a_layout_file_is_drawn_once_and_then_has_its_size) {
    writeLayout("client/ui/ctrl/sign.ccbi", R"({"class": "Node", "children": [{"class": "UIStyleLabelTTF",
        "string": "ABC", "fontSize": 30, "color": [255, 0, 0], "shadowOffset": [1, -1], "shadowBlur": 0,
        "horizontalAlignment": 1, "verticalAlignment": 1, "opacity": 100}]})");

    auto* read = dynamic_cast<UIStyleLabelTTF*>(ui.createFromLayoutCache("sign")->getChildren()[0]);
    ASSERT_TRUE(read);
    // The size is already right before the label is in a scene or a frame has passed. The step
    // further down must not draw the text again.
    EXPECT_EQ(read->getContentSize(), (Size{30, 20}));
    EXPECT_EQ(picture(read).getDisplayedOpacity(), 100);
    scene->addChild(read->getParent());
    step();
    EXPECT_EQ(drawn, 1);
}

TEST_F(UIStyleLabelTTFTest, texts_used_long_ago_make_room) {
    const std::string first(100, 'a');
    label->setString(first);
    for (int i = 0; i < 100; ++i)
        label->setString(std::string(100, 'b') + std::to_string(i));
    // The first text and 100 others of more than 100 letters each. By then the first has been
    // dropped, so showing it again costs another drawing.
    EXPECT_EQ(drawn, 101);
    label->setString(first);
    EXPECT_EQ(drawn, 102);
}
