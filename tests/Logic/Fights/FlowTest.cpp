/*
 * Plays scripted fights on the stage of the fixture FightTest, of which FlowTest is an alias. A
 * test either loads a script and drives the controller itself, through events, hooks and calls
 * such as enterFight and fight, or hands a whole plan to manager.start, which adds interludes,
 * result, reward and souls around the fight. play and playUntil let game time pass in between, and
 * broadcasts stand in for a player who leaves or closes the result. Director, client and texture
 * cache are shared by all fights, so many tests look there for what a fight has left behind.
 */
#include "Core/Npc/NpcModule.h"
#include "Core/Represent/ActionShake.h"
#include "Engine/Director/Director.h"
#include "Engine/Director/Scheduler.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Drawing/NineSlice.h"
#include "Engine/Input/TouchDispatcher.h"
#include "Engine/Textures/Textures.h"
#include "FightTest.h"
#include "Logic/Fight/FightMap.h"
#include "Logic/Fight/Souls/SoulNode.h"
#include "Logic/Managers/Arena/LegionWarData.h"
#include "Logic/Player/Player.h"
#include "Logic/UI/Ctrl/Fights/UIMissionBuffBarCtrl.h"
#include "Logic/UI/Ctrl/Missions/UIMissionBuffIcon.h"
#include "Logic/WorldBroadcast.h"
#include "Support/Stage/HeardSounds.h"

using namespace qelvo;
using testing::ElementsAre;
using FlowTest = FightTest;

namespace {

// The scale belongs to the director's one scheduler and not to a fight, so a fight that changed it
// has to put it back to 1 on every way out.
float time_scale() {
    return engine::Director::instance().scheduler().getTimeScale();
}

WorldBroadcast& broadcast() {
    return *client().getWorldBroadcast();
}

// The touch goes through the dispatcher at the node's anchor point in world coordinates, just as a
// finger's would. Began and ended share the id 0 and the place, which makes it a tap and not a
// drag.
void tap(engine::Node& node) {
    const engine::Point place = node.convertToWorldSpaceAR({});
    engine::Director::instance().touches().began(0, place);
    engine::Director::instance().touches().ended(0, place);
}

// Keys for the top level of a script, handed to script() as its third argument, while dropOrb is a
// command and goes into the first.
const std::string withSouls = R"("soul_info": {"valid": 1, "current": 5, "max": 10})";
const std::string dropOrb = R"({"cmd": 13, "drop_soul": {"p": {"c": 2, "i": 0}, "s": {"c": 8, "t": 1}}})";

} // namespace

// Commands 3 and 4 come twice and give the first stage its two rounds. The second stage has no
// commands, so it ends in round 0 without a round having begun.
TEST_F(FlowTest, a_fight_goes_through_its_stages_and_leaves_by_itself) {
    ASSERT_TRUE(load(script(R"({"cmd": 3}, {"cmd": 4}, {"cmd": 3}, {"cmd": 4})", 2)));
    FightController& fight = controller();
    std::vector<std::string> told;
    // `what` is captured by value because it is a parameter of tell, which has returned long
    // before the event calls the inner lambda. `told` outlives the fight's events here and can be
    // a reference.
    const auto tell = [&told](const char* what) { return [&told, what] { told.push_back(what); }; };
    fight.enterEvent += tell("enter");
    fight.prepareEvent += tell("prepare");
    fight.transitFinishEvent += tell("arrived");
    fight.fightBeginEvent += tell("fight");
    fight.stageBeginEvent += tell("stage");
    fight.roundBeginEvent += tell("round");
    // The event comes twice for each stage, first with false and then with true. In the last stage
    // isFinished already holds at the first of them.
    fight.stageEndEvent += [&](bool goesOn) {
        told.push_back(text_format("end %d of stage %d in round %d, finished %d", int(goesOn),
            fight.currentStage(), fight.currentRound(), int(fight.isFinished())));
        // The field is moved 700 to the left for each stage, so stage 0 ends at 0 and stage 1 at
        // -700.
        EXPECT_FLOAT_EQ(field().getPosition().x, -700.f * static_cast<float>(fight.currentStage()));
    };

    ASSERT_TRUE(playThrough());
    EXPECT_THAT(
        told, ElementsAre("enter", "prepare", "arrived", "fight", "stage", "round", "round",
                  "end 0 of stage 0 in round 1, finished 0", "end 1 of stage 0 in round 1, finished 0",
                  "prepare", "arrived", "fight", "stage", "end 0 of stage 1 in round 0, finished 1",
                  "end 1 of stage 1 in round 0, finished 1"));
    // Nobody has closed anything here: the fight itself has to restore the speed and shut its
    // window.
    EXPECT_EQ(time_scale(), 1);
    EXPECT_FALSE(client().uiSystem.isWndOpening("fight_scene"));
}

