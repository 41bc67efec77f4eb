/*
 * Drives the application's timers and lazy deletion with a clock that is moved by hand: advance
 * changes the time, and tick lets the application act on it. A new timer is taken in by the next
 * tick, counts its delay from there and runs in a later tick. The application is a singleton that
 * outlives each test, so callbacks that refer to local variables must have run or been cancelled
 * before these go.
 */
#include "Foundation/Threads/Thread.h"
#include "Foundation/Time/LazyDelete.h"
#include "Support/GameTime.h"

#include <gtest/gtest.h>

#include <memory>
#include <string>
#include <vector>

using namespace qelvo;
using test::GameTime;

namespace {

struct Timers : testing::Test {
    GameTime time;
    Application& application = Application::getSingleton();

    // The whole span passes in a single tick, so a large value plays a tick that comes late.
    void passMillis(int ms) {
        time.advance(ms / 1000.0);
        time.tick();
    }
};

} // namespace

TEST_F(Timers, count_their_delay_from_the_tick_that_takes_them_in) {
    struct Case {
        const char* name;
        std::function<unsigned(std::function<void()>)> start;
        int dueMs;
    };
    // dueMs is the first millisecond after the taking-in tick at which the timer must have run; 0
    // means that it doesn't run at all. A frame is 1/60 s, 16.7 ms, hence 17, while three seconds
    // are not yet over at 3000. A hundred days are 8.64 billion ms, which would wrap in 32 bits to
    // about 14 hours and so come due within the 60 days tried below.
    const Case cases[] = {
        {"no delay", [&](auto f) { return application.setTimeout(FPS(0), f); }, 1},
        {"1 frame", [&](auto f) { return application.setTimeout(FPS(1), f); }, 17},
        {"10 frames", [&](auto f) { return application.setTimeout(FPS(10), f); }, 167},
        {"3 seconds", [&](auto f) { return application.setTimeout(Seconds(3), f); }, 3001},
        {"2 minutes", [&](auto f) { return application.setTimeout(Minutes(2), f); }, 120'001},
        {"100 days", [&](auto f) { return application.setTimeout(Seconds(8'640'000), f); }, 0},
        {"negative", [&](auto f) { return application.setTimeout(Seconds(-1), f); }, 0},
    };
    for (const Case& timer : cases) {
        int calls = 0;
        const unsigned handle = timer.start([&] { ++calls; });
        time.advance(5); // time before the first tick doesn't count
        time.tick();
        EXPECT_EQ(calls, 0) << timer.name;
        if (timer.dueMs == 0) {
            time.advance(60 * 86400.0);
            time.tick();
            EXPECT_EQ(calls, 0) << timer.name;
            // The callback refers to calls, which ends with this round, while the timer would stay
            // in the application.
            application.cancelByHandle(handle);
            continue;
        }
        passMillis(timer.dueMs - 1);
        EXPECT_EQ(calls, 0) << timer.name;
        passMillis(1);
        // Another full delay shows that a timeout doesn't run twice.
        passMillis(timer.dueMs);
        EXPECT_EQ(calls, 1) << timer.name;
    }
}

TEST_F(Timers, an_interval_repeats_from_its_last_run_until_it_returns_true) {
    int calls = 0;
    application.setInterval(Seconds(1), [&] { return ++calls == 3; });
    time.tick();
    // The missed seconds are not made up for. The next run is due 1000 ms after this tick, not at
    // the next full second of the start.
    passMillis(5000); // late, and still only one run
    EXPECT_EQ(calls, 1);
    passMillis(999);
    EXPECT_EQ(calls, 1);
    passMillis(1);
    EXPECT_EQ(calls, 2);
    time.pass(5);
    EXPECT_EQ(calls, 3);
}

TEST_F(Timers, do_not_follow_the_date_that_the_player_sets) {
    int calls = 0;
    application.setTimeout(Seconds(5), [&] { ++calls; });
    time.tick();
    engine::Clock::instance().changeDate(3600);
    passMillis(1000);
    EXPECT_EQ(calls, 0);
    engine::Clock::instance().changeDate(-7200);
    passMillis(4001);
    EXPECT_EQ(calls, 1);
    // The changes add up to zero, 3600 - 7200 + 3600, so later tests find the date as it was.
    engine::Clock::instance().changeDate(3600);
}

TEST_F(Timers, due_together_run_in_the_order_of_their_start) {
    std::string called;
    // All three are due in the same tick, and the earliest started has the longest delay: going by
    // delay would give CBA.
    const unsigned first = application.setTimeout(FPS(2), [&] { called += 'A'; });
    const unsigned second = application.setInterval(FPS(1), [&] { return called += 'B', true; });
    EXPECT_EQ(second, first + 1);
    application.setTimeout(FPS(0), [&] { called += 'C'; });
    time.tick();
    passMillis(100);
    EXPECT_EQ(called, "ABC");
}

TEST_F(Timers, do_not_run_once_cancelled) {
    std::string called;
    application.cancelByHandle(application.setTimeout(FPS(0), [&] { called += "before its first tick "; }));

    // The callbacks hold these by reference and run in a tick, by which time both handles have
    // been filled in.
    unsigned later = 0, own = 0;
    application.setTimeout(FPS(0), [&] {
        application.cancelByHandle(later);
        // Started and cancelled inside one callback.
        application.cancelByHandle(application.setTimeout(FPS(0), [&] { called += "inner "; }));
    });
    later = application.setTimeout(FPS(0), [&] { called += "by an earlier one of the same tick "; });
    // It returns false, which asks for more runs, so only the cancelling can end it.
    own = application.setInterval(FPS(0), [&] {
        called += "once";
        application.cancelByHandle(own);
        return false;
    });
    // A handle that belongs to no timer is ignored.
    application.cancelByHandle(4'000'000'000u);
    time.pass(1);
    EXPECT_EQ(called, "once");
}

TEST_F(Timers, started_in_a_callback_wait_for_the_next_tick) {
    int calls = 0;
    // The second tick runs the outer callback, the third takes in the inner timer and the fourth
    // runs it.
    application.setTimeout(FPS(0), [&] { application.setTimeout(FPS(0), [&] { ++calls; }); });
    time.tick();
    passMillis(10);
    passMillis(10);
    EXPECT_EQ(calls, 0);
    passMillis(10);
    EXPECT_EQ(calls, 1);
}

TEST_F(Timers, may_be_started_and_cancelled_from_any_thread) {
    constexpr int each = 2000;
    // This can be a plain int because callbacks run inside tick, on this thread, and not on those
    // that start the timers.
    int calls = 0;
    {
        std::vector<std::unique_ptr<Thread>> threads;
        for (int i = 0; i < 3; ++i) {
            threads.push_back(std::make_unique<Thread>([&] {
                for (int n = 0; n < each; ++n) {
                    application.setTimeout(FPS(0), [&] { ++calls; });
                    // One cancelled callback that ran would add far more than the 6000 expected in
                    // all.
                    application.cancelByHandle(application.setTimeout(FPS(0), [&] { calls += 100'000; }));
                }
            }));
        }
        for (int i = 0; i < 100; ++i)
            passMillis(1);
    }
    // Takes in and runs what the threads started after the last tick of the loop.
    time.pass(1);
    EXPECT_EQ(calls, 3 * each);
}

TEST_F(Timers, an_object_deleted_lazily_lives_on_until_a_later_tick) {
    struct Player : LazyDelete {
        explicit Player(int& alive) : alive(alive) { ++alive; }
        ~Player() override { --alive; }
        int& alive;
    };
    int alive = 0;
    auto* player = new Player(alive);
    // Asking twice must still delete once; a second deletion would touch freed memory. The first
    // tick only takes the request in.
    player->lazyDelete();
    player->lazyDelete();
    time.tick();
    EXPECT_EQ(alive, 1);
    passMillis(17);
    EXPECT_EQ(alive, 0);
}
