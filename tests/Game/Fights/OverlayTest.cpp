/*
 * Plays exhibition fights to check how the speed button treats VIPs and others, and opens the
 * conqueror dialog to check which handler gets the answer. The speed is looked at from two sides,
 * the label on the screen and the fight controller behind it. The dialog's handlers decide by
 * their return value whether it closes.
 */
#include "Logic/Fight/FightManager.h"
#include "Logic/NearbyPlayer/NearbyPlayerManager.h"
#include "Logic/Shortcuts.h"
#include "Support/Game.h"

#include <gmock/gmock.h>

using namespace qelvo;

TEST(FightSpeed, a_vip_begins_at_the_fastest_and_keeps_the_choice_from_fight_to_fight) {
    Game game;
    game.account().vipLevel = 5;
    // Held across both fights, so the manager has to keep the same controller.
    const FightController& fight = *client().getFightManager()->getFightController();

    ASSERT_TRUE(game.play("have vp 50; exhibition 1; until DamageLabel; expect lblSpeed is x4"));
    EXPECT_GT(fight.getFightSpeed(), 3);
    ASSERT_TRUE(
        game.play("tap btnAcceSpeed; expect lblSpeed is x1; tap btnAcceSpeed; expect lblSpeed is x2"));
    const float chosen = fight.getFightSpeed();

    ASSERT_TRUE(game.play("scene basecamp; exhibition 2; until DamageLabel; expect lblSpeed is x2"));
    EXPECT_EQ(fight.getFightSpeed(), chosen);
}

TEST(FightSpeed, whoever_becomes_a_vip_after_a_fight_can_speed_up_the_next) {
    Game game;
    ASSERT_TRUE(
        game.play("exhibition 1; until DamageLabel; tap btnAcceSpeed; toast @VIP_ENABLE; scene basecamp"));
    // The refused tap left the speed at x1. One tap now gives x2, whereas a start at x4 would have
    // led to x1.
    game.account().vipLevel = 5;
    EXPECT_TRUE(
        game.play("have vp 50; exhibition 1; until DamageLabel; tap btnAcceSpeed; expect lblSpeed is x2"));
}

TEST(ConquerorChoice, stays_open_until_the_latest_handler_is_content) {
    Game game;
    // Opened by name and without a handler, the dialog has nobody to be content with the answer
    // and stays.
    ASSERT_TRUE(game.play("open fight_enemy_conqueror; tap onClickBtnOption1; until fight_enemy_conqueror"));

    std::vector<int> answers;
    // Would accept any answer. If it were still asked, option 0 would close the dialog and the new
    // handler would record nothing.
    client().nearbyPlayerManager.onConquerorDialog("Old", [](int) { return true; });
    client().nearbyPlayerManager.onConquerorDialog("New", [&answers](int option) {
        answers.push_back(option);
        return option == 1;
    });
    ASSERT_TRUE(game.play(
        "expect lblTip is New; tap onClickBtnOption0; tap onClickBtnOption1; gone fight_enemy_conqueror"));
    EXPECT_THAT(answers, testing::ElementsAre(0, 1));
}
