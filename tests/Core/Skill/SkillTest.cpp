/*
 * Checks what skills, buffs, skill trees and target marking make of small tables and hand-built
 * types. The tables mix good rows with repeated and incomplete ones, so the expected values show
 * which rows count. Cost and talent formulas go through the ScriptCalculator singleton; the tests
 * that need them hold a Formulas object, which swaps in an engine that adds up its arguments. A
 * result therefore reveals which numbers were passed, and the engine is put back when the object
 * goes.
 */
#include "Core/Npc/Npc.h"
#include "Core/Npc/NpcModule.h"
#include "Core/Scripts/ScriptCalculator.h"
#include "Core/Skill/BuffModule.h"
#include "Core/Skill/CharacterSkill.h"
#include "Core/Skill/CharacterSkillTree.h"
#include "Core/Skill/PassiveSkill.h"
#include "Core/Skill/SkillModule.h"
#include "Core/Skill/TargetSelection.h"
#include "Foundation/Random.h"
#include "Support/Files/TableText.h"

#include <algorithm>
#include <gmock/gmock.h>

using namespace qelvo;
using testing::ElementsAre;

namespace {

/// Answers every function with the sum of its arguments and notes the call.
struct Formulas {
    Formulas() {
        // The engine holds a pointer to this object, so it must stay where it is for as long as
        // the engine is set.
        ScriptCalculator::getSingleton().setEngine({[](std::string_view) { return true; },
            [this](const std::string& name, std::span<const int> arguments) {
                calls.push_back(name);
                int sum = 0;
                for (const int argument : arguments) {
                    calls.back().append(" ").append(std::to_string(argument));
                    sum += argument;
                }
                return sum;
            }});
    }
    // The singleton outlives the test and would otherwise go on calling into a destroyed object.
    ~Formulas() { ScriptCalculator::getSingleton().setEngine(ScriptCalculator::javaEngine()); }

    std::vector<std::string> calls;
};

} // namespace

TEST(SkillModule, skills_find_their_looks_and_ratios_their_level) {
    SkillModule module;
    SkillModule::SkillSettings tables;
    // The second row for id 5 is ignored, 1.9 is read as the whole number 1, and a lone 7 fills
    // only the first coordinate. The column for bullet_speed is absent, which leaves 1500.
    tables.active_skill_represents =
        table_of("represent_id cast_effect_scale hit_effect_offset cast_effect_offset\n5 1.9 7 3,4.5\n5 8\n");
    tables.skills = table_of("skill_id name represent_id buff_ids\n1 a 5 2,3\n1 b\n2 c 6\n");
    // The row without a level is skipped. A level takes the ratio of the first row at or above it,
    // so 11 gets the 2 of level 20; beyond the last row, 40 keeps the 3 of level 30.
    tables.character_fight = table_of("level ratio\n10 1.5\n 9\n20 2\n30 3\n");
    EXPECT_EQ(module.getSkillFightPointRatio(5), 0);
    EXPECT_TRUE(module.init(tables));

    const auto skill = module.createActiveSkill(1, 4);
    EXPECT_EQ(skill->getName(), "a");
    EXPECT_EQ(skill->getLevel(), 4);
    ASSERT_TRUE(skill->getRepresent());
    EXPECT_EQ(skill->getRepresent()->cast_effect_scale, 1);
    EXPECT_EQ(skill->getRepresent()->bullet_speed, 1500);
    EXPECT_EQ(skill->getRepresent()->hit_effect_offset, (engine::Point{7, 0}));
    EXPECT_EQ(skill->getRepresent()->cast_effect_offset, (engine::Point{3, 4.5f}));
    EXPECT_FALSE(module.createActiveSkill(2, 1)->getRepresent());
    EXPECT_FALSE(module.createActiveSkill(3, 1));

    for (const auto& [level, ratio] : {std::pair(5, 1.5f), {10, 1.5f}, {11, 2.f}, {25, 3.f}, {40, 3.f}})
        EXPECT_EQ(module.getSkillFightPointRatio(level), ratio) << level;
}

