/*
 * Checks how skill levels are staged before they are bought: which prerequisites are pulled in,
 * what the whole costs, and when raising or lowering is refused. The fixture reads a small
 * hand-written skill table into a CharacterSkillManager and lets a StagedSkills work on top of it.
 * Tests set learned levels through learn(), then raise or lower skills and compare the staged
 * list, the sums and the collected refusals. The points, coins and character level at hand are in
 * means, which raise() passes along anew with each call, so a test may change them in between.
 */
#include "Logic/Managers/Team/StagedSkills.h"
#include "Core/Scripts/ScriptCalculator.h"
#include "Logic/Managers/Team/CharacterSkillManager.h"
#include "Logic/Shortcuts.h"
#include "Support/Files/TableText.h"
#include "Support/Pets.h"

#include <gmock/gmock.h>

using namespace qelvo;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Pair;

namespace {

// The values are the skill_id numbers of the catalogue, so both must change together: deep follows
// late and is 12, greedy is 25. Row 26 has no name here because it clashes with the row of root.
enum Id { root = 1, left, right, top, late = 11, deep, cycleA = 21, cycleB, orphan, lopsided, greedy };

/// A level costs its number in points, counted from 1, and ten times that in coins.
constexpr const char* catalogue = "skill_id series node_id max_level character_level series_sp_input "
                                  "rely_skills_id rely_skills_level cost_sp_func cost_coin_func\n"
                                  "1 1 1 5 1 0   sp coin\n"
                                  "2 1 2 5 1 0 1 2 sp coin\n"
                                  "3 1 3 5 1 0 1 3 sp coin\n"
                                  "4 1 4 5 1 0 2,3 1,1 sp coin\n"
                                  "11 1 5 5 30 0   sp coin\n"
                                  "12 1 6 5 1 3   sp coin\n"
                                  "21 2 1 5 1 0 22 1 sp coin\n"
                                  "22 2 2 5 1 0 21 1 sp coin\n"
                                  "23 2 3 5 1 0 99 1 sp coin\n"
                                  "24 2 4 5 1 0 1,2 1 sp coin\n"
                                  "25 2 5 5 1 0 1 6 sp coin\n"
                                  "26 1 1 9 1 0   sp coin\n";

class StagedSkillsTest : public testing::Test {
protected:
    StagedSkillsTest() {
        add_up_formulas();
        load_pets(); // for the texts
        // The argument counts levels from 0, so the first level costs 0 + 1 = 1 point and 10
        // coins, the third 3 and 30. Neither lambda captures anything, so the singleton may keep
        // them longer than the fixture lives.
        ScriptCalculator::getSingleton().setEngine({[](std::string_view) { return true; },
            [](const std::string& function, std::span<const int> arguments) {
                return (arguments[0] + 1) * (function == "coin" ? 10 : 1);
            }});

        CharacterSkillManager::CharacterSkillSettings tables;
        EXPECT_TRUE(tables.tree.read(with_tabs(catalogue)));
        skills.init(tables);
        staged.onRefused = [this](
                               const StagedSkills::Refusal& refusal) { refusals.push_back(refusal.message); };
    }

    bool raise(int id, int step = 1) { return staged.upgradeSkill(id, step, means); }
    void learn(int id, int level) {
        skills.updateCharacterSkills({SkillJsonObject().set_skill_id(id).set_level(level)});
    }
    std::vector<std::pair<int, int>> levels() const {
        std::vector<std::pair<int, int>> pairs;
        for (const SkillInfo& entry : staged.getList())
            pairs.emplace_back(entry.skillId, entry.level);
        return pairs;
    }

    // Must stay above staged, whose initialiser takes it: members are built in the order of their
    // declaration.
    CharacterSkillManager skills;
    StagedSkills staged{skills};
    StagedSkills::Means means{.skillPoints = 100, .coins = 1000, .characterLevel = 20};
    std::vector<std::string> refusals;
};

} // namespace

TEST_F(StagedSkillsTest, the_catalogue_knows_who_needs_whom) {
    // The keys are the levels of root that others ask for. Direct dependants are listed; top needs
    // root through left and right and is absent.
    EXPECT_THAT(skills.findSkill(root)->relyBackSkills,
        ElementsAre(Pair(1, ElementsAre(lopsided)), Pair(2, ElementsAre(left)), Pair(3, ElementsAre(right)),
            Pair(6, ElementsAre(greedy))));
    // Row 26 claims series 1 and node 1 like root, and its id leads to root's entry.
    EXPECT_EQ(skills.findSkill(26), skills.findSkill(root)); // the first row keeps its node
    EXPECT_EQ(skills.findSkill(99), nullptr);
}

TEST_F(StagedSkillsTest, levels_from_the_server_count_as_paid_even_when_unchanged) {
    learn(root, 2);
    EXPECT_EQ(skills.getInputSP(1), 1 + 2);
    learn(root, 2);
    // The second report of level 2 adds another 3 points, taking the sum from 3 to 6.
    EXPECT_EQ(skills.getInputSP(1), 1 + 2 + 3);
    EXPECT_TRUE(skills.isLearned(root));
}

