/*
 * Checks small helpers for callbacks that change or outlive their surroundings, and for numbers
 * out of range.
 */
#include "Foundation/Calls.h"
#include "Foundation/Alive.h"
#include "Foundation/Values.h"

#include <gtest/gtest.h>

#include <cmath>
#include <functional>
#include <optional>
#include <vector>

using namespace qelvo;

TEST(Calls, a_slot_called_once_may_be_refilled_by_its_own_call) {
    int calls = 0;
    std::function<void(int)> slot = [&](int by) {
        calls += by;
        slot = [&](int by) { calls += 100 * by; };
    };
    // The slot must be emptied before its function runs, or the refill made inside would be lost.
    // The calls add 1, then 100, and the third finds the slot empty.
    call_once(slot, 1);
    EXPECT_EQ(calls, 1);
    call_once(slot, 1);
    EXPECT_EQ(calls, 101);
    EXPECT_FALSE(slot);
    call_once(slot, 1);
    EXPECT_EQ(calls, 101);
}

TEST(Calls, a_repeating_slot_may_replace_itself_while_it_runs) {
    const std::vector<int> captured(50, 7);
    std::function<int()> slot;
    EXPECT_EQ(call_copy(slot), 0);
    // Clearing the slot destroys the stored closure, so `captured` can still be read only because
    // a copy is running. An empty slot returns 0.
    slot = [&slot, captured] {
        slot = nullptr;
        return captured.back();
    };
    EXPECT_EQ(call_copy(slot), 7);
}

TEST(Alive, guarded_functions_stop_with_their_owner) {
    std::optional<Alive> owner(std::in_place);
    int calls = 0;
    const std::function<void(int)> first = owner->only([&](int by) { calls += by; });
    first(1);
    EXPECT_EQ(calls, 1);

    owner->renew();
    const std::function<bool()> second = owner->only([&] { return false; });
    first(1);
    EXPECT_EQ(calls, 1);
    EXPECT_FALSE(second());

    // `renew` cuts off functions guarded earlier. A copy of Alive does not keep the owner's
    // functions going either: once the owner is gone, a guarded bool function returns true.
    const Alive copy = *owner;
    owner.reset();
    EXPECT_TRUE(second()) << "an interval without its owner must end";
}

TEST(Values, an_index_or_a_total_from_outside_does_no_harm) {
    const std::vector<int> list = {5, 6};
    EXPECT_EQ(value_at(list, 1), 6);
    EXPECT_EQ(value_at(list, 2), 0);
    EXPECT_EQ(value_at(list, -1, 9), 9);

    EXPECT_FLOAT_EQ(ratio(1, 4), 0.25f);
    EXPECT_EQ(ratio(9, 4), 1);
    EXPECT_EQ(ratio(-1, 4), 0);
    EXPECT_EQ(ratio(1, 0), 0);
    // NaN fails every comparison, so simple limits to 0 and 1 could let it through.
    EXPECT_EQ(ratio(NAN, 4), 0);
}
