/*
 * Compares what two kinds of bars draw with the numbers they are given: the width or cut of the
 * fill, its visibility and the label. Pieces are reached through part() by their place among the
 * bar's children: 1 is the expected fill, 2 the fill and the last one the label, so a new order of
 * children breaks these tests. UIProgressBar can also count up over time, pass its end and go on
 * with a new maximum. UIProgress sets its fill and writes corrected numbers back to the caller.
 */
#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Drawing/NineSlice.h"
#include "Logic/UI/Ctrl/Bars/UIProgress.h"
#include "Logic/UI/Ctrl/Bars/UIProgressBar.h"
#include "Support/Stage/WindowTest.h"

using namespace qelvo;
using engine::Rect;

struct BarsTest : WindowTest {
    template<class T> static T& part(const engine::Node* bar, size_t index) {
        // The cast is to a reference, so a child of another type throws std::bad_cast instead of
        // giving a null pointer.
        return dynamic_cast<T&>(*bar->getChildren()[index]);
    }
    static std::string label(const UIProgressBar* bar) {
        return part<engine::LabelTTF>(bar, bar->getChildren().size() - 1).getString();
    }
};

TEST_F(BarsTest, a_fill_is_as_wide_as_its_share_and_a_narrow_one_hides) {
    auto* bar = control<UIProgressBar>("progress_bar"); // room for 234 points
    const auto& fill = part<engine::NineSlice>(bar, 2);
    // The rows build on each other. A fill shows when it is wider than 10 points: 11 of 234 is
    // visible, 10 of 234 is not. 7 of 5 and 0 of 0 are turned down and leave width and text from
    // the row before.
    const struct {
        int value, maximum;
        bool visible;
        float width;
        const char* text;
    } cases[] = {
        {50, 100, true, 117, "50 / 100"},
        {0, 1, false, 10, "max"},
        {11, 234, true, 11, "11 / 234"},
        {10, 234, false, 10, "10 / 234"},
        {7, 5, false, 10, "10 / 234"}, // nothing changes
        {0, 0, false, 10, "10 / 234"},
        {5, 5, true, 234, "5 / 5"},
    };
    for (const auto& c : cases) {
        bar->setProgress(c.value, c.maximum, false, false);
        EXPECT_EQ(fill.isVisible(), c.visible) << c.value << " of " << c.maximum;
        EXPECT_EQ(fill.getContentSize().width, c.width) << c.value << " of " << c.maximum;
        EXPECT_EQ(label(bar), c.text);
    }

    bar->showFull(false);
    EXPECT_EQ(fill.getContentSize().width, 234);
    EXPECT_EQ(label(bar), "max");
    bar->clear();
    EXPECT_FALSE(fill.isVisible());
    EXPECT_EQ(label(bar), "");
}

TEST_F(BarsTest, a_picture_is_cut_on_its_left_and_comes_back_whole) {
    auto* bar = control<UIProgressBar>("picture_bar"); // 236 × 18
    bar->setSprType(UIProgressBar::SprType::sprite);
    const auto& fill = part<engine::Sprite>(bar, 2);
    const auto& expected = part<engine::Sprite>(bar, 1);
    bar->setProgress(1, 4, false, true);
    // A quarter of 236 is 59. The right end of the picture stays, so the cut begins at 236 - 59 =
    // 177.
    EXPECT_EQ(fill.getTextureRect(), (Rect{177, 0, 59, 18}));
    bar->show();
    bar->setProgress(4, 4, false, true);
    EXPECT_EQ(fill.getTextureRect(), (Rect{0, 0, 236, 18}));

    EXPECT_FALSE(expected.isVisible());
    // More than the maximum counts as full. A maximum of 0, as further down, hides the piece.
    bar->setExpectProgress(9, 4);
    EXPECT_EQ(expected.getTextureRect(), (Rect{0, 0, 236, 18}));
    bar->setExpectProgress(1, 2);
    EXPECT_EQ(expected.getTextureRect(), (Rect{118, 0, 118, 18}));
    bar->setExpectProgress(1, 0);
    EXPECT_FALSE(expected.isVisible());
}

TEST_F(BarsTest, an_animated_bar_begins_anew_each_time_it_is_full) {
    struct LevelBar : UIProgressBar {
        // Runs when the value goes past the maximum and sets the next one: 60 the first time, then
        // 0, which means that there is none.
        void onProgressBarFull() override { maxValue = ++rounds == 1 ? 60 : 0; }
        int value() const { return curValue; }
        int rounds = 0;
    };
    auto* bar = engine::create<LevelBar>();
    scene->addChild(bar);
    int finished = 0;
    bar->setOnFinished([&] { ++finished; });

    bar->setProgress(30, 100, false, true);
    bar->addProgressWithAnimate(100, 100, 1); // 70 to the first end, 30 beyond
    play(0.5f);
    EXPECT_NEAR(bar->value(), 95, 15);
    reopen(bar); // cut off, and goes on
    ASSERT_TRUE(playUntil([&] { return finished > 0; }));
    // 70 of the 100 fill the bar, the hook sets the maximum to 60, and the other 30 are the new
    // value.
    EXPECT_EQ(bar->rounds, 1);
    EXPECT_EQ(bar->value(), 30);

    bar->addProgressWithAnimate(30, 60, 0); // ends exactly when full
    ASSERT_TRUE(playUntil([&] { return finished > 1; }));
    EXPECT_EQ(bar->value(), 60);
    // Landing exactly on the maximum does not call the hook; the bar stays full at 60.
    EXPECT_EQ(bar->rounds, 1);

    bar->addProgressWithAnimate(50, 60, 1); // the last level: no further maximum
    ASSERT_TRUE(playUntil([&] { return finished > 2; }));
    EXPECT_EQ(bar->rounds, 2);

    bar->setProgress(30, 60, false, true);
    bar->setProgress(10, 60, true, true); // bars don't shrink
    step();
    // The refused shrink still reports its end, but once: the count goes from 3 to 4 and stays
    // there.
    EXPECT_EQ(finished, 4);
    EXPECT_EQ(bar->value(), 30);
    play(1);
    EXPECT_EQ(finished, 4);
}

TEST_F(BarsTest, the_plain_bar_corrects_the_numbers_of_its_caller) {
    auto* bar = control<UIProgress>("progress");
    const auto& fill = part<engine::NineSlice>(bar, 2);
    const struct {
        int value, maximum, correct, correctMaximum;
        float width; // 0 when hidden
    } cases[] = {{-3, 10, 3, 10, 70.2f}, {12, 10, 10, 10, 234}, {0, 10, 0, 10, 0}, {5, 0, 0, 0, 0}};
    // A copy, because setProgress() writes into its arguments and the table is const. -3 becomes 3
    // and fills 234 × 3 / 10 = 70.2; 12 of 10 is cut to 10.
    for (auto c : cases) {
        bar->setProgress(c.value, c.maximum);
        EXPECT_EQ(c.value, c.correct);
        EXPECT_EQ(c.maximum, c.correctMaximum);
        EXPECT_FLOAT_EQ(fill.isVisible() ? fill.getContentSize().width : 0, c.width);
    }
}
