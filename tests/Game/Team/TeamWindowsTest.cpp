/*
 * Plays through the team, formation video and skill windows with short scripts and checks what the
 * player sees and what the account holds. Each test starts a Game of its own, and then play()
 * works through the steps of a string, parted by semicolons. ASSERT_TRUE guards the steps that
 * later ones build on, EXPECT_TRUE those after which the test can still go on. Where a script
 * can't reach far enough, tests call the nodes, the account or the server messages directly.
 */
#include "Core/Npc/NpcModule.h"
#include "Core/Protocols/Messages/Team/Team.h"
#include "Core/Protocols/Post.h"
#include "Logic/DesignationSystem/DesigTips.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Menus/UITabButton.h"
#include "Logic/UI/Ctrl/Team/UISkillNode.h"
#include "Logic/UI/Ctrl/Team/UITeamCtrl.h"
#include "Logic/UI/Ctrl/Team/UITeamVideo.h"
#include "Logic/UI/UISystem.h"
#include "Logic/UI/Wnd/Team/UISkill.h"
#include "Support/Game.h"
#include "desktop/Driver/Target.h"

#include <gmock/gmock.h>

using namespace qelvo;
using ::desktop::find_first;
using testing::ElementsAre;

TEST(TeamWindow, a_pet_that_joins_a_short_team_is_saved) {
    Game game;
    // Has to be set before the window opens, which takes its starting team from here.
    client().player.getFollowingPetIds() = {2};
    ASSERT_TRUE(game.play("open team; wait 1; tap tabviewPets@2; tap btnSure; toast @TEAM_SAVE_SECCESS"));
    // Three places are stored: the old member stays first, the newcomer follows, and the place
    // left over is 0.
    EXPECT_THAT(game.account().team, ElementsAre(2, testing::Gt(2), 0));
}

TEST(TeamWindow, only_a_team_that_differs_is_offered_for_saving) {
    Game game;
    // A full team refuses the pet with a toast and stays as it was, so the exit button remains and
    // nothing is offered for saving.
    ASSERT_TRUE(
        game.play("open team; wait 1; tap tabviewPets@5; toast @TEAM_FULL; until btnExit; no btnSure"));
    // One tap makes the team differ from the stored one, the same tap again restores it, and the
    // two buttons change places each time.
    EXPECT_TRUE(game.play("tap tabviewPets@2; until btnSure; no btnExit"));
    EXPECT_TRUE(game.play("tap tabviewPets@2; until btnExit; no btnSure"));
}

TEST(TeamWindow, without_a_stored_team_an_empty_one_is_no_change) {
    Game game;
    // The baseline is now a team without members, so taking the only pet out again has to count as
    // unchanged.
    client().player.getFollowingPetIds().clear();
    ASSERT_TRUE(game.play("open team; wait 1; tap tabviewPets@2; until btnSure; no btnExit"));
    EXPECT_TRUE(game.play("tap tabviewPets@2; until btnExit; no btnSure"));
}

TEST(TeamWindow, materials_are_no_members_of_a_team_with_gaps) {
    Game game;
    // The tap takes the figure off point0 and leaves a gap. The Stone in cell 34 must not be taken
    // for the member in that gap and get the follow mark.
    ASSERT_TRUE(game.play("open team; wait 1; tap point0 0 -40; until tabviewPets@34"));
    EXPECT_TRUE(game.play("expect tabviewPets@34 has Stone; no tabviewPets@34/sprStateFollow"));
}

TEST(TeamWindow, a_figure_that_is_dropped_nowhere_goes_back_and_one_dragged_off_leaves) {
    Game game;
    ASSERT_TRUE(game.play("open team; wait 1; remember lblFight"));
    // This drag ends off every place but still on the formation: the member stays, and so does the
    // fight value.
    EXPECT_TRUE(game.play("drag point0 0 -40 by -150 -90; wait 1; expect lblFight stayed; no btnSure"));
    // 400 to the side is off the formation, so the member leaves and the value falls.
    EXPECT_TRUE(game.play("drag point2 0 -40 by 400 0; expect lblFight fell; until btnSure"));
}

