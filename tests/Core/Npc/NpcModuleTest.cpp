/*
 * Checks the pet rules against small tables that are written out here. The fixture fills the
 * tables which the tests share, a test adds its own pet types through init, and then asks the
 * module or a pet made by it. The level caps and the file search paths live in singletons that
 * outlast a test, so the fixture sets them anew each time, and a test that changes another setting
 * has to put it back.
 */
#include "Core/Npc/NpcModule.h"

#include "Core/Npc/EvolveLevel.h"
#include "Core/Npc/FosterTree.h"
#include "Core/Npc/Npc.h"
#include "Core/Npc/NpcSetting.h"
#include "Core/Skill/BuffModule.h"
#include "Core/Skill/SkillModule.h"
#include "Engine/Base/Geometry.h"
#include "Engine/Files/Files.h"
#include "Support/Files/TableText.h"
#include "Support/Files/TempDir.h"
#include "Support/Pets.h"

#include <algorithm>
#include <gmock/gmock.h>

using namespace qelvo;
using testing::ElementsAre;
using testing::Pair;

namespace {

/// Rules from small tables, in which a blank stands for a tab.
class NpcModuleTest : public testing::Test {
protected:
    NpcModuleTest() {
        add_up_formulas();
        files.write("common/scripts/npc.js", "");
        // Levels 1 to 3 need 100, 200 and 300 XP. The rows for 0, 200 and 201 are there to be
        // ignored: the tests expect that their XP is neither offered nor asked for.
        files.write("exp.txt", "npc_level\tnpc_exp\n0\t7\n1\t100\n2\t200\n3\t300\n200\t9\n201\t7\n");
        engine::Files::instance().setSearchPaths({files.path()});

        read(tables.npc_exp, "exp_id exp_model_path\n0 exp.txt\n1 missing.txt\n5 exp.txt\n");
        read(tables.growth_model, "model_id speed_initial hp_initial hp_per_level attack_initial "
                                  "fight_point_initial\n1 5 100 10 20 10\n");
        // Row 1 has a colour of three numbers. Row 2 has a colour with 256 in it and a feed of two
        // numbers beside one of three.
        read(tables.evolve_model, "id evolve_level fight_point_ratio npc_color special_feed\n"
                                  "1 1 1.55 1,2,3 \n2 2 2 256,2,3,4 8,1;9,2,3\n");
        read(tables.npc_camp, "npc_camp\n2\n");
        read(tables.npc_figure, "figure_id stand_offset hit_offset\n4 1,-2.5 1,2,3\n");
        read(tables.npc_starbar_bg, "star_level path\n1 a\n1 b\n");
        read(tables.pet_type_definition, "pet_type is_material coin_discount\n4 1 0.5\n");
        // In row 2 the second feed lacks its count, and row 3 names a feed type 99 that has no
        // row. Two blanks in a row make an empty cell.
        read(tables.train_model, "id feed feed_type\n1 3001,2 11,12\n2 3001,2;3002 11\n3  11,99\n");
        read(tables.train_feed_type,
            "id coin diamond probability feed\n11 5 6 7 3001,2;3002,1\n12 50 60 70\n");
        tables.properties.read("npc.max_level_than_role = 5\n");

        // The index is the star level: one star ends at level 3, two stars at 500, which is more
        // than the XP table has. Setting it here also repairs what a test before has cleared.
        NpcSetting::getSingleton().max_npc_levels = {0, 3, 500};
    }
    // The instance outlives this fixture, so it must not go on searching the folder of a finished
    // test.
    ~NpcModuleTest() override { engine::Files::instance().setSearchPaths({"."}); }

    static void read(TabFile& table, std::string text) { table.read(with_tabs(std::move(text))); }

    /// A pet with one star, which can reach level 3.
    std::shared_ptr<Npc> pet(int level, int xp, int typeId = 1) {
        return rules.createNpc(1, typeId, level, xp);
    }

