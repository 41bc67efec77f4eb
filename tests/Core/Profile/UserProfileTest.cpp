/*
 * Checks that a profile fills itself from the user store when opened and writes back only on save.
 * Both tests point the process-wide store at a file in a new temporary folder before a profile is
 * opened, so neither test sees what the other stored.
 */
#include "Core/Profile/UserProfile.h"

#include "Engine/Files/UserStore.h"
#include "Support/Files/TempDir.h"

#include <gtest/gtest.h>

using qelvo::UserProfile;
using qelvo::engine::UserStore;

TEST(UserProfile, a_fresh_install_has_sound_and_no_login) {
    TempDir dir;
    UserStore::instance().open(dir.path("store.json"));
    UserProfile profile;
    EXPECT_TRUE(profile.getFirstFlash());
    EXPECT_TRUE(profile.open());
    EXPECT_FALSE(profile.getFirstFlash()) << "only a new account flashes";
    EXPECT_TRUE(profile.isSoundOn() && profile.isMusicOn());
    EXPECT_FALSE(profile.hasLoginProfile() || profile.isPlayedCG());
    EXPECT_EQ(profile.getOpenID(), "");
}

TEST(UserProfile, saved_values_stand_in_the_store_under_their_keys) {
    TempDir dir;
    auto& store = UserStore::instance();
    store.open(dir.path("store.json"));
    store.setBool("X13", true);
    UserProfile profile, opened;
    profile.open();
    opened.open();
    profile.setAuth("id", "token");
    profile.setZoneCode("z1");
    profile.setZoneName("First zone");
    profile.setLastLoginType(UserProfile::AccountLogin);
    profile.setSoundOn(false);
    profile.setFirstFlash(true);
    // Reopening a second profile reads the store as it stands, so the setters must keep their
    // values in the profile until save().
    opened.open();
    EXPECT_EQ(opened.getZoneCode(), "") << "not saved yet";
    profile.save();

    store.open(dir.path("store.json"));
    const std::pair<const char*, const char*> texts[] = {
        {"X1", "id"}, {"X2", "token"}, {"X9", "z1"}, {"X11", "First zone"}};
    for (const auto& [key, text] : texts)
        EXPECT_EQ(store.getString(key), text) << key;
    EXPECT_EQ(store.getInt("X6"), 2);
    // The fallback is the opposite of the expected value, so a key that was not written would fail
    // here.
    EXPECT_FALSE(store.getBool("X3", true));
    // X13 was put into the store directly, so this also checks that save() does not lose a value
    // it found there.
    EXPECT_TRUE(store.getBool("X4") && store.getBool("X10") && store.getBool("X13"));
    opened.open();
    EXPECT_TRUE(opened.hasLoginProfile());
    EXPECT_EQ(opened.getZoneName(), "First zone");
}
