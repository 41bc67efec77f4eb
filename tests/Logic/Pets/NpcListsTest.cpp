/*
 * Checks how lists of pets are ordered, filtered and searched for sacrifices, and when the player
 * is told that a pet can evolve, be fostered or gain a level. The sorts and filters run through
 * tables of cases and are compared by id; the later tests give the player pets, coins and
 * materials and ask the condition functions. All work on the one Client singleton, so the fixture
 * empties what a test has put there.
 */
#include "Core/Npc/EvolveLevel.h"
#include "Core/Npc/Npc.h"
#include "Core/Npc/NpcModule.h"
#include "Logic/Client.h"
#include "Logic/Managers/Pets/Lists/NpcFilters.h"
#include "Logic/Managers/Pets/Lists/NpcGrowth.h"
#include "Logic/Managers/Pets/Lists/NpcSort.h"
#include "Logic/Managers/Pets/MaterialManager.h"
#include "Logic/Managers/Pets/Sacrifices.h"
#include "Logic/Player/Player.h"
#include "Support/Pets.h"

#include <gtest/gtest.h>

using namespace qelvo;
using namespace qelvo::npc_util;

namespace {

enum Type {
    sprout = 101,
    sproutGrown = 102,
    bubble = 201,
    fox = 601,
    foxGrown = 602,
    foxFinal = 603,
    lion = 901,
    jelly = 2001,
    piggy = 2011,
    egg = 2021,
    stoneSmall = 2031,
    stoneMiddle = 2032,
    fruit = 2041,
};

using Ids = std::vector<long long>;

/// The player owns what `own` adds. Pets are told apart by id.
class NpcListsTest : public testing::Test {
protected:
    NpcListsTest() {
        add_up_formulas();
        load_pets();
    }
    // The player outlives the fixture, so whatever stays here would show up in the next test. Only
    // three material types are reset; a test that counts another one has to set it back itself.
    ~NpcListsTest() override {
        player.getPets().cleanAllNpc();
        player.getFollowingPetIds().clear();
        player.getDefendingPets().clear();
        player.getCoin().setValue(0);
        for (const int type : {stoneSmall, stoneMiddle, fruit})
            client.materialManager.alterMaterialCount(type, 0);
    }

    std::shared_ptr<Npc> pet(long long id, int type, int level = 1, int xp = 0) const {
        return client.npcModule.createNpc(id, type, level, xp);
    }
    std::shared_ptr<Npc> own(long long id, int type, int level = 1, int xp = 0) {
        auto npc = pet(id, type, level, xp);
        player.getPets().add(npc, false);
        return npc;
    }
    // A null entry becomes 0 and so stays visible in the expected lists.
    static Ids ids(const PetList& pets) {
        Ids result;
        for (const auto& npc : pets)
            result.push_back(npc ? npc->id : 0);
        return result;
    }

    Client& client = Client::getSingleton();
    Player& player = client.player;
};

} // namespace