    bool init() { return rules.init(tables); }
    // Rows have to be read before the module is set up from them. A test that calls the other init
    // directly runs without pet types.
    bool init(const std::string& types) {
        read(tables.npc, types);
        return init();
    }

    TempDir files;
    NpcModule::NpcSettings tables;
    SkillModule skills;
    BuffModule buffs;
    // Stands behind skills and buffs because members are built in the order of their declaration,
    // and it is built from these two.
    NpcModule rules{skills, buffs};
};

constexpr char oneType[] =
    "type_id star_level growth_model evolve_model offers_xp offers_coin\n1 1 1 1 50 8\n";

} // namespace

TEST_F(NpcModuleTest, every_table_that_must_be_there_is_asked_for) {
    NpcModule::NpcSettings whole = tables;
    EXPECT_TRUE(NpcModule(skills, buffs).init(whole));
    // Pointers to members let the loop empty one table at a time.
    for (TabFile NpcModule::NpcSettings::*table : {&NpcModule::NpcSettings::evolve_model,
             &NpcModule::NpcSettings::npc_starbar_bg, &NpcModule::NpcSettings::pet_type_definition,
             &NpcModule::NpcSettings::train_model, &NpcModule::NpcSettings::train_feed_type}) {
        // A fresh copy for each round, so that just one table is lacking and a refusal can only
        // come from that one.
        NpcModule::NpcSettings lacking = tables;
        lacking.*table = {};
        EXPECT_FALSE(NpcModule(skills, buffs).init(lacking));
    }
    whole.properties = {};
    EXPECT_FALSE(NpcModule(skills, buffs).init(whole));
}

TEST_F(NpcModuleTest, types_find_what_their_rows_name) {
    // The second row repeats id 1 with nothing but a name, and the first row wins. For the star
    // bars it is the other way round: the later path "b" counts.
    init("type_id skills desc_obtain mission_obtain npc_camp figure_id name\n"
         "1 101,3;;102 a,b,c 12 2 4 first\n1      second\n2\n");
    const NpcType& type = rules.getNpcTypeById(1);
    EXPECT_EQ(type.name, "first");
    ASSERT_EQ(type.skills.size(), 2u);
    // "101,3;;102" makes two skills: the empty piece is skipped, and 102 without a level gets
    // level 1.
    EXPECT_EQ(type.skills[0].level, 3);
    EXPECT_EQ(type.skills[1].skillId, 102);
    EXPECT_EQ(type.skills[1].level, 1);
    ASSERT_EQ(type.obtains.size(), 3u);
    EXPECT_EQ(type.obtains[0].missionId, 12);
    // Three descriptions share one mission, 12. It belongs to the first, and the last is left with
    // -2.
    EXPECT_EQ(type.obtains[2].missionId, -2);
    EXPECT_EQ(type.obtains[2].desc, "c");
    EXPECT_EQ(type.camp->npc_camp, 2);
    EXPECT_EQ(type.figure->stand_offset, (engine::Point{1, -2.5f}));
    // "1,2,3" is no pair, so the offset stays at its default instead of taking the first two
    // numbers.
    EXPECT_EQ(type.figure->hit_offset, engine::Point());

    EXPECT_EQ(rules.getNpcTypeById(2).camp->npc_camp, -1);
    EXPECT_EQ(rules.getNpcTypeById(2).star_level, 0);
    EXPECT_EQ(rules.getNpcTypeById(2).figure, nullptr);
    // An unknown id gives a substitute type whose camp and profession can be followed without a
    // check for null. The figure, however, may be null, as type 2 shows.
    EXPECT_EQ(rules.getNpcTypeById(3).name, "wrong npc type");
    EXPECT_EQ(rules.getNpcTypeById(3).camp->npc_camp, -1);
    EXPECT_EQ(rules.getNpcTypeById(3).profession->name, "");
    EXPECT_EQ(rules.getStarBarBg(1), "b");
    EXPECT_EQ(NpcModule(skills, buffs).getRandomNpcType().type_id, -1);
}

