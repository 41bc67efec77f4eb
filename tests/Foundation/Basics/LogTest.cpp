/*
 * Captures standard output to check which log lines appear at which level, and how they look. The
 * logger is shared by the whole process, so the fixture takes its levels away after each test.
 */
#include "Foundation/Log.h"

#include <gmock/gmock.h>

#include <functional>

using namespace qelvo;
using testing::MatchesRegex;

namespace {

std::string printed(const std::function<void()>& by) {
    testing::internal::CaptureStdout();
    by();
    std::fflush(stdout);
    return testing::internal::GetCapturedStdout();
}

struct Log : testing::Test {
    Logger& logger = Logger::getSingleton();
    ~Log() override { logger.removeLevel(ERROR | WARN); }
};

} // namespace

TEST_F(Log, prints_and_computes_only_what_is_permitted) {
    int computed = 0;
    const auto both = [&] {
        LOG_LINE(ERROR, LogPlace("TextTabFile", 248, "getRow"), "out of range, columnSize : %d", ++computed);
        LOG_LINE(WARN, LogPlace("Music", 7, "play"), "no track");
    };
    // Each dot in the pattern matches any character, which covers date, time and the single digit
    // of `computed`. WARN is padded to the five letters of ERROR.
    const std::string error =
        "ERROR::....-..-.. ..:..:.. TextTabFile.248. getRow: out of range, columnSize : .\n";
    const std::string warning = "WARN ::....-..-.. ..:..:.. Music.7. play: no track\n";

    EXPECT_EQ(printed(both), "");
    // A line that is not permitted does not evaluate its arguments, so `++computed` has not run.
    EXPECT_EQ(computed, 0);
    logger.addLevel(ERROR);
    EXPECT_THAT(printed(both), MatchesRegex(error));
    logger.addLevel(WARN);
    EXPECT_THAT(printed(both), MatchesRegex(error + warning));
    logger.removeLevel(ERROR);
    EXPECT_THAT(printed(both), MatchesRegex(warning));
    // Only WARN is on here, so one permitted level out of several is enough.
    EXPECT_TRUE(logger.isPermitted(ERROR | WARN));
}

TEST_F(Log, a_failed_check_names_its_place_and_goes_on) {
    logger.addLevel(ERROR);
    EXPECT_EQ(printed([] { EXPECT_TRUE(check(true, {"Tables", 70, "init"})); }), "");
    EXPECT_THAT(printed([] {
        EXPECT_FALSE(check(false, {"Tables", 70, "init"}));
    }),
        MatchesRegex("ERROR::.* Tables.70. init: assert failed\n"));
}

TEST_F(Log, an_error_of_a_properties_file_is_always_printed) {
    // No level has been added in this test, so this output does not depend on the logger's levels.
    EXPECT_EQ(printed([] { ___Zq_diep("line %d, should like key = value", 3); }),
        " **error** :: line 3, should like key = value\n");
}
