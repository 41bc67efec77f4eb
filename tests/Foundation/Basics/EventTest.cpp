/*
 * Checks the order and lifetime of event listeners, above all when they change or destroy the
 * event that is calling them. Each listener appends a letter or number, so the final string is a
 * record of the calls.
 */
#include "Foundation/Event.h"

#include <gtest/gtest.h>

#include <memory>
#include <optional>
#include <string>

using qelvo::Event;

TEST(Event, calls_in_order_and_drops_a_listener_that_returns_true) {
    Event<std::string&> event;
    EXPECT_EQ(
        event + [](std::string& called) { called += 'A'; }, 1);
    EXPECT_EQ(event.addEventListener([](std::string& called) {
        called += 'B';
        return true;
    }),
        2);
    // This takes handle 3, which is why the last listener gets 4: clearing the event does not
    // start the numbers again. Removing the unknown handle 99 does nothing.
    event += [](std::string& called) { called += 'C'; };
    event.removeEventListener(99);

    std::string called;
    event(called);
    event(called);
    EXPECT_EQ(called, "ABCAC");

    event.removeAllEventListeners();
    event(called);
    EXPECT_EQ(called, "ABCAC");
    EXPECT_EQ(
        event + [](std::string&) {}, 4);
}

TEST(Event, a_listener_added_while_it_fires_is_called_in_the_same_round) {
    Event<> event;
    std::string called;
    event += [&] {
        called += 'A';
        event += [&] { called += 'C'; };
        return true;
    };
    event += [&] { called += 'B'; };
    event();
    EXPECT_EQ(called, "ABC");
}

TEST(Event, listeners_may_remove_themselves_and_others_while_it_fires) {
    Event<> event;
    std::string called;
    const std::string captured(50, 'x'); // read after the removal: it must still be there
    const auto held = std::make_shared<int>();
    // The handles are captured by reference, because their values are known only once the
    // listeners have been added. In the first round `self` removes all three, so B is skipped;
    // `held` is down to one owner when the round ends.
    int self = 0, next = 0;
    const int before = event + [held] {};
    self = event + [&, captured] {
        event.removeEventListener(self);
        event.removeEventListener(next);
        event.removeEventListener(before);
        called += captured.substr(0, 1);
    };
    next = event + [&] { called += 'B'; };
    event += [&] { called += 'C'; };
    event();
    EXPECT_EQ(held.use_count(), 1) << "a removed listener stayed in memory";
    event();
    EXPECT_EQ(called, "xCC");
}

TEST(Event, may_be_destroyed_while_it_fires) {
    std::optional<Event<>> event(std::in_place);
    std::string called;
    const std::string captured(50, 'x');
    *event += [&, captured] {
        // Destroys the event and with it the list being walked. The running closure must survive
        // until it returns, and B must not be called any more.
        event.reset();
        called += captured.substr(0, 1);
    };
    *event += [&] { called += 'B'; };
    (*event)();
    EXPECT_EQ(called, "x");
}

TEST(Event, may_fire_again_inside_a_listener_that_has_removed_itself) {
    Event<int> event;
    std::string called;
    int self = 0;
    self = event + [&](int depth) {
        event.removeEventListener(self);
        called += 'A';
        // The inner round finds only the second listener and adds 1. Then the outer round goes on
        // and adds 0, giving "A1a0".
        event(depth + 1);
        called += 'a';
    };
    event += [&](int depth) { called += std::to_string(depth); };
    event(0);
    EXPECT_EQ(called, "A1a0");
}

TEST(Event, a_dropped_listener_may_come_back_to_the_event_as_it_dies) {
    Event<> event;
    int other = event + [] {};
    struct Owner {
        Event<>& event;
        int& handle;
        ~Owner() { event.removeEventListener(handle); }
    };
    // Dropping this listener runs ~Owner, which calls back into the event while it is still
    // tidying up. The shared_ptr makes copies of the closure share one Owner, so that happens
    // once.
    event += [owner = std::shared_ptr<Owner>(new Owner{event, other})] { return true; };
    int calls = 0;
    event += [&] { ++calls; };
    event();
    event();
    EXPECT_EQ(calls, 2);
}
