/*
 * Sends touches through the Director's dispatcher to layers that write each call into a shared
 * log, so that order and addressee can be read from one string. TouchTest::touch() sends a whole
 * press, move and lift and returns what was noted, while one test calls the dispatcher directly to
 * tell fingers apart. A Pad can also run a prepared action from within a callback, with which the
 * tests change the set of handlers in the middle of a touch.
 */
#include "Engine/Input/TouchDispatcher.h"

#include "Engine/Director/Director.h"
#include "Engine/Nodes/Layer.h"
#include "Engine/Nodes/SceneNode.h"
#include "Support/Stage/StageTest.h"

#include <functional>
#include <string>

using namespace qelvo::engine;

namespace {

/// A layer that claims every touch and writes down what it is told: its name, then b, m, e or c.
struct Pad : Layer {
    using Layer::init;
    bool init(char name, std::string& log) {
        this->name = name;
        this->log = &log;
        setTouchMode(TouchMode::oneByOne);
        setTouchEnabled(true);
        return Layer::init();
    }
    void registerWithTouchDispatcher() override {
        // The flag is read here, at registration, so a later change of swallows needs
        // refreshTouch() to take effect.
        Director::instance().touches().add(this, getTouchPriority(), swallows);
    }
    void tell(char what) {
        *log += {name, what, ' '};
        // Empties act before running it, so it runs once. The temporary also keeps the captured
        // values alive if the action removes this pad.
        if (what == on && act)
            std::exchange(act, nullptr)();
    }
    bool onTouchBegan(Touch&) override {
        tell('b');
        return claims;
    }
    void onTouchMoved(Touch&) override { tell('m'); }
    void onTouchEnded(Touch&) override { tell('e'); }
    void onTouchCancelled(Touch&) override { tell('c'); }

    bool swallows = true, claims = true;
    char on = 0; // what makes it act, once
    std::function<void()> act;

private:
    char name = 0;
    std::string* log = nullptr;
};

struct TouchTest : StageTest {
    Pad* pad(char name, Node* parent = nullptr) {
        Pad* pad = create<Pad>(name, log);
        (parent ? parent : scene)->addChild(pad);
        return pad;
    }
    /// What the pads are told by a whole touch.
    std::string touch() {
        log.clear();
        press({5, 5});
        drag({6, 5});
        lift({6, 5});
        return log;
    }
    std::string log;
};

} // namespace

TEST_F(TouchTest, smaller_priorities_are_asked_first_and_among_equals_the_one_drawn_last) {
    Pad* window = pad('w');
    Pad* button = pad('x', window);
    Pad* under = pad('u', window);
    under->setZOrder(-1);
    for (Pad* p : {window, button, under})
        p->claims = false;
    // A child is drawn over its parent unless its z order is negative: x lies above w, and u below
    // it. As nobody claims the touch, each one is asked and no move or end follows.
    EXPECT_EQ(touch(), "xb wb ub ");

    window->refreshTouch();
    EXPECT_EQ(touch(), "xb wb ub ");
    under->setTouchPriority(-1);
    window->setTouchPriority(1);
    // Priority counts before drawing order: u has -1, x keeps its value in between, and w has 1.
    EXPECT_EQ(touch(), "ub xb wb ");
}

TEST_F(TouchTest, a_claimer_that_swallows_ends_the_round) {
    Pad* list = pad('l');
    Pad* button = pad('b', list);
    // The button swallows the touch, so its parent l is not even asked.
    EXPECT_EQ(touch(), "bb bm be ");

    button->swallows = false;
    button->refreshTouch();
    EXPECT_EQ(touch(), "bb lb bm lm be le ");

    // A new priority keeps the flag.
    button->setTouchPriority(-5);
    EXPECT_EQ(touch(), "bb lb bm lm be le ");
}

TEST_F(TouchTest, handlers_go_during_a_touch) {
    struct Case {
        const char* name;
        char on; // what makes 'b' remove itself and 'a'; 'a' lies under it
        std::string told;
    };
    // The action removes b first and then a, from inside a callback of b. Claimers that leave are
    // cancelled, so the moved case ends with bc and ac. In the began case a had not been asked yet
    // and is told nothing; in the ended case b already had its be, so a alone is cancelled.
    const Case cases[] = {
        {"began: the next one is not asked", 'b', "bb bc "},
        {"moved: both are told, and nothing more", 'm', "bb ab bm bc ac "},
        {"ended: its own end has come", 'e', "bb ab bm am be ac "},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.name);
        Pad *a = pad('a'), *b = pad('b');
        b->swallows = false;
        b->refreshTouch();
        b->on = c.on;
        b->act = [a, b] {
            b->removeFromParent();
            a->removeFromParent();
        };
        step(); // now the scene alone keeps them
        EXPECT_EQ(touch(), c.told);
        EXPECT_EQ(touch(), "");
    }
}

TEST_F(TouchTest, a_handler_that_comes_during_a_touch_starts_with_the_next) {
    Pad* first = pad('f');
    first->on = 'b';
    first->swallows = false;
    first->refreshTouch();
    // The new pad lies on top of f, yet the running touch passes it by. The next touch asks it
    // first, and as it declines, f still gets its turn.
    first->act = [&] { pad('n')->claims = false; };
    EXPECT_EQ(touch(), "fb fm fe ");
    EXPECT_EQ(touch(), "nb fb fm fe ");
}

TEST_F(TouchTest, fingers_are_told_apart_and_all_end_when_the_application_leaves) {
    pad('p');
    auto& touches = Director::instance().touches();
    touches.began(1, {});
    touches.began(2, {});
    touches.ended(1, {});
    // Finger 1 has already ended, so this move reaches nobody; the same holds for finger 2 after
    // cancelAll().
    touches.moved(1, {});
    touches.cancelAll();
    touches.moved(2, {});
    EXPECT_EQ(log, "pb pb pe pc ");
}

TEST_F(TouchTest, a_layer_takes_touches_while_it_is_on_stage_and_switched_on) {
    // The Ref keeps the layer alive once the scene has let go of it.
    const Ref<Pad> layer(pad('p'));
    layer->setTouchEnabled(false);
    EXPECT_EQ(touch(), "");
    layer->setTouchEnabled(true);
    EXPECT_EQ(touch(), "pb pm pe ");
    layer->removeFromParent();
    EXPECT_EQ(touch(), "");
}

TEST_F(TouchTest, a_priority_registered_by_hand_stays_when_the_layer_enters) {
    struct Mask : Layer {
        bool onTouchBegan(Touch&) override { return true; }
    };
    Pad* button = pad('b');
    button->setTouchPriority(-30000);
    auto* mask = create<Mask>();
    mask->setTouchEnabled(true);
    // Registered before the layer enters the scene. If entering replaced this entry with the
    // layer's own priority, the button at -30000 could be asked first and the log would not stay
    // empty.
    Director::instance().touches().add(mask, std::numeric_limits<int>::min(), true);
    scene->addChild(mask);
    EXPECT_EQ(touch(), "");
    mask->removeFromParent();
    EXPECT_EQ(touch(), "bb bm be ");
}

TEST_F(TouchTest, a_layer_that_returns_when_its_touch_is_cancelled_takes_touches_again) {
    const Ref<Pad> layer(pad('p'));
    layer->on = 'c';
    // Removing the layer cancels its held touch, and this action puts it back while the removal is
    // still under way. It must end up running and registered.
    layer->act = [&] { scene->addChild(layer.get()); };
    press({5, 5});
    layer->removeFromParent();
    EXPECT_TRUE(layer->isRunning());
    EXPECT_EQ(touch(), "pb pm pe ");
}
