/*
 * Drives node actions by hand, pass by pass, and checks positions, other node values and the order
 * of logged steps. Nodes run without a scene, and every pass goes through the action manager of
 * the one Director, so all running nodes advance together. An action's first pass counts no time,
 * which is why most tests begin with a pass of 0. Steps that log come from Log, and Hooked logs
 * when an action starts and stops. Many frame times are binary fractions such as 0.25, so that
 * sums are exact and results can be compared without a tolerance.
 */
#include "Engine/Actions/Actions.h"
#include "Engine/Actions/ActionManager.h"
#include "Engine/Director/Director.h"
#include "Engine/Nodes/ColorNode.h"

#include <gmock/gmock.h>

using namespace qelvo::engine;
using testing::ElementsAre;

namespace {

/// A node that runs without a scene.
template<class T = Node> struct Running {
    // A node holds its actions back until it is resumed, and there is no scene here to do that.
    Running() { node->resume(); }
    T* operator->() const { return node.get(); }
    Ref<T> node = Ref<T>::adopt(new T);
};

void pass(float dt) {
    Director::instance().actions().step(dt);
}

void run(Node* node, NodeAction* action, float seconds, float frame = 0.25f) {
    node->runAction(action);
    // Uses up the pass that counts no time, so that the loop below delivers the full `seconds`.
    pass(0);
    for (float time = 0; time < seconds; time += frame)
        pass(frame);
}

/// Notes what happens, in order.
struct Log {
    std::vector<std::string> lines;
    NodeAction* step(std::string line) {
        // The action points at this Log, which must therefore outlive every pass that may run the
        // step.
        return call([this, line = std::move(line)] { lines.push_back(line); });
    }
};

class Hooked : public IntervalAction {
public:
    Hooked(float duration, Log& log) : IntervalAction(duration), log(log) {}
    void startWithTarget(Node* target) override {
        IntervalAction::startWithTarget(target);
        log.lines.push_back("start");
    }
    void update(float) override {}
    void stop() override {
        // The target is read before the base class ends the run. No test expects "stop without
        // target", so the hook has to come while the target is still set.
        log.lines.push_back(getTarget() ? "stop" : "stop without target");
        IntervalAction::stop();
    }
    // A copy writes into the same Log, since the member is a reference.
    Hooked* clone() const override { return autoreleased(new Hooked(*this)); }
    Log& log;
};

class ActionsTest : public testing::Test {
protected:
    // This body runs before the members are destroyed, so autoreleased actions are let go while
    // the node and the log still exist.
    ~ActionsTest() override { empty_autorelease_pool(); }
    Running<> node;
    Log log;
};

} // namespace

// Passes

TEST_F(ActionsTest, the_first_pass_after_the_start_counts_no_time) {
    node->runAction(move_by(1, {10, 0}));
    pass(0.9f);
    EXPECT_EQ(node->getPosition().x, 0);
    // Only this half second counts, not the 0.9 before it: half of 10 points.
    pass(0.5f);
    EXPECT_EQ(node->getPosition().x, 5);
}

TEST_F(ActionsTest, delays_of_nothing_wait_for_the_next_pass_and_keep_their_order) {
    Running<> other;
    // The three delays are set from inside a step and on two nodes. They must wait for the next
    // pass even though they last no time, and then come in the order they were set, not node by
    // node.
    node->runAction(call([&] {
        node->after(0, [&] { log.lines.push_back("a"); });
        other->after(0, [&] { log.lines.push_back("b"); });
        node->after(0, [&] { log.lines.push_back("c"); });
    }));
    pass(1);
    EXPECT_THAT(log.lines, ElementsAre());
    pass(1);
    EXPECT_THAT(log.lines, ElementsAre("a", "b", "c"));
    EXPECT_EQ(node->numberOfRunningActions(), 0u);
}

TEST_F(ActionsTest, a_step_may_drop_its_own_node_and_change_the_actions_of_others) {
    auto* dying = new Node;
    dying->resume();
    Running<> other, last;
    dying->runAction(sequence({call([&] {
                                   // Drops the only reference to the node while its own sequence
                                   // is running. The node has to last until that step is over, as
                                   // "rest" still follows.
                                   dying->release();
                                   other->stopAllActions();
                                   last->runAction(log.step("later"));
                               }),
        log.step("rest")}));
    other->runAction(log.step("never"));
    last->runAction(log.step("other"));
    pass(0);
    // A node that has not had its turn loses its stopped action in this very pass, while an action
    // added during the pass waits for the next one.
    EXPECT_THAT(log.lines, ElementsAre("rest", "other"));
    pass(0);
    EXPECT_THAT(log.lines, ElementsAre("rest", "other", "later"));
}