TEST_F(NpcListsTest, every_order_has_its_keys) {
    // Pets 4 and 5 differ only in id, which shows the last key: stars down puts the newer 5 first,
    // selling puts 4 first.
    const PetList pets = {pet(1, sprout, 30), pet(2, fox, 5), pet(3, foxGrown, 5), pet(4, fox, 9),
        pet(5, fox, 9), pet(6, jelly), pet(7, piggy), pet(8, lion)};
    // Ids 1 and 7. Given as the last ones they move back only among pets of equal stars: behind 6
    // but ahead of 3, and in reverse, 7 before 1.
    const PetList special = {pets[0], pets[6]};
    // The lambda copies both lists, since the parameters are gone when it runs. The mode is an int
    // so that the unknown 7 can be passed; it sorts like starDescending.
    const auto common = [](PetList first, PetList last, int mode) {
        return [=](PetList& list) { sort_npc_for_sort_common(list, first, last, SortMode(mode)); };
    };
    const struct {
        const char* name;
        std::function<void(PetList&)> sort;
        Ids expected;
    } cases[] = {
        {"evolve", sort_npc_for_evolve_pet, {8, 3, 5, 4, 2, 1, 6, 7}},
        {"player info", sort_npc_for_player_info, {2, 6, 8, 3, 5, 4, 1, 7}},
        {"player info, special first",
            [&](PetList& list) { sort_npc_for_player_info_special(list, special); },
            {2, 6, 1, 7, 8, 3, 5, 4}},
        {"stars down", common({}, {}, starDescending), {8, 3, 5, 4, 2, 1, 6, 7}},
        {"stars up, some last", common({}, special, starAscending), {6, 7, 1, 3, 5, 4, 2, 8}},
        {"coin pets", common({}, {}, coinPetsFirst), {7, 8, 3, 5, 4, 2, 1, 6}},
        {"exp pets, special first", common(special, {}, expPetsFirst), {1, 7, 6, 8, 3, 5, 4, 2}},
        {"unknown mode", common({}, {}, 7), {8, 3, 5, 4, 2, 1, 6, 7}},
        {"sell", sort_npc_for_sell_pet, {7, 6, 1, 2, 4, 5, 3, 8}},
        {"three stars", [](PetList& list) { sort_npc_by_star(list, 3); }, {5, 4, 2, 3, 1, 8, 6, 7}},
        {"one star, special first", [&](PetList& list) { sort_npc_by_star(list, 1, special); },
            {1, 7, 6, 8, 3, 5, 4, 2}},
        {"low stars", sort_npc_for_npc_star_low, {7, 6, 1, 3, 2, 5, 4, 8}},
        {"special", [&](PetList& list) { sort_npc_by_specialNpc(list, special); }, {1, 7, 2, 3, 4, 5, 6, 8}},
    };
    // The team leads in the player info orders, but is sorted by the other keys: 2 comes before 6
    // although 6 has the first place.
    player.getFollowingPetIds() = {6, 2};
    for (const auto& c : cases) {
        PetList sorted = pets;
        c.sort(sorted);
        EXPECT_EQ(ids(sorted), c.expected) << c.name;
    }
    // A pet that is not in the list gets an index large enough to sort behind the listed ones.
    // Entries match by id, so a new fox finds the sprout with the same id 1, and the null is
    // passed over.
    EXPECT_EQ(get_index_from_npcVec({}, pets[0]), 0x40000000);
    EXPECT_EQ(get_index_from_npcVec({nullptr, pets[0]}, pet(1, fox)), 1);
}

// Each pair differs in one thing alone, or in that and in things that matter less.
TEST_F(NpcListsTest, comparers_tell_the_orders_of_their_sorts) {
    const auto young = pet(1, sprout, 30), rare = pet(2, fox, 5), coins = pet(3, piggy);

    EXPECT_TRUE(npc_comparer_for_player_info(rare, young));
    EXPECT_TRUE(npc_comparer_for_player_info_special(young, rare, {young}));
    EXPECT_TRUE(npc_comparer_for_sort_common(young, rare, {}, {}, starAscending));
    EXPECT_TRUE(npc_comparer_for_sell_pet(coins, young));
    EXPECT_FALSE(npc_comparer_for_sell_pet(nullptr, young));
    EXPECT_TRUE(npc_comparer_by_star(rare, young, 3));
    EXPECT_TRUE(npc_comparer_by_star(young, rare, 3, {young}));
    EXPECT_TRUE(npc_comparer_by_star_low(coins, young));
    // Neither pet is in the special list, so the last list decides, where rare stands first. Once
    // young is special it goes ahead, and the same question gives false.
    EXPECT_TRUE(npc_comparer_by_special(rare, young, {coins}, {rare, young}));
    EXPECT_FALSE(npc_comparer_by_special(rare, young, {young}, {rare, young}));
}

TEST_F(NpcListsTest, what_is_equal_so_far_goes_by_the_next_key) {
    const auto common = [](SortMode mode) {
        return [=](PetList& list) { sort_npc_for_sort_common(list, {}, {}, mode); };
    };
    // The overloads differ after the stars: without a list the lower type counts before the higher
    // level, with one, even an empty one, the level comes first. So the sprout of level 1 and the
    // bubble of level 9 change places.
    const auto oneStar = [](PetList& list) { sort_npc_by_star(list, 1); };
    const auto oneStarAndNone = [](PetList& list) { sort_npc_by_star(list, 1, {}); };
    const struct {
        const char* name;
        std::function<void(PetList&)> sort;
        std::shared_ptr<Npc> first, second;
    } cases[] = {
        {"best: lower type", sort_npc_for_evolve_pet, pet(1, sprout), pet(2, bubble)},
        {"fight point before stars", common(fightPoint), pet(1, fox, 50), pet(2, lion)},
        {"fight point, equal: lower type", common(fightPoint), pet(1, jelly), pet(2, piggy)},
        {"common pets before level", common(starDescending), pet(1, sprout), pet(2, jelly, 30)},
        {"evolution before level", common(coinPetsFirst), pet(1, sproutGrown), pet(2, sprout, 9)},
        {"exp pets before stars", common(expPetsFirst), pet(1, jelly), pet(2, lion)},
        {"sell: fewer coins", sort_npc_for_sell_pet, pet(2, jelly), pet(1, sprout)},
        {"sell: same coins, higher type", sort_npc_for_sell_pet, pet(2, bubble), pet(1, sprout)},
        {"sell: lower level before coins", sort_npc_for_sell_pet, pet(2, sprout, 1), pet(1, jelly, 2)},
        {"star: lower type before level", oneStar, pet(1, sprout, 1), pet(2, bubble, 9)},
        {"star and list: level before type", oneStarAndNone, pet(2, bubble, 9), pet(1, sprout, 1)},
        {"low star: newest", sort_npc_for_npc_star_low, pet(2, bubble), pet(1, sprout)},
    };
    // Both starting orders are tried, because a sort that takes the two for equal could leave the
    // right one in front by chance.
    for (const auto& c : cases)
        for (PetList list : {PetList{c.first, c.second}, PetList{c.second, c.first}}) {
            c.sort(list);
            EXPECT_EQ(list[0], c.first) << c.name;
        }
}

