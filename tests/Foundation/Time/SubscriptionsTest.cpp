/*
 * Checks that event listeners, slot functions and timers made through a Subscriptions end with it.
 * This must also hold when the event or slot goes first, and when the owner ends inside one of its
 * own callbacks.
 */
#include "Foundation/Subscriptions.h"
#include "Foundation/Calls.h"
#include "Support/GameTime.h"

#include <gtest/gtest.h>

#include <optional>

using namespace qelvo;
using test::GameTime;

TEST(Subscriptions, end_with_their_owner) {
    GameTime time;
    Event<int> event;
    std::function<void()> slot;
    int calls = 0;
    std::optional<Subscriptions> owner(std::in_place);
    owner->listen(event, [&](int by) { calls += by; });
    owner->install(slot, [&] { calls += 10; });
    owner->after(Seconds(1), [&] { calls += 100; });
    owner->after(Seconds(3), [&] { calls += 1000; });

    event(1);
    slot();
    time.pass(2);
    // The event, the slot and the first timer give 1 + 10 + 100; the timer of three seconds is
    // still waiting when the owner ends.
    EXPECT_EQ(calls, 111);

    owner.reset();
    event(1);
    time.pass(10);
    EXPECT_EQ(calls, 111);
    EXPECT_FALSE(slot);
}

TEST(Subscriptions, skip_events_and_slots_that_died_first) {
    Subscriptions owner;
    {
        auto event = std::make_unique<Event<>>();
        auto slot = std::make_unique<std::function<void()>>();
        owner.listen(*event, [] {});
        owner.install(*slot, [] {});
    }
    // Both targets are gone, so clearing must notice that instead of reaching into freed memory.
    owner.clear();
}

TEST(Subscriptions, leave_a_slot_alone_that_holds_a_function_of_someone_else) {
    std::function<int()> slot;
    Subscriptions first, second;
    first.install(slot, [] { return 1; });
    second.install(slot, [] { return 2; });
    // The slot now holds the second owner's function, which the first must not remove.
    first.clear();
    ASSERT_TRUE(slot);
    EXPECT_EQ(slot(), 2);
}

TEST(Subscriptions, an_owner_may_end_inside_a_callback_that_takes_the_slot_along) {
    auto slot = std::make_unique<std::function<void()>>();
    std::optional<Subscriptions> owner(std::in_place);
    owner->install(*slot, [&] {
        slot.reset();
        owner.reset();
    });
    // Called directly, the function would be destroyed while it runs, since it resets the slot
    // that holds it.
    call_once(*slot);
    EXPECT_FALSE(owner);
}

TEST(Subscriptions, an_owner_may_end_inside_its_own_timer) {
    GameTime time;
    std::optional<Subscriptions> owner(std::in_place);
    int calls = 0;
    owner->after(FPS(1), [&] { owner.reset(); });
    // Due in the same tick as the one that ends the owner, so it has to be dropped although its
    // time has come.
    owner->after(FPS(1), [&] { ++calls; });
    time.pass(1);
    EXPECT_FALSE(owner);
    EXPECT_EQ(calls, 0) << "a timer of the same tick outlived its owner";
}