TEST_F(ActionsTest, pausing_holds_back_what_runs_and_what_is_started_meanwhile) {
    node->runAction(log.step("before"));
    node->pause();
    node->runAction(log.step("meanwhile"));
    pass(1);
    EXPECT_THAT(log.lines, ElementsAre());
    node->resume();
    pass(1);
    EXPECT_THAT(log.lines, ElementsAre("before", "meanwhile"));
}

TEST_F(ActionsTest, a_stopped_action_no_longer_counts_inside_its_own_step) {
    unsigned inside = 0, after = 0;
    // When the call runs, both the long delay and this sequence count, which makes 2. Once stopped
    // by its tag the sequence no longer counts, although its step has not yet returned.
    NodeAction* action = sequence({delay(0), call([&] {
                                       inside = node->numberOfRunningActions();
                                       node->stopActionByTag(7);
                                       after = node->numberOfRunningActions();
                                   })});
    action->setTag(7);
    node->runAction(delay(9));
    node->runAction(action);
    EXPECT_EQ(node->getActionByTag(7), action);
    pass(0);
    EXPECT_EQ(inside, 2u);
    EXPECT_EQ(after, 1u);
}

TEST_F(ActionsTest, the_stop_hook_tells_of_an_end_but_not_of_a_cancelling) {
    const auto hooked = Ref<IntervalAction>::adopt(new Hooked(1, log));
    run(node.node.get(), hooked.get(), 1);
    EXPECT_THAT(log.lines, ElementsAre("start", "stop"));

    log.lines.clear();
    // Two rounds of one eased second and one second of delay take the 4 seconds. The hooks have to
    // come through the ease, the sequence and the repeat, once for each round.
    run(node.node.get(), repeat(sequence({ease_in(hooked.get(), 2), delay(1)}), 2), 4);
    EXPECT_THAT(log.lines, ElementsAre("start", "stop", "start", "stop"));

    log.lines.clear();
    run(node.node.get(), parallel({hooked.get(), delay(5)}), 0.5f);
    node->stopAllActions();
    EXPECT_THAT(log.lines, ElementsAre("start"));
    // Cancelling skips the hook but still clears the target, so the action held here does not
    // point at a node it no longer runs on.
    EXPECT_EQ(hooked->getTarget(), nullptr);
}

// Sequences

TEST_F(ActionsTest, a_sequence_lasts_exactly_its_sum_however_long_the_frames) {
    for (const float frame : {0.3f, 0.7f, 2.f}) {
        node->setPosition(0, 0);
        // The parts add up to 0.5 + 1 + 0 + 1 = 2.5 seconds. The move without length still has to
        // deliver its 5 points upwards.
        node->runAction(
            sequence({delay(0.5f), move_by(1, {10, 0}), move_by(0, {0, 5}), move_by(1, {10, 0})}));
        pass(0);
        float time = 0;
        // The action must end in the first frame that reaches 2.5 seconds: with frames of 0.3 that
        // is at 2.7, with 0.7 at 2.8 and with 2 at 4. Time left over by one part has to go to the
        // next, or the end would slip.
        for (; node->numberOfRunningActions() > 0; time += frame) {
            const float way = std::clamp(time - 0.5f, 0.f, 2.f) * 10;
            EXPECT_NEAR(node->getPosition().x, way, 1e-4) << frame << " at " << time;
            pass(frame);
        }
        EXPECT_GE(time, 2.5f);
        EXPECT_LT(time - frame, 2.5f);
        EXPECT_EQ(node->getPosition(), (Point{20, 5}));
    }
}

TEST_F(ActionsTest, instant_steps_go_on_after_one_that_stops_everything_until_time_is_needed) {
    const auto stand = [&] {
        node->stopAllActions();
        node->runAction(repeat_forever(delay(1)));
    };
    // The call stops the sequence it is part of. Instant steps right behind it still run, even
    // inside a nested sequence, but the move ends the chain because it is an interval action,
    // although its length is 0.
    node->runAction(sequence({delay(0.5f), call(stand), sequence({log.step("hit done"), log.step("next")}),
        move_by(0, {10, 0}), log.step("never")}));
    pass(0);
    pass(0.6f);
    EXPECT_THAT(log.lines, ElementsAre("hit done", "next"));
    pass(1);
    EXPECT_EQ(node->getPosition().x, 0);
    EXPECT_EQ(log.lines.size(), 2u);
    // What is left is the endless delay that `stand` started.
    EXPECT_EQ(node->numberOfRunningActions(), 1u);
}