TEST_F(NpcModuleTest, stats_grow_with_levels_from_1_on) {
    init(oneType);
    // Growth counts from level 1, so level 3 has 100 + 2 * 10 = 120 hit points. Levels below 1
    // count as 1 for the stats, while getLevel still tells the number that was given.
    for (const auto& [level, hp] : {std::pair(-3, 100), {0, 100}, {1, 100}, {2, 110}, {3, 120}}) {
        EXPECT_EQ(pet(level, 0)->getBaseHP(), hp) << level;
        EXPECT_EQ(pet(level, 0)->getLevel(), level);
    }
    EXPECT_EQ(pet(1, 0)->getBaseSpeed(), 5);
    // 10 * 1.55 is 15.5, and the fraction is dropped.
    EXPECT_EQ(pet(1, 0)->getFightPoint(), 15);
}

TEST_F(NpcModuleTest, a_server_cannot_give_a_pet_less_than_no_xp) {
    init(oneType);
    const auto npc = pet(1, std::numeric_limits<int>::min());
    EXPECT_EQ(npc->getXP(), 0);
    npc->upgrade(2, -1);
    EXPECT_EQ(npc->getXP(), 0);
}

TEST_F(NpcModuleTest, the_xp_that_a_pet_offers_stays_in_range_whatever_share_the_server_names) {
    init(oneType);
    float& share = NpcSetting::getSingleton().feed_offer_xp_ratio;
    const float usual = std::exchange(share, 1e9f);
    // The pet has 100 + 50 XP behind it. Times 1e9 that is far beyond an int, so the offer must
    // stop at the largest one, and a negative share must stop at 0.
    EXPECT_EQ(pet(2, 50)->offersXP(), std::numeric_limits<int>::max());
    share = -1e9f;
    EXPECT_EQ(pet(2, 50)->offersXP(), 0);
    // The setting is shared with the tests that run later, which count on the usual share.
    share = usual;
}

TEST_F(NpcModuleTest, xp_raises_levels_up_to_the_cap) {
    init(oneType);
    // From level 1, 299 XP pay 100 for level 2 and leave 199, while 300 reach level 3 exactly.
    // That is the cap for one star, where left-over XP is dropped, even the 50 that a pet already
    // had.
    const struct {
        int level, xp, gained;
        std::pair<int, int> expected;
    } cases[] = {
        {1, 10, 0, {1, 10}},
        {1, 10, 89, {1, 99}},
        {1, 10, 90, {2, 0}},
        {1, 0, 299, {2, 199}},
        {1, 0, 300, {3, 0}},
        {2, 0, 2147483647, {3, 0}},
        {3, 50, 0, {3, 0}},
    };
    for (const auto& c : cases) {
        const auto npc = pet(c.level, c.xp);
        EXPECT_EQ(npc->expectsLevel(c.gained), c.expected);
        EXPECT_TRUE(npc->addXP(c.gained));
        EXPECT_EQ(std::pair(npc->getLevel(), npc->getXP()), c.expected);
    }
    EXPECT_FALSE(pet(1, 10)->addXP(-1));
    // A pet that is already above its cap is neither lowered nor stripped of its XP.
    EXPECT_EQ(pet(4, 10)->expectsLevel(5), std::pair(4, 10));
}

// The server may send any cap; the tables end at level 200.
TEST_F(NpcModuleTest, no_cap_leads_beyond_the_table) {
    init("type_id star_level\n1 2\n");
    // Levels 4 to 199 have no row and don't stop the climb. It ends at 200, although the cap for
    // two stars is 500.
    EXPECT_EQ(pet(1, 0)->expectsLevel(2000000000), std::pair(200, 0));
    EXPECT_EQ(pet(200, 0)->nextLevelXP(), 0);
    EXPECT_EQ(pet(201, 0)->nextLevelXP(), 0);
    EXPECT_EQ(pet(201, 0)->offersXP(), 0);
    // The first number picks the XP table and the last the level. Table 3 has no row and -1 can't
    // have one, so both give 0.
    EXPECT_EQ(rules.nextLevelXP(0, 2, 3), 300);
    EXPECT_EQ(rules.nextLevelXP(0, 2, -1), 0);
    EXPECT_EQ(rules.nextLevelXP(3, 2, 1), 0);
    EXPECT_EQ(rules.nextLevelXP(-1, 2, 1), 0);
}

