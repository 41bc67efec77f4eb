/*
 * Checks that a pool of capacity 1 keeps two objects, gives them back unchanged and in order, then
 * supplies a zeroed one.
 */
#include "Foundation/Threads/ObjectPool.h"

#include <gtest/gtest.h>

TEST(ObjectPool, keeps_one_more_than_its_capacity_as_they_were_left) {
    qelvo::concurrent::ObjectPool<int> pool(1);
    for (const int number : {1, 2, 3})
        pool.returnObject(new int(number));
    for (const int expected : {1, 2, 0})
        EXPECT_EQ(*std::unique_ptr<int>(pool.applyObject()), expected);
}