TEST(TeamWindow, a_figure_can_be_grabbed_by_its_head_time_and_again) {
    Game game;
    ASSERT_TRUE(game.play("open team; wait 1"));
    // The second round matters: it grabs a figure that was put back by the first.
    EXPECT_TRUE(game.play("repeat 2: tap point1 0 -100 then until btnSure then tap tabviewPets@2 then until "
                          "btnExit"));
    // The order of the members counts as a difference too. Swapping the ends calls for saving, and
    // swapping them once more brings back the stored order.
    EXPECT_TRUE(game.play("drag point0 0 -70 to point2 0 -70; wait 2; until btnSure"));
    EXPECT_TRUE(game.play("drag point0 0 -70 to point2 0 -70; wait 2; until btnExit"));
}

TEST(TeamWindow, a_finger_that_was_down_when_the_formation_hid_blocks_nothing) {
    Game game;
    ASSERT_TRUE(game.play("open team; wait 1"));
    auto* formation = dynamic_cast<UITeamCtrl*>(find_first("teamCtrl"));
    // Pressed without a release, so the touch is still open when the formation goes away.
    ASSERT_TRUE(game.play("press point0 0 -40"));

    // Off the stage it doesn't hear the finger lift.
    const engine::Ref<engine::Node> kept(formation);
    // Asked for before the removal, since a removed node has no parent. The reference in kept
    // holds the formation until it is added again.
    engine::Node* panel = formation->getParent();
    formation->hide();
    formation->removeFromParent();
    ASSERT_TRUE(game.play("release"));
    panel->addChild(formation);

    // If the old touch still counted as held, this tap on another figure would be ignored and the
    // fight value would stay.
    EXPECT_TRUE(game.play("open team; wait 1; remember lblFight; tap point1 0 -40; expect lblFight fell"));
}

TEST(TeamWindow, the_world_stores_only_teams_of_own_fighters) {
    Game game;
    // Belongs to the account but is no fighter, which is what the case with answer 4 needs.
    const long long jelly = game.account().addPet(2001, 1).id;
    // Each team comes with its answer: 5 for nobody, 2 for a pet the account lacks, 3 for one
    // named twice, 4 for one that can't fight, 1 for too many, and 0 for success.
    const std::pair<std::vector<long long>, int> cases[] = {{{0, 0, 0}, 5}, {{2, 9999, 0}, 2}, {{2, 2, 0}, 3},
        {{2, jelly, 0}, 4}, {{2, 3, 4, 5}, 1}, {{0, 3}, 0}};
    for (const auto& [team, expected] : cases) {
        // The reply comes while the game runs on, so playUntil waits for it. A new optional for
        // each team keeps the answer before from ending the wait early.
        std::optional<int> ret;
        post<ResponseResetTeam>("/team/reset_team", RequestResetTeam().set_follow_pets(team),
            LogPlace("test"), [&ret](ResponseResetTeam& reply) { ret = reply.get_ret(); });
        ASSERT_TRUE(game.playUntil([&ret] { return ret.has_value(); }));
        EXPECT_EQ(ret, expected);
    }
    // The accepted team {0, 3} is filled up with 0 to three places, and its leading gap is kept.
    EXPECT_THAT(game.account().team, ElementsAre(0, 3, 0));
}

TEST(TeamVideo, a_reset_drops_the_title_and_the_same_pet_stands_again) {
    Game game;
    auto* video = dynamic_cast<UITeamVideo*>(client().uiSystem.createFromLayoutCache("team_video"));
    const auto pet = client().npcModule.createNpc(1, 101, 1, 0);
    const engine::Node* place = video->getMember("point0");

    video->setFigure(pet, 0, false);
    video->setDeignationInfo({.id = 1});
    ASSERT_TRUE(video->getMember("desigFigure")->isVisible());
    video->resetTeam();
    EXPECT_FALSE(video->getMember("desigFigure")->isVisible());
    EXPECT_TRUE(place->getChildren().empty());
    // The same arguments as before the reset. A figure remembered as already standing would be
    // skipped here and leave the place empty.
    video->setFigure(pet, 0, false);
    EXPECT_EQ(place->getChildren().size(), 1u);
}