TEST_F(NpcModuleTest, offers_and_prices_need_a_valid_level) {
    init(oneType);
    // Behind the pet lie 100 + 200 for its levels and 100 of its own, 400 in all, of which 0.7 are
    // 280. The 50 come from its type.
    EXPECT_EQ(pet(3, 100)->offersXP(), 50 + 280); // 0.7 of all XP
    EXPECT_EQ(pet(3, 0)->costsCoin(), 1 + 3);
    EXPECT_EQ(pet(3, 0)->offersCoin(), 8 + 1 + 3);

    NpcSetting::getSingleton().max_npc_levels.clear(); // as before the login
    // Without a cap no level is valid, so just the fixed parts of the type remain, and no XP can
    // be added.
    EXPECT_EQ(pet(3, 100)->offersXP(), 50);
    EXPECT_EQ(pet(3, 0)->costsCoin(), 0);
    EXPECT_EQ(pet(3, 0)->offersCoin(), 8);
    EXPECT_FALSE(pet(3, 0)->addXP(1));
}

TEST_F(NpcModuleTest, evolve_levels_take_colours_and_feeds_only_whole) {
    init("type_id evolve_model\n1 1\n2 2\n3 9\n");
    EXPECT_EQ(pet(1, 0, 1)->getEvolveLevel().npc_color, engine::Color4());
    const EvolveLevel& second = pet(1, 0, 2)->getEvolveLevel();
    // 256 doesn't fit a colour channel and becomes 0, while the other three stay. Too few numbers,
    // as in the first row, give the default colour.
    EXPECT_EQ(second.npc_color, (engine::Color4{0, 2, 3, 4}));
    // "8,1" has two numbers and is dropped. "9,2,3" stays, with type 9 and count 2.
    ASSERT_EQ(second.special_feed.size(), 1u);
    EXPECT_EQ(second.special_feed[0].typeId, 9);
    EXPECT_EQ(second.special_feed[0].count, 2);
    EXPECT_EQ(pet(1, 0, 3)->getEvolveLevel().id, -1);
}

TEST_F(NpcModuleTest, everything_can_be_done_with_pets_of_unknown_kinds) {
    init("type_id pet_type\n1 0\n2 4\n");
    const auto unknown = pet(1, 0, 1), material = pet(1, 0, 2);
    // Pet type 0 has no row. Such a pet counts as material and may be sold at full price, while
    // the known material of type 4 may not be sold.
    EXPECT_TRUE(rules.isMaterial(unknown) && rules.isCanSell(unknown));
    EXPECT_EQ(rules.coinDiscount(unknown), 1);
    EXPECT_TRUE(rules.isMaterial(material));
    EXPECT_FALSE(rules.isCanSell(material));
    EXPECT_EQ(rules.coinDiscount(material), 0.5f);
    EXPECT_TRUE(rules.isEvolvePet(material));
    EXPECT_FALSE(rules.isMaterial(nullptr) || rules.isCommonPet(nullptr));
}

