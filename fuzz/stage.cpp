/*
 * Treats the input as a program of small operations on eight node slots and runs it until its
 * bytes or its budget are spent. Each turn of the main loop performs one operation, advances the
 * clock, steps the director and then walks the trees that start in a slot. The node classes lead
 * from their hooks back into the same interpreter through a global pointer, so operations also
 * happen in the middle of engine calls. That pointer is set only once the stage is built, and
 * cleared before it is taken down.
 */
#include "Input.h"

#include "Engine/Actions/Actions.h"
#include "Engine/Base/Clock.h"
#include "Engine/Base/MainQueue.h"
#include "Engine/Controls/Control.h"
#include "Engine/Controls/EditBox.h"
#include "Engine/Controls/ScrollView.h"
#include "Engine/Director/Director.h"
#include "Engine/Director/Scheduler.h"
#include "Engine/Drawing/ClipNode.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Input/Accelerometer.h"
#include "Engine/Input/TextInput.h"
#include "Engine/Input/TouchDispatcher.h"
#include "Engine/Nodes/SceneNode.h"
#include "Engine/Rendering/Renderer.h"

#include <cstdlib>

using namespace qelvo::engine;

// A whole stage on which every hook, action, timer and handler may add, move, free and stop whatever it can
// reach, change the scene and press with several fingers. Whatever they do, nodes run exactly while they hang
// under the running scene, every child knows its parent, and in the end nothing is left.
namespace {

constexpr int slotCount = 8;
constexpr int mostDepth = 4; // of things that cause each other
// Restless nodes constructed and not yet destroyed. It outlasts a single input, so each run has to
// bring it back to zero.
int living = 0;

struct Play {
    Input input;
    Ref<Node> slots[slotCount]; // the last two are scenes
    int depth = 0;
    // Spent by one for each act that gets past the tests of depth and input, so one input performs
    // at most 2000 operations.
    int budget = 2000;

