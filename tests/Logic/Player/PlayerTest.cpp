/*
 * Checks the player's team, name, titles and first login flag. Each test has a Player of its own,
 * while the pet is made by the shared Client.
 */
#include "Logic/Player/Player.h"

#include "Core/Npc/Npc.h"
#include "Core/Npc/NpcModule.h"
#include "Foundation/Device/Device.h"
#include "Logic/Client.h"
#include "Support/Pets.h"

#include <gtest/gtest.h>

using namespace qelvo;

namespace {

struct PlayerTest : testing::Test {
    Player player;
};

} // namespace

TEST_F(PlayerTest, a_team_keeps_its_places_when_a_pet_is_gone) {
    add_up_formulas();
    load_pets();
    const auto pet = Client::getSingleton().npcModule.createNpc(8, 1, 1, 0);
    player.getPets().add(pet, false);
    // The player has no pet 7. Its place stays as a null, so 8 keeps the second one, and the fight
    // point is that of 8 alone.
    player.getFollowingPetIds() = {7, 8};

    const std::vector<std::shared_ptr<Npc>> expected = {nullptr, pet};
    EXPECT_EQ(player.getFollowingPets(), expected);
    EXPECT_EQ(player.getFightPoint(), pet->getFightPoint());
}

TEST_F(PlayerTest, only_a_new_name_is_announced) {
    int announced = 0;
    player.onNameChanged += [&] { ++announced; };
    player.renamePlayer("Ada");
    player.renamePlayer("Ada");
    EXPECT_EQ(announced, 1);
}

// Conditions and effects that the news leave out keep their progress.
TEST_F(PlayerTest, news_about_a_title_are_merged_into_it) {
    EXPECT_FALSE(player.getPlayerDesignation(3).isValid());

    PlayerDesignation known;
    known.setDesigData({3, 0});
    known.setAcquireConditionData({1, 10});
    known.setAcquireConditionData({2, 20});
    player.setDesignationInfo(known);
    // The news bring state 1, condition 2 and a new effect. Merging by id moves condition 2 from
    // 20 to 25 and leaves condition 1 at 10; replacing the whole title would lose it.
    PlayerDesignation news;
    news.setDesigData({3, 1});
    news.setAcquireConditionData({2, 25});
    news.setSpecialData({5, {{6, 1}}});
    player.setDesignationInfo(news);

    const PlayerDesignation& title = player.getPlayerDesignation(3);
    EXPECT_EQ(title.getDesigData().state, 1);
    EXPECT_EQ(title.getAcquireConditionSize(), 2);
    EXPECT_EQ(title.getAcquireConditionDataByIndex(0).progress, 10);
    EXPECT_EQ(title.getAcquireConditionDataByIndex(1).progress, 25);
    EXPECT_EQ(title.getSpecialDataSize(), 1);
}

TEST_F(PlayerTest, the_first_login_ends_when_the_game_goes_to_the_background) {
    player.setIsPlayerFirstLogin(true);
    // The flag is cleared through the device's event, without a call to the player.
    Device::getCurrentDevice()->onEnterBackground();
    EXPECT_FALSE(player.getIsPlayerFirstLogin());
}
