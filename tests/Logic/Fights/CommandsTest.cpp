/*
 * Plays short fights written as JSON and looks at hit points, figures and nodes afterwards. The
 * helpers cast, target and script put the text together, and playStage loads it and plays it to
 * the end. Tests that have to look at a moment in between load the script, enter the fight and
 * move on with playUntil until an event or a state is reached. Fighters are named by side and slot
 * and mostly start with 500 hit points. The looks of skills and the effects belong to the shared
 * client, so a test that changes them has to put them back.
 */
#include "BuildPaths.h"
#include "Core/Npc/Npc.h"
#include "Core/Represent/EffectManager.h"
#include "Core/Skill/SkillModule.h"
#include "Engine/Drawing/Sprite.h"
#include "Engine/Files/Files.h"
#include "FightTest.h"
#include "Foundation/Random.h"
#include "Logic/Fight/Figure/BuffNode.h"
#include "Logic/Fight/Playback/Bullet.h"
#include "Support/Files/TempDir.h"

using namespace qelvo;
using CommandsTest = FightTest;

namespace {

// Skills of the sample pets.
constexpr int leaves = 11, shade = 12, chorus = 22, dash = 31, wildfire = 32, fireDance = 62;

// Action 3 takes hit points away, here 100 of them, so a target with 500 is left with 400.
const std::string damage100 = R"({"a": 3, "p": [100]})";

/// The look of a skill, changed for one test.
class ChangedLook {
public:
    // The client hands its looks out as const. The cast is there to change the client's own
    // object, so each skill with this look is changed as long as this object lives. The skill must
    // exist and have a look, as neither is checked.
    explicit ChangedLook(int skill)
        : look(const_cast<SkillRepresent&>(*client().skillModule.getActiveSkillType(skill)->represent)),
          before(look) {}
    // Runs also when a failed ASSERT leaves the test early, so the next test finds the old look.
    ~ChangedLook() { look = before; }

    SkillRepresent& look;

private:
    // Has to be declared after the reference: members are set up in this order, and this one is
    // copied through it.
    SkillRepresent before;
};

} // namespace

TEST_F(CommandsTest, actions_change_hit_points_as_the_script_says) {
    // The first number of action 3 is the damage: 500 - 120 = 380. If there is a third one, it is
    // the result itself and wins over the sum, so 120 with 300 leaves 300, and so it is with 450
    // for action 2. A negative damage gives nothing beyond the 500. Action 7 raises the base to
    // 600 and leaves the hit points alone. Action 8 lowers the base to 400, and the hit points
    // come down with it.
    const struct {
        const char* actions;
        int hp, base;
    } cases[] = {
        {R"({"a": 3, "p": [120]})", 380, 500},
        {R"({"a": 3, "p": [120, 1, 300]})", 300, 500},
        {R"({"a": 1})", 500, 500},
        {R"({"a": 3})", 500, 500},
        {R"({"a": 3, "p": [-40]})", 500, 500},
        {R"({"a": 3, "p": [100]}, {"a": 3, "p": [50]})", 350, 500},
        {R"({"a": 3, "p": [100]}, {"a": 2, "p": [999, 0, 450]})", 450, 500},
        {R"({"a": 7, "p": [100]})", 500, 600},
        {R"({"a": 8, "p": [100]})", 400, 400},
        {R"({"a": 4}, {"a": 5}, {"a": 6}, {"a": 10}, {"a": 99})", 500, 500},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(each.actions);
        // Each case loads a stage of its own, so the damage of one doesn't carry over to the next.
        playStage(script(cast(leaves, target(2, 1, each.actions))));
        EXPECT_EQ(hp(2, 1), each.hp);
        EXPECT_EQ(fighter(2, 1)->getNpc()->getBaseHP(), each.base);
        // The fighter in the same slot on the other side must stay as it was.
        EXPECT_EQ(hp(1, 1), 500);
    }
}