    uint8_t next() { return input.next(); }
    Node* any() { return slots[next() % slotCount].get(); }
    void act();
    void actOn(Node& node, uint8_t what);
    Ref<Node> make();
};

Play* play = nullptr;

void act() {
    if (play)
        play->act();
}

// Lets the base handle a hook and then performs the next operation, so the tree may change before
// the engine's call has returned.
template<class Base> class Restless : public Base {
public:
    Restless() { ++living; }
    // act runs before the destructor of the base, while that part of the node is still whole.
    ~Restless() override {
        --living;
        act();
    }
    void onEnter() override {
        Base::onEnter();
        act();
    }
    void onExit() override {
        Base::onExit();
        act();
    }
    void cleanup() override {
        Base::cleanup();
        act();
    }
    void update(float dt) override {
        Base::update(dt);
        act();
    }
    void draw() override {
        Base::draw();
        act();
    }
};

template<class Base> class RestlessLayer : public Restless<Base> {
public:
    bool onTouchBegan(Touch& touch) override {
        const bool claimed = Base::onTouchBegan(touch);
        act();
        // A byte is read only if the base declined the touch; an odd one claims it all the same.
        return claimed || play->next() % 2;
    }
    void onTouchMoved(Touch& touch) override {
        Base::onTouchMoved(touch);
        act();
    }
    void onTouchEnded(Touch& touch) override {
        Base::onTouchEnded(touch);
        act();
    }
    void onTouchCancelled(Touch& touch) override {
        Base::onTouchCancelled(touch);
        act();
    }
    void didAccelerate(const Acceleration&) override { act(); }
};

class RestlessView : public RestlessLayer<ScrollView> {
public:
    void scrollViewDidScroll() override { act(); }
};

Ref<Node> Play::make() {
    switch (next() % 8) {
    case 0:
        return create<Restless<ColorNode>>();
    case 1:
        return create<RestlessLayer<Layer>>();
    case 2:
        return create<RestlessLayer<Control>>();
    case 3:
        return create<RestlessView>();
    case 4:
        return create<Restless<ClipNode>>();
    case 5:
        return create<Restless<LabelTTF>>();
    case 6:
        return create<RestlessLayer<EditBox>>();
    default:
        return create<Restless<Node>>();
    }
}

// The walk starts at node itself, so a node counts as hanging under itself. A null root gives
// false.
bool hangs_under(const Node* node, const Node* root) {
    while (node && node != root)
        node = node->getParent();
    return node != nullptr;
}

void Play::act() {
    // Hooks fired by an operation come back here with depth raised. Four acts can be nested; a
    // fifth returns at once.
    if (depth == mostDepth || input.empty() || --budget < 0)
        return;
    ++depth;
    Director& director = Director::instance();
    const uint8_t what = next();
    // Read for every operation, needed or not. x runs from 0 to 1020 in steps of four.
    const Point place{static_cast<float>(next() * 4), 100};
    switch (what % 32) {
    case 0: {
        // Slots 6 and 7 are left out, so they hold scenes throughout the run and the cast in the
        // next case stays valid.
        Ref<Node>& slot = slots[next() % (slotCount - 2)];
        // The old node lives in before until the block ends, so when its destructor calls act, the
        // slot already holds the new one.
        const Ref<Node> fresh = make(), before = std::exchange(slot, fresh);
        break;
    }
    case 1:
        director.replaceScene(static_cast<SceneNode*>(slots[slotCount - 1 - next() % 2].get()));
        break;
    case 2:
        director.touches().began(next() % 2, place);
        break;
    case 3:
        director.touches().moved(next() % 2, place);
        break;
    case 4:
        director.touches().ended(next() % 2, place);
        break;
    case 5:
        director.touches().cancelAll();
        break;
    case 6:
        MainQueue::instance().post(::act);
        break;
    case 7:
        director.scheduler().setTimeScale(static_cast<float>(next() % 3));
        break;
    case 8:
        director.accelerometer().read({});
        director.textInput().type("a");
        director.textInput().enter();
        break;
    default:
        // The reference keeps the node alive through its own operation, even if a nested act
        // replaces it in its slot or removes it from its parent.
        if (const Ref<Node> node = any())
            actOn(*node, what % 32);
    }
    --depth;
}

void Play::actOn(Node& node, uint8_t what) {
    // For a node of another class these are null, and cases 25 to 31 then do nothing and read no
    // further bytes.
    auto* layer = dynamic_cast<Layer*>(&node);
    auto* control = dynamic_cast<Control*>(&node);
    auto* view = dynamic_cast<ScrollView*>(&node);
    switch (what) {
    case 9:
    case 10:
    case 11:
        // A scene never becomes a child, and hangs_under prevents cycles: nothing is added if
        // child is the node itself or one of its ancestors.
        if (Node* child = any(); child && !dynamic_cast<SceneNode*>(child) && !hangs_under(&node, child))
            node.addChild(child, next() % 3 - 1);
        break;
    case 12:
        return node.removeFromParent(next() % 2);
    case 13:
        return node.removeAllChildren(next() % 2);
    case 14:
        return node.setZOrder(next() % 3 - 1);
    case 15:
        return node.cleanup();
    case 16:
        node.runAction(sequence({move_by(0.1f, {1, 1}), call(::act), delay(0), call(::act)}));
        break;
    case 17:
        node.runAction(repeat_forever(sequence({fade_to(0.02f, next()), remove_self(next() % 2)})));
        break;
    case 18:
        return node.stopAllActions();
    case 19:
        return node.scheduleUpdate();
    case 20:
        // The name is the same each time, so a second call on one node may meet its own earlier
        // timer.
        return node.schedule(
            "timer", 0.03f, [](float) { ::act(); }, next() % 3);
    case 21:
        return node.unscheduleAll();
    case 22:
        return next() % 2 ? node.pause() : node.resume();
    case 23:
        // Any remainder but zero counts as true, so one byte value in four hides the node.
        return node.setVisible(next() % 4);
    case 24:
        if (auto* colored = color_node(&node)) {
            colored->setCascadeOpacityEnabled(next() % 2);
            colored->setOpacity(next());
        }
        break;
    case 25:
        if (layer) {
            layer->setTouchMode(static_cast<Layer::TouchMode>(next() % 2));
            layer->setTouchEnabled(next() % 4);
        }
        break;
    case 26:
        if (layer)
            layer->setTouchPriority(next() % 3);
        break;
    case 27:
        if (layer)
            layer->setAccelerometerEnabled(next() % 2);
        break;
    case 28:
        if (control)
            control->addTarget(control, next(), [](Control*, unsigned) { ::act(); });
        break;
    case 29:
        if (control)
            next() % 2 ? control->sendEvent(Control::touchUpInside) : control->removeTarget(control, next());
        break;
    case 30:
        if (view)
            view->setContentOffset({0, static_cast<float>(next())}, next() % 2);
        break;
    case 31:
        if (view)
            view->setContainer(next() % 2 ? make().get() : nullptr);
        break;
    }
}

// Each node must name the parent it was reached through, and must be running exactly if its root
// is the running scene.
void check(const Node& node, const Node* parent, bool onStage) {
    if (node.getParent() != parent || node.isRunning() != onStage)
        std::abort();
    for (const Node* child : node.getChildren())
        check(*child, &node, onStage);
}

} // namespace

extern "C" int LLVMFuzzerInitialize(int*, char***) {
    // The main loop advances the clock by hand, a sixtieth of a second each turn, so that a replay
    // need not depend on real time.
    Clock::instance().setSpeed(0);
    Director::instance().renderer().setGLEnabled(false);
    return 0;
}

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    Director& director = Director::instance();
    Play whole{.input = {data, size}, .slots = {}};
    for (int i = 0; i < slotCount; ++i)
        whole.slots[i] = i < slotCount - 2 ? whole.make() : create<Restless<SceneNode>>();
    director.replaceScene(static_cast<SceneNode*>(whole.slots[slotCount - 1].get()));
    // Set only now, so the hooks of the nodes built above found it null and did nothing.
    play = &whole;
    while (!whole.input.empty() && whole.budget > 0) {
        whole.act();
        Clock::instance().advance(1 / 60.);
        director.step(1 / 60.f);
        for (const auto& node : whole.slots)
            if (node && !node->getParent())
                check(*node, nullptr, node == director.getRunningScene());
    }
    // Cleared first, so that nodes destroyed below can't start operations that create new ones.
    play = nullptr;
    for (auto& node : whole.slots)
        node = nullptr;
    director.shutDown();
    // Calls posted by case 6 may still be waiting. With play null they do nothing, and they must
    // not reach the next input.
    MainQueue::instance().run();
    if (living != 0)
        std::abort();
    return 0;
}