TEST_F(FlowTest, hooks_hold_the_fight_until_their_owner_goes_on) {
    ASSERT_TRUE(load(script("")));
    FightController& fight = controller();
    int hooks = 0;
    // One counter serves both hooks, so 1 means that the fight has stopped after entering and 2
    // that it has stopped again after the transit. A hook that is set takes the place of going on,
    // and its owner has to make the next call.
    fight.enterHook = fight.transitHook = [&hooks] { ++hooks; };
    fight.enterFight();
    play(10);
    EXPECT_EQ(hooks, 1);
    // Before prepare the defense is empty, and an empty team counts as dead. Whoever asks this
    // question too early would take the fight for won.
    EXPECT_TRUE(fight.isAllDefenseTeamDie()) << "nobody is there yet";
    EXPECT_FALSE(fight.isAllOffenseTeamDie());

    EXPECT_EQ(fight.prepare(), FIGHT_OK);
    fight.transit();
    play(10);
    EXPECT_EQ(hooks, 2);
    EXPECT_FALSE(fight.isFinished());

    // There is no stageEndHook, so from here on the fight needs no more help and leaves the scene
    // by itself.
    EXPECT_EQ(fight.fight(), FIGHT_OK);
    EXPECT_TRUE(playUntil([this] { return !isInFightScene(); }, 10));
}

TEST_F(FlowTest, a_script_that_promises_more_than_it_has_ends_all_the_same) {
    // In turn: three stages are announced where the script has one, nobody defends, and a command
    // stands there with nothing but its number.
    for (const char* fault : {R"("stage_valid": 3)", R"("defense_team": [])", R"("cmds": [{"cmd": 1}])"}) {
        SCOPED_TRACE(fault);
        ASSERT_TRUE(load(script("", 1, fault)));
        int ends = 0;
        // Counts only the ends with goesOn true in a finished fight, so the 1 below means that the
        // fight came to its end and did so once.
        controller().stageEndEvent += [&](bool goesOn) { ends += goesOn && controller().isFinished(); };
        EXPECT_TRUE(playThrough());
        EXPECT_EQ(ends, 1);
    }
}

TEST_F(FlowTest, a_refused_fight_changes_nothing_and_blocks_no_later_one) {
    // A script without an offense is turned down before anything is touched: the speed stays at 1,
    // and nothing is kept that replay could show.
    EXPECT_EQ(manager.createFight({.script = script("", 3, R"("offense_team": [])")}), FIGHT_NO_TEAM);
    EXPECT_EQ(time_scale(), 1);
    EXPECT_FALSE(manager.replay({}));

    ASSERT_TRUE(load(script("", 2)));
    // The second fight is refused while the first is loaded, and the 2 stages below show that its
    // script of one stage has not replaced the first one.
    EXPECT_EQ(manager.createFight({.script = script("")}), FIGHT_STILL_RUNNING);
    EXPECT_EQ(controller().getMaxStageCount(), 2);
    EXPECT_EQ(manager.getFightBaseInfo().title, "Test");
}

TEST_F(FlowTest, the_way_out_of_one_fight_does_not_end_the_next) {
    ASSERT_TRUE(load(script("")));
    controller().enterFight();
    play(1);
    // The fight is over, and the next one is loaded one second later. If leaving the first were
    // still pending, it would close the new scene within the 5 seconds played below.
    ASSERT_TRUE(playUntil([this] { return controller().isFinished(); }));
    play(1);

    playStage(script("", 2));
    play(5);
    EXPECT_TRUE(isInFightScene());
    EXPECT_EQ(overlay<engine::LabelTTF>("lblStage").getString(), "1/2") << "the new overlay listens";
}

