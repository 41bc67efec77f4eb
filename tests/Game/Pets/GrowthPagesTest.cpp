/*
 * Plays the pages that upgrade, evolve and foster pets against scripted replies, and checks that
 * pets, coins and choices come through broken or lost replies, syncs and changes of page. Two
 * states are in play: game.account() is what the server holds, client().player what the client
 * believes, and a sync brings the second in line with the first. A Page bundles the request path,
 * the script that opens and fills the page, and its button. A test usually sets the reply with
 * answer_with, plays the ready script and then presses.
 */
#include "Core/Npc/Npc.h"
#include "Core/Npc/NpcModule.h"
#include "Core/Npc/NpcSetting.h"
#include "Core/Protocols/Messages/Pets/PetGrowth.h"
#include "Logic/Fight/Figure/NpcFigure.h"
#include "Logic/Managers/Pets/Meal.h"
#include "Logic/Managers/Pets/PetChanges.h"
#include "Logic/Managers/Pets/PetRequests.h"
#include "Logic/Managers/PlayerManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/UISystem.h"
#include "Support/Game.h"
#include "Support/ServerTalk.h"
#include "desktop/Driver/Target.h"

#include <gmock/gmock.h>

using namespace qelvo;

namespace {

// Of a veteran.
constexpr long long vinefawn = 5, firstTinder = 8, sprout = 9, secondLavacub = 31;

struct Page {
    // path also serves answer_with and requests_to, so a reply is set for the very request that
    // the button sends. ready has to leave the button fit to be pressed.
    const char *path, *ready, *button;
};

// Each with everything chosen: Vinefawn and a jelly, the first Lavacub, Vinefawn.
constexpr Page upgrade{"/npc/upgrade",
    "open pet_upgrade; wait 1; tap PetUpgradeTableView@5; wait 1; tap PetUpgradeTableView@2",
    "onBtnOnUpgrade"};
constexpr Page evolve{"/npc/evolve", "open pet_evolve; wait 1", "btnOnEvolve"};
constexpr Page foster{"/npc/train", "open pet_foster; wait 1", "btnOnFoster"};

// The client's count. Tests hold it against game.account().pets to see whether both sides agree.
int pet_count() {
    return client().player.getPets().size();
}

void press(Game& game, const Page& page) {
    // A failed ASSERT leaves only this function, not the test that called it, so the checks after
    // a press still run.
    ASSERT_TRUE(game.play(text_format("tap %s", page.button)));
}

} // namespace

TEST(GrowthPages, a_reply_without_a_result_changes_nothing_and_unlocks) {
    Game game;
    const int pets = pet_count();
    ASSERT_TRUE(game.play("allow \"assert failed\"; remember coin"));

    for (const Page& page : {upgrade, evolve, foster}) {
        // There is no ret, only a coin count of 0. A page that took the numbers without a result
        // would empty the purse, and "coin stayed" would fail.
        answer_with(game, page.path, R"({"remain_coin": 0})");
        ASSERT_TRUE(game.play(page.ready));
        press(game, page);
        EXPECT_TRUE(game.play(text_format("wait 0.5; expect %s enabled; expect coin stayed", page.button)));
        EXPECT_EQ(pet_count(), pets);
    }
}

TEST(GrowthPages, a_stale_list_is_read_anew) {
    Game game;
    const auto pressWithoutPet = [&game](const Page& page, long long lost) {
        ASSERT_TRUE(game.play(page.ready));
        // The pet is taken from the account on the server alone. The client still offers it, so
        // the request names a pet that no longer exists, and the refusal has to make the client
        // fetch its list again.
        game.account().leave(lost);
        press(game, page);
        EXPECT_TRUE(game.play("toast \"didn't work\"; wait 5")) << page.path;
        EXPECT_EQ(players_pet(lost), nullptr) << page.path;
        EXPECT_EQ(pet_count(), std::ssize(game.account().pets));
    };

    // The order matters: the foster script takes the first pet of the list, which is Vinefawn
    // until this call has removed it and the first Tinder afterwards.
    pressWithoutPet(upgrade, vinefawn);
    EXPECT_TRUE(game.play("no labLevel")); // its slot is empty
    pressWithoutPet(evolve, secondLavacub);
    pressWithoutPet(foster, firstTinder); // the first of the list now
}

TEST(GrowthPages, a_stale_reply_without_its_list_keeps_the_pets) {
    Game game;
    const int pets = pet_count();
    // The refusal brings no new list. Missing must not be read as empty, or the player would be
    // left without pets.
    answer_with(game, upgrade.path, R"({"ret": 4})");
    ASSERT_TRUE(game.play(upgrade.ready));
    press(game, upgrade);
    EXPECT_TRUE(game.play("toast @UPGRADE_FAILED_ERROR_CODE"));
    EXPECT_EQ(pet_count(), pets);
}