TEST_F(ActionsTest, an_action_that_starts_itself_anew_runs_from_the_beginning) {
    int rounds = 0;
    // The lambda refers to the variable and holds no reference of its own, so the action does not
    // keep itself alive. Starting it anew does not cut off the current round, whose "b" still
    // comes before the next "a".
    Ref<NodeAction> action = sequence({log.step("a"), delay(1), call([&] {
                                           if (++rounds < 3)
                                               node->runAction(action.get());
                                       }),
        log.step("b")});
    run(node.node.get(), action.get(), 5);
    EXPECT_THAT(log.lines, ElementsAre("a", "b", "a", "b", "a", "b"));
    EXPECT_EQ(node->numberOfRunningActions(), 0u);
}

TEST_F(ActionsTest, one_object_runs_alone_and_inside_others_even_at_once) {
    const Ref<IntervalAction> step = move_by(1, {10, 0});
    // The same object gives 10 points alone and 20 as both steps of a sequence, so it must start
    // afresh each time.
    run(node.node.get(), step.get(), 1);
    run(node.node.get(), sequence({step.get(), step.get()}), 2);
    EXPECT_EQ(node->getPosition().x, 30);

    Running<> other;
    node->runAction(step.get());
    other->runAction(sequence({step.get()}));
    // Five seconds are ample for both. Only the end is checked here, not where the nodes stand,
    // since the object is shared by two runs at once.
    for (int i = 0; i < 20; ++i)
        pass(0.25f);
    EXPECT_EQ(node->numberOfRunningActions() + other->numberOfRunningActions(), 0u);
}

TEST_F(ActionsTest, an_object_shared_by_several_nodes_forgets_the_one_that_dies) {
    const Ref<NodeAction> move = move_by(9, {9, 0});
    const Ref<NodeAction> shared = sequence({delay(0), move.get()});
    auto* dying = new Node;
    dying->resume();
    node->runAction(parallel({move.get()}));
    dying->runAction(parallel({shared.get()}));
    pass(0); // the move now runs on the dying node
    Running<> third;
    third->runAction(parallel({shared.get()}));
    // The last reference goes while the node's actions are still running. Both shared objects are
    // held by the test and live on, so they must not keep pointing at it.
    dying->release();
    pass(1);
    EXPECT_EQ(node->getPosition().x, 1); // the move has begun anew here
}

TEST_F(ActionsTest, a_copy_runs_on_its_own) {
    const Ref<IntervalAction> first =
        sequence({repeat(move_by(1, {10, 0}), 2), parallel({move_by(1, {0, 10})})});
    Running<> other;
    node->runAction(first.get());
    pass(0);
    pass(0.5f);
    // The copy is taken half a second into the original's run, yet it must start from the
    // beginning. It gets exactly the 3 seconds it needs: two for the repeat and one for the
    // parallel part.
    other->runAction(first->clone());
    pass(0);
    pass(3);
    EXPECT_EQ(node->getPosition(), (Point{20, 10}));
    EXPECT_EQ(other->getPosition(), (Point{20, 10}));
}

TEST_F(ActionsTest, rounds_carry_time_over_and_empty_ones_come_once_a_pass) {
    // A single pass of one second holds four rounds of 0.25, so time left over by a round must
    // flow into the next.
    run(node.node.get(), repeat_forever(sequence({delay(0.25f), log.step("tick")})), 1, 1);
    EXPECT_EQ(log.lines.size(), 4u);
    node->stopAllActions();

    log.lines.clear();
    // Rounds that take no time would never use up a pass, so an endless repeat does one of them
    // per pass. A counted repeat can do all its rounds at once, as it comes to an end by itself.
    node->runAction(repeat_forever(log.step("empty")));
    node->runAction(sequence({repeat(log.step("all"), 3), repeat(log.step("none"), 0)}));
    pass(1);
    EXPECT_THAT(log.lines, ElementsAre("empty", "all", "all", "all"));
    pass(0);
    EXPECT_EQ(log.lines.size(), 5u);
}

