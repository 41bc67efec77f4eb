/*
 * Drives the director frame by frame and checks the order of its work, the change of scenes, the
 * time it hands on and the fitting of the design to a surface. Scenes and nodes write what happens
 * to them into a trace that belongs to the test. replaceScene() just notes a wish, which the next
 * frame fulfils before its other work. As the director is shared, tests put back the fixture's
 * scene or shut it down while their trace still exists.
 */
#include "Engine/Director/Director.h"

#include "Engine/Actions/Actions.h"
#include "Engine/Base/Clock.h"
#include "Engine/Base/MainQueue.h"
#include "Engine/Director/Scheduler.h"
#include "Engine/Input/TouchDispatcher.h"
#include "Engine/Nodes/SceneNode.h"
#include "Support/Stage/StageTest.h"

#include <string>
#include <vector>

using namespace qelvo::engine;

namespace {

using DirectorTest = StageTest;
using Trace = std::vector<std::string>;

/// Writes down what happens to it.
struct TracedScene : SceneNode {
    // Calls init() itself, because the tests make these scenes with `new` and hold the first
    // reference.
    TracedScene(Trace& trace, std::string name) : trace(trace), name(std::move(name)) { init(); }
    ~TracedScene() override { trace.push_back(name + " gone"); }

    void note(const std::string& what) { trace.push_back(name + " " + what); }
    void onEnter() override {
        SceneNode::onEnter();
        // Tells whether the director already names this scene as the running one at the time of
        // the call.
        note(Director::instance().getRunningScene() == this ? "enters running" : "enters");
    }
    void onExit() override {
        note(Director::instance().getRunningScene() == this ? "leaves running" : "leaves");
        SceneNode::onExit();
    }
    void update(float) override { note("update"); }
    void draw() override { note("draw"); }

    Trace& trace;
    std::string name;
};

struct TimerNode : Node {
    explicit TimerNode(Trace& trace) : trace(trace) {}
    // Stands for the notification node, which is visited after the scene has been drawn.
    void visit() override { trace.push_back("timers"); }
    Trace& trace;
};

} // namespace

TEST_F(DirectorTest, a_frame_runs_in_its_order) {
    Trace trace;
    auto& director = Director::instance();
    const auto timers = Ref<TimerNode>::adopt(new TimerNode(trace));
    director.setNotificationNode(timers.get());

    auto* next = new TracedScene(trace, "next");
    next->scheduleUpdate();
    next->runAction(call([next] { next->note("action"); }));
    director.replaceScene(next);
    // From here on the director's reference alone keeps the scene.
    next->release();
    // Posted functions run after the scene change and before actions and updates.
    MainQueue::instance().post([&] { trace.push_back("touch"); });
    MainQueue::instance().post([&] {
        trace.push_back("reply");
        (new TracedScene(trace, "pooled"))->autorelease();
    });

    step();
    // The pool is emptied last, so what is autoreleased within a frame lives to its end.
    EXPECT_EQ(trace, (Trace{"next enters running", "touch", "reply", "next action", "next update",
                         "next draw", "timers", "pooled gone"}));
    // `next` and `timers` write to the local trace, so the director must let go of them before it
    // is gone.
    director.shutDown();
}

TEST_F(DirectorTest, a_scene_replaced_inside_an_action_runs_on_until_a_later_frame) {
    Trace trace;
    const auto first = Ref<TracedScene>::adopt(new TracedScene(trace, "first"));
    const auto second = Ref<TracedScene>::adopt(new TracedScene(trace, "second"));
    show(first.get());
    trace.clear();

    first->runAction(move_by(1, {60, 0}));
    // Runs in the frame of step(0). The old scene is still drawn in that frame, and the change
    // comes at the start of the next.
    first->runAction(call([&] { Director::instance().replaceScene(second.get()); }));
    step(0);
    step(0.5f);
    EXPECT_EQ(trace, (Trace{"first draw", "first leaves running", "second enters running", "second draw"}));
    // The half second went by after the scene had left, so its move has not begun to count it.
    EXPECT_FLOAT_EQ(first->getPosition().x, 0);

    // Its action has waited and goes on.
    show(first.get());
    step(0.25f);
    // A quarter of the second's 60 points: the move goes on from where it waited.
    EXPECT_FLOAT_EQ(first->getPosition().x, 15);
    show(scene);
}

TEST_F(DirectorTest, only_the_last_wished_scene_is_shown_and_lives_without_another_owner) {
    Trace trace;
    auto* dropped = new TracedScene(trace, "dropped");
    auto* shown = new TracedScene(trace, "shown");
    Director::instance().replaceScene(dropped);
    // Replaces the earlier wish. Nothing else then holds `dropped`, so it goes at its release()
    // below without having entered.
    Director::instance().replaceScene(shown);
    dropped->release();
    shown->release();
    step();
    step();
    EXPECT_EQ(trace, (Trace{"dropped gone", "shown enters running", "shown draw", "shown draw"}));
    // The director was the last owner, so the change frees the scene.
    show(scene);
    EXPECT_EQ(trace.back(), "shown gone");
}

