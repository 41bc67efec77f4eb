/*
 * Compares each version in an ordered list with each one, itself included, so <, > and == must
 * agree; "1.01.1" beats "1.2.10" because "01" is longer than "2", and "1.2." has three parts.
 */
#include "Core/Update/Version.h"

#include <gtest/gtest.h>

using qelvo::Version;

TEST(Version, parts_count_first_then_their_length_then_their_text) {
    // From old to new.
    const char* const ordered[] = {
        "", "9", "2.0", "1.0.0", "1.2.", "1.2.9", "1.2.10", "1.01.1", "a.b.c.d", "a.b.c.e"};
    for (size_t i = 0; i < std::size(ordered); ++i)
        for (size_t k = 0; k < std::size(ordered); ++k) {
            const Version a(ordered[i]), b(ordered[k]);
            const std::string pair = a.getVersion() + " and " + b.getVersion();
            EXPECT_EQ(a < b, i < k) << pair;
            EXPECT_EQ(a > b, i > k) << pair;
            EXPECT_EQ(a == b, i == k) << pair;
        }
}
