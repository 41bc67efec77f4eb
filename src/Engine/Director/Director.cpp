/*
 * Runs the game frame by frame and converts between the surface and the design area. `frame`
 * measures the time since the last frame and hands it to `step`, which changes the scene, runs the
 * main queue, lets the scheduler pass time and then draws. A scene given to `replaceScene` waits
 * in `next` until a step begins. Sizes and conversions are worked out anew from frame size, design
 * size and fit at each call, so a change of one of them counts at once.
 */
#include "Engine/Director/Director.h"

#include "Engine/Actions/ActionManager.h"
#include "Engine/Base/Clock.h"
#include "Engine/Base/MainQueue.h"
#include "Engine/Director/Scheduler.h"
#include "Engine/Input/Accelerometer.h"
#include "Engine/Input/Keypad.h"
#include "Engine/Input/TextInput.h"
#include "Engine/Input/TouchDispatcher.h"
#include "Engine/Nodes/SceneNode.h"
#include "Engine/Rendering/Renderer.h"

#include <algorithm>

namespace qelvo::engine {

// `scheduler` is built with a reference to `actions`, so `actions` has to stay declared before it.
struct Director::Impl {
    ActionManager actions;
    Scheduler scheduler{actions};
    TouchDispatcher touches;
    KeypadDispatcher keypad;
    Accelerometer accelerometer;
    TextInput textInput;
    Renderer renderer;

    Ref<SceneNode> running, next;
    Ref<Node> notification;

    Size frame{1136, 640};
    Size design; // empty: as the frame
    Fit fit = Fit::showAll;

    double interval = 1.0 / 60;
    bool stopped = false;
    bool ending = false;
    bool fresh = true; // no frame since the start
    int64_t lastFrame = 0;
    unsigned frames = 0;

    Size winSize() const { return design.width > 0 ? design : frame; }

    /// Pixels for each design point.
    Point scale() const {
        const Size win = winSize();
        const float x = frame.width / win.width, y = frame.height / win.height;
        if (fit == Fit::exact)
            return {x, y};
        // With a frame of 1136 × 640 and a design of 960 × 640, x is 1.183 and y is 1. `showAll`
        // takes 1 and leaves bars at the sides; `noBorder` takes 1.183 and cuts off top and
        // bottom.
        const float both = fit == Fit::showAll ? std::min(x, y) : std::max(x, y);
        return {both, both};
    }

    /// The lower left corner of the design area on the surface.
    Point corner() const {
        const Size win = winSize();
        // Positive where bars remain, negative where the design is cut. In the example above
        // `showAll` gives (88, 0) and `noBorder` about (0, -58.7).
        return {(frame.width - win.width * scale().x) / 2, (frame.height - win.height * scale().y) / 2};
    }