TEST_F(DirectorTest, frames_count_no_time_at_a_start_and_none_that_a_scene_change_took) {
    struct Slow : SceneNode {
        void onEnter() override {
            SceneNode::onEnter();
            // Entering takes 5 seconds and freeing the scene before takes 7, and neither may show
            // up in a frame's time.
            Clock::instance().advance(5);
        }
        void update(float dt) override { times.push_back(dt); }
        std::vector<float> times;
    };
    struct SlowToDie : SceneNode {
        ~SlowToDie() override { Clock::instance().advance(7); }
    };
    const auto slow = Ref<Slow>::adopt(new Slow);
    slow->scheduleUpdate();
    // The temporary Ref leaves the director as the sole owner, so this scene dies in the change to
    // `slow`.
    show(Ref<SceneNode>::adopt(new SlowToDie).get());
    auto& director = Director::instance();
    director.startAnimation();
    const auto frame = [&](double passed) {
        Clock::instance().advance(passed);
        director.frame();
    };

    frame(3);
    director.replaceScene(slow.get());
    frame(0.5);
    frame(0.25);
    director.stopAnimation();
    frame(60);
    director.startAnimation();
    frame(60);
    frame(0.125);
    // The change to `slow` still counts its 0.5 but not the 12 seconds it took. The frame while
    // stopped makes no update at all, and the first one after the new start counts 0 instead of
    // 60.
    EXPECT_EQ(slow->times, (std::vector<float>{0.5f, 0.25f, 0, 0.125f}));
}

TEST_F(DirectorTest, a_time_scale_of_0_stops_time_but_not_the_calls_nor_what_comes_from_outside) {
    struct Counting : Node {
        void update(float dt) override { ++calls, time += dt; }
        int calls = 0;
        float time = 0;
    };
    auto* node = create<Counting>();
    node->scheduleUpdate();
    scene->addChild(node);
    int replies = 0;

    Director::instance().scheduler().setTimeScale(0);
    MainQueue::instance().post([&] { ++replies; });
    step();
    // The update still comes, with a time of 0, and posted functions are not held up.
    EXPECT_EQ(node->calls, 1);
    EXPECT_EQ(node->time, 0);
    EXPECT_EQ(replies, 1);

    Director::instance().scheduler().setTimeScale(3);
    step(0.5f);
    // Half a second times 3.
    EXPECT_FLOAT_EQ(node->time, 1.5f);
}

TEST_F(DirectorTest, design_points_fit_any_surface) {
    struct Case {
        Size surface;
        Director::Fit fit;
        Rect visible;
        Point middleOfLeftEdge; // of the surface, in design points
    };
    const Size design{1136, 640};
    // At 2272 × 1480 the scale is 2, the smaller of 2 and 2.3125, and bars remain above and below.
    // At 1336 × 640 it is 1 with 100 points to spare on either side, so the surface starts at
    // -100. noBorder takes the larger scale and cuts off 100 points on either side of 1136, while
    // exact scales width and height apart, here by 0.5 and 1.
    const Case cases[] = {
        {{1136, 640}, Director::Fit::showAll, {0, 0, 1136, 640}, {0, 320}},
        {{2272, 1480}, Director::Fit::showAll, {0, 0, 1136, 640}, {0, 320}},
        {{1336, 640}, Director::Fit::showAll, {0, 0, 1136, 640}, {-100, 320}},
        {{936, 640}, Director::Fit::noBorder, {100, 0, 936, 640}, {100, 320}},
        {{568, 640}, Director::Fit::exact, {0, 0, 1136, 640}, {0, 320}},
    };
    auto& director = Director::instance();
    for (const auto& c : cases) {
        director.setFrameSize(c.surface);
        director.setDesignResolution(design, c.fit);
        // The window size stays that of the design, even where part of it is cut off.
        EXPECT_EQ(director.getWinSize(), design);
        EXPECT_EQ(director.getVisibleOrigin(), c.visible.origin()) << c.surface.width;
        EXPECT_EQ(director.getVisibleSize(), c.visible.size()) << c.surface.width;
        EXPECT_EQ(director.convertToDesign({0, c.surface.height / 2}), c.middleOfLeftEdge) << c.surface.width;
        // The way back must lead to the point on the surface it came from.
        const Rect point = director.convertToSurface({c.middleOfLeftEdge.x, c.middleOfLeftEdge.y, 0, 0});
        EXPECT_EQ(point.origin(), (Point{0, c.surface.height / 2})) << c.surface.width;
    }
}