TEST(GrowthPages, a_reply_reaches_the_pet_after_a_sync_and_without_the_page) {
    Game game;
    ASSERT_TRUE(game.play("open pet_evolve; wait 1; tap PetEvolveTableView@2"));
    // The sync comes while a pet is already chosen, and the reply arrives a second late, after the
    // page has closed. The result must therefore find its pet by id and not through the page.
    client().getPlayerManager()->syncData();
    ASSERT_TRUE(game.play("wait 0.5; server late 1; tap btnOnEvolve"));
    client().uiSystem.closeWnd("pet_evolve");

    // The pet is looked up anew at each try, so an object from before the sync is never held here.
    // Type 102 is the evolved form.
    EXPECT_TRUE(game.playUntil([] { return players_pet(sprout)->getType().type_id == 102; }));
    EXPECT_EQ(pet_count(), std::ssize(game.account().pets));
}

TEST(GrowthPages, an_evolution_without_sacrifices_names_no_list_of_them) {
    Game game;
    evolve_pet(sprout, {}, {});
    ASSERT_TRUE(game.play("wait 0.5"));
    // The whole body is compared: exactly one request, with Sprout's id 9 and no key for an empty
    // list of sacrifices.
    EXPECT_THAT(requests_to(game, evolve.path), testing::ElementsAre(R"({"npc_id":9})"));
}

TEST(GrowthPages, a_critical_meal_shows_all_that_it_brings) {
    Game game;
    // add_xp already contains the multiple: one jelly is worth 100, and times 4 makes 400.
    // Multiplying once more would show +1600.
    const auto reply =
        ResponseNpcUpgrade().set_ret(0).set_add_xp(400).set_critical_multiple(4).set_new_level(13).set_new_xp(
            90);
    answer_with(game, upgrade.path, reply.write());
    ASSERT_TRUE(game.play(upgrade.ready));
    ASSERT_TRUE(game.play("expect labExpAdd is +100"));

    press(game, upgrade);
    EXPECT_TRUE(game.play("until \"x4\"; expect labExpAdd is +400; expect onBtnOnUpgrade disabled"));
    EXPECT_TRUE(game.play("toast @UPGRADE_SUCCESS; expect labLevel is Lv13"));
}

TEST(GrowthPages, a_covered_page_forgets_a_pet_that_another_has_taken) {
    Game game;
    ASSERT_TRUE(
        game.play("open pet_foster; wait 1; expect labBeforeFoster is Vinefawn; tap onPageEvolve; wait 1"));
    // The pet goes while the foster page lies under the evolve page, so the page has to check its
    // choice when it comes back.
    remove_pets({vinefawn});
    EXPECT_TRUE(game.play("tap onPageFoster; wait 1; expect labBeforeFoster lacks Vinefawn"));
}

TEST(GrowthPages, whoever_fosters_again_after_a_lost_reply_spends_no_other_pet) {
    Game game;
    ASSERT_TRUE(game.play("open pet_foster; wait 1; tap \"Tinder\"; tap pullDownAddRate/btnMain; wait 1"));
    ASSERT_TRUE(game.play("tap \"100%\"; server cut; tap btnOnFoster; answer 0; server well; wait 1"));
    // Emberkit in row 2 shows that the server did carry out the fostering whose reply was lost.
    ASSERT_TRUE(game.play("expect petFosterTableView@2 has Emberkit"));

    // Neither the new form nor the next pet of the list is chosen.
    ASSERT_TRUE(game.play("remember coin; touch btnOnFoster; wait 5; expect coin stayed"));
    // The lost request is the one that counts. A second would mean that the press had spent a pet
    // nobody chose.
    EXPECT_EQ(requests_to(game, foster.path).size(), 1u);
}

TEST(GrowthPages, a_boost_stays_with_its_pet_through_a_sync) {
    Game game;
    ASSERT_TRUE(game.play("open pet_foster; wait 1; tap \"Tinder\"; tap pullDownAddRate/btnMain; wait 1"));
    ASSERT_TRUE(game.play("tap \"100%\"; leave; wait 3; return; wait 2"));
    EXPECT_TRUE(game.play("expect lblSuccessRate has 100%; expect pullDownAddRate has 100%"));
    // Row 3 holds another Tinder. A boost remembered by type or name instead of by pet would show
    // 100% here too, where the plain rate is 40%.
    EXPECT_TRUE(game.play("tap petFosterTableView@3; expect labBeforeFoster is Tinder"));
    EXPECT_TRUE(game.play("expect lblSuccessRate has 40%; expect pullDownAddRate lacks 100%"));
}

