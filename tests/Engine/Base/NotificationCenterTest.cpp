/*
 * Changes the list of observers from inside a call, with the addresses of three ints as observers.
 */
#include "Engine/Base/NotificationCenter.h"

#include <gtest/gtest.h>

#include <string>

using qelvo::engine::NotificationCenter;

TEST(NotificationCenter, tells_those_who_asked_for_the_name_and_are_still_there) {
    NotificationCenter center;
    std::string told;
    const int a = 0, b = 0, c = 0;
    center.observe(&a, "back", [&](auto) {
        told += "a";
        // Takes effect at once: "b" is skipped in this very post, while the new "c" waits for the
        // next one.
        center.remove(&b, "back");
        center.observe(&c, "back", [&](auto) { told += "c"; });
    });
    center.observe(&b, "back", [&](auto) { told += "b"; });
    center.observe(&b, "other", [&](auto) { told += "o"; });
    center.remove(&c, "back");

    center.post("back");
    EXPECT_EQ(told, "a");
    center.post("back");
    EXPECT_EQ(told, "aac");
}
