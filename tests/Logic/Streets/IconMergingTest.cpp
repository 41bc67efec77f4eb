/*
 * Checks how map icons that lie close together are merged under the better rank, where a lower
 * number is better, and how an icon is moved off an obstacle. Members are indices into the icon
 * list.
 */
#include "Logic/World/IconMerging.h"

#include <gtest/gtest.h>

using namespace qelvo;

namespace {

using Members = std::vector<size_t>;

MergeIcon icon(double x, int rank) {
    return {{x, 0}, {80, 80}, rank};
}

/// Near enough to leave the icon at 0 no room, too far to be absorbed.
const MergeIcon neighbour = icon(100, 99);

} // namespace

TEST(IconMerging, the_better_rank_absorbs_from_the_last_one_backwards) {
    std::vector icons{icon(0, 12), icon(49, 30), icon(-49, 40), neighbour};
    merge_icons(icons);
    EXPECT_EQ(icons[0].members, (Members{2, 1}));
    EXPECT_TRUE(icons[1].merged && icons[2].merged && !icons[3].merged);
}

TEST(IconMerging, the_ten_best_and_icons_that_only_touch_stay_apart) {
    // Rank 10 absorbs nothing even at the same spot. Rank 11 would, but 50 apart is too far, while
    // 49 above was near enough.
    for (std::vector icons :
        {std::vector{icon(0, 10), icon(0, 20), neighbour}, {icon(0, 11), icon(-50, 20), neighbour}}) {
        merge_icons(icons);
        EXPECT_FALSE(icons[0].merged || icons[1].merged);
    }
}

TEST(IconMerging, a_group_with_room_around_it_splits_in_halves) {
    std::vector icons(5, icon(0, 20));
    merge_icons(icons);
    // Icon 0 first collects 4, 3, 2, 1 and then gives away every other one: it keeps 3 and 1, and
    // 4 leads 2.
    EXPECT_EQ(icons[0].members, (Members{3, 1}));
    EXPECT_FALSE(icons[4].merged);
    EXPECT_EQ(icons[4].members, (Members{2}));
}

TEST(IconMerging, groups_part_again_when_the_map_has_grown) {
    std::vector icons{icon(0, 12), icon(30, 30), neighbour};
    merge_icons(icons);
    icons[1].position.x = -60;
    merge_icons(icons);
    EXPECT_TRUE(icons[0].members.empty() && !icons[1].merged);
}

TEST(IconMerging, an_icon_leaves_an_obstacle_in_steps_of_three) {
    const auto way = [](engine::Point place) {
        return way_off_obstacle({0, 0}, {100, 100}, place, {place.x - 40, place.y, 80, 80});
    };
    // The obstacle reaches from -50 to 50. From 10, 14 steps of 3 bring the lower edge to 52.
    EXPECT_EQ(way({0, 10}), (engine::Point{0, 42}));
    EXPECT_EQ(way({0, 0}), (engine::Point{0, -132}));
    EXPECT_EQ(way({90, 0}), engine::Point());
}
