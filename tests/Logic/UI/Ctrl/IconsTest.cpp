/*
 * Taps and recolours the icon controls and looks at what they show and whom they tell. A click
 * arrives through a callback that the test sets, while visibility and colour are read from the
 * sprites inside.
 */
#include "Engine/Drawing/Sprite.h"
#include "Logic/UI/Ctrl/Icons/UIAwardBar.h"
#include "Logic/UI/Ctrl/Icons/UIIcon.h"
#include "Logic/UI/Ctrl/Icons/UIIconCellInfo.h"
#include "Support/Stage/WindowTest.h"

using namespace qelvo;

struct IconsTest : WindowTest {};

TEST_F(IconsTest, an_icon_shows_what_there_is_and_tells_which_one_was_clicked) {
    auto* icon = control<UIIcon>("icon");
    icon->showIcon("missing.png");
    EXPECT_FALSE(icon->getSprIcon()->isVisible());
    icon->showIcon("client/images/star.png");
    EXPECT_TRUE(icon->getSprIcon()->isVisible());

    const UIIcon* clicked = nullptr;
    // No handler is set yet, so this tap must pass without effect.
    tap({44, 44});
    icon->onClickIcon = [&](UIIcon* which) { clicked = which; };
    tap({44, 44});
    EXPECT_EQ(clicked, icon);
}

TEST_F(IconsTest, an_icon_in_a_list_answers_taps_and_leaves_the_list_its_drags) {
    struct List : engine::Layer {
        // The count is at least 1 after the increment, so the layer claims every touch it is
        // offered.
        bool onTouchBegan(engine::Touch&) override { return ++touched; }
        int touched = 0;
    };
    auto* list = engine::create<List>();
    list->setTouchMode(engine::Layer::TouchMode::oneByOne);
    list->setTouchEnabled(true);
    scene->addChild(list);
    auto* icon = control<UIIconCellInfo>("icon_cell_info");
    int taps = 0;
    icon->setOnClick([&] { ++taps; });

    // A move of 9 points still counts as a tap, one of 10 is a drag. The list gets both touches,
    // since the icon doesn't keep them to itself.
    for (const float way : {9.f, 10.f}) {
        press({40, 40});
        drag({40 + way, 40});
        lift({40 + way, 40});
    }
    EXPECT_EQ(taps, 1);
    EXPECT_EQ(list->touched, 2);
}

TEST_F(IconsTest, a_reward_line_has_one_icon_at_a_time_and_keeps_its_texts_colour) {
    auto* bar = control<UIAwardBar>("award_bar");
    bar->showCoinIcon();
    EXPECT_TRUE(bar->getSprCoinIcon()->isVisible());
    bar->showPetIcon();
    EXPECT_FALSE(bar->getSprCoinIcon()->isVisible());
    bar->setColor({10, 20, 30});
    // The coin icon is hidden by now and takes the colour all the same.
    EXPECT_EQ(bar->getSprCoinIcon()->getColor(), (engine::Color3{10, 20, 30}));
}
