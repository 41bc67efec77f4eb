/*
 * Runs the queue with several producers and one consumer, then with one producer and several
 * consumers, and last checks when it lets go of its values. An empty queue makes pop return false
 * at once, so the consumers here keep asking.
 */
#include "Foundation/Threads/Queue.h"
#include "Foundation/Threads/Thread.h"

#include <gtest/gtest.h>

#include <atomic>
#include <memory>
#include <vector>

using namespace qelvo;

TEST(Queue, gives_each_value_once_and_in_the_order_of_its_producer) {
    constexpr int producers = 4, each = 20'000;
    concurrent::Queue<std::pair<int, int>> queue;
    std::vector<std::unique_ptr<Thread>> threads;
    for (int id = 0; id < producers; ++id) {
        // The id is copied because the loop changes it while earlier threads still run.
        threads.push_back(std::make_unique<Thread>([&queue, id] {
            for (int i = 0; i < each; ++i)
                queue.push({id, i});
        }));
    }

    std::vector<int> next(producers);
    std::pair<int, int> value;
    for (int taken = 0; taken < producers * each;) {
        if (!queue.pop(value))
            continue;
        // Values of different producers may mix, but those of one must come as 0, 1, 2 and so on;
        // next holds the number due from each.
        ASSERT_EQ(value.second, next[value.first]++);
        ++taken;
    }
    EXPECT_FALSE(queue.pop(value));
}

TEST(Queue, several_consumers_share_the_values) {
    constexpr int all = 40'000;
    concurrent::Queue<int> queue;
    std::atomic<int> taken = 0;
    std::atomic<long long> sum = 0;
    {
        std::vector<std::unique_ptr<Thread>> consumers;
        for (int i = 0; i < 3; ++i) {
            consumers.push_back(std::make_unique<Thread>([&] {
                for (int value; taken < all;) {
                    if (queue.pop(value)) {
                        ++taken;
                        sum += value;
                    }
                }
            }));
        }
        for (int i = 1; i <= all; ++i)
            queue.push(i);
    }
    // The block above has joined the consumers, so the last additions are in. A value given twice
    // in place of another would move the sum away from 20,000 * 40,001 = 800,020,000.
    EXPECT_EQ(sum, all / 2 * (all + 1LL));
}

TEST(Queue, keeps_nothing_that_was_taken_out_and_drops_the_rest_with_itself) {
    const auto value = std::make_shared<int>(1);
    {
        concurrent::Queue<std::shared_ptr<int>> queue;
        queue.push(value);
        queue.push(value);
        std::shared_ptr<int> out;
        EXPECT_TRUE(queue.pop(out));
        out.reset();
        // One owner is the local pointer, the other the copy still queued; the place of the popped
        // one must hold nothing.
        EXPECT_EQ(value.use_count(), 2);
    }
    EXPECT_EQ(value.use_count(), 1);
}