TEST_F(NpcListsTest, filters_spare_what_the_player_would_miss) {
    player.getFollowingPetIds() = {1};
    // Selling spares 1 for being in the team and 4 for its level 21, while 2, of the same type,
    // goes. A limit of 2 stars lets 2 and 8 through; 4 stars add 3 and 5, but not the lion. The
    // foster list also comes out sorted, with team member 1 first.
    const PetList all = {pet(1, sprout), pet(2, sprout), pet(3, sproutGrown), pet(4, sprout, 21), pet(5, fox),
        pet(6, lion), pet(7, jelly), pet(8, piggy), pet(9, egg), pet(-1, stoneSmall), nullptr};
    const struct {
        const char* name;
        std::function<void(PetList&)> filter;
        Ids expected;
    } cases[] = {
        {"sell up to 2", [&](PetList& out) { filter_sell_npc_by_star(all, out, 2); }, {2, 8}},
        {"sell up to 4", [&](PetList& out) { filter_sell_npc_by_star(all, out, 4); }, {2, 3, 5, 8}},
        {"coin", [&](PetList& out) { filter_sell_coin_npc(all, out); }, {8}},
        {"exp", [&](PetList& out) { filter_exp_npc(all, out); }, {7}},
        {"foster", [&](PetList& out) { filter_foster_npc(all, out); }, {1, 6, 5, 9, 4, 2}},
        {"upgrade", [&](PetList& out) { filter_upgarde_npc(all, out); }, {1, 2, 3, 4, 5, 6, 7, 9}},
        {"evolve", [&](PetList& out) { filter_evolve_npc(all, out); }, {1, 2, 3, 4, 5, 6}},
    };
    for (const auto& c : cases) {
        PetList out;
        c.filter(out);
        EXPECT_EQ(ids(out), c.expected) << c.name;
    }

    PetList rest = all;
    removeFollowingNpc(rest);
    removeMaterial(rest);
    EXPECT_EQ(ids(rest), (Ids{2, 3, 4, 5, 6, 7, 8, 9, 0}));
    // Of eleven entries one is the stone and one is null. The result matches the nine that remain,
    // the pets.
    EXPECT_EQ(countMaterial(all), 9);
}

TEST_F(NpcListsTest, what_is_fed_moves_behind_the_pet_that_eats) {
    // The eater is found by id and goes to the front, followed by the fed 2 and 5. The order is
    // what swapping gives: 3 trades places with 1, then 5 with 1, which leaves 4 before 1.
    PetList all = {pet(1, lion), pet(2, sprout), pet(3, fox), pet(4, piggy), pet(5, sprout)}, out;
    filter_sacrifice_npc_by_star(all, out, pet(3, fox), 1);
    EXPECT_EQ(ids(out), (Ids{2, 5}));
    EXPECT_EQ(ids(all), (Ids{3, 2, 5, 4, 1}));
    PetList none;
    // With nothing to choose from, out is not emptied: the two pets of the first call are still in
    // it.
    filter_sacrifice_npc_by_star(none, out, pet(3, fox), 1);
    EXPECT_EQ(out.size(), 2u);
}

// A sync replaces all pets: whoever is spared is known by id.
TEST_F(NpcListsTest, sacrifices_spare_the_team_and_the_defenders_after_a_sync) {
    for (const auto& [id, level] : {std::pair(1, 9), {2, 8}, {3, 7}, {4, 6}, {5, 5}, {6, 5}, {7, 1}})
        own(id, fox, level, id == 5 ? 3 : 0);
    own(8, lion, 9);
    player.getFollowingPetIds() = {2};
    player.getDefendingPets() = {3};
    PetList found;
    // Pet 1 is the target, 2 is in the team, 3 defends, 4 is named in the last argument, 7 is
    // below level 5 and 8 is no fox. Of the two left, 6 comes first because 5 has 3 XP more.
    findSacrificeList(found, fox, pet(1, fox), 5, {pet(4, fox)});
    EXPECT_EQ(ids(found), (Ids{6, 5}));
}

