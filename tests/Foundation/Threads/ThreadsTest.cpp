/*
 * Exercises the atomic functions, the semaphore, the thread wrapper and the executor that spreads
 * tasks over a fixed number of workers. A Thread joins when it is destroyed, so inner blocks make
 * threads finish before their results are read. Where tasks refer to local variables, these are
 * declared before the thread or executor and so outlive it.
 */
#include "Foundation/Threads/AsyncExecutor.h"
#include "Foundation/Threads/Atomics.h"
#include "Foundation/Threads/Semaphore.h"
#include "Foundation/Threads/Thread.h"

#include <gtest/gtest.h>

#include <array>
#include <atomic>
#include <chrono>
#include <set>

using namespace qelvo;

TEST(Atomics, give_the_old_value_or_tell_whether_it_matched) {
    int number = 5;
    EXPECT_EQ(atomic_int_exchange_and_add(&number, 1), 5);
    // The addition has made the number 6, so a comparison with 5 fails and leaves it alone.
    EXPECT_FALSE(atomic_int_compare_and_exchange(&number, 5, 9));
    EXPECT_TRUE(atomic_int_compare_and_exchange(&number, 6, 9));
    EXPECT_EQ(atomic_int_get_and_set(&number, 1), 9);
    EXPECT_EQ(number, 1);

    // This needs more than 32 bits, so a function that cut its operands short would be noticed.
    long long big = 1LL << 40;
    EXPECT_EQ(atomic_long_exchange_and_add(&big, 1), 1LL << 40);
    EXPECT_TRUE(atomic_long_compare_and_exchange(&big, (1LL << 40) + 1, 2));
    EXPECT_EQ(atomic_long_get_and_set(&big, 0), 2);

    void volatile* pointer = nullptr;
    EXPECT_TRUE(atomic_pointer_compare_and_exchange(&pointer, nullptr, &number));
    EXPECT_EQ(atomic_pointer_get_and_set(&pointer, nullptr), &number);

    // The low half has to be taken as unsigned: -1 adds 0xFFFFFFFF and must not spread its sign
    // over the high half.
    EXPECT_EQ(getLong(1, -1), 0x1'FFFF'FFFF);
    EXPECT_EQ(getLong(-1, 0), -(1LL << 32));
}

TEST(Atomics, one_thread_runs_the_guarded_code_and_the_others_wait_for_it) {
    int volatile flag = 0;
    std::atomic<int> runs = 0, early = 0;
    {
        std::array<std::unique_ptr<Thread>, 4> threads;
        for (auto& thread : threads) {
            thread = std::make_unique<Thread>([&] {
                // One caller gets a true answer and must set the flag to -1 when its work is done,
                // which lets the others go on. Since runs goes up before that, a thread that still
                // finds 0 hasn't waited.
                if (atomic_dispatch_once_enter(&flag)) {
                    thread_wait(5);
                    ++runs;
                    atomic_int_get_and_set(&flag, -1);
                } else if (runs == 0) {
                    ++early;
                }
            });
        }
    }
    EXPECT_EQ(runs, 1);
    EXPECT_EQ(early, 0);
    EXPECT_EQ(atomic_dispatch_once_enter(&flag), 0);
}

TEST(Semaphore, counts_what_was_notified) {
    Semaphore semaphore;
    EXPECT_FALSE(semaphore.tryWait());
    // With a time limit, true means that the time ran out and false that a notification was taken.
    EXPECT_TRUE(semaphore.wait(0)) << "the time ran out";
    semaphore.notify();
    EXPECT_TRUE(semaphore.tryWait());
    EXPECT_TRUE(semaphore.tryWait()) << "looking takes nothing";
    EXPECT_FALSE(semaphore.wait(1000));
    EXPECT_FALSE(semaphore.tryWait());

    Thread later([&] { semaphore.notify(); });
    EXPECT_TRUE(semaphore.wait());
}

TEST(Thread, ends_before_it_is_destroyed) {
    std::atomic<bool> done = false;
    Thread::Id own{};
    {
        Thread thread([&] {
            own = this_thread::get_id();
            thread_wait(5);
            done = true;
        });
        EXPECT_NE(thread.getId(), this_thread::get_id());
        const Thread::Id id = thread.getId();
        thread.join();
        EXPECT_EQ(own, id);
        EXPECT_FALSE(thread.joinable());
        done = false;
    }
    {
        // Nobody calls join here, so the destructor has to wait for the assignment.
        Thread thread([&] { thread_wait(5), done = true; });
    }
    EXPECT_TRUE(done);
}

TEST(AsyncExecutor, gives_tasks_to_its_workers_in_turn) {
    std::array<Thread::Id, 4> ranOn{};
    Semaphore done;
    AsyncExecutor executor(3);
    for (auto& id : ranOn) {
        executor.push([&] {
            id = this_thread::get_id();
            done.notify();
        });
    }
    for (size_t i = 0; i < ranOn.size(); ++i)
        done.wait();
    // Four tasks go round three workers, so the last one lands on the first worker again.
    EXPECT_EQ(std::set(ranOn.begin(), ranOn.end()).size(), 3u);
    EXPECT_EQ(ranOn[0], ranOn[3]);
}

TEST(AsyncExecutor, has_at_least_one_worker_and_drops_what_waits_when_it_ends) {
    std::atomic<int> runs = 0;
    {
        Semaphore started;
        AsyncExecutor executor(0);
        // The only worker is kept busy for 20 ms, so the second task is still waiting when the
        // executor ends and must not run.
        executor.push([&] {
            ++runs;
            started.notify();
            thread_wait(20);
        });
        executor.push([&] { ++runs; });
        started.wait();
    }
    EXPECT_EQ(runs, 1);
}

TEST(AsyncExecutor, tasks_may_push_others_while_it_ends) {
    Semaphore started;
    AsyncExecutor executor(2);
    executor.push([&] {
        started.notify();
        thread_wait(20); // the other worker has nothing to do and ends first
        // In turn, some of these go to the worker that has already ended. Nothing is compared: the
        // executor just has to end without hanging.
        for (int i = 0; i < 4; ++i)
            executor.push([] {});
    });
    started.wait();
}
