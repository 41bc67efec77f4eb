/*
 * Pins Random to the exact sequence of java.util.Random, and checks the ranges and frequencies of
 * RandomNumberGenerator.
 */
#include "Foundation/Random.h"

#include <gtest/gtest.h>

#include <climits>
#include <stdexcept>

using namespace qelvo;

TEST(Random, gives_the_numbers_that_java_gives) {
    Random random(0);
    EXPECT_EQ(random.nextInt(), -1155484576);
    EXPECT_EQ(random.nextInt(), -723955400);
    // Each call moves the state on, so the expectations below hold only in this order. A bound
    // that is a power of two, such as 1 << 10, is worked out differently from 10.
    random.setSeed(42);
    EXPECT_EQ(random.nextInt(10), 0);
    EXPECT_EQ(random.nextInt(10), 3);
    EXPECT_EQ(random.nextInt(1 << 10), 699);
    EXPECT_EQ(random.nextInt64(), 884324181205335268);
    EXPECT_TRUE(random.nextBool());
    EXPECT_EQ(random.nextFloat(), 0.27707845f);
    EXPECT_EQ(random.nextDouble(), 0.7077105889551186);
    // With this bound about half of the raw 31-bit draws are rejected and drawn again, so the
    // retry is tested too.
    EXPECT_EQ(random.nextInt((1 << 30) + 1), 196118093);
    EXPECT_EQ(random.nextInt((1 << 30) + 1), 969067502);
}

TEST(Random, refuses_an_empty_range) {
    EXPECT_THROW(Random(1).nextInt(0), std::invalid_argument);
    EXPECT_THROW(Random(1).nextInt(-5), std::invalid_argument);
}

TEST(RandomNumberGenerator, reaches_both_ends_in_either_order) {
    RandomNumberGenerator generator(1);
    int seen[3] = {};
    for (int i = 0; i < 300; ++i) {
        const int number = generator.between(5, 3);
        ASSERT_TRUE(number >= 3 && number <= 5);
        ++seen[number - 3];
        const float part = generator.between(2.0f, -1.0f);
        ASSERT_TRUE(part >= -1 && part < 2);
    }
    for (const int times : seen)
        EXPECT_GT(times, 50);
    EXPECT_EQ(generator.between(INT_MAX, INT_MAX), INT_MAX);
    EXPECT_GE(generator.between(-1, INT_MAX), -1);
    // The range holds 2^32 values, more than an int can count, so this only has to run without
    // overflowing.
    generator.between(INT_MIN, INT_MAX);
}

TEST(RandomNumberGenerator, events_happen_as_often_as_asked) {
    RandomNumberGenerator generator(1);
    int happened = 0;
    for (int i = 0; i < 10'000; ++i) {
        happened += generator.event(30);
        ASSERT_FALSE(generator.event(0, 10));
        ASSERT_TRUE(generator.event(10, 10));
    }
    // 30 percent of 10,000 is 3000; the margin is a little over three standard deviations of 46.
    EXPECT_NEAR(happened, 3000, 150);
}