TEST_F(NpcListsTest, evolving_takes_level_coins_sacrifices_and_materials) {
    const auto target = own(1, fox, 20);
    const EvolveLevel& needs = target->getEvolveLevel();
    ASSERT_EQ(needs.npc_min_level, 20);
    // Each step supplies one need. The loop checks before each that those still open keep the pet
    // from evolving.
    const std::function<void()> steps[] = {
        [&] { player.getCoin().setValue(static_cast<unsigned>(needs.costs_coin)); },
        [&] { own(2, fox); },
        [&] { client.materialManager.alterMaterialCount(stoneMiddle, 1); },
    };
    for (const auto& step : steps) {
        EXPECT_FALSE(if_meet_evolve_condition(target));
        EXPECT_TRUE(no_evolve_pet());
        step();
    }
    EXPECT_TRUE(if_meet_evolve_condition(target));
    EXPECT_FALSE(no_evolve_pet());
    // Takes the pets that can evolve now as seen: no_evolve_pet turns true again although the
    // target still meets its condition.
    refreshCheckedEvolvePet();
    EXPECT_TRUE(no_evolve_pet());
    target->setLevel(19);
    EXPECT_FALSE(if_meet_evolve_condition(target));
    EXPECT_FALSE(if_meet_evolve_condition(pet(9, foxFinal, 50)));
    EXPECT_FALSE(if_meet_evolve_condition(nullptr));
}

TEST_F(NpcListsTest, the_pet_that_evolving_uses_up_is_the_one_shown) {
    const auto target = own(1, fox, 20);
    own(2, fox, 9), own(3, fox, 5), own(4, fox, 9);
    client.materialManager.alterMaterialCount(stoneMiddle, 1);
    const Sacrifices sacrifices = Sacrifices::forEvolving(target);
    EXPECT_EQ(ids(sacrifices.getFeeds()), Ids{3});
    EXPECT_EQ(sacrifices.getSamples()[0]->id, 3);
}

TEST_F(NpcListsTest, fostering_takes_the_first_choice_of_sacrifices) {
    const auto target = own(1, sprout);
    player.getCoin().setValue(1000);
    EXPECT_FALSE(if_meet_foster_condition(target));
    // One fruit meets choice 0 but not choice 1. An index past the last choice gives true, so true
    // alone does not mean that something was found.
    client.materialManager.alterMaterialCount(fruit, 1);
    EXPECT_TRUE(findFosterSacrifice(target, 0));
    EXPECT_FALSE(findFosterSacrifice(target, 1));
    EXPECT_TRUE(findFosterSacrifice(target, 2)); // there is no third
    own(2, jelly);
    EXPECT_FALSE(no_foster_pet());
    refreshCheckedFosterPet();
    EXPECT_TRUE(no_foster_pet());
    EXPECT_FALSE(if_meet_foster_condition(pet(3, sproutGrown)));
}

TEST_F(NpcListsTest, exp_pets_are_worth_a_hint_when_they_raise_the_team) {
    own(1, jelly);
    own(2, piggy);
    EXPECT_EQ(exp_pets_num(), 1);
    EXPECT_EQ(coin_pets_num(), 1);
    // Silences the hint about exp pets only. The jelly is still owned and counts for
    // enough_exp_to_upgrade below.
    refreshCheckedExpPet();
    EXPECT_EQ(exp_pets_num(), 0);
    EXPECT_EQ(coin_pets_num(), 1);

    const auto member = own(3, sprout, 3); // takes less than the 100 XP of a jelly
    EXPECT_FALSE(enough_exp_to_upgrade());
    // Only team members count, and the unknown id 99 is passed over.
    player.getFollowingPetIds() = {99, 3};
    EXPECT_TRUE(enough_exp_to_upgrade());
    member->setLevel(40);
    EXPECT_FALSE(enough_exp_to_upgrade());

    member->setLevel(3);
    player.getPets().remove(1);
    EXPECT_FALSE(enough_exp_to_upgrade());
    client.materialManager.alterMaterialCount(jelly, 4); // exp pets that are counted instead of kept
    EXPECT_TRUE(enough_exp_to_upgrade());
    // The fixture's destructor does not reset this type, and the count would stay in the
    // singleton.
    client.materialManager.alterMaterialCount(jelly, 0);
}
