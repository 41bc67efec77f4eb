/*
 * Checks that an answer is kept for each function name together with its arguments, while a
 * missing answer yields 0 and is asked for again.
 */
#include "Core/Scripts/ScriptCalculator.h"

#include <gtest/gtest.h>

using namespace qelvo;

TEST(ScriptCalculator, asks_once_for_each_question_that_is_answered) {
    ScriptCalculator scripts;
    int asked = 0;
    bool answers = false;
    scripts.setEngine({nullptr, [&](const std::string&, std::span<const int> arguments) {
                           ++asked;
                           return answers ? std::optional(arguments.front()) : std::nullopt;
                       }});
    EXPECT_EQ(scripts.callGlobalFunction("f", 3), 0);
    answers = true;
    for (int i = 0; i < 5; ++i)
        EXPECT_EQ(scripts.callGlobalFunction("f", 3), 3);
    // One call for the unanswered question, one for the first of the five answered ones.
    EXPECT_EQ(asked, 2);
    // Other questions, though the numbers given are the same.
    scripts.callGlobalFunction("f", 3, 0);
    scripts.callGlobalFunction("g", 3);
    EXPECT_EQ(asked, 4);
}