TEST_F(CommandsTest, the_same_slot_on_both_sides_gets_its_own_hit) {
    // Both targets have slot 1, so the hits can be told apart only by the side: 500 - 100 on one,
    // 500 - 7 on the other.
    playStage(script(cast(leaves, target(2, 1, damage100) + "," + target(1, 1, R"({"a": 3, "p": [7]})"))));
    EXPECT_EQ(hp(2, 1), 400);
    EXPECT_EQ(hp(1, 1), 493);
}

TEST_F(CommandsTest, the_bullet_type_decides_how_many_fly) {
    // All three skills strike the same two targets. Only for the first does each target get a
    // bullet of its own.
    for (const auto& [skill, flying] :
        {std::pair(fireDance, 2), std::pair(wildfire, 1), std::pair(chorus, 1)}) {
        ASSERT_TRUE(load(script(cast(skill, target(2, 0, damage100) + "," + target(2, 1, damage100)))));
        Subscriptions shots;
        bool hasShot = false;
        shots.listen(controller().skillShowEndEvent, [&hasShot] { hasShot = true; });
        controller().stageEndHook = [] {};
        controller().enterFight();
        // Stops right after the show, while the bullets are still on their way. Later there would
        // be nothing to count.
        ASSERT_TRUE(playUntil([&hasShot] { return hasShot; }));

        // Bullets that are hidden don't count.
        EXPECT_EQ(std::ranges::count_if(all<Bullet>(field()), [](Bullet* each) { return each->isVisible(); }),
            flying);
        EXPECT_EQ(hp(2, 0), 500) << "hits land with the bullet";
        ASSERT_TRUE(playUntil([this] { return controller().isFinished(); }));
        EXPECT_EQ(hp(2, 0), 400);
        EXPECT_EQ(hp(2, 1), 400);
    }
}

TEST_F(CommandsTest, what_cannot_be_played_is_skipped_and_the_fight_goes_on) {
    // Each of these is followed by a good cast at slot 1. That one taking its 100 shows that the
    // fight went on, and slot 0 keeping its 500 shows that the broken command did nothing.
    const std::string broken[] = {
        R"({"cmd": 77})",
        R"({"cmd": 5})",
        cast(123456, target(2, 0, damage100)),
        cast(leaves, ""),
        cast(leaves, target(2, 6, damage100) + "," + target(2, -1, damage100)),
        cast(leaves, target(2, 4, damage100)),
        cast(leaves, target(2, 0, R"({"a": 9, "p": [903, 77, 1]})")), // a summon on the living
        R"({"cmd": 5, "cast_skill": {"si": 11, "f": {"c": 2, "i": -1}, "ts": [)" + target(2, 0, damage100) +
            "]}}",
        R"({"cmd": 6, "buff_action": {"p": {"c": 1, "i": 0}, "bs": []}})",
        R"({"cmd": 6, "buff_action": {"p": {"c": 1, "i": 0}, "bs": [{"t": {"c": 2, "i": 9}, "as": [{"a": 1}]}]}})",
        R"({"cmd": 7, "revive": {"p": {"c": 2, "i": 0}, "n": {"type_id": 7777}}})",
        R"({"cmd": 8, "rmv_npc": {"c": 2, "i": 5}})",
        R"({"cmd": 9, "move_to": {"f": {"c": 1, "i": 0}, "t": {"c": 2, "i": 6}}})",
        R"({"cmd": 10, "move_back": {"f": {"c": 1, "i": 0}, "t": {"c": 1, "i": 0}}})",
        R"({"cmd": 11})",
        R"({"cmd": 12, "pet_add_passive_buffs": {"f": {"c": 1, "i": 3}}})",
    };
    for (const std::string& command : broken) {
        SCOPED_TRACE(command);
        playStage(script(command + "," + cast(leaves, target(2, 1, damage100))));
        EXPECT_EQ(hp(2, 0), 500);
        EXPECT_EQ(hp(2, 1), 400);
    }
}