TEST(GrowthPages, a_sync_leaves_the_chosen_order_and_the_place_in_the_list) {
    Game game;
    // The same pet sits one row lower on the evolve page, so each page brings its own row.
    for (const auto& [page, leafElder] : {std::pair("pet_upgrade", "PetUpgradeTableView@1"),
             std::pair("pet_evolve", "PetEvolveTableView@2")}) {
        ASSERT_TRUE(game.play(text_format("open %s; wait 1; tap pullDownSort/btnMain; wait 1", page)));
        ASSERT_TRUE(game.play("tap @PET_STAR_SORT_UP; wait 1; until \"Leaf Elder\""));
        // The drag moves Leaf Elder out of sight. After the sync its absence proves that the place
        // in the list was kept, and its row that the order was.
        ASSERT_TRUE(game.play("drag \"Sprout\" by 0 -250; wait 1; no \"Leaf Elder\""));

        ASSERT_TRUE(game.play("leave; wait 3; return; wait 2"));
        EXPECT_TRUE(game.play("no \"Leaf Elder\"; until pullDownSort/@PET_STAR_SORT_UP")) << page;
        EXPECT_TRUE(game.play(text_format("expect %s has Leaf Elder", leafElder))) << page;
    }
}

TEST(GrowthPages, the_end_of_a_celebration_leaves_what_was_chosen_since_alone) {
    Game game;
    answer_with(game, foster.path, R"({"ret": 0})");
    ASSERT_TRUE(game.play(foster.ready));
    press(game, foster);
    // The page is left and entered again while the celebration still runs. Its end then meets a
    // fresh choice, Tinder, which it must not clear.
    ASSERT_TRUE(game.play("wait 0.3; tap onPageEvolve; wait 0.8; tap onPageFoster; wait 0.8"));
    ASSERT_TRUE(game.play("tap petFosterTableView@2; expect labBeforeFoster is Tinder"));
    EXPECT_TRUE(game.play("until star_pet_award; close star_pet_award; expect labBeforeFoster is Tinder"));

    answer_with(game, upgrade.path, R"({"ret": 0, "add_xp": 100, "new_level": 12, "new_xp": 150})");
    ASSERT_TRUE(game.play(upgrade.ready));
    press(game, upgrade);
    ASSERT_TRUE(game.play("wait 0.3; tap onPageEvolve; wait 0.5; tap onPageUpgrade; wait 0.5"));
    // Row 1 becomes the pet to upgrade and row 2 its food. When the earlier upgrade ends, the gain
    // and lblValue of this new pair have to stay.
    ASSERT_TRUE(
        game.play("tap PetUpgradeTableView@1; wait 0.5; tap PetUpgradeTableView@2; remember lblValue"));
    EXPECT_TRUE(game.play(
        "toast @UPGRADE_ADD_EXP_SUCCESS; wait 1.5; expect labExpAdd has +; expect lblValue stayed"));
}

TEST(GrowthPages, what_is_missing_is_told_before_anything_is_sent) {
    Game game;
    // Changes to the account reach the client only through a sync. The page is opened again after
    // it, and the result is handed back so that the caller can assert it.
    const auto sync = [&game] {
        client().getPlayerManager()->syncData();
        return game.play("wait 0.5; open pet_foster; wait 1");
    };
    constexpr int fruit = 2041;
    ASSERT_TRUE(game.play(foster.ready));

    // Three of four fruits and none at all give different messages. With all four there, only the
    // coins are short, which leads to the offer to buy some.
    game.account().materials[fruit] = 3;
    ASSERT_TRUE(sync());
    EXPECT_TRUE(game.play("expect labNeed1 has 3/4; tap btnOnFoster; toast @EVOLVE_LESS_FEED"));
    game.account().materials[fruit] = 0;
    ASSERT_TRUE(sync());
    EXPECT_TRUE(game.play("tap btnOnFoster; toast @EVOLVE_NO_FEED"));
    game.account().materials[fruit] = 4;
    game.account().coin = 15'999;
    ASSERT_TRUE(sync());
    EXPECT_TRUE(game.play("tap btnOnFoster; until msg_box/@MSG_BUY_COIN"));

    // All three cases have to be stopped by the client, so no call for fostering may have reached
    // the server.
    for (const auto& call : game.world.getServer().calls())
        EXPECT_NE(call.path, foster.path);
}

