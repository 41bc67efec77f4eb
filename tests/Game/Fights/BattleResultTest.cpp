/*
 * Plays a mission through to its result window, then hands that window made-up rewards and checks
 * what it reveals. The fixture leaves its tests with the window open and the buttons already up;
 * reveal() starts the showing anew from a JSON reward, and the game's scripts then wait, tap and
 * look. The first test stands outside the fixture because it must act between the start of the
 * mission and its result.
 */
#include "Core/Npc/Npc.h"
#include "Engine/Drawing/Sprite.h"
#include "Foundation/TextFormat.h"
#include "Logic/Fight/FightManager.h"
#include "Logic/Managers/PlayerManager.h"
#include "Logic/Mission/MissionManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/UISystem.h"
#include "Logic/UI/Wnd/Fights/Result/UIBattleResult.h"
#include "Support/Game.h"

#include <gtest/gtest.h>

using namespace qelvo;

namespace {

/// The result of a won mission, with its buttons.
class BattleResult : public testing::Test {
protected:
    void SetUp() override {
        client().missionManager.enterMission(1, 1, false);
        ASSERT_TRUE(game.play("until battle_result; until btnReturn; wait 1"));
        result = client().uiSystem.getWnd<UIBattleResult>("battle_result");
    }

    // A failed ASSERT leaves just this helper: the reward isn't handed over, but the calling test
    // runs on and is marked as failed.
    void reveal(const char* json) {
        ResponseMissionReward reward;
        ASSERT_TRUE(reward.parse(json));
        result->setMissionReward(reward);
    }

    // Tags 6 to 23 are three groups of six, one place per card: group 12, place 5 is tag 17. Each
    // tag must have a child, as it is dereferenced unchecked. The tags come out in ascending
    // order, which the comparison relies on.
    std::vector<int> visibleMarks() const {
        std::vector<int> tags;
        for (int tag = 6; tag < 24; ++tag)
            if (result->getMember("layerAwardPet")->getChildByTag(tag)->isVisible())
                tags.push_back(tag);
        return tags;
    }

    Game game;
    UIBattleResult* result = nullptr;
};

} // namespace

TEST(Fight, a_sync_waits_until_its_result_was_shown) {
    Game game;
    int syncs = 0;
    // Adding the bool counts full updates and passes over partial ones.
    client().getPlayerManager()->onPlayerDataUpdated += [&](bool full) { syncs += full; };
    // One sync is under way behind the fight's request, and one is planned when the fight's reply comes.
    client().missionManager.enterMission(1, 1, false);
    client().getPlayerManager()->syncData();
    client().getPlayerManager()->markBadData();
    ASSERT_TRUE(game.play("until battle_result; until btnReturn; wait 2"));
    EXPECT_EQ(syncs, 0);
    EXPECT_TRUE(game.play("tap btnReturn; wait 5"));
    EXPECT_GE(syncs, 1);
}

TEST_F(BattleResult, shows_six_cards_at_most_each_marked_with_where_it_came_from) {
    // Seven cards are offered, four pets and three materials, so one must be left out. Experience
    // adds up to 1 + 2 + 4 = 7 and coins to 10 + 20 + 40 + 80 = 150. The second buff has neither
    // value nor count, so the window must cope with the gaps.
    reveal(R"({"xp":1,"buff_xp":2,"vip_xp":4,"coin":10,"buff_coin":20,"vip_coin":40,"star_coin":80,"star":2,
        "star_diamond":5,"star_vip_day":3,"new_buff_list":[{"buff_type":2,"value":25,"count":4},{"buff_type":77}],
        "pets":[{"type_id":101,"level":1}],"star_pets":[{"type_id":201,"level":1}],
        "vip_pets":[{"type_id":301,"level":1}],"buff_pets":[{"type_id":401,"level":1}],
        "material":[{"type_id":2031,"count":2}],"star_material":[{"type_id":2032,"count":1},{"type_id":2033,"count":1}]})");

    EXPECT_TRUE(
        game.play("no btnReturn; expect labTip has VIP days gained: 3; expect labTip has 25% more coins"));
    EXPECT_TRUE(
        game.play("expect layerAwardOther has 3; expect layerSum has + 7; expect layerSum has + 150"));
    EXPECT_TRUE(game.play("until btnReturn; expect UIPetLotteryResultCard count 6"));
    EXPECT_EQ(visibleMarks(), (std::vector{6 + 2, 12 + 1, 12 + 5, 18 + 3}));
}

TEST_F(BattleResult, an_empty_reward_leads_straight_to_the_buttons_and_changes_no_level) {
    reveal("{}");
    EXPECT_TRUE(game.play("until btnReturn; no role_upgrade; no layerAwardPet; no btnTurn"));
}

TEST_F(BattleResult, without_a_team_the_advisor_keeps_its_picture) {
    const auto* advisor = dynamic_cast<engine::Sprite*>(result->getMember("sprMeizi"));
    // Taken before the reveal, so that the same pointer afterwards means the picture wasn't
    // exchanged.
    const auto* picture = advisor->getTexture();
    client().player.getFollowingPetIds().clear();

    reveal("{}");
    EXPECT_EQ(advisor->getTexture(), picture);
}

TEST_F(BattleResult, a_level_beyond_all_tables_does_not_hold_the_reveal_up) {
    // The largest 32-bit int: adding one to it, say to look up the next level, would overflow.
    reveal(R"({"current_level":2147483647})");
    EXPECT_TRUE(game.play("until role_upgrade; till btnReturn: tap 568 150 then wait 0.5"));
}

TEST_F(BattleResult, fighting_again_follows_the_vitality) {
    // The window stays open between the two values, so the button has to follow the change without
    // a new reveal.
    client().player.getVP().setValue(4);
    EXPECT_TRUE(game.play("expect btnRestart disabled"));
    client().player.getVP().setValue(5);
    EXPECT_TRUE(game.play("expect btnRestart enabled"));
}

TEST_F(BattleResult, fighting_again_is_for_a_calm_hand_only) {
    int fights = 0;
    client().getFightManager()->fightAgainHook = [&fights](bool) { ++fights; };
    const int nextLevel = client().player.getCharacter().npc->getLevel() + 1;

    // The button comes up under a finger that hurries the cards or taps on the new level.
    reveal("{}");
    EXPECT_TRUE(game.play("mash 568 590 1 0.2; until btnRestart"));
    EXPECT_EQ(fights, 0);
    // One level above the present one, so that the new level is shown and gets tapped as well.
    reveal(text_format(R"({"current_level":%d})", nextLevel).c_str());
    EXPECT_TRUE(game.play("mash 568 590 2.8 0.2; until btnRestart"));
    EXPECT_EQ(fights, 0);

    reveal("{}");
    // The counterpart to the zeros above: after a short pause the same button does work. The count
    // is never reset, so 1 also says that the hurried taps added nothing.
    EXPECT_TRUE(game.play("until btnRestart; wait 0.4; tap btnRestart"));
    EXPECT_EQ(fights, 1);
}