TEST_F(StagedSkillsTest, levels_from_the_server_stay_within_the_table) {
    learn(root, 2'000'000'000);
    EXPECT_EQ(skills.findSkill(root)->getLevel(), 5);
    // The level is cut to max_level, so the sum ends at 15 points.
    EXPECT_EQ(skills.getInputSP(1), 1 + 2 + 3 + 4 + 5);
    learn(left, -3);
    EXPECT_EQ(skills.findSkill(left)->getLevel(), 0);
}

TEST_F(StagedSkillsTest, a_prerequisite_that_is_needed_twice_is_paid_once) {
    // Left needs root at 2 and right needs it at 3. The higher demand covers both, so root costs 1
    // + 2 + 3 = 6 and the other three 1 each: 9 points, exactly enough.
    means.skillPoints = (1 + 2 + 3) + 1 + 1 + 1;
    ASSERT_TRUE(raise(top));

    // Prerequisites stand before the skills that need them.
    EXPECT_THAT(levels(), ElementsAre(Pair(root, 3), Pair(left, 1), Pair(right, 1), Pair(top, 1)));
    EXPECT_EQ(staged.getSP(), 9);
    EXPECT_EQ(staged.getCoins(), 90);
    EXPECT_THAT(staged.takeChangedIds(), ElementsAre(root, left, right, top));
    EXPECT_THAT(staged.takeChangedIds(), IsEmpty());
}

TEST_F(StagedSkillsTest, a_refusal_says_why_and_stages_nothing) {
    // The first three rows miss their limit by one: 8 of 9 points, 89 of 90 coins, level 29 of 30.
    // A number in the text is what is needed, not what is there. Orphan relies on id 99, which has
    // no row, and greedy wants root at 6 although its maximum is 5.
    const struct {
        int skill;
        StagedSkills::Means means;
        std::string reason;
    } cases[] = {
        {top, {8, 1000, 20}, text("SKILL_NO_ENOUGH_SP", 9)},
        {top, {100, 89, 20}, text("SKILL_NO_ENOUGH_COIN", 90)},
        {late, {100, 1000, 29}, text("SKILL_CHARACTER_LEVEL_LEARN", 30)},
        {deep, {100, 1000, 20}, text("SKILL_NO_ENOUGH_SERIES_SP", 3)},
        {orphan, {100, 1000, 20}, text("SKILL_RELY_SKILL_NOT_EXIST")},
        {greedy, {100, 1000, 20}, text("SKILL_RELY_SKILL_LEVEL_LOW", "")},
    };
    for (const auto& c : cases) {
        refusals.clear();
        EXPECT_FALSE(staged.upgradeSkill(c.skill, 1, c.means)) << c.reason;
        EXPECT_THAT(refusals, ElementsAre(c.reason));
        EXPECT_THAT(levels(), IsEmpty());
    }
}

TEST_F(StagedSkillsTest, large_steps_are_cut_to_fit_and_fail_silently) {
    // Ten steps are cut to the 5 levels that root has, which cost 15 points; 14 are one too few.
    means.skillPoints = 14;
    EXPECT_FALSE(raise(root, 10));
    EXPECT_THAT(refusals, IsEmpty());

    means.skillPoints = 15;
    EXPECT_TRUE(raise(root, 10));
    EXPECT_EQ(staged.getLevel(root), 5);
    EXPECT_FALSE(raise(root));
}

TEST_F(StagedSkillsTest, faulty_tables_neither_hang_nor_read_beyond_their_lists) {
    // The two skills of the cycle need each other, yet each is staged once.
    EXPECT_TRUE(raise(cycleA));
    // Two prerequisites are named but one level. Root, which has the level, is staged; left is
    // not.
    EXPECT_TRUE(raise(lopsided));
    EXPECT_THAT(levels(), ElementsAre(Pair(cycleB, 1), Pair(cycleA, 1), Pair(root, 1), Pair(lopsided, 1)));
}

TEST_F(StagedSkillsTest, lowering_stops_at_what_is_learned_and_at_what_others_need) {
    learn(root, 1);
    // Left needs root at 2, so this also stages root's second level on top of the learned first.
    ASSERT_TRUE(raise(left));
    EXPECT_FALSE(staged.degradeSkill(root));

    EXPECT_TRUE(staged.degradeSkill(left));
    EXPECT_TRUE(staged.degradeSkill(root));
    // Root is back at its learned level 1, which can't be lowered, and has therefore left the
    // staged list.
    EXPECT_FALSE(staged.degradeSkill(root));
    EXPECT_THAT(levels(), IsEmpty());
    EXPECT_EQ(staged.getSP(), 0);
}

TEST_F(StagedSkillsTest, the_rest_of_a_series_keeps_the_points_that_a_staged_skill_asks_for) {
    ASSERT_TRUE(raise(root, 3));
    ASSERT_TRUE(raise(deep, 2));

    // Root at 3 holds 6 points of the series, and deep asks for 3. At level 2 root still holds 1 +
    // 2 = 3; at level 1 a single point would remain.
    EXPECT_TRUE(staged.degradeSkill(root));
    EXPECT_FALSE(staged.degradeSkill(root)); // its own three points don't count
    EXPECT_TRUE(staged.degradeSkill(deep));
}