TEST_F(ActionsTest, parallel_actions_end_with_the_longest_and_hand_its_rest_on) {
    node->runAction(
        sequence({parallel({delay(1), sequence({delay(0.5f), log.step("half")}), log.step("now")}),
            move_by(1, {10, 0})}));
    pass(0);
    EXPECT_THAT(log.lines, ElementsAre("now"));
    pass(0.75f);
    EXPECT_THAT(log.lines, ElementsAre("now", "half"));
    // At 1.5 seconds the parallel part, which lasts 1 second, has 0.5 left to hand on, and the
    // move covers 5 of its 10 points with it.
    pass(0.75f);
    EXPECT_EQ(node->getPosition().x, 5);
}

// Moves

TEST_F(ActionsTest, moves_add_up_through_the_virtual_setter) {
    struct Counting : Node {
        using Node::setPosition;
        void setPosition(Point position) override {
            Node::setPosition(position);
            ++calls;
        }
        int calls = 0;
    };
    Running<Counting> moved;
    moved->runAction(move_by(1, {10, 0}));
    moved->runAction(move_to(1, {0, 10}));
    run(moved.node.get(), bezier_to(1, {0, 5}, {0, 5}, {5, 0}), 1);
    // Each move adds only its own change and leaves the others' alone: (10, 0) + (0, 10) + (5, 0).
    EXPECT_EQ(moved->getPosition(), (Point{15, 10}));
    // Three moves in five passes, the one of no time included.
    EXPECT_EQ(moved->calls, 3 * 5);
}

TEST_F(ActionsTest, a_spline_passes_its_points_in_equal_times) {
    node->setPosition(-50, 0);
    node->runAction(cardinal_spline_to(3, {{0, 0}, {10, 20}, {30, 0}, {40, 40}}));
    pass(0);
    // The spline begins at its first point, not at the place where the node stood.
    EXPECT_EQ(node->getPosition(), (Point{0, 0}));
    pass(0.5f);
    // Half-way in a segment of a Catmull-Rom spline, with the first point doubled.
    EXPECT_NEAR(node->getPosition().x, (-0 + 9 * 0 + 9 * 10 - 30) / 16.f, 1e-4);
    EXPECT_NEAR(node->getPosition().y, (-0 + 9 * 0 + 9 * 20 - 0) / 16.f, 1e-4);
    for (const Point point : {Point{10, 20}, Point{30, 0}, Point{40, 40}}) {
        // Three segments share 3 seconds. The first point is due after half a second only, because
        // the check above already stopped half-way through its segment.
        pass(point.x == 10 ? 0.5f : 1);
        EXPECT_NEAR(distance(node->getPosition(), point), 0, 1e-4);
    }
}

// Other changes

TEST_F(ActionsTest, changes_end_exactly_where_they_should) {
    // The last pass reaches 1.05 seconds, so no change meets its end on a frame. Each has to
    // finish on its exact target rather than on a sum of steps, even under an ease that
    // overshoots.
    Running<ColorNode> shown;
    shown->setColor({10, 20, 30});
    shown->setScaleX(0.3f);
    shown->setRotation(0.1f);
    shown->runAction(ease_back_out(scale_to(1, 0.7f, 1.1f)));
    shown->runAction(rotate_by(1, 90));
    shown->runAction(skew_to(1, 8, -8));
    shown->runAction(tint_to(1, {1, 2, 3}));
    shown->runAction(orbit_camera(1, 1, 0, -180, 180, 0, 0));
    shown->runAction(fade_to(1, 77));
    pass(0);
    EXPECT_NEAR(shown->getCameraEye().z, -1, 1e-6);
    pass(0.35f);
    pass(0.7f);
    EXPECT_EQ(shown->getScaleX(), 0.7f);
    EXPECT_EQ(shown->getScaleY(), 1.1f);
    EXPECT_EQ(shown->getRotation(), 90.1f);
    EXPECT_EQ(shown->getSkewY(), -8);
    EXPECT_EQ(shown->getColor(), (Color3{1, 2, 3}));
    EXPECT_EQ(shown->getCameraEye().z, 1);
    EXPECT_EQ(shown->getOpacity(), 77);
}

TEST_F(ActionsTest, fading_in_begins_at_nothing_at_once) {
    Running<ColorNode> shown;
    shown->setOpacity(100);
    shown->runAction(fade_in(1));
    // The node must not show at its old opacity until the first pass comes.
    EXPECT_EQ(shown->getOpacity(), 0);
    pass(0);
    pass(0.5f);
    // Half of 255 is 127.5, which is rounded up.
    EXPECT_EQ(shown->getOpacity(), 128);
    pass(0.5f);
    EXPECT_EQ(shown->getOpacity(), 255);

    run(node.node.get(), sequence({fade_in(1), log.step("a plain node waits as well")}), 1);
    EXPECT_EQ(log.lines.size(), 1u);
}

