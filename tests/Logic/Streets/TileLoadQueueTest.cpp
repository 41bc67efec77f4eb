/*
 * Checks the order, the limits and the pace in which TileLoadQueue hands out tiles.
 */
#include "Logic/Map/TileLoadQueue.h"

#include <gtest/gtest.h>

using namespace qelvo;

TEST(TileLoadQueue, hands_out_the_nearest_first_and_drops_what_the_map_has_left_behind) {
    TileLoadQueue queue;
    for (const TileGID gid :
        {TileGID{15, 10, 9}, {11, 13, 9}, {10, 10, 8}, {12, 10, 9}, {10, 12, 9}, {10, 14, 9}})
        queue.push(gid);
    // Of the six tiles, three remain: one is 5 columns away, one 4 rows, and one has another zoom
    // level.
    queue.setCenter({10, 10, 9});

    for (const TileGID expected : {TileGID{10, 12, 9}, {12, 10, 9}, {11, 13, 9}})
        EXPECT_EQ(queue.next(1), expected);
    EXPECT_FALSE(queue.next(1));
}

TEST(TileLoadQueue, hands_out_thirty_a_second_and_one_a_frame_at_most) {
    TileLoadQueue queue;
    for (int i = 0; i < 100; ++i)
        queue.push({});

    int count = 0;
    // 51 frames of 0.02 s make 1.02 s. At exactly 1 s the thirtieth tile would hang on rounding.
    for (int frame = 0; frame < 51; ++frame)
        count += queue.next(0.02f).has_value();
    EXPECT_EQ(count, 30);
}
