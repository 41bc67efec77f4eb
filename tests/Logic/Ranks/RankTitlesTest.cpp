/*
 * Checks the conversion between an overall rank and a title with a place inside it, and the range
 * of ranks each title covers.
 */
#include "Logic/Managers/Ranks/RankManager.h"

#include <gtest/gtest.h>

using namespace qelvo;

TEST(RankTitles, a_place_belongs_to_the_first_title_with_room_for_it) {
    // By default titles 1 to 4 hold 10, 10, 10 and 70 places. So 25 is place 25 - 20 = 5 of title
    // 3, and 101 is the first rank beyond them.
    constexpr struct {
        int total, title, place;
    } cases[] = {{0, 1, 0}, {1, 1, 1}, {10, 1, 10}, {11, 2, 1}, {25, 3, 5}, {100, 4, 70}, {101, 8, 1}};
    const RankManager ranks;
    for (const auto& want : cases) {
        RankTitle title = 0;
        EXPECT_EQ(ranks.convertTotalRankToTitleRank(title, want.total), want.place) << want.total;
        EXPECT_EQ(title, want.title) << want.total;
        EXPECT_EQ(ranks.convertTitleRankToTotalRank(want.title, want.place), want.total);
    }
}

TEST(RankTitles, a_short_list_of_places_leaves_the_lower_titles_theirs) {
    RankManager ranks;
    ranks.setPowerRankSize({5, 6, 7});
    const auto range = [&ranks](RankTitle title) {
        std::pair places{-1, -1};
        ranks.getPowerRankRange(title, places.first, places.second);
        return places;
    };
    // After 5 + 6 + 7 = 18 places title 4 starts at 19 and, keeping its 70, ends at 88. A title
    // without places ends before it starts: 89 to 88.
    EXPECT_EQ(range(0), std::pair(0, 0));
    EXPECT_EQ(range(2), std::pair(6, 11));
    EXPECT_EQ(range(4), std::pair(19, 88));
    EXPECT_EQ(range(5), std::pair(89, 88));
    EXPECT_EQ(ranks.getPowerRankSize(9), 0);
}
