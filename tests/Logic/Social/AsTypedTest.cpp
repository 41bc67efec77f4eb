/*
 * Checks that text passed through as_typed reaches a plain and a styled label unchanged, even
 * where it looks like markup.
 */
#include "Foundation/StyleString/AsTyped.h"

#include "Core/Protocols/ResponseFormatString.h"
#include "Logic/UI/Ctrl/Texts/UILabelTTF.h"
#include "Logic/UI/Ctrl/Texts/UIStyleLabelTTF.h"
#include "Support/Stage/WindowTest.h"

using namespace qelvo;

using AsTyped = WindowTest;

TEST_F(AsTyped, every_label_shows_it_alone_and_between_tags) {
    auto* plain = engine::create<UILabelTTF>();
    auto* styled = engine::create<UIStyleLabelTTF>();
    for (const std::string typed :
        {"I <3 you", "@Strong", "@Str{BUTTON_OK}", "<size=99>big<>", "<<", "a<", "林<雨>"}) {
        plain->setString(as_typed(typed));
        EXPECT_EQ(plain->getString(), typed);
        styled->setString(as_typed(typed));
        EXPECT_EQ(styled->getPlainText(), typed);
        // The typed text sits inside an open colour tag. The closing tag behind it must still
        // work, so a "<<" or "a<" in the text may not swallow it.
        styled->setString("<color=1,2,3>" + as_typed(typed) + "<> won");
        EXPECT_EQ(styled->getPlainText(), typed + " won");
    }
}

TEST_F(AsTyped, a_format_of_the_server_keeps_its_own_tags_only) {
    const auto format =
        ResponseFormatString().set_src_string("<size=9>#s<> beat #s").set_string_list({"@Strong", "<b>#s"});
    auto* label = engine::create<UIStyleLabelTTF>();
    label->setString(format.getStringAsTyped());
    EXPECT_EQ(label->getPlainText(), "@Strong beat <b>#s");
}
