/*
 * Steps a Scheduler by hand with chosen frame times and checks which callbacks run, in what order
 * and with what elapsed time. Callbacks from note() append to the fixture's calls, so one string
 * records the order across several steps. The targets a and b serve as owners under which
 * callbacks are kept, paused and removed.
 */
#include "Engine/Director/Scheduler.h"

#include "Engine/Actions/ActionManager.h"
#include "Engine/Nodes/Node.h"

#include <gtest/gtest.h>

#include <string>
#include <vector>

using namespace qelvo::engine;

namespace {

struct SchedulerTest : testing::Test {
    struct Target : Counted {
        void update(float dt) override { onUpdate(dt); }
        std::function<void(float)> onUpdate;
    };

    /// A function that writes its name down.
    auto note(std::string name) {
        return [this, name](float) { calls += name; };
    }

    ActionManager actions;
    // Built from actions, so actions has to be declared before it.
    Scheduler scheduler{actions};
    std::string calls;
    Target a, b;
};

} // namespace

TEST_F(SchedulerTest, calls_in_the_order_of_scheduling_and_leaves_new_ones_for_the_next_pass) {
    a.onUpdate = note("a");
    b.onUpdate = [&](float) {
        calls += "b";
        // Added during a pass, so it first runs in the next one; with no repeats it adds a single
        // n.
        scheduler.schedule(&b, "new", 0, note("n"), 0);
        scheduler.unscheduleUpdate(&b);
    };
    scheduler.schedule(&b, "timer", 0, note("t"));
    scheduler.scheduleUpdate(&b);
    scheduler.scheduleUpdate(&a);
    // Scheduling b again neither doubles its update nor moves it behind a.
    scheduler.scheduleUpdate(&b);

    scheduler.step(0);
    EXPECT_EQ(calls, "tba");
    scheduler.step(0);
    EXPECT_EQ(calls, "tbatan");
    scheduler.step(0);
    EXPECT_EQ(calls, "tbatanta");
}

TEST_F(SchedulerTest, timers_keep_time_and_call_once_a_frame) {
    std::vector<float> passed;
    // Three repeats make four calls. The step to 4.5 passes both 3 and 4 but calls once, the call
    // still owed comes at 4.75, and the last step finds the timer gone.
    scheduler.schedule(
        &a, "second", 1, [&](float dt) { passed.push_back(dt); }, 3);
    for (const float dt : {0.75f, 0.5f, 0.75f, 2.5f, 0.25f, 5.f})
        scheduler.step(dt);
    // Calls at 1.25, 2.0, 4.5 and, late, at 4.75.
    EXPECT_EQ(passed, (std::vector<float>{1.25f, 0.75f, 2.5f, 0.25f}));
    EXPECT_FALSE(scheduler.isScheduled(&a, "second"));
}

TEST_F(SchedulerTest, a_delay_comes_before_the_first_call_only) {
    // The delay stands in for the first interval: the first call comes at 3, not at 4.
    scheduler.schedule(&a, "late", 1, note("x"), Scheduler::forEver, 3);
    for (const char* expected : {"", "", "x", "xx", "xxx"}) {
        scheduler.step(1);
        EXPECT_EQ(calls, expected);
    }
}

TEST_F(SchedulerTest, a_key_has_one_timer_also_when_taken_again_inside_its_own_call) {
    scheduler.schedule(&a, "key", 1, note("old"));
    scheduler.schedule(&a, "key", 1, [&](float) {
        calls += "1";
        // The new interval counts from this call at 1, so "2" is written at 3 and the replaced
        // timer does not come back.
        scheduler.schedule(&a, "key", 2, note("2"), 0);
    });
    for (int i = 0; i < 5; ++i)
        scheduler.step(1);
    EXPECT_EQ(calls, "12");
}

TEST_F(SchedulerTest, pauses_and_forgets_targets) {
    scheduler.schedule(&a, "1", 0, note("a"));
    scheduler.schedule(&b, "1", 0, note("b"));
    scheduler.pause(&a);
    scheduler.schedule(&a, "1", 0, note("a")); // replaces its only timer
    scheduler.schedule(&a, "2", 0, note("A"));
    EXPECT_TRUE(scheduler.isPaused(&a));
    scheduler.step(0);
    scheduler.resume(&a);
    scheduler.unscheduleAll(&b);
    scheduler.unscheduleAll(&b);
    scheduler.step(0);
    EXPECT_EQ(calls, "baA");
}

TEST_F(SchedulerTest, a_target_may_let_go_of_itself_and_of_others_in_its_own_call) {
    struct Owner : Target {
        ~Owner() override { scheduler->unscheduleAll(this); }
        Scheduler* scheduler;
    };
    auto* first = new Owner;
    auto* second = new Owner;
    first->scheduler = second->scheduler = &scheduler;
    for (Owner* owner : {first, second})
        scheduler.schedule(owner, "go", 0, [=, this](float) {
            calls += "x";
            first->release();
            second->release();
            // Reading the count after release() works only if the scheduler holds the target
            // during its call. The second owner is gone by now and has unscheduled itself, so it
            // adds no x.
            calls += first->count() ? "alive" : "";
        });
    scheduler.step(0);
    scheduler.step(0);
    EXPECT_EQ(calls, "xalive");
}
