/*
 * Checks what a single pet does with its hit points, levels, talents and type. The tests work on a
 * pet of type 601 at level 5 with 20 XP, made by the module of the shared Client. Talents come
 * from the shared ScriptCalculator, so a test that installs its own engine has to put the usual
 * formulas back.
 */
#include "Core/Npc/Npc.h"

#include "Core/Npc/NpcModule.h"
#include "Core/Scripts/ScriptCalculator.h"
#include "Core/Skill/ActiveSkill.h"
#include "Logic/Client.h"
#include "Support/Pets.h"

#include <gtest/gtest.h>

using namespace qelvo;

namespace {

struct NpcTest : testing::Test {
    NpcTest() {
        add_up_formulas();
        load_pets();
    }

    const NpcModule& rules = Client::getSingleton().npcModule;
    std::shared_ptr<Npc> fox = rules.createNpc(7, 601, 5, 20);
};

} // namespace

TEST_F(NpcTest, hit_points_stay_between_nothing_and_the_base) {
    fox->setBaseHP(100);
    fox->setCurrentHP(500);
    EXPECT_EQ(fox->getCurrentHP(), 100);
    // The amount is unsigned and larger than any int, so a plain sum could wrap round instead of
    // stopping at the base.
    EXPECT_EQ(fox->incrHP(4000000000u), 100);
    EXPECT_EQ(fox->decrHP(30), 70);
    fox->incBaseHP(50);
    // A higher base heals nothing; a lower one cuts the current value, here from 70 to 50. The
    // base itself may fall below 0, but the current value may not.
    EXPECT_EQ(fox->getCurrentHP(), 70);
    fox->decBaseHP(100);
    EXPECT_EQ(fox->getCurrentHP(), 50);
    fox->decBaseHP(80);
    EXPECT_EQ(fox->getBaseHP(), -30);
    EXPECT_EQ(fox->getCurrentHP(), 0);
    fox->setBaseHP(10);
    EXPECT_EQ(fox->decrHP(4000000000u), 0);
    EXPECT_TRUE(fox->isDead());
}

TEST_F(NpcTest, an_upgrade_tells_the_old_values_and_refreshes_stats_only_with_the_level) {
    std::string log;
    // The arguments bring the old level and XP while the pet already has the new ones, so a
    // listener can compare the two.
    fox->levelChangeEvent += [&](Npc& npc, int level, int xp) {
        log += std::to_string(level) + "," + std::to_string(xp) + " to " + std::to_string(npc.getLevel()) +
               "," + std::to_string(npc.getXP()) + "; ";
    };
    const int full = fox->getBaseHP();
    fox->decrHP(1);
    fox->upgrade(5, 30);
    // More XP at the same level leaves the wound. A new level fills the hit points up to the new
    // base.
    EXPECT_EQ(fox->getCurrentHP(), full - 1);
    fox->upgrade(6, 0);
    EXPECT_GT(fox->getCurrentHP(), full);
    // Raises no event, so the log ends with the upgrade to level 6.
    fox->setLevel(9);
    EXPECT_EQ(log, "5,20 to 5,30; 5,30 to 6,0; ");
}

// A player has hundreds of pets at the login, and every talent takes scripts.
TEST_F(NpcTest, talents_are_worked_out_when_somebody_looks_from_the_stats_that_the_pet_grew_to) {
    int calls = 0;
    // The engine doubles its first argument and counts its calls, which shows both the input and
    // how often it is asked.
    ScriptCalculator::getSingleton().setEngine({[](std::string_view) { return true; },
        [&](const std::string&, std::span<const int> arguments) { return ++calls, 2 * arguments[0]; }});
    const auto pet = rules.createNpc(8, 601, 5, 0);
    EXPECT_EQ(calls, 0);
    const int grown = pet->getBaseSpeed();
    pet->setStats({.speed = 9});
    // The server's speed of 9 replaces the stat, yet the talent still starts from the grown value.
    // The total adds both, and the second look runs no script.
    EXPECT_EQ(pet->getTalentSpeed(), 2 * grown);
    EXPECT_EQ(pet->getTotalSpeed(), 9 + 2 * grown);
    EXPECT_EQ(calls, 1);

    pet->upgrade(6, 0);
    EXPECT_GT(pet->getBaseSpeed(), grown);
    EXPECT_EQ(pet->getTalentSpeed(), 2 * pet->getBaseSpeed());
    // The engine above refers to the local counter, so it must not stay in the shared calculator
    // when the test ends.
    add_up_formulas();
}

TEST_F(NpcTest, evolving_brings_the_skills_and_stats_of_the_new_type) {
    const auto skills = [this] {
        std::vector<int> ids;
        fox->forEachSkills([&](const auto& skill) { ids.push_back(skill->getId()); });
        return ids;
    };
    EXPECT_EQ(skills(), (std::vector{61, 203}));
    const int before = fox->getBaseAttack();
    fox->evolve(602);
    EXPECT_EQ(skills(), (std::vector{61, 62, 203}));
    EXPECT_GT(fox->getBaseAttack(), before);

    // An id without a type leaves a pet that can still be asked everything, with empty stats and
    // no skills.
    fox->evolve(-5);
    EXPECT_EQ(fox->getType().type_id, -1);
    EXPECT_EQ(fox->getStats(), NpcStats());
    EXPECT_EQ(fox->getFightPoint(), 0);
    EXPECT_EQ(fox->getIcon(), "");
    EXPECT_TRUE(skills().empty());
}
