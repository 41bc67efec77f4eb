/*
 * Formula scripts are loaded by name from the search paths into the Java-side engine, and their
 * functions are then called with whole numbers and give whole numbers back. The loaded scripts
 * share one set of functions, so one may call or replace what another defined. The calculator and
 * the file system are singletons that outlive each test, whereas the folder for scripts written by
 * a test does not.
 */
#include "Core/Scripts/ScriptCalculator.h"
#include "BuildPaths.h"

#include "Engine/Files/Files.h"
#include "Support/Files/TempDir.h"
#include "Support/JavaTest.h"

#include <gtest/gtest.h>

using namespace qelvo;

namespace {

/// Runs the game's formula scripts where they run in the game.
struct ScriptCalculatorTest : JavaTest {
    ScriptCalculatorTest() {
        // The temporary folder comes first, for scripts that a test writes; npc.js is found in the
        // game's content behind it.
        engine::Files::instance().setSearchPaths({files.path(), BUILD_DIR "/content"});
        scripts.setEngine(ScriptCalculator::javaEngine());
    }
    // This runs before the members are destroyed, so the paths no longer name the temporary folder
    // when it goes.
    ~ScriptCalculatorTest() override { engine::Files::instance().setSearchPaths({"."}); }

    TempDir files;
    ScriptCalculator& scripts = ScriptCalculator::getSingleton();
};

} // namespace

TEST_F(ScriptCalculatorTest, formulas_of_pets_give_sound_numbers) {
    ASSERT_TRUE(scripts.loadScript("common/scripts/npc.js"));
    EXPECT_EQ(scripts.callGlobalFunction("talent_hp", {200, 8, 20}), 36);
    EXPECT_EQ(scripts.callGlobalFunction("talent_critical", 15), 15);
    for (int star = 1; star <= 6; ++star) {
        // Each level is compared with the next, up to 199 with 200, so equal neighbours prove one
        // price for all levels of a star.
        for (int level = 1; level < 200; ++level) {
            const int price = scripts.callGlobalFunction("npc_upgrade_cost_coin_by_level", star, level);
            const int offer = scripts.callGlobalFunction("npc_sell_offer_coin_by_level", star, level);
            EXPECT_GT(price, 0);
            // Coins come back at the price of the last level: a rise would make raising pets a business.
            EXPECT_EQ(scripts.callGlobalFunction("npc_upgrade_cost_coin_by_level", star, level + 1), price);
            EXPECT_GT(scripts.callGlobalFunction("npc_sell_offer_coin_by_level", star, level + 1), offer);
        }
    }
    for (const char* name : {"talent_attack", "talent_speed", "talent_evasion",
             "npc_character_upgrade_add_sp", "npc_character_upgrade_add_vp"})
        EXPECT_GT(scripts.callGlobalFunction(name, {10, 10, 10, 10}), 0) << name;
}

TEST_F(ScriptCalculatorTest, what_fails_gives_0_and_scripts_share_their_functions) {
    files.write("a.js", "function twice(x) { return 2 * x; } function fails(x) { return x.y.z; }");
    files.write("b.js", "function sum(a, b, c) { return twice(a) + b + (c || 0) + 0.9; } "
                        "function reach(x) { return java.lang.System.currentTimeMillis() ? 1 : 2; }");
    // It doesn't parse, so it must leave the twice() of a.js as it was: the sums below still
    // depend on it.
    files.write("broken.js", "function twice(x) {");
    EXPECT_TRUE(scripts.loadScript("a.js"));
    EXPECT_TRUE(scripts.loadScript("b.js"));
    EXPECT_FALSE(scripts.loadScript("broken.js"));
    EXPECT_FALSE(scripts.loadScript("missing.js"));

    // 2 * 1 + 2 + 0 + 0.9 is 4.9, and the fraction is cut off. The missing c is undefined, which
    // "c || 0" turns into 0.
    EXPECT_EQ(scripts.callGlobalFunction("sum", 1, 2), 4);
    EXPECT_EQ(scripts.callGlobalFunction("sum", 1, 2, 3), 7);
    EXPECT_EQ(scripts.callGlobalFunction("sum", {1, 2, 3, 100}), 7);
    // Without arguments the sum is NaN, which comes back as 0.
    EXPECT_EQ(scripts.callGlobalFunction("sum", std::vector<int>()), 0);
    for (const char* name : {"fails", "unknown", "reach"}) // no script reaches Java
        EXPECT_EQ(scripts.callGlobalFunction(name, 1), 0) << name;

    // A later script may replace a function, whose old results must not stay.
    files.write("a.js", "function twice(x) { return 20 * x; }");
    EXPECT_TRUE(scripts.loadScript("a.js"));
    // The arguments are those of the first call, so a remembered result would show as 4; the new
    // function gives 20 + 2 + 0.9, cut to 22.
    EXPECT_EQ(scripts.callGlobalFunction("sum", 1, 2), 22);
}

TEST_F(ScriptCalculatorTest, a_script_that_catches_its_own_error_gets_no_java_object_with_it) {
    // 1 has no y, so reading z from it throws inside the script. The answer 1 means that the
    // caught error has no rhinoException, 2 that it has one, and 0 would mean that the call
    // failed.
    files.write("reach.js", "function reach(x) { try { return x.y.z; } catch (e) "
                            "{ return typeof e.rhinoException == 'undefined' ? 1 : 2; } }");
    ASSERT_TRUE(scripts.loadScript("reach.js"));
    EXPECT_EQ(scripts.callGlobalFunction("reach", 1), 1);
}
