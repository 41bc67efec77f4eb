/*
 * Stops a clock with speed 0 and checks that advance() then moves micros() exactly and the date to
 * within five seconds.
 */
#include "Engine/Base/Clock.h"

#include <gtest/gtest.h>

using qelvo::engine::Clock;

TEST(Clock, moves_only_by_hand_once_stopped_and_takes_the_date_along) {
    Clock clock;
    clock.setSpeed(0);
    const int64_t start = clock.micros(), date = clock.wallMillis();
    EXPECT_EQ(clock.micros(), start);
    clock.advance(600);
    EXPECT_EQ(clock.micros() - start, 600'000'000);
    EXPECT_NEAR(static_cast<double>(clock.wallMillis() - date), 600'000, 5'000);
}