TEST(SkillWindow, closed_while_levels_rise_it_can_raise_again) {
    Game game;
    // The wait is short enough for the levels to be still rising when the window closes.
    ASSERT_TRUE(game.play("open character_skill; wait 1; tap skillNode8; tap btnAdd; wait 0.4"));
    client().uiSystem.closeWnd("character_skill");
    EXPECT_TRUE(game.play("open character_skill; wait 1; expect lblTotalSpCost is 0"));
    // A label caught in the middle of the rise must not keep its changed scale.
    EXPECT_EQ(find_first("skillNode0/lblLevel")->getScaleX(), 1);
    EXPECT_TRUE(game.play("tap skillNode0; tap btnAdd; expect skillNode0 has 3/30"));
}

TEST(SkillWindow, a_held_node_repeats_after_a_second) {
    Game game;
    ASSERT_TRUE(game.play("open character_skill; wait 1"));
    auto* node = dynamic_cast<UISkillNode*>(find_first("skillNode0"));

    node->setAddPressed(true);
    // Four ticks of 0.4 make 1.6 seconds, and only the third and fourth end past the first second.
    // The node goes from 2/30 to 4/30.
    for (int tick = 0; tick < 4; ++tick)
        node->onTouchAddSchedule(0.4f);
    node->setAddPressed(false);
    // After the release a further tick adds nothing.
    node->onTouchAddSchedule(0.4f);
    EXPECT_TRUE(game.play("expect skillNode0 has 4/30"));
}

TEST(SkillWindow, the_lit_tab_is_that_of_the_shown_tree) {
    Game game;
    const auto isLit = [](const char* tab) {
        return find_first(tab)->getChildByTag(UITabButton::litFace)->isVisible();
    };
    ASSERT_TRUE(game.play("open character_skill; wait 1; tap btnAssistSkill; wait 1"));
    EXPECT_TRUE(isLit("btnAssistSkill"));
    EXPECT_FALSE(isLit("btnAttackSkill"));
    // The tab itself isn't tapped here: showing the attack's tree has to move the light.
    ASSERT_TRUE(game.play("tap skillGroove0; wait 1")); // an attack
    EXPECT_TRUE(isLit("btnAttackSkill"));
    EXPECT_FALSE(isLit("btnAssistSkill"));
}

TEST(SkillWindow, a_refused_commit_drops_levels_and_grooves) {
    Game game;
    ASSERT_TRUE(
        game.play("open character_skill; wait 1; tap skillNode0; tap btnAdd; drag skillGroove0 by 0 -200"));
    // Taken from the account behind the window's back, so that the commit is refused only when it
    // is sent.
    game.account().coin = 0;
    // The added level falls from 3 back to 2, and with nothing left to commit the button goes too.
    EXPECT_TRUE(game.play("tap btnOK; toast @NOT_ENOUGH_COIN; expect skillNode0 has 2/30; no btnOK"));
    EXPECT_TRUE(game.play("expect lblSkillName has Lv 2; expect skillGroove0 lacks Empty"));
}

TEST(SkillWindow, the_study_button_calls_only_who_opened_it_this_time) {
    Game game;
    int studies = 0;
    // Set once but the window opens twice. The first opening uses the callback up, so the count
    // stays at 1.
    client().uiSystem.getWnd<UISkill>("skill")->setOnClickStudy([&studies] { ++studies; });
    ASSERT_TRUE(game.play("repeat 2: open skill then tap onClickBtnStudy then gone skill"));
    EXPECT_EQ(studies, 1);
}
