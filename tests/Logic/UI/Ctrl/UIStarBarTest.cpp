/*
 * Checks where UIStarBar puts its visible stars for a given count and width.
 */
#include "Logic/UI/Ctrl/UIStarBar.h"

#include "Engine/Drawing/Sprite.h"
#include "Support/Stage/WindowTest.h"

#include <gmock/gmock.h>

using namespace qelvo;
using testing::ElementsAre;

struct UIStarBarTest : WindowTest {
    static std::vector<float> places(const UIStarBar& bar) {
        std::vector<float> places;
        for (const engine::Node* star : bar.getChildren())
            if (star->isVisible())
                places.push_back(star->getPosition().x);
        return places;
    }
};

TEST_F(UIStarBarTest, stars_stand_in_the_middle_and_overlap_where_there_is_no_room) {
    auto* bar = control<UIStarBar>("star_bar"); // stars of 30 points
    bar->setContentSize({150, 36});
    bar->setStarCount(3);
    // Three stars take 90 of 150 points, which leaves 30 on each side.
    EXPECT_THAT(places(*bar), ElementsAre(30, 60, 90));
    bar->setStarCount(9);
    // Nine stars would need steps of (150 - 30) / 8 = 15. That spacing is used, but only six stars
    // are shown. Six alone get 120 / 5 = 24.
    EXPECT_THAT(places(*bar), ElementsAre(0, 15, 30, 45, 60, 75));
    bar->setStarCount(6);
    EXPECT_THAT(places(*bar), ElementsAre(0, 24, 48, 72, 96, 120));
    bar->setStarCount(-1);
    EXPECT_THAT(places(*bar), ElementsAre());
}