TEST_F(FlowTest, the_end_tells_the_result_in_picture_music_and_words) {
    const struct {
        const char* keys;
        bool won;
        const char* music;
        const char* reasonKey;
    } cases[] = {
        {R"("fight_result": 0)", true, "victory", ""},
        {R"("fight_result": 5, "fight_fail_reason": 1)", false, "defeat", "FIGHT_END_REASON_B"},
        {R"("fight_result": 1, "fight_fail_reason": 7)", false, "defeat", ""},
    };
    // The sounds are recorded anew for each case, so the music of one result can't be mistaken for
    // that of the next.
    for (const auto& each : cases) {
        test::HeardSounds heard;
        playStage(script("", 1, each.keys));
        EXPECT_FALSE(overlay("sprWin").isVisible() || overlay("sprLose").isVisible());

        // The event is raised by hand, which shows that the overlay needs nothing but the event to
        // choose its picture. Until then neither picture may be visible.
        controller().stageEndEvent(true);
        play(3);
        EXPECT_EQ(overlay("sprWin").isVisible(), each.won);
        EXPECT_EQ(overlay("sprLose").isVisible(), !each.won);
        EXPECT_THAT(heard.log, testing::Contains(testing::HasSubstr(each.music)));
        EXPECT_EQ(controller().getFightEndReason(), *each.reasonKey ? text(each.reasonKey) : "");
    }
}

TEST_F(FlowTest, a_fight_that_goes_on_beyond_its_last_stage_has_a_music_for_that) {
    test::HeardSounds heard;
    const auto lastStageMusic = testing::Contains(testing::HasSubstr("last_stage"));
    // The script has three stages but a stage_total of 2, so stage 1 is the last that counts and
    // stage 2, counted from 0, lies beyond it. The music must start with stage 2 and not with
    // stage 1.
    ASSERT_TRUE(load(script("", 3, R"("stage_total": 2)")));
    controller().enterFight();

    ASSERT_TRUE(playUntil([this] { return controller().currentStage() == 1; }));
    play(3);
    EXPECT_THAT(heard.log, testing::Not(lastStageMusic));
    ASSERT_TRUE(playUntil([this] { return controller().currentStage() == 2; }));
    play(3);
    EXPECT_THAT(heard.log, lastStageMusic);
}

TEST_F(FlowTest, the_buff_row_has_four_places_and_leaves_out_legion_buffs_without_a_value) {
    playStage(script(""));
    UIMissionBuffBarCtrl row{&overlay("buffGroup"), &overlay<engine::NineSlice>("scale9BuffBcg")};
    // The row doesn't look for its icons itself here, so each place must be filled before the
    // first update goes through them.
    for (int i = 0; i < row.iconCount; ++i)
        row.buffIcons[i] = &overlay<UIMissionBuffIcon>(text_format("buffIcon%d", i).c_str());
    // Draws the row as text, an x for a visible icon and a dot for a hidden one, so that a failure
    // shows which place is wrong.
    const auto shown = [&row] {
        std::string places;
        for (const UIMissionBuffIcon* icon : row.buffIcons)
            places += icon->isVisible() ? 'x' : '.';
        return places;
    };

    // The buff with the value 0 leaves its own place empty and the next one doesn't move up, which
    // gives x.x. and not xx.. in the row.
    row.updateLegionBuff(std::vector<LegionBuff>{{5, 10}, {6, 0}, {7, 20}});
    EXPECT_EQ(shown(), "x.x.");
    // The player's own buff takes the first free place, the gap in the middle, and leaves the
    // legion's where they are.
    row.updateSelfBuff();
    EXPECT_EQ(shown(), "xxx.");

    // Six equal buffs for four places: the surplus is dropped, and the background, though told 6,
    // grows only to four icons and a margin of 60.
    row.updateLegionBuff(std::vector<LegionBuff>(6, {5, 10}));
    row.updateBuffBcgContentSize(6);
    EXPECT_EQ(shown(), "xxxx");
    EXPECT_FLOAT_EQ(
        row.scale9BuffBcg->getContentSize().width, 4 * row.buffIcons[0]->boundingBox().width + 60);
}