TEST_F(CommandsTest, a_look_that_would_never_report_back_holds_nothing_up) {
    const TempDir content;
    // Effects 5 and 9 get 0 loops. The third fault below uses effect 5.
    content.write(
        "client/settings/represent/effects.txt", "effect_id\tanimation_id\tloops\n5\t32\t0\n9\t32\t0\n");
    engine::Files::instance().searchFirst(content.path());
    // The effects have to be read anew after the search path has changed, or the table written
    // above would have no effect.
    client().effectManager.init();

    const std::function<void(SkillRepresent&)> faults[] = {
        [](SkillRepresent& look) { look.bullet_type = 7; },
        [](SkillRepresent& look) { look.hit_effect_id = 77777; },
        [](SkillRepresent& look) { look.hit_effect_id = 5; },
        [](SkillRepresent& look) { look.rampage_type = 3; },
        [](SkillRepresent& look) { look.rampage_type = 7; },
        [](SkillRepresent& look) { look.bullet_speed = 0; },
    };
    for (const auto& spoil : faults) {
        // Made anew in each round, so the faults don't add up and each is tried alone.
        const ChangedLook changed(leaves);
        spoil(changed.look);
        playStage(script(cast(leaves, target(2, 1, damage100))));
        EXPECT_EQ(hp(2, 1), 400);
    }

    // The paths come first, since init reads through them. Without these two lines, later tests
    // would go on with the two effects from the temporary folder.
    engine::Files::instance().setSearchPaths({BUILD_DIR "/content"});
    client().effectManager.init();
}

TEST_F(CommandsTest, shows_hold_the_cast_back_for_their_time_and_hide_the_controls) {
    // The fight runs faster than the frames, 1.8 times in all. A show of 0.7 seconds is therefore
    // over after about 0.39 seconds of frames.
    constexpr float timeScale = 1.2f * 1.5f;
    for (const auto& [show, seconds] :
        {std::pair(0, 0.f), std::pair(1, 0.7f), std::pair(2, 1.f), std::pair(3, 1.2f)}) {
        const ChangedLook changed(leaves);
        changed.look.rampage_type = show;
        ASSERT_TRUE(load(script(cast(leaves, target(2, 1, damage100)))));
        // Read before the fight begins, as the show may lift the caster.
        const int zOrder = fighter(1, 0)->getZOrder();
        Subscriptions watch;
        int begun = 0, ended = 0, frames = 0;
        watch.listen(controller().skillShowBeginEvent, [&begun] { ++begun; });
        watch.listen(controller().skillShowEndEvent, [&ended] { ++ended; });
        controller().enterFight();

        ASSERT_TRUE(playUntil([&begun] { return begun == 1; }));
        // The limit of 600 frames ends the loop if the show never reports its end. The controls
        // are checked before each frame and not after it, because the frame that ends the show
        // brings them back.
        for (; ended == 0 && frames < 600; ++frames) {
            ASSERT_FALSE(overlay("nodeSpeed").isVisible());
            frame();
        }
        // Frames are turned into time of the fight before they are compared. The tolerance is
        // there because a show can end only with a whole frame.
        EXPECT_NEAR(static_cast<float>(frames) * frameLength * timeScale, seconds, 0.08f) << show;
        EXPECT_TRUE(overlay("nodeSpeed").isVisible());
        // Only show 2 lifts the caster, by 10000, and it is still up there when the show has
        // ended.
        EXPECT_EQ(fighter(1, 0)->getZOrder(), zOrder + (show == 2 ? 10000 : 0));
        ASSERT_TRUE(playUntil([this] { return controller().isFinished(); }));
    }
}

