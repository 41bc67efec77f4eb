/*
 * Feeds the host entry points by hand and checks what reaches the application delegate, layers,
 * text receivers and key delegates. Input calls are followed by step(), which runs a frame,
 * because touches are handed out there and not at the call. The receivers append words to a log,
 * so one string comparison covers both what was told and in which order. Director and
 * NotificationCenter are shared instances, so observers, key delegates and text receivers are
 * taken off again before the test that added them ends.
 */
#include "Engine/Host/Host.h"

#include "Engine/Base/NotificationCenter.h"
#include "Engine/Director/Director.h"
#include "Engine/Host/ApplicationDelegate.h"
#include "Engine/Input/Keypad.h"
#include "Engine/Input/TextInput.h"
#include "Engine/Input/Touch.h"
#include "Engine/Nodes/Layer.h"
#include "Engine/Nodes/SceneNode.h"
#include "Engine/Rendering/Renderer.h"
#include "Support/Stage/StageTest.h"

#include <memory>
#include <string>

using namespace qelvo::engine;

namespace {

struct HostTest : StageTest {
    // The renderer's context state is static and outlives a test, so it is told after each one
    // that the context is gone.
    ~HostTest() override { Renderer::contextLost(); }

    struct Game : ApplicationDelegate {
        explicit Game(std::string& log) : log(log) {}
        bool applicationDidFinishLaunching() override {
            log += "launched ";
            return true;
        }
        void applicationDidEnterBackground() override {
            log += "background ";
            Director::instance().stopAnimation();
        }
        void applicationWillEnterForeground() override {
            log += "foreground ";
            Director::instance().startAnimation();
        }
        // Refers to the fixture's log, so the words of the game and of a test's observers land in
        // one string, in order.
        std::string& log;
    };

    std::string log;
    std::unique_ptr<Game> game;
};

} // namespace

TEST_F(HostTest, a_second_surface_restores_the_pictures_instead_of_starting_again) {
    auto& notifications = NotificationCenter::instance();
    notifications.observe(this, "event_come_to_foreground", [&](auto) { log += "restored "; });
    const auto launch = [&] { game = std::make_unique<Game>(log); };
    EXPECT_TRUE(host::surface_created(800, 480, launch));
    EXPECT_EQ(Director::instance().getFrameSize(), (Size{800, 480}));
    const unsigned context = Renderer::contextNumber();
    EXPECT_TRUE(host::surface_created(800, 480, launch));
    // A new number means that the second surface brought a new context. The launcher is not run
    // again, so the log shows one launch followed by the notification.
    EXPECT_NE(Renderer::contextNumber(), context);
    EXPECT_EQ(log, "launched restored ");
    notifications.remove(this, "event_come_to_foreground");
}

TEST_F(HostTest, touches_come_in_design_points_with_the_next_frame_and_end_with_the_application) {
    struct Pad : Layer {
        bool onTouchBegan(Touch& touch) override { return tell("began", touch); }
        void onTouchMoved(Touch& touch) override { tell("moved", touch); }
        void onTouchCancelled(Touch& touch) override { tell("cancelled", touch); }
        bool tell(const char* what, Touch& touch) {
            const auto [x, y] = touch.getLocation();
            log += std::string(what) + " " + std::to_string(int(x)) + "," + std::to_string(int(y)) + " ";
            return true;
        }
        std::string log;
    };
    auto* pad = create<Pad>();
    pad->setTouchMode(Layer::TouchMode::oneByOne);
    pad->setTouchEnabled(true);
    scene->addChild(pad);
    game = std::make_unique<Game>(log);
    // The frame is twice the design size, and its y runs downwards: (200, 1280) becomes x 200 / 2
    // = 100 and y (1280 - 1280) / 2 = 0, while (220, 0) becomes 110 and 1280 / 2 = 640.
    Director::instance().setFrameSize({2272, 1280});

    host::touch_began(3, 200, 1280);
    host::touch_moved(3, 220, 0);
    EXPECT_EQ(pad->log, "");
    step();
    EXPECT_EQ(pad->log, "began 100,0 moved 110,640 ");

    pad->log.clear();
    host::touch_began(4, 0, 1280);
    host::pause();
    host::resume();
    step();
    // Finger 3 was not lifted above, so pausing cancels it at its last place, 110,640, together
    // with finger 4. The began of finger 4 was still waiting when the pause came and is delivered
    // before both.
    EXPECT_EQ(pad->log, "began 0,0 cancelled 110,640 cancelled 0,0 ");
    EXPECT_EQ(log, "background foreground ");
}

TEST_F(HostTest, keys_and_typed_text_find_their_takers) {
    struct Box : TextReceiver {
        void insertText(std::string_view text) override { log += text; }
        void deleteBackward() override { log += "<"; }
        void returnPressed() override { log += "|"; }
        std::string log;
    };
    struct Keys : KeypadDelegate {
        explicit Keys(std::string& log) : log(log) {}
        void keyBackClicked() override { log += "back"; }
        std::string& log;
    };
    Box box;
    Director::instance().textInput().focus(&box);
    host::text_typed("宠物\n\nx");
    host::backspace_pressed();
    const auto keys = Ref<Keys>::adopt(new Keys(box.log));
    Director::instance().keypad().add(keys.get());
    host::back_pressed();
    step();
    // Each line break becomes a returnPressed, so two of them give two bars before the x; the <
    // comes from the backspace.
    EXPECT_EQ(box.log, "宠物||x<back");

    Director::instance().keypad().remove(keys.get());
    Director::instance().textInput().unfocus(&box);
    host::back_pressed();
    host::text_typed("lost");
    step();
    EXPECT_EQ(box.log, "宠物||x<back");
}

TEST_F(HostTest, accelerations_reach_layers_that_ask_while_on_stage_and_may_go_meanwhile) {
    struct Shaken : Layer {
        explicit Shaken(double& total) : total(total) {}
        void didAccelerate(const Acceleration& a) override {
            total += a.x;
            removeFromParent();
        }
        double& total;
    };
    double total = 0;
    for (int i = 0; i < 2; ++i) {
        auto* layer = new Shaken(total);
        layer->setAccelerometerEnabled(true);
        scene->addChild(layer);
        // Gives up the reference from new and leaves the scene as the owner, so the removal in
        // didAccelerate can destroy the layer during its own callback.
        layer->release();
    }
    for (int i = 0; i < 2; ++i) {
        host::accelerated({2, 0, 0});
        step();
    }
    // Both layers hear the first acceleration, 2 + 2 = 4. They have left the stage before the
    // second one, which adds nothing.
    EXPECT_EQ(total, 4);
}