TEST_F(NpcModuleTest, fostering_offers_the_choices_of_its_model) {
    init("type_id train_model\n1 1\n2 2\n3 3\n4 9\n");
    std::vector<int> ids;
    std::vector<NpcFosterFeedType> choices;
    EXPECT_TRUE(rules.fosterNeedSacrificial(pet(1, 0, 1), ids));
    EXPECT_THAT(ids, ElementsAre(11, 12));
    EXPECT_TRUE(rules.fosterAddProbability(pet(1, 0, 1), choices));
    EXPECT_EQ(choices[1].probability, 70);
    EXPECT_THAT(rules.fosterNeedSacrificials(11), ElementsAre(Pair(3001, 2), Pair(3002, 1)));
    EXPECT_TRUE(rules.fosterNeedSacrificials(13).empty());

    int price = 0;
    // The last argument is the place in the model's list "11,12", counted from 0: place 1 is feed
    // type 12 with 50 coins. 2 and -1 lie outside and are refused.
    EXPECT_TRUE(rules.fosterCostBaseCoin(pet(1, 0, 1), price, 1));
    EXPECT_EQ(price, 50);
    EXPECT_TRUE(rules.fosterCostBaseDiamond(pet(1, 0, 1), price, 0));
    EXPECT_EQ(price, 6);
    EXPECT_FALSE(rules.fosterCostBaseCoin(pet(1, 0, 1), price, 2));
    EXPECT_FALSE(rules.fosterCostBaseCoin(pet(1, 0, 1), price, -1));

    EXPECT_FALSE(rules.fosterNeedSacrificial(pet(1, 0, 2), ids));    // a feed that is no pair drops the row
    EXPECT_FALSE(rules.fosterAddProbability(pet(1, 0, 3), choices)); // one of its choices doesn't exist
    EXPECT_FALSE(rules.fosterNeedSacrificial(pet(1, 0, 4), ids));
}

TEST_F(NpcModuleTest, trees_show_what_can_be_fostered_into_what) {
    // 1 becomes 2 or 3, 2 becomes 4; 7 leads nowhere; 8 and 9 turn round in a circle.
    read(tables.npc_foster, "npcTypeId trainTypeId\n1 -1\n2 1\n3 1\n4 2\n7 -1\n5 0\n8 -1\n9 8\n8 9\n");
    init();
    // A lambda can't name itself, so it gets itself as an argument. Children are printed in
    // brackets behind their parent.
    const auto text = [](const FosterTreeNode& node, const auto& self) -> std::string {
        std::string result = std::to_string(node.typeId);
        for (const auto& child : node.children)
            result.append("(").append(self(*child, self)).append(")");
        return result;
    };
    const auto& trees = rules.getPetFosterTrees();
    ASSERT_EQ(trees.size(), 3u);
    EXPECT_EQ(text(*trees[0].root, text), "1(3)(2(4))");
    EXPECT_EQ(trees[0].depth, 3);
    EXPECT_EQ(trees[1].depth, 1);
    // Without a limit the circle would never end. It is cut after 11 nodes.
    EXPECT_EQ(text(*trees[2].root, text), "8(9(8(9(8(9(8(9(8(9(8))))))))))");

    const auto& branches = rules.getFourStarFosterTrees();
    ASSERT_EQ(branches.size(), 3u);
    // Here the first tree falls apart at its root, with one child of the root in each branch:
    // 1(2(4)) has depth 3, and its sibling has 2.
    EXPECT_EQ(text(*branches[1].root, text), "1(2(4))");
    EXPECT_EQ(branches[0].depth, 2);
    EXPECT_EQ(branches[1].depth, 3);
    ASSERT_EQ(rules.getFiveStarFosterTrees().size(), 2u);
    EXPECT_EQ(rules.getFiveStarFosterTrees()[0].size(), 2u);

    float rootY = -1;
    EXPECT_EQ(rules.getFosterTreeSize(nullptr, {80, 60}, 150, 180, 360, rootY), engine::Size());
    // No tree leaves the caller's value as it was.
    EXPECT_EQ(rootY, -1);
    // Two children stand 60 above and below their parent.
    EXPECT_EQ(rules.getFosterTreeSize(&trees[0], {80, 60}, 150, 180, 360, rootY), (engine::Size{380, 180}));
    EXPECT_EQ(rootY, 90);
}