TEST(BuffModule, talents_add_up_what_the_formulas_say) {
    Formulas formulas;
    BuffModule module;
    // Only the first row of an id counts, so talent_speed is never asked. Talents without a number
    // and unknown names are passed over, and "3 3" and "-2x" are read up to the first character
    // that does not fit.
    module.init(table_of("buff_template_id|before_fight\n"
                         "1| talent_hp(5, 10) ;talent_critical(3 3)\n1|talent_speed(9)\n"
                         "2|talent_attack(1);talent_attack(-2x);talent_hp;talent_hp();other(4)\n"
                         "-1|talent_evasion(50)\n",
        '|'));
    const ActiveSkillType first{{.skill_id = 1, .name = {}, .desc = {}}, {}, {1, 7}, nullptr};
    const ActiveSkillType second{{.skill_id = 2, .name = {}, .desc = {}}, {}, {2, -1}, nullptr};
    const SkillModule skills;
    const NpcModule rules(skills, module);
    Npc npc(rules);
    for (const ActiveSkillType* type : {&first, &second}) {
        auto skill = std::make_shared<ActiveSkill>();
        skill->setType(type);
        npc.addSkill(skill);
    }
    npc.addSkill(nullptr);

    // Each talent starts from the base value and the answers are added: attack is (20 + 1) + (20 -
    // 2) = 39. Speed stays 0 although the base has 30, as no talent touches it.
    EXPECT_EQ(module.calcNpcTalentStats(npc, {.hp = 100, .attack = 20, .speed = 30}),
        (NpcStats{.hp = 115, .attack = 39, .critical_strike = 3}));
    EXPECT_THAT(formulas.calls,
        ElementsAre("talent_hp 100 5 10", "talent_critical 3", "talent_attack 20 1", "talent_attack 20 -2"));
}

TEST(CharacterSkill, learning_costs_every_level_on_the_way) {
    const Formulas formulas;
    CharacterSkillType type;
    type.grade = 100;
    CharacterSkill skill;
    EXPECT_EQ(skill.getLearnSkillCostSp(5), 0);
    EXPECT_EQ(skill.getFightPoint(), 0);
    skill.setType(&type);
    skill.setLevel(3);
    // One formula call for each level left behind, from 3 up to but not including 6.
    EXPECT_EQ(skill.getLearnSkillCostSp(6), 3 + 4 + 5);
    EXPECT_EQ(skill.getLearnSkillCostSp(2), 3); // at least one level
    EXPECT_EQ(skill.getLearnSkillCostSp(5, 5), 0);
    // Here the formula gets the grade as well: 100 + 1 and 100 + 2.
    EXPECT_EQ(skill.getLearnSkillCostCoin(1, 3), 101 + 102);
    EXPECT_EQ(skill.getFightPoint(), 103);
}

TEST(CharacterSkillTree, skills_have_a_place_in_their_series) {
    CharacterSkillType first, rival, other;
    first.series = rival.series = 2;
    first.node_id = rival.node_id = 7;
    // No tree is added for series 9, so this skill finds no place.
    other.series = 9;
    CharacterSkillTreeSet set;
    set.addSkillTree(2);
    for (const CharacterSkillType* type :
        std::initializer_list<const CharacterSkillType*>{&first, &rival, &other, nullptr})
        set.addSkill(type);

    std::shared_ptr<CharacterSkill> skill;
    ASSERT_TRUE(set.getSkill(skill, 2, 7));
    EXPECT_EQ(skill->getType(), &first);
    EXPECT_FALSE(set.getSkill(skill, 9, 0));
    // The pointer from the first lookup is still in use after the failed one.
    skill->setLevel(4);
    EXPECT_TRUE(set.addInputSP(5, 2));
    EXPECT_FALSE(set.addInputSP(5, 9));
    EXPECT_EQ(set.getTotalInputSP(), 5);
    set.resetAllSkillTrees();
    EXPECT_EQ(set.getInputSP(2), 0);
    EXPECT_EQ(skill->getLevel(), 0);
}

TEST(PassiveSkill, raises_stats_by_percent_or_points) {
    PassiveSkillType type;
    // At level 3 the first effect gives 10 + 2 * 5 = 20 percent of 99, cut from 19.8 to 19. The
    // second adds 3 plain points, and the empty and the unknown one add nothing.
    type.effects = {{{{1, 10, 5}}, {{4, 3, 0}}, std::nullopt, {{99, 1, 1}}}};
    PassiveSkill skill;
    skill.setType(&type);
    skill.setLevel(3);
    NpcStats out{.hp = 1};
    skill.calculate({.hp = 99, .attack = 50}, out);
    EXPECT_EQ(out, (NpcStats{.hp = 1 + 19, .attack = 3}));
}

TEST(TargetSelection, marks_as_many_places_as_asked) {
    RandomNumberGenerator random(1);
    // An amount of 0 still marks one place, and an amount that covers all four marks them even in
    // the mode "none".
    const struct {
        TargetSelection selection;
        const char* marked;
    } cases[] = {{{"forward", 2}, "xx--"}, {{"backward", 0}, "---x"}, {{"all", 1}, "xxxx"},
        {{"none", 4}, "xxxx"}, {{"none", 3}, "----"}};
    for (const auto& c : cases) {
        bool flags[4] = {};
        select_target(c.selection, flags, 4, random);
        std::string marked;
        for (const bool flag : flags)
            marked += flag ? 'x' : '-';
        EXPECT_EQ(marked, c.marked) << c.selection.mode;
    }
    for (int i = 0; i < 20; ++i) {
        bool flags[4] = {};
        select_target({"random", 3}, flags, 4, random);
        EXPECT_EQ(std::count(flags, flags + 4, true), 3);
    }
}
