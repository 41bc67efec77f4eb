/*
 * Asks PlayerAvatarManager for avatars and then plays the platform by calling its callback with a
 * key, a large and a small picture path. Which picture a sprite shows is read from its content
 * width, its scaling from the bounding box, and whether a request still holds it from its
 * reference count.
 */
#include "Engine/Drawing/Sprite.h"
#include "Logic/Managers/Social/PlayerAvatarManager.h"
#include "Support/Stage/WindowTest.h"

using namespace qelvo;

namespace {

// Pictures that differ in width.
const std::string standard = "client/images/ranks/limited.png",
                  small = "client/images/ranks/title_small_1.png", other = "client/images/ranks/goddess.png",
                  large = "client/images/social/large_male.png";
constexpr float standardWidth = 36, smallWidth = 44, otherWidth = 104, largeWidth = 320;

/// Without a Java side the test gives the platform's answers.
struct Avatars : WindowTest {
    engine::Ref<engine::Sprite> ask(const std::string& key, AvatarSize size = AvatarSize::portrait) {
        auto sprite = engine::Ref<engine::Sprite>::adopt(new engine::Sprite);
        avatars.setPlayerAvatarAsync(sprite.get(), key, 1, size, standard.c_str());
        return sprite;
    }

    PlayerAvatarManager avatars;
};

} // namespace

TEST_F(Avatars, one_answer_serves_all_who_wait_each_in_its_size) {
    const auto portrait = ask("a"), rank = ask("a", AvatarSize::rank), window = ask("a", AvatarSize::large);
    EXPECT_EQ(portrait->getContentSize().width, standardWidth);

    avatars.onGetPlayerAvatarPathCallback({"a", large, small});
    EXPECT_EQ(portrait->getContentSize().width, smallWidth);
    // The picture stays 44 wide and the sprite is scaled, to 72 as a portrait and 82 as a rank.
    // The large size takes the other path and shows it unscaled at 320.
    EXPECT_FLOAT_EQ(portrait->boundingBox().width, 72);
    EXPECT_FLOAT_EQ(rank->boundingBox().width, 82);
    EXPECT_FLOAT_EQ(window->boundingBox().width, largeWidth);
}

TEST_F(Avatars, a_reused_sprite_gets_the_picture_it_asked_for_last) {
    const auto sprite = ask("old");
    avatars.setPlayerAvatarAsync(sprite.get(), "new", 1, AvatarSize::portrait, "");

    // The sprite has asked for "new" since, so the late answer for "old" must not reach it.
    avatars.onGetPlayerAvatarPathCallback({"old", "", other});
    EXPECT_NE(sprite->getContentSize().width, otherWidth);
    avatars.onGetPlayerAvatarPathCallback({"new", "", small});
    EXPECT_EQ(sprite->getContentSize().width, smallWidth);
}

TEST_F(Avatars, a_sprite_is_held_only_while_an_answer_can_come) {
    EXPECT_EQ(ask("")->count(), 1u);

    const auto sprite = ask("none");
    // One reference is the test's and one belongs to the waiting request. An empty key, as above,
    // starts no wait.
    EXPECT_EQ(sprite->count(), 2u);
    avatars.onGetPlayerAvatarPathCallback({"none", "", ""});
    EXPECT_EQ(sprite->count(), 1u);
    EXPECT_EQ(sprite->getContentSize().width, standardWidth);

    // The returned Ref dies at the end of this statement, which leaves the request as the sprite's
    // last owner.
    ask("gone");
    avatars.onGetPlayerAvatarPathCallback({"gone", large, small}); // frees it
}
