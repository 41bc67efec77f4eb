/*
 * Drives the player detail card through a running game: a request, a tapped button or a tapped
 * list entry brings the card up, and scripted steps then check its nodes. Some tests first write
 * to the desktop server's world or hold back replies on chosen paths, and such changes reach the
 * card with a later reply or sync. The order is therefore to change the world, wait for the data
 * to arrive, and read the nodes last.
 */
#include "Core/Protocols/Post.h"
#include "Engine/Drawing/Sprite.h"
#include "Engine/Textures/Texture.h"
#include "Logic/Managers/PlayerManager.h"
#include "Logic/NearbyPlayer/NearbyPlayerManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Social/Players/PlayerLists.h"
#include "Logic/UI/Ctrl/Social/Players/UIPlayerDetailCtrl.h"
#include "Support/Game.h"
#include "desktop/Driver/Target.h"
#include "desktop/Server/World/Roster.h"
#include "desktop/Server/World/Streets/Relations.h"

#include <gtest/gtest.h>

using namespace qelvo;
using ::desktop::find_first;
using qelvo::desktop::MadeUpPlayer;

namespace {

struct PlayerCard : testing::Test {
    // Waits for the card and then one second more, so that the reply has time to fill it.
    bool open(long long playerId) {
        client().nearbyPlayerManager.requestNearByPlayerDetail(playerId);
        return game.play("until player_detail; wait 1");
    }

    Game game;
};

} // namespace

TEST_F(PlayerCard, shows_nothing_of_the_player_before) {
    const auto& roster = qelvo::desktop::roster();
    ASSERT_TRUE(open(roster.front().id));
    EXPECT_TRUE(game.play("until desigFigure; expect UICellPetCommon count 3"));

    // No step closes the first card in between, so its figure and three pets would still show if
    // the new player's data did not clear them.
    ASSERT_TRUE(open(qelvo::desktop::made_up_player(MadeUpPlayer::Trait::petless).id));
    EXPECT_TRUE(game.play("no desigFigure; no UICellPetCommon; expect lblCapacity is 0 / 3"));
}

TEST_F(PlayerCard, takes_unknown_types_and_too_many_skills) {
    ASSERT_TRUE(open(qelvo::desktop::roster().front().id));
    auto& card = dynamic_cast<UIPlayerDetailCtrl&>(*find_first("detailInfo"));
    CharacterInfo info = card.getCharacterInfo();
    info.typeId = 99999;
    // The position in this list picks the node: the entry {100, 3} at index 3 must show 3/ in
    // lblLevel3, so the unknown 99999 at index 1 leaves its place empty instead of moving the
    // later ones up.
    info.armedSkills = {{4, 30}, {99999, 1}, {100, 2}, {100, 3}, {100, 4}, {100, 5}};
    game.play("allow \"99999\"");
    card.setCharacterInfo(info);

    EXPECT_EQ(card.getMember("sprPortrait")->getContentSize(), engine::Size());
    EXPECT_TRUE(game.play("until sprSkillIcon0; no lblLevel0; no sprSkillIcon1; expect lblLevel3 has 3/"));
}

TEST_F(PlayerCard, a_subordinate_cannot_be_challenged_and_a_sync_leaves_the_card) {
    const long long subordinate = qelvo::desktop::relations(game.account()).subordinates.front();
    ASSERT_TRUE(open(subordinate));
    EXPECT_TRUE(game.play("tap btnConquer; toast @NEARBY_NOT_CONQUER_SUBOR"));

    // The sync brings news of the player, whose own card has btnModifyName. The subordinate's card
    // must stay, and its btnConqueror then leads to the player, who is that conqueror.
    client().getPlayerManager()->syncData();
    EXPECT_TRUE(game.play("wait 1; no btnModifyName; tap btnConqueror; until btnModifyName"));
}