TEST_F(CommandsTest, a_caster_that_becomes_the_bullet_is_back_afterwards) {
    ASSERT_TRUE(load(script(cast(dash, target(2, 1, R"({"a": 7, "p": [1]})")))));
    controller().stageEndHook = [] {};
    controller().enterFight();
    // The third sprite below the fighter is the one that vanishes. It is looked up again at each
    // call, so the order of the fighter's sprites matters here.
    const auto isShown = [this] { return all<engine::Sprite>(*fighter(1, 0))[2]->isVisible(); };

    ASSERT_TRUE(playUntil([&] { return !isShown(); }, 10));
    ASSERT_TRUE(playUntil([this] { return controller().isFinished(); }));
    // The figure need not be back at the very moment the fight finishes, so it gets a little more
    // time.
    play(1);
    EXPECT_TRUE(isShown());
}

TEST_F(CommandsTest, the_fallen_leave_at_the_end_of_the_stage_unless_they_are_replaced) {
    // The third number sets the hit points to 0, whatever the damage.
    const std::string kill = R"({"a": 3, "p": [900, 0, 0]})";
    // Three fighters fall at once. Slot 0 of side 2 gets a summoned one of type 903 with 77 hit
    // points and level 5, slot 1 of side 1 a revived one with 50 of 500, and slot 1 of side 2 gets
    // nobody.
    playStage(
        script(cast(fireDance, target(2, 0, kill) + "," + target(2, 1, kill) + "," + target(1, 1, kill)) +
               "," + cast(leaves, target(2, 0, R"({"a": 9, "p": [903, 77, 5]})")) + R"(,
        {"cmd": 7, "revive": {"p": {"c": 1, "i": 1}, "n": {"type_id": 302, "level": 4, "hp": 500, "cur_hp": 50}}})"));

    EXPECT_EQ(hp(2, 0), 77);
    EXPECT_EQ(fighter(2, 0)->getLevel(), 5);
    EXPECT_TRUE(fighter(2, 0)->isFaceLeft());
    // Nobody stands there any more, for which hp gives -1. A fallen fighter that had stayed would
    // give 0.
    EXPECT_EQ(hp(2, 1), -1);
    EXPECT_EQ(hp(1, 1), 50);
    // One less than the five of a full field, as two of the three fallen were replaced.
    EXPECT_EQ(all<NpcFigure>(field()).size(), 4u);
    // The summoned fighter keeps side 2 alive.
    EXPECT_FALSE(controller().isAllDefenseTeamDie());
}

TEST_F(CommandsTest, a_dismissed_fighter_disturbs_neither_the_next_command_nor_its_successor) {
    const SkillRepresent* dismissal = client().skillModule.getSkillRepresent(1000000000);
    // The look belongs to the client, so the old value is kept and put back at the end of the
    // test.
    const int puff =
        std::exchange(const_cast<SkillRepresent*>(dismissal)->hit_animation_id, -1); // no wait for it
    int finished = 0;
    // When the cast reports its end, its hit must have landed. An end that came too early, from
    // the dismissal, would still find 500 here.
    listeners.listen(controller().skillFinishEvent, [&] {
        ++finished;
        EXPECT_EQ(hp(2, 0), 400);
    });

    // The slot is emptied and filled again at once, and the cast follows without a pause. If the
    // dismissal were still at work, it could take the new fighter away.
    playStage(script(R"({"cmd": 8, "rmv_npc": {"c": 2, "i": 1}},
        {"cmd": 7, "revive": {"p": {"c": 2, "i": 1}, "n": {"type_id": 101, "level": 1, "hp": 9, "cur_hp": 9}}},)" +
                     cast(shade, target(2, 0, damage100))));
    // Only the cast may report an end, neither the dismissal nor the revival.
    EXPECT_EQ(finished, 1);
    EXPECT_EQ(hp(2, 1), 9);
    // The dismissed figure is gone and its successor is there, so the number is that of a full
    // field.
    EXPECT_EQ(all<NpcFigure>(field()).size(), 5u);
    const_cast<SkillRepresent*>(dismissal)->hit_animation_id = puff;
}

