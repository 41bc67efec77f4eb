/*
 * Checks the figures behind two arena views: how many stars a crowd gets and how large, and how
 * the score bar is divided.
 */
#include "Logic/UI/Ctrl/Arena/Stars/StarDiagramView.h"
#include "Logic/UI/Wnd/Arena/Legion/UILegionWar.h"

#include <climits>
#include <gtest/gtest.h>

using namespace qelvo;

TEST(StarDiagramView, stars_grow_in_number_with_the_logarithm_and_shrink_again_in_crowds) {
    // The number steps up where the natural logarithm passes an even number: ln 54 is 3.99 and ln
    // 55 is 4.01.
    const struct {
        int players, stars;
        float scale;
    } cases[] = {{0, 0, 0.5f}, {1, 5, 0.5f}, {21, 5, 0.7f}, {54, 5, 1}, {55, 10, 1}, {403, 10, 1},
        {404, 15, 1}, {511, 15, 1}, {512, 15, 0.8f}, {INT_MAX, 50, 0.8f}};
    for (const auto& [players, stars, scale] : cases) {
        EXPECT_EQ(StarDiagramView::getDrawPoints(players), stars) << players;
        EXPECT_FLOAT_EQ(StarDiagramView::getStarScale(players), scale) << players;
    }
}

TEST(LegionWarWindow, the_score_bar_always_shows_both_colours) {
    EXPECT_FLOAT_EQ(allied_share(0, 0), 0.5f);
    EXPECT_FLOAT_EQ(allied_share(30, 90), 0.25f);
    // The true share is 0.01, but neither side gets less than 0.05.
    EXPECT_FLOAT_EQ(allied_share(1, 99), 0.05f);
    EXPECT_FLOAT_EQ(allied_share(5, 0), 0.95f);
    // The sum of both scores doesn't fit an int.
    EXPECT_FLOAT_EQ(allied_share(INT_MAX, INT_MAX), 0.5f);
}
