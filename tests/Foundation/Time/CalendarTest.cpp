/*
 * Checks how a moment is shown as a local date, how the server's time replaces the device's, and
 * which times of day lie within given limits. Once set_freeze_time has named a moment, the time
 * goes on from there with the game's clock until reset returns to the device.
 */
#include "Foundation/Time/Times.h"
#include "Support/GameTime.h"

#include <gtest/gtest.h>

#include <cstdlib>

using namespace qelvo;
using test::GameTime;

namespace {

/// Tests run in one time zone, whatever the machine's.
struct Dates : testing::Test {
    // In this notation the sign is reversed: CST-8 lies eight hours ahead of UTC.
    Dates() { setZone("CST-8"); }
    // The server's time and TZ belong to the whole process and would carry over into later tests.
    ~Dates() override {
        times::reset();
        unsetenv("TZ");
        tzset();
    }
    static void setZone(const char* zone) {
        setenv("TZ", zone, 1);
        tzset();
    }
    GameTime time;
};

constexpr long long march7 = 1'425'690'303'000; // 2015-03-07 09:05:03 there

} // namespace

TEST_F(Dates, show_the_local_date_and_time) {
    Calendar calendar(MilliSeconds(march7 + 42));
    EXPECT_STREQ(calendar.toCharString(), "2015-03-07 09:05:03");
    EXPECT_EQ(calendar.getMonth(), 3);
    EXPECT_EQ(calendar.getMillis(), 42);
    EXPECT_EQ(calendar.getTimeInMillis(), MilliSeconds(march7 + 42));

    // The setter takes 0 literally, while the constructor takes it as the present.
    calendar.setTimeInMillis(MilliSeconds(0));
    EXPECT_EQ(calendar.toString(), "1970-01-01 08:00:00");
    EXPECT_EQ(Calendar(MilliSeconds(0)).getTimeInMillis(), Calendar().getTimeInMillis()) << "0 means now";
}

TEST_F(Dates, follow_the_server_once_its_time_is_known) {
    const long long device = Calendar().getTimeInMillis().value();
    times::set_freeze_time(MilliSeconds(march7));
    time.advance(2);
    EXPECT_EQ(times::get_current_time(), MilliSeconds(march7 + 2000));
    EXPECT_EQ(times::get_now().toString(), "2015-03-07 09:05:05");
    times::reset();
    EXPECT_NEAR(static_cast<double>(times::get_current_time().value() - device), 2000, 500);
}

TEST_F(Dates, of_the_server_stay_when_the_player_sets_the_device) {
    times::set_freeze_time(MilliSeconds(march7));
    engine::Clock::instance().changeDate(-86'400);
    EXPECT_EQ(times::get_current_time(), MilliSeconds(march7));
    engine::Clock::instance().changeDate(86'400);
}

TEST_F(Dates, time_limits_include_both_minutes_and_do_not_pass_midnight) {
    struct Case {
        int hour, minute;
        int from[2], to[2];
        bool inside;
    };
    // Limits whose end comes before their start hold for no time, so 22:00 to 2:00 excludes both
    // 23:00 and 1:00. With an end hour of -1 even 23:59 is inside.
    const Case cases[] = {
        {12, 0, {12, 0}, {14, 30}, true},
        {13, 59, {12, 0}, {14, 30}, true},
        {14, 30, {12, 0}, {14, 30}, true},
        {11, 59, {12, 0}, {14, 30}, false},
        {14, 31, {12, 0}, {14, 30}, false},
        {23, 0, {22, 0}, {2, 0}, false},
        {1, 0, {22, 0}, {2, 0}, false},
        {12, 20, {12, 30}, {13, 0}, false},
        {23, 59, {12, 0}, {-1, 0}, true},
    };
    for (const Case& at : cases) {
        // march7 is 09:05:03, so 14:30 needs 5 * 60 + 25 = 325 minutes more. The three seconds
        // stay, which shows that the last minute counts in full.
        times::set_freeze_time(MilliSeconds(march7 + ((at.hour - 9) * 60 + at.minute - 5) * 60'000LL));
        EXPECT_EQ(times::inTimeLimits(at.from[0], at.from[1], at.to[0], at.to[1]), at.inside)
            << at.hour << ':' << at.minute;
    }
}
