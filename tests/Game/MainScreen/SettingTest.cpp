/*
 * Works the settings window by scripted taps, starting each test with the window already open.
 * Where a setting has to last, the test does not trust what the window shows but opens a new
 * UserProfile and reads the value from there.
 */
#include "Core/Profile/UserProfile.h"
#include "Support/Game.h"

#include <gtest/gtest.h>

using namespace qelvo;

struct Setting : testing::Test {
    static UserProfile profile() {
        UserProfile profile;
        profile.open();
        return profile;
    }

    Game game{"play ways/camp; tap onClickBtnSettings"};
};

TEST_F(Setting, music_and_sound_are_remembered) {
    ASSERT_TRUE(game.play("tap @SETTING_MUSIC"));
    EXPECT_FALSE(profile().isMusicOn());
    EXPECT_TRUE(profile().isSoundOn());
    ASSERT_TRUE(game.play("tap @SETTING_SOUND"));
    EXPECT_FALSE(profile().isSoundOn());
    ASSERT_TRUE(game.play("tap UISelectBox#1; tap UISelectBox#2"));
    EXPECT_TRUE(profile().isMusicOn());
    EXPECT_TRUE(profile().isSoundOn());
}

TEST_F(Setting, closes_once_its_halves_are_out) {
    // Brackets the closing: the window must still be found 0.2 seconds after the tap and be gone
    // another 0.2 seconds later.
    EXPECT_TRUE(game.play("tap onClickBtnClose; wait 0.2; until setting; wait 0.2; no setting"));
}

TEST_F(Setting, a_gift_code_is_checked_as_it_is_typed_and_closes_its_window_once_it_is_taken) {
    // The code grows in three steps: seven characters leave the button disabled, an eighth lets it
    // be sent but it is refused, and the ninth makes it one that is taken.
    ASSERT_TRUE(
        game.play("tap @SETTING_EXCHANGE_CODE; tap layerEditBox; type TOVIK20; expect button disabled"));
    // A disabled button still answers a tap, with the reason why the code cannot be sent.
    EXPECT_TRUE(game.play("tap button; toast @CDKEY_INPUT_INVALID_FORMAT"));
    EXPECT_TRUE(game.play("tap layerEditBox; type 2; tap button; toast @CDKEY_FAIL"));
    EXPECT_TRUE(game.play("tap layerEditBox; type 6; enter; toast @CDKEY_SUCCESS; gone exchange_code"));
}

TEST_F(Setting, linking_and_switching_the_account_rewrite_the_stored_login) {
    ASSERT_TRUE(game.play("tap @SETTING_BIND; gone setting"));
    EXPECT_EQ(profile().getLastLoginType(), UserProfile::AccountLogin);

    // Backing out of the question must leave the stored login as it was. Only the confirmation
    // below replaces it.
    ASSERT_TRUE(game.play("tap onClickBtnSettings; tap @SETTING_SWITCH; tap @BUTTON_RETURN; wait 1"));
    EXPECT_EQ(profile().getLastLoginType(), UserProfile::AccountLogin);
    ASSERT_TRUE(game.play("tap @SETTING_SWITCH; tap @BUTTON_OK; wait 1"));
    EXPECT_NE(profile().getLastLoginType(), UserProfile::AccountLogin);
}
