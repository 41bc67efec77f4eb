/*
 * Puts an empty scene on the director without GL and stops the clock, so that time passes only
 * through step(). The other ways to play on, and the change of scenes, go through step() too,
 * while touches reach the dispatcher directly, as finger 0.
 */
#include "Support/Stage/StageTest.h"

#include "Engine/Base/Clock.h"
#include "Engine/Director/Director.h"
#include "Engine/Input/TouchDispatcher.h"
#include "Engine/Nodes/SceneNode.h"
#include "Engine/Rendering/Renderer.h"

#include <cmath>

namespace qelvo::engine {

namespace {

constexpr float frame = 1.f / 60;

} // namespace

StageTest::StageTest() : scene(new SceneNode) {
    Clock::instance().setSpeed(0);
    auto& director = Director::instance();
    director.renderer().setGLEnabled(false);
    director.setFrameSize({1136, 640});
    director.setDesignResolution({1136, 640}, Director::Fit::showAll);
    scene->init();
    show(scene);
}

StageTest::~StageTest() {
    // The director lets go of its scene before the test gives up its own reference.
    Director::instance().shutDown();
    scene->release();
    Clock::instance().setSpeed(1);
}

void StageTest::step(float dt) {
    Clock::instance().advance(dt);
    Director::instance().step(dt);
}

void StageTest::play(float seconds) {
    step(0);
    // Taking off 0.001 keeps a rounding error from adding a frame: 1 s gives 60 frames, not 61.
    // 0.11 s is 6.6 frames and becomes 7 slightly shorter ones, so the sum still fits. 0 s leaves
    // just the step above.
    const int frames = static_cast<int>(std::ceil(seconds / frame - 0.001f));
    for (int i = 0; i < frames; ++i)
        step(seconds / static_cast<float>(frames));
}

bool StageTest::playUntil(const std::function<bool()>& done) {
    for (int i = 0; i < 600 && !done(); ++i)
        step();
    return done();
}

void StageTest::show(SceneNode* next) {
    Director::instance().replaceScene(next);
    step(0);
}

void StageTest::press(Point at) {
    Director::instance().touches().began(0, at);
}
void StageTest::drag(Point to) {
    Director::instance().touches().moved(0, to);
}
void StageTest::lift(Point at) {
    Director::instance().touches().ended(0, at);
}

void StageTest::tap(Point at) {
    press(at);
    lift(at);
}

} // namespace qelvo::engine
