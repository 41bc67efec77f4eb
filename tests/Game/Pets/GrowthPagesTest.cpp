#include "Core/Npc/Npc.h"
#include "Core/Protocols/Messages/PetGrowth.h"
#include "Logic/Managers/Pets/PetChanges.h"
#include "Logic/Managers/PlayerManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/UISystem.h"
#include "Support/Game.h"

#include <gtest/gtest.h>

using namespace qelvo;
using qelvo::desktop::GameReply;

namespace {

// Of a veteran.
constexpr long long vinefawn = 5, sprout = 9, secondLavacub = 31;

struct Page {
    const char *path, *ready, *button;
};

// Each with everything chosen: Vinefawn and a jelly, the first Lavacub, Vinefawn.
constexpr Page upgrade{"/npc/upgrade",
    "open pet_upgrade; wait 1; tap PetUpgradeTableView@5; wait 1; tap PetUpgradeTableView@2",
    "onBtnOnUpgrade"};
constexpr Page evolve{"/npc/evolve", "open pet_evolve; wait 1", "btnOnEvolve"};
constexpr Page foster{"/npc/train", "open pet_foster; wait 1", "btnOnFoster"};

int pet_count() {
    return client().player.getPets().size();
}

void press(Game& game, const Page& page) {
    ASSERT_TRUE(game.play(text_format("tap %s", page.button)));
}

} // namespace

TEST(GrowthPages, a_reply_without_a_result_changes_nothing_and_unlocks) {
    Game game;
    const int pets = pet_count();
    ASSERT_TRUE(game.play("allow \"assert failed\"; remember coin"));

    for (const Page& page : {upgrade, evolve, foster}) {
        game.world.getServer().on(page.path, GameReply{.body = R"({"remain_coin": 0})"});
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
        game.account().leave(lost);
        press(game, page);
        EXPECT_TRUE(game.play("toast \"didn't work\"; wait 5")) << page.path;
        EXPECT_EQ(players_pet(lost), nullptr) << page.path;
        EXPECT_EQ(pet_count(), std::ssize(game.account().pets));
    };

    pressWithoutPet(upgrade, vinefawn);
    EXPECT_TRUE(game.play("no labLevel")); // its slot is empty
    pressWithoutPet(evolve, secondLavacub);
    pressWithoutPet(foster, 3); // Emberkit is the first now
}

TEST(GrowthPages, a_stale_reply_without_its_list_keeps_the_pets) {
    Game game;
    const int pets = pet_count();
    game.world.getServer().on(upgrade.path, GameReply{.body = R"({"ret": 4})"});
    ASSERT_TRUE(game.play(upgrade.ready));
    press(game, upgrade);
    EXPECT_TRUE(game.play("toast @UPGRADE_FAILED_ERROR_CODE"));
    EXPECT_EQ(pet_count(), pets);
}

TEST(GrowthPages, a_reply_reaches_the_pet_after_a_sync_and_without_the_page) {
    Game game;
    ASSERT_TRUE(game.play("open pet_evolve; wait 1; tap PetEvolveTableView@2"));
    client().getPlayerManager()->syncData();
    ASSERT_TRUE(game.play("wait 0.5; server late 1; tap btnOnEvolve"));
    client().uiSystem.closeWnd("pet_evolve");

    EXPECT_TRUE(game.playUntil([] { return players_pet(sprout)->getType().type_id == 102; }));
    EXPECT_EQ(pet_count(), std::ssize(game.account().pets));
}

TEST(GrowthPages, a_critical_meal_shows_all_that_it_brings) {
    Game game;
    const auto reply =
        ResponseNpcUpgrade().set_ret(0).set_add_xp(400).set_critical_multiple(4).set_new_level(13).set_new_xp(
            90);
    game.world.getServer().on(upgrade.path, GameReply{.body = reply.write()});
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
    remove_pets({vinefawn});
    EXPECT_TRUE(game.play("tap onPageFoster; wait 1; expect labBeforeFoster lacks Vinefawn"));
}

TEST(GrowthPages, what_is_missing_is_told_before_anything_is_sent) {
    Game game;
    const auto sync = [&game] {
        client().getPlayerManager()->syncData();
        return game.play("wait 0.5; open pet_foster; wait 1");
    };
    constexpr int fruit = 2041;
    ASSERT_TRUE(game.play(foster.ready));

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

    for (const auto& call : game.world.getServer().calls())
        EXPECT_NE(call.path, foster.path);
}