TEST(GrowthPages, a_success_without_its_numbers_keeps_coins_level_and_type) {
    Game game;
    std::vector<unsigned> coins;
    // Records each change on the way and not just the final value, so a wrong amount that is soon
    // corrected is caught too.
    client().player.getCoin().onValueChanged += [&coins](unsigned, unsigned now) { coins.push_back(now); };

    for (const auto& [page, body] :
        {std::pair(upgrade, R"({"ret": 0})"), std::pair(evolve, R"({"ret": 0, "remain_coin": -1})")}) {
        answer_with(game, page.path, body);
        ASSERT_TRUE(game.play(page.ready));
        press(game, page);
        ASSERT_TRUE(game.play("wait 4"));
    }
    // Holds for an empty list as well: no change is fine, and so is one to the same amount. A
    // remain_coin of -1 taken over into the unsigned purse would appear as 4294967295.
    EXPECT_THAT(coins, testing::Each(250'000u));
    EXPECT_EQ(players_pet(vinefawn)->getLevel(), 12);
    // A reply without a new type must not leave a pet with type -1.
    for (const auto& pet : client().player.getPets().getAll())
        EXPECT_NE(pet->getType().type_id, -1);
}

TEST(GrowthPages, an_emptied_slot_takes_its_figure_off_the_plate) {
    Game game;
    ASSERT_TRUE(game.play("open pet_upgrade; wait 1; tap PetUpgradeTableView@5; wait 1"));
    ASSERT_TRUE(game.play("tap pullDownFill/btnMain; wait 1; tap @PET_EXP_PET; wait 1.5"));
    // The tap takes one pet out of the filled slots. At 100 each, +500 means five are left, so the
    // plate carries the upgraded pet and five more.
    ASSERT_TRUE(game.play("tap PetUpgradeTableView@2; expect labExpAdd is +500"));
    const auto figures = [] {
        return ::desktop::visible_nodes(*::desktop::find_first("turnTable"), [](engine::Node& node) {
            return dynamic_cast<NpcFigure*>(&node) != nullptr;
        }).size();
    };
    EXPECT_EQ(figures(), 1u + 5);

    // Coming back from another page empties them all.
    ASSERT_TRUE(game.play("tap onPageEvolve; wait 1; tap onPageUpgrade; wait 1"));
    EXPECT_EQ(figures(), 0u);
}

TEST(GrowthPages, types_without_skills_figure_or_stars_are_shown_as_far_as_they_go) {
    Game game;
    // Hands out the client's own type entry for writing, so each change below has to come before
    // the window that is to read it.
    const auto type = [](int id) -> NpcType& {
        return const_cast<NpcType&>(client().npcModule.getNpcTypeById(id));
    };
    type(101).represent_skills.clear();
    ASSERT_TRUE(game.play("open pet_evolve; wait 1; tap PetEvolveTableView@2"));
    EXPECT_TRUE(game.play("until labSkill1Left; expect labSkill1Left is " + text("TIPS_NULL")));

    type(202).figure = nullptr;
    EXPECT_TRUE(game.play("open pet_evolve_success 202 -1 -1; wait 1"));
    EXPECT_TRUE(game.play("expect pet_evolve_success/lblPetName is " + type(202).name));
    EXPECT_TRUE(game.play("tap pet_evolve_success; gone pet_evolve_success"));

    // The table's last entry allows level 250, yet 199 is below the cap and 200 is at it, so 200
    // is the upper bound whatever the table says. A star level of -1 has no entry, and then even
    // level 1 counts as capped.
    NpcSetting::getSingleton().max_npc_levels.back() = 250;
    type(201).star_level = static_cast<int>(NpcSetting::getSingleton().max_npc_levels.size()) - 1;
    EXPECT_FALSE(is_at_level_cap(*client().npcModule.createNpc(-1, 201, 199, 0)));
    EXPECT_TRUE(is_at_level_cap(*client().npcModule.createNpc(-1, 201, 200, 0)));
    type(201).star_level = -1;
    EXPECT_TRUE(is_at_level_cap(*client().npcModule.createNpc(-1, 201, 1, 0)));
}

TEST(GrowthPages, the_success_window_shows_the_evolved_pet_whatever_the_page_shows_by_then) {
    Game game;
    ASSERT_TRUE(game.play("open pet_evolve; wait 1; tap PetEvolveTableView@2; tap btnOnEvolve; wait 0.5"));
    // The evolved pet leaves the player before its window comes up. The window must name Leafpuff
    // all the same and not ask the list or the page for it.
    remove_pets({sprout});
    EXPECT_TRUE(game.play("open pet_evolve; expect pet_evolve_success/lblPetName is Leafpuff"));
}