    void changeScene() {
        if (!next)
            return;
        const int64_t start = Clock::instance().micros();
        // Keeps the old scene alive through its `onExit` and the new one's `onEnter`, even if
        // `running` was its last owner.
        Ref<SceneNode> old = running;
        // Emptied before the callbacks run, so a scene they ask for stays in `next` for the
        // following step.
        const Ref<SceneNode> scene = std::move(next);
        if (old)
            old->onExit();
        running = scene;
        scene->onEnter();
        old = nullptr; // its end is part of the change
        // `frame` has already set `lastFrame` for this frame; moving it on hides the change from
        // the next dt. If the change takes 0.3 s and the next frame comes 0.316 s after this one,
        // its dt is 0.016.
        lastFrame += Clock::instance().micros() - start;
    }
};

Director& Director::instance() {
    // Never destroyed: the game's own objects leave it when the process ends.
    static auto* director = new Director;
    return *director;
}

Director::Director() : impl_(std::make_unique<Impl>()) {}
Director::~Director() = default;

ActionManager& Director::actions() {
    return impl_->actions;
}
Scheduler& Director::scheduler() {
    return impl_->scheduler;
}
TouchDispatcher& Director::touches() {
    return impl_->touches;
}
KeypadDispatcher& Director::keypad() {
    return impl_->keypad;
}
Accelerometer& Director::accelerometer() {
    return impl_->accelerometer;
}
TextInput& Director::textInput() {
    return impl_->textInput;
}
Renderer& Director::renderer() {
    return impl_->renderer;
}

void Director::replaceScene(SceneNode* scene) {
    // Null takes back a pending change, and the running scene stays.
    impl_->next = scene;
}
SceneNode* Director::getRunningScene() const {
    return impl_->running.get();
}

void Director::setNotificationNode(Node* node) {
    impl_->notification = node;
}
Node* Director::getNotificationNode() const {
    return impl_->notification.get();
}

Size Director::getWinSize() const {
    return impl_->winSize();
}

Size Director::getVisibleSize() const {
    const Size win = impl_->winSize();
    const Point scale = impl_->scale();
    // Under `noBorder` the frame shows less than the design: 640 / 1.183 gives about 541 of 640
    // points in height. Under `showAll` the bars don't count, since the design size is the upper
    // limit.
    return {std::min(win.width, impl_->frame.width / scale.x),
        std::min(win.height, impl_->frame.height / scale.y)};
}

Point Director::getVisibleOrigin() const {
    const Size win = impl_->winSize(), visible = getVisibleSize();
    return {(win.width - visible.width) / 2, (win.height - visible.height) / 2};
}

void Director::setFrameSize(Size pixels) {
    impl_->frame = pixels;
}
Size Director::getFrameSize() const {
    return impl_->frame;
}

void Director::setDesignResolution(Size size, Fit fit) {
    impl_->design = size;
    impl_->fit = fit;
}

Point Director::convertToDesign(Point surface) const {
    const Point scale = impl_->scale(), corner = impl_->corner();
    // The surface counts y downwards, so it is flipped before the corner is taken off. With
    // `showAll` as above, the surface point (88, 640) becomes (0, 0).
    return {(surface.x - corner.x) / scale.x, (impl_->frame.height - surface.y - corner.y) / scale.y};
}

Rect Director::convertToSurface(const Rect& design) const {
    const Point scale = impl_->scale(), corner = impl_->corner();
    return {corner.x + design.x * scale.x, corner.y + design.y * scale.y, design.width * scale.x,
        design.height * scale.y};
}

void Director::setAnimationInterval(double seconds) {
    // Only kept for the host to read; `frame` goes by the clock.
    impl_->interval = seconds;
}
double Director::getAnimationInterval() const {
    return impl_->interval;
}

void Director::stopAnimation() {
    // Only `frame` heeds this; a direct call of `step` still runs.
    impl_->stopped = true;
}

void Director::startAnimation() {
    impl_->stopped = false;
    impl_->fresh = true;
}

void Director::frame() {
    if (impl_->stopped)
        return;
    const int64_t now = Clock::instance().micros();
    const double dt = impl_->fresh ? 0 : static_cast<double>(now - impl_->lastFrame) / 1e6;
    impl_->fresh = false;
    // Must be set before `step`, where a scene change adds its own duration to it.
    impl_->lastFrame = now;
    step(static_cast<float>(dt));
}

void Director::step(float dt) {
    impl_->changeScene();
    MainQueue::instance().run();
    impl_->scheduler.step(dt);

    impl_->renderer.beginFrame();
    if (impl_->running)
        impl_->running->visit();
    // Holds the node while it is visited, as the visit may set another one.
    if (const Ref<Node> node = impl_->notification)
        node->visit();
    impl_->renderer.endFrame();

    empty_autorelease_pool();
    // Stays the same throughout a frame's drawing; `GlyphPages::prepare` relies on that to do its
    // check once a frame.
    ++impl_->frames;
}

unsigned Director::getTotalFrames() const {
    return impl_->frames;
}

void Director::end() {
    impl_->ending = true;
}
bool Director::isEnding() const {
    return impl_->ending;
}

void Director::shutDown() {
    impl_->touches.cancelAll();
    impl_->next = nullptr;
    if (impl_->running) {
        impl_->running->onExit();
        // A scene change leaves this out, but here the scene won't return.
        impl_->running->cleanup();
        impl_->running = nullptr;
    }
    impl_->notification = nullptr;
    impl_->scheduler.setTimeScale(1);
    impl_->stopped = impl_->ending = false;
    impl_->fresh = true;
    empty_autorelease_pool();
}

} // namespace qelvo::engine