TEST_F(CommandsTest, a_melee_fighter_stops_before_its_target_and_goes_home_again) {
    ASSERT_TRUE(load(script(R"({"cmd": 9, "move_to": {"f": {"c": 1, "i": 0}, "t": {"c": 2, "i": 1}}},
                               {"cmd": 10, "move_back": {"f": {"c": 1, "i": 0}, "t": {"c": 1, "i": 0}}})")));
    const auto runner = fighter(1, 0);
    const engine::Point home = runner->getPosition();
    const int zOrder = runner->getZOrder();
    // The place before the target has to be checked in between, since the runner is home again
    // when the stage is over.
    listeners.listen(controller().skillFinishEvent, [&] {
        const auto enemy = fighter(2, 1);
        // From centre to centre: figures of 80 and 120 stand 50 + 100 = 150 apart, which leaves 50
        // between their edges.
        const float gap = 50 + (runner->getFigureWidth() + enemy->getFigureWidth()) / 2;
        EXPECT_EQ(runner->getPosition(), enemy->getPosition() - (engine::Point{gap, 0}));
        EXPECT_EQ(runner->getZOrder(), enemy->getZOrder() - 10);
        return true;
    });

    playLoadedStage();
    EXPECT_EQ(runner->getPosition(), home);
    EXPECT_EQ(runner->getZOrder(), zOrder);
    EXPECT_FALSE(runner->isFaceLeft());
}

TEST_F(CommandsTest, buffs_come_act_and_go) {
    // Buff 7 is Poison and buff 8 is Sturdy. In its turn, Poison takes 30 from its owner, 500 - 30
    // = 470, and is then removed by action 5. Sturdy has a target of its own and takes 11 from the
    // enemy, 500 - 11 = 489, and stays.
    playStage(script(R"(
        {"cmd": 12, "pet_add_passive_buffs": {"f": {"c": 1, "i": 0}, "as": [
            {"a": 4, "p": [7, 21013, 3, 1], "sp": ["Poison"]}, {"a": 4, "p": [8, 21001, 0, 1], "sp": ["Sturdy"]}]}},
        {"cmd": 6, "buff_action": {"p": {"c": 1, "i": 0}, "bs": [
            {"i": 7, "as": [{"a": 10}, {"a": 3, "p": [30]}, {"a": 5, "p": [7]}]},
            {"i": 8, "t": {"c": 2, "i": 0}, "as": [{"a": 3, "p": [11]}]}]}})"));

    EXPECT_EQ(hp(1, 0), 470);
    EXPECT_EQ(hp(2, 0), 489);
    // The count is asserted, as the lines below read the first node.
    const auto buffs = all<BuffNode>(*fighter(1, 0));
    ASSERT_EQ(buffs.size(), 1u);
    EXPECT_EQ(buffs[0]->getName(), "Sturdy");
    // Sturdy came second but stands in the first place now that Poison is gone.
    EXPECT_EQ(buffs[0]->getPosition().x, 0);
    EXPECT_THAT(fighter(1, 0)->getBuffEffectNode()->getChildren(), testing::IsEmpty());
}

TEST_F(CommandsTest, no_script_however_wild_hangs_or_leaves_anything_behind) {
    // Counted before the first script is loaded, so it holds just what belongs to the field
    // itself.
    const size_t furniture = field().getChildren().size();
    // The fixed seed gives the same sixty scripts in each run, so a failure can be repeated.
    RandomNumberGenerator random(1);
    for (int run = 0; run < 60; ++run) {
        std::vector<uint8_t> bytes(700);
        for (uint8_t& byte : bytes)
            byte = static_cast<uint8_t>(random.between(0, 255));
        const ResponseFightBody wild = wild_script(bytes);
        // Even runs take long frames of 0.4 seconds and odd ones short frames of 0.05, so that
        // many things also fall into a single frame.
        frameLength = run % 2 ? 0.05f : 0.4f;

        ASSERT_TRUE(load(wild, 0));
        ASSERT_TRUE(playThrough()) << wild.write();
        // Asserted in each round, because a node left behind would stay for the rounds after it.
        // The message holds the whole script that did it.
        ASSERT_EQ(field().getChildren().size(), furniture) << wild.write();
    }
}