TEST_F(FlowTest, a_plan_waits_for_its_interludes_and_hands_in_souls_once) {
    int results = 0, rewards = 0, souls = 0, returned = 0;
    std::function<void()> goOn;
    // Keeps the continuation instead of calling it, so the plan stands still until the test calls
    // goOn.
    const auto hold = [&goOn](std::function<void()> next) { goOn = std::move(next); };
    ASSERT_TRUE(
        manager.start({.script = script("", 2, withSouls),
                          .mapId = 1,
                          .beforeStage = hold,
                          .afterStage = hold,
                          .beforeResult =
                              [&results](const std::function<void()>& next) {
                                  ++results;
                                  next();
                              },
                          .result = {0},
                          .takeReward =
                              [&rewards] {
                                  // The reward is taken when the result window is already open,
                                  // not before it.
                                  EXPECT_TRUE(client().uiSystem.isWndOpening("battle_result"));
                                  ++rewards;
                              },
                          .souls = true,
                          .handInSouls =
                              [&souls](int) {
                                  // The souls are handed in while the manager still has its
                                  // controller, since whoever takes them may ask what kind of
                                  // fight it was.
                                  EXPECT_EQ(client().getFightManager()->getFightController()->mode(), 2)
                                      << "the fight is still known";
                                  ++souls;
                              },
                          .onReturn = [&returned] { ++returned; }},
            {"FlowTest"}));

    // Two stages with an interlude before and after each make four. interlude / 2 gives the stages
    // 0, 0, 1, 1.
    for (int interlude = 0; interlude < 4; ++interlude) {
        play(20);
        EXPECT_EQ(controller().currentStage(), interlude / 2);
        EXPECT_EQ(results, 0);
        // goOn is emptied before the call and not after it, because the call may already store the
        // next continuation, which would then be lost. If an interlude had not come within the 20
        // seconds, goOn would be empty and the call would throw.
        std::exchange(goOn, nullptr)();
    }
    play(10);
    EXPECT_EQ(results, 1);
    EXPECT_EQ(rewards, 1);
    EXPECT_TRUE(isInFightScene()) << "until the result is closed";

    // The closing is reported twice on purpose. Reward, souls and return must still be counted
    // once.
    broadcast().onBattleResultClosed();
    broadcast().onBattleResultClosed();
    play(1);
    EXPECT_FALSE(isInFightScene());
    EXPECT_EQ(rewards, 1);
    EXPECT_EQ(souls, 1);
    EXPECT_EQ(returned, 1);
}

TEST_F(FlowTest, what_the_server_granted_is_taken_once_whatever_becomes_of_the_fight) {
    const struct {
        const char* what;
        const char* keys;
        // An empty function means that nothing happens in between, which is why it is tested
        // before the call.
        std::function<void()> meanwhile;
        std::vector<long long> result;
    } cases[] = {
        {"without a result", "", {}, {}},
        {"with one", "", {}, {0}},
        {"without an offense", R"("offense_team": [])", {}, {0}},
        {"its script breaks off after the first stage", R"("stage_valid": 3)", {}, {0}},
        {"the player leaves", "", [] { broadcast().onFightExit(); }, {0}},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(each.what);
        int rewards = 0;
        const bool begun = manager.start({.script = script("", 2, each.keys),
                                             .result = each.result,
                                             .takeReward = [&rewards] { ++rewards; }},
            {"FlowTest"});
        // If start refuses the plan, it takes the reward before it returns. If the fight has
        // begun, the reward must wait, so it is still 0 here.
        EXPECT_EQ(rewards, begun ? 0 : 1);
        play(1);
        if (each.meanwhile)
            each.meanwhile();
        // Long enough for two stages and what follows them, so by now each case must have taken
        // its reward, whether its fight was played out, broken off or left.
        play(60);
        EXPECT_EQ(rewards, 1);

        broadcast().onBattleResultClosed();
        play(1);
        EXPECT_FALSE(isInFightScene());
        EXPECT_EQ(rewards, 1);
    }
}