TEST_F(PlayerCard, knows_who_rules_whom_after_an_attack_whose_reply_was_lost) {
    const long long weak = qelvo::desktop::made_up_player(MadeUpPlayer::Trait::weak).id;
    qelvo::desktop::relations(game.account()).conqueror = weak;
    ASSERT_TRUE(open(weak));
    ASSERT_TRUE(game.play("expect btnConquer is @MSG_BTN_TITLE_REVOLT; remember cp"));

    // Without a new card, too: a challenge would cost another point.
    ASSERT_TRUE(
        game.play("server cut /world/counterattack /world/nearby_players_detail; tap btnConquer; answer 0"));
    // The server decided the attack although its reply was lost: the win ended the weak player's
    // rule, so the title changes from revolt to conquer, and one point is gone.
    EXPECT_TRUE(game.play("expect btnConquer is @MSG_BTN_TITLE_CONQUER; expect cp fell 1"));

    ASSERT_TRUE(game.play("server cut /world/challenge; tap btnConquer; answer 0; server well"));
    EXPECT_TRUE(game.play("expect btnConquer disabled"));
}

TEST_F(PlayerCard, does_not_come_up_by_itself_when_an_attack_is_decided) {
    const auto hearOfAttack = [] { client().nearbyPlayerManager.onConquestChanged(); };
    ASSERT_TRUE(open(qelvo::desktop::roster().front().id));
    ASSERT_TRUE(game.play("server late 2 /world/nearby_players_detail"));
    repeat_quietly(hearOfAttack);
    // The replies are 2 seconds late, so they arrive after the card was closed and within the 3
    // seconds waited; they must not bring it back.
    EXPECT_TRUE(game.play("tap onClickBtnExit; gone player_detail; wait 3; no player_detail; server well"));

    ASSERT_TRUE(
        game.play("tap onClickBtnPlayerInfo; until player_detail; wait 1; tap btnReputation; wait 1"));
    hearOfAttack();
    EXPECT_TRUE(game.play("wait 1; tap reputation/onClickBtnCancel; gone reputation"));
    EXPECT_TRUE(game.play("until sprSkillIcon1")); // a neighbour's card would leave out the contract
}

TEST_F(PlayerCard, of_the_player_shows_a_conqueror_who_has_just_come) {
    client().getPlayerManager()->requestMyDetail(true);
    ASSERT_TRUE(game.play("until player_detail; wait 1; expect btnConqueror disabled"));
    const MadeUpPlayer& strong = qelvo::desktop::roster().front();
    qelvo::desktop::relations(game.account()).conqueror = strong.id;
    // The conqueror was written on the server alone while the card was open; the sync has to carry
    // it to that same card.
    client().getPlayerManager()->syncData();
    EXPECT_TRUE(game.play(
        "expect btnConqueror enabled; expect lblFightSuperiorPoint is " + std::to_string(strong.power)));
}

TEST_F(PlayerCard, an_upload_replaces_both_pictures_although_the_key_stays) {
    using Picture = engine::Ref<engine::Texture>;
    // Holding a reference keeps the old texture alive, so its address cannot be taken by the new
    // one, which would spoil the comparison of pointers.
    const auto picture = [](const char* name) {
        return Picture(dynamic_cast<engine::Sprite&>(*find_first(name)).getTexture());
    };
    ASSERT_TRUE(
        game.play("tap onClickBtnPlayerInfo; until player_detail; wait 1; tap portraitPlayer; wait 1"));
    const Picture small = picture("portraitPlayer/sprPortrait"), large = picture("hd_avatar/sprAvatar");

    ASSERT_TRUE(game.play("tap btnChangeAvatar; answer 1; wait 1"));
    EXPECT_NE(picture("portraitPlayer/sprPortrait").get(), small.get());
    EXPECT_NE(picture("hd_avatar/sprAvatar").get(), large.get());
}

TEST_F(PlayerCard, opens_from_a_list_of_subordinates) {
    ASSERT_TRUE(game.play("tap onClickBtnSocial; wait 2"));
    auto& list = dynamic_cast<UIPlayerList&>(*find_first("playerList"));
    list.setCellType(PlayerList::CellType::subordinate);
    list.refreshUI();

    const int most = client().nearbyPlayerManager.getMaxSubordinateNum();
    EXPECT_TRUE(game.play("expect UICellPlayer count 3; expect lblCapacity is 3/" + std::to_string(most)));
    EXPECT_TRUE(game.play("tap portrait#1; until player_detail; wait 1; expect btnConquer disabled"));
}
