/*
 * Checks the order in which run() calls posted functions, and that none is lost when threads post
 * during a run.
 */
#include "Engine/Base/MainQueue.h"

#include <gtest/gtest.h>
#include <thread>
#include <vector>

using qelvo::engine::MainQueue;

TEST(MainQueue, runs_functions_in_order_and_leaves_those_posted_meanwhile_for_the_next_run) {
    MainQueue queue;
    std::vector<int> ran;
    queue.post([&] {
        ran.push_back(1);
        queue.post([&] { ran.push_back(3); });
    });
    queue.post([&] { ran.push_back(2); });

    queue.run();
    EXPECT_EQ(ran, (std::vector{1, 2}));
    queue.run();
    EXPECT_EQ(ran, (std::vector{1, 2, 3}));
}

TEST(MainQueue, loses_nothing_that_threads_post_while_it_runs) {
    MainQueue queue;
    std::vector<int> next(4, 0); // by thread: its functions come in its order
    std::vector<std::thread> threads;
    for (int t = 0; t < 4; ++t)
        threads.emplace_back([&, t] {
            // A function counts if it is its thread's next: were 5 run before 4, next[t] would
            // stick at 5, not reach 1000.
            for (int i = 0; i < 1000; ++i)
                queue.post([&, t, i] { next[t] += next[t] == i; });
        });
    for (int i = 0; i < 100; ++i)
        queue.run();
    for (auto& thread : threads)
        thread.join();
    // Catches what was posted after the last of the 100 runs.
    queue.run();
    EXPECT_EQ(next, std::vector(4, 1000));
}