TEST_F(FlowTest, souls_count_only_where_script_and_plan_have_them) {
    for (const bool planned : {false, true}) {
        // The same script is created without and with souls in the plan. Only both together make
        // the collector valid, and the last part of the test has the plan without the script's
        // soul_info.
        ASSERT_EQ(manager.createFight({.script = script("", 1, withSouls), .souls = planned}), FIGHT_OK);
        EXPECT_EQ(controller().isSoulCollectorValid(), planned);
        // Lets go of the fight that was only created, so that the next createFight can answer
        // FIGHT_OK.
        controller().reset();
    }
    ASSERT_EQ(manager.createFight({.script = script(""), .souls = true}), FIGHT_OK);
    EXPECT_FALSE(controller().isSoulCollectorValid());
}

TEST_F(FlowTest, one_fight_never_ends_another) {
    const struct {
        int stages;
        float moment;
    } cases[] = {{2, 3}, {1, 0}, {1, 0.05f}};
    // The moments are the middle of a fight, the very start before any time has passed, and
    // shortly after it, when the scene may still be on its way in.
    for (const auto& [stages, moment] : cases) {
        SCOPED_TRACE(text_format("%d stages, after %.2f seconds", stages, moment));
        ASSERT_TRUE(manager.start({.script = script("", stages)}, {"FlowTest"}));
        play(moment);

        int rewards = 0;
        EXPECT_FALSE(
            manager.start({.script = script("", 3), .takeReward = [&rewards] { ++rewards; }}, {"FlowTest"}));
        // The refused plan gets its reward at once, although another fight is on.
        EXPECT_EQ(rewards, 1);
        broadcast().onBattleResultClosed(); // of whoever had hoped for the second one
        play(1);
        EXPECT_TRUE(isInFightScene());
        // The refused script has 3 stages, so a count of 2 or 1 proves that the first fight is
        // still the one that runs.
        EXPECT_EQ(controller().getMaxStageCount(), stages);

        broadcast().onFightExit();
        play(1);
    }
}

TEST_F(FlowTest, a_fight_again_that_cannot_be_played_leads_out_of_the_scene) {
    ASSERT_TRUE(manager.start({.script = script(""), .result = {0}}, {"FlowTest"}));
    ASSERT_TRUE(playUntil([] { return client().uiSystem.isWndOpening("battle_result"); }));
    // Unlike a refusal in the middle of a fight, this one comes when the old fight is over and
    // only its result is open. There is nothing to go back to, so the scene must close.
    EXPECT_FALSE(manager.start({.script = script("", 1, R"("offense_team": [])")}, {"FlowTest"}));
    play(1);
    EXPECT_FALSE(isInFightScene());
}

TEST_F(FlowTest, a_replay_has_every_speed_and_no_souls) {
    bool handedIn = false;
    ASSERT_EQ(manager.createFight({.script = script(dropOrb, 1, withSouls),
                  .souls = true,
                  .handInSouls = [&handedIn](int) { handedIn = true; }}),
        FIGHT_OK);
    playLoadedStage();

    ASSERT_TRUE(manager.replay({}));
    // By the time the replay has begun, the souls of the first fight must have been handed in,
    // because the replay collects none.
    EXPECT_TRUE(handedIn);
    // An empty hook holds the replay before its fight, so the buttons can be tried without the
    // stage ending meanwhile.
    controller().transitHook = [] {};
    play(3);
    EXPECT_FALSE(overlay("soulBar").isVisible());

    std::vector<std::string> speeds;
    // Nine taps go once around: eight lead from x1 up to x9, and the ninth back to x1.
    for (int taps = 0; taps < 9; ++taps) {
        tap(overlay("btnAcceSpeed"));
        speeds.push_back(overlay<engine::LabelTTF>("lblSpeed").getString());
    }
    EXPECT_THAT(speeds, ElementsAre("x2", "x3", "x4", "x5", "x6", "x7", "x8", "x9", "x1"));

    // Holds the fight at its end so that the field can still be searched. The script drops an orb,
    // but in a replay no SoulNode may appear.
    controller().stageEndHook = [] {};
    controller().fight();
    ASSERT_TRUE(playUntil([this] { return controller().isFinished(); }));
    EXPECT_THAT(all<SoulNode>(field()), testing::IsEmpty());
}