// Eases

TEST_F(ActionsTest, eases_follow_their_curves_and_arrive) {
    // `quarter` and `half` are the parts of the way covered after a quarter and a half of the
    // time. For "in" with rate 2 these are 0.25 squared and 0.5 squared; nested twice, the fourth
    // powers 0.00391 and 0.0625.
    struct Case {
        const char* name;
        std::function<IntervalAction*(IntervalAction*)> ease;
        float quarter, half;
    };
    const Case cases[] = {
        {"in", [](auto* a) { return ease_in(a, 2); }, 0.0625f, 0.25f},
        {"out", [](auto* a) { return ease_out(a, 2); }, 0.5f, 0.70711f},
        {"in out", [](auto* a) { return ease_in_out(a, 2); }, 0.125f, 0.5f},
        {"sine in", [](auto* a) { return ease_sine_in(a); }, 0.07612f, 0.29289f},
        {"sine out", [](auto* a) { return ease_sine_out(a); }, 0.38268f, 0.70711f},
        {"sine in out", [](auto* a) { return ease_sine_in_out(a); }, 0.14645f, 0.5f},
        {"exponential in", [](auto* a) { return ease_exponential_in(a); }, 0.00552f, 0.03125f},
        {"exponential out", [](auto* a) { return ease_exponential_out(a); }, 0.82322f, 0.96875f},
        {"back in", [](auto* a) { return ease_back_in(a); }, -0.06414f, -0.08770f},
        {"back out", [](auto* a) { return ease_back_out(a); }, 0.81741f, 1.08770f},
        {"back in out", [](auto* a) { return ease_back_in_out(a); }, -0.09968f, 0.5f},
        {"elastic out", [](auto* a) { return ease_elastic_out(a); }, 0.91161f, 1.01563f},
        {"nested", [](auto* a) { return ease_in(ease_in(a, 2), 2); }, 0.00391f, 0.0625f},
        {"overshooting into a power", [](auto* a) { return ease_back_in(ease_in(a, 0.6f)); }, -0.06414f,
            -0.08770f},
    };
    // The back ease goes below 0, where a power of 0.6 has no real value. The last case expects
    // the plain back values, so such progress must pass through the inner ease unchanged.
    for (const Case& c : cases) {
        SCOPED_TRACE(c.name);
        node->setPosition(0, 0);
        node->runAction(c.ease(move_by(4, {100, 0})));
        pass(0);
        pass(1);
        EXPECT_NEAR(node->getPosition().x, 100 * c.quarter, 2e-3);
        pass(1);
        EXPECT_NEAR(node->getPosition().x, 100 * c.half, 2e-3);
        pass(2);
        EXPECT_EQ(node->getPosition().x, 100);
    }
}

TEST_F(ActionsTest, an_ease_takes_everything_inside_along) {
    // After 1 of 2 seconds the ease has come a quarter of the way, which is half a second for the
    // parts inside. The move is at 2.5, the scaling half done, and the delay of one second not yet
    // over.
    run(node.node.get(),
        ease_in(parallel({move_by(2, {10, 0}), scale_to(1, 2), sequence({delay(1), log.step("late")}),
                    log.step("at once")}),
            2),
        1);
    EXPECT_EQ(node->getPosition().x, 2.5f);
    EXPECT_EQ(node->getScale(), 1.5f);
    EXPECT_THAT(log.lines, ElementsAre("at once"));
    pass(1);
    EXPECT_EQ(node->getPosition().x, 10);
    EXPECT_THAT(log.lines, ElementsAre("at once", "late"));
}

TEST_F(ActionsTest, an_ease_copes_with_parts_of_no_length_and_without_end) {
    Running<ColorNode> shown;
    // The back ease first leads to a time before the start. The move follows it to a negative
    // place, while the fade of no length must be complete and stay so.
    shown->runAction(ease_back_in(parallel({move_by(4, {10, 0}), fade_to(0, 50)})));
    // Without an end there is no fraction of the way to bend, so the ticks come once a second as
    // they would without the ease.
    shown->runAction(ease_in(repeat_forever(sequence({delay(1), log.step("tick")})), 2));
    pass(0);
    pass(1);
    EXPECT_EQ(shown->getOpacity(), 50);
    EXPECT_LT(shown->getPosition().x, 0);
    pass(1);
    EXPECT_THAT(log.lines, ElementsAre("tick", "tick"));
}
