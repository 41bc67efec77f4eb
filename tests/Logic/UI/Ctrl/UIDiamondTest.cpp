/*
 * Checks the press animation and click handling of UIDiamondButton, and that UIDiamondHint can't
 * be created without its picture.
 */
#include "Engine/Drawing/LabelTTF.h"
#include "Logic/UI/Ctrl/UIDiamondButton.h"
#include "Logic/UI/Ctrl/UIDiamondHint.h"
#include "Logic/UI/ImagePathConfig.h"
#include "Support/Stage/WindowTest.h"

using namespace qelvo;

struct UIDiamondTest : WindowTest {};

TEST_F(UIDiamondTest, the_button_shrinks_as_a_whole_and_clicks_only_while_enabled) {
    auto* button = control<UIDiamondButton>("diamond_button");
    int clicks = 0, refusals = 0;
    button->setOnClicked([&] { ++clicks; });
    const auto pressed = [&] {
        press({60, 30});
        play(0.15f);
        const float scale = button->getScale();
        lift({60, 30});
        play(0.15f);
        EXPECT_FLOAT_EQ(button->getScale(), 1);
        return scale;
    };
    EXPECT_FLOAT_EQ(pressed(), 0.9f);
    EXPECT_EQ(clicks, 1);
    // The second argument takes the place of the click. Unlike UIControlButton, this button
    // shrinks even while it is disabled.
    button->setEnabled(false, [&] { ++refusals; });
    EXPECT_FLOAT_EQ(pressed(), 0.9f);
    EXPECT_EQ(clicks, 1);
    EXPECT_EQ(refusals, 1);

    press({60, 30});
    play(0.15f);
    // No lift comes before the reopening, so the button has to drop the pressed size by itself.
    reopen(button);
    play(0.15f);
    EXPECT_FLOAT_EQ(button->getScale(), 1) << "its window closed under the finger";
}

TEST_F(UIDiamondTest, the_hint_needs_its_picture) {
    EXPECT_TRUE(engine::create<UIDiamondHint>());
    // The table has a header and no rows, so no picture path can be found, and creation gives null
    // instead of a hint without a picture.
    writeTable("client/settings/ui/image_path.txt", "key image_path\n");
    Client::getSingleton().imagePathConfig.init();
    EXPECT_FALSE(engine::create<UIDiamondHint>());
}