TEST_F(FlowTest, souls_are_spent_by_casts_and_collected_by_touch_up_to_the_maximum) {
    // The script starts with 5 souls of 10. The cast spends 2 of them before the orb falls, which
    // leaves 3.
    ASSERT_TRUE(load(script(cast(11, target(2, 0, ""), R"(, "ds": 2)") + "," + dropOrb, 1, withSouls)));
    std::vector<int> counts;
    listeners.listen(controller().soulCountEvent, [&counts](int current, int) { counts.push_back(current); });
    controller().stageEndHook = [] {};
    controller().enterFight();
    ASSERT_TRUE(playUntil([this] { return !all<SoulNode>(field()).empty(); }));
    EXPECT_EQ(controller().getSoulCollected(), 0);

    SoulNode& orb = *all<SoulNode>(field())[0];
    // The second tap hits an orb that has been taken already and must not count again. After
    // play(1) the orb is gone, and the reference must not be used any more.
    tap(orb);
    tap(orb);
    play(1);
    // The orb brings 8, and 3 + 8 = 11 is cut to the maximum of 10. The 5 collected below are the
    // 10 at the end less the 5 at the start, not the 7 by which the count rose.
    EXPECT_THAT(counts, ElementsAre(3, 10));
    EXPECT_EQ(controller().getSoulCollected(), 5);
    EXPECT_THAT(all<SoulNode>(field()), testing::IsEmpty());
}

TEST_F(FlowTest, no_soul_is_left_to_take_the_taps_that_are_meant_for_the_result) {
    // Nobody touches the orb here, so it has to be gone on its own when playStage returns.
    playStage(script(dropOrb, 1, withSouls));
    EXPECT_THAT(all<SoulNode>(field()), testing::IsEmpty());
}

TEST_F(FlowTest, leaving_at_any_moment_leaves_nothing_behind) {
    // Counted before any fight, as the measure for what the field may hold after each one.
    const size_t furniture = field().getChildren().size();
    const std::string hit = target(2, 0, R"({"a": 3, "p": [10]})");
    const ResponseFightBody body = script(dropOrb + "," + cast(32, hit) + "," + cast(12, hit) + R"(,
        {"cmd": 9, "move_to": {"f": {"c": 1, "i": 0}, "t": {"c": 2, "i": 1}}}, {"cmd": 8, "rmv_npc": {"c": 2, "i": 1}})",
        2, withSouls);

    // 39 moments from 0.1 to about 8.8 seconds, so that the exit falls into entering, drops,
    // casts, the move and the removal alike.
    for (float moment = 0.1f; moment < 9; moment += 0.23f) {
        SCOPED_TRACE(moment);
        ASSERT_TRUE(load(body, 0));
        controller().enterFight();
        play(moment);
        broadcast().onFightExit();
        play(0.1f);

        // ASSERT and not EXPECT, because a fight that left something behind would spoil the start
        // of every later moment.
        ASSERT_FALSE(isInFightScene());
        ASSERT_EQ(field().getChildren().size(), furniture);
        ASSERT_EQ(field().getPosition().y, 0);
        ASSERT_EQ(time_scale(), 1);
        ASSERT_FALSE(engine::Textures::instance().find("client/images/pets/sprout1.png"));
    }
}

