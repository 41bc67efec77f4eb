/*
 * Checks adding to and taking from a limited unsigned number, together with the change events that
 * this sends.
 */
#include "Logic/Player/GameNumber.h"

#include <gtest/gtest.h>

#include <utility>
#include <vector>

using namespace qelvo;

TEST(GameNumber, adds_up_to_its_maximum_and_takes_only_what_is_there) {
    using Changes = std::vector<std::pair<unsigned, unsigned>>;
    // incrAndTest tells whether something did not fit: 90 + 10 gives false, 90 + 11 stops at 100
    // and gives true. An event is sent even when 100 stays 100, but an amount above the maximum
    // itself, 101 of 100, changes nothing and sends none.
    const struct {
        unsigned value, max;
        bool (GameNumber::*operation)(unsigned);
        unsigned amount;
        bool result;
        Changes changes;
    } cases[] = {
        {90, 100, &GameNumber::incrAndTest, 10, false, {{90, 100}}},
        {90, 100, &GameNumber::incrAndTest, 11, true, {{90, 100}}},
        {100, 100, &GameNumber::incrAndTest, 5, true, {{100, 100}}},
        {0, 100, &GameNumber::incrAndTest, 101, true, {}},
        {10, ~0u, &GameNumber::incrAndTest, ~0u, true, {{10, ~0u}}}, // the sum would not fit into 32 bits
        {0, 0, &GameNumber::incrAndTest, 0, false, {{0, 0}}},
        {5, 100, &GameNumber::tryDeduct, 5, true, {{5, 0}}},
        {5, 100, &GameNumber::tryDeduct, 6, false, {}},
    };
    for (const auto& [value, max, operation, amount, result, changes] : cases) {
        SCOPED_TRACE(testing::Message() << value << " of " << max << ", " << amount);
        Coin coin;
        coin.setMaxValue(max);
        coin.setValue(value);
        Changes seen;
        // Connected only after the value is set, so the setup is not recorded.
        coin.onValueChanged += [&](unsigned old, unsigned now) { seen.emplace_back(old, now); };

        EXPECT_EQ((coin.*operation)(amount), result);
        EXPECT_EQ(seen, changes);
        EXPECT_EQ(coin.getValue(), changes.empty() ? value : changes.back().second);
    }
}