TEST_F(FlowTest, the_pictures_of_a_stage_are_loaded_before_it_begins_and_go_after_it) {
    engine::Textures& cache = engine::Textures::instance();
    const auto areThere = [&cache] {
        return cache.find("client/images/fights/effects/leaves.png") &&
               cache.find("client/images/pets/lion3.png");
    };
    ASSERT_TRUE(load(script(cast(11, target(2, 4, R"({"a": 9, "p": [903, 1, 1]})")), 2)));
    bool isWaiting = false;
    controller().transitHook = [&isWaiting] { isWaiting = true; };
    controller().enterFight();
    ASSERT_TRUE(playUntil([&isWaiting] { return isWaiting; }));
    // Loading runs in real time while the limit counts game time, which the test passes much
    // faster. The huge limit is there so that the loader is never cut short.
    EXPECT_TRUE(playUntil(areThere, 1e6f)) << "the loader has a thread of its own";

    // With the hook gone, the second stage goes through its transit without help, and the pictures
    // of the first can be seen to go.
    controller().transitHook = nullptr;
    controller().fight();
    ASSERT_TRUE(playUntil([this] { return controller().currentStage() == 1; }));
    EXPECT_FALSE(cache.find("client/images/fights/effects/leaves.png"));
}

TEST_F(FlowTest, without_a_ground_the_camera_still_goes_to_each_stage) {
    ASSERT_TRUE(load(script("", 2), 4711));
    // The hook replaces the controller's own going on, so it has to call goOn itself. Without that
    // the fight would stay in its first stage.
    controller().stageEndHook = [this] {
        EXPECT_FLOAT_EQ(field().getPosition().x, -700.f * static_cast<float>(controller().currentStage()));
        controller().goOn();
    };
    EXPECT_TRUE(playThrough());
}

TEST_F(FlowTest, the_camera_stays_on_the_ground_and_the_distance_follows_slowly) {
    playStage(script(""));
    auto& map = dynamic_cast<FightMap&>(*field().getParent());
    controller().setFightSpeed(1 / 1.5f);
    // The farthest the near layer can go to the left: the width of the map less the 1136 that are
    // visible.
    const float last = map.getWidth() - 1136;

    // Both coordinates lie outside. x is held at the edge and y at 0, and the far layer follows
    // with a fifth of the way.
    map.moveCameraImmediately({99999, 50});
    EXPECT_EQ(map.getNearLayer()->getPosition(), (engine::Point{-last, 0}));
    EXPECT_FLOAT_EQ(map.getFarLayer()->getPosition().x, -last / 5);

    map.moveCameraGradually({500, 0}, 100);
    // No time has passed since the first move, so this one replaces it and also starts at the
    // right edge. Its target of -10 is held at 0, which makes a way of `last` at 262 a second.
    EXPECT_FLOAT_EQ(map.moveCameraGradually({-10, 0}, 0), last / 262);
    play(last / 262 + 0.1f);
    EXPECT_NEAR(map.getNearLayer()->getPosition().x, 0, 0.01f);

    // A move that begins in the middle of a shake doesn't end aside.
    map.getNearLayer()->runAction(ActionShake::create(1, 40, 1, {1, 0}));
    play(0.2f);
    // Makes sure that the shake really has the layer aside at this moment, since otherwise the
    // move below would prove nothing.
    ASSERT_GT(std::abs(map.getNearLayer()->getPosition().x), 5);
    map.moveCameraGradually({100, 0}, 100);
    play(2);
    EXPECT_NEAR(map.getNearLayer()->getPosition().x, -100, 0.01f);
}

TEST_F(FlowTest, an_enemy_within_a_tenth_of_the_players_strength_is_even) {
    Player& player = client().player;
    player.getPets().add(client().npcModule.createNpc(5, 903, 30, 0), false);
    player.getFollowingPetIds() = {5};
    // Whole numbers: with 1234 a tenth is 123, so 1111 to 1357 are even (1), 1110 is weaker (2)
    // and 1358 is stronger (0). The pet that follows gives the player the strength, and below 10
    // points the band would vanish, hence the check.
    const int own = player.getFightPoint(), tenth = own / 10;
    ASSERT_GT(tenth, 0);

    for (const auto& [enemy, color] : {std::pair(own - tenth - 1, 2), std::pair(own - tenth, 1),
             std::pair(own + tenth, 1), std::pair(own + tenth + 1, 0)})
        EXPECT_EQ(manager.getFightCompareColorByEnemyFight(enemy), color) << enemy;
}
