/*
 * Plays a sweep of four rings that start one after the other, grow and fade out. show() fits the
 * node to its parent, gives each ring its actions and makes the node visible. The last ring's fade
 * ends by calling hide(), so a sweep cleans up after itself. The node needs a parent before
 * show(), because the rings are centred by the parent's size.
 */
#include "Logic/UI/Ctrl/Streets/UIRadarScan.h"

#include "Engine/Actions/Actions.h"
#include "Engine/Drawing/Sprite.h"
#include "Engine/Drawing/SpriteBatch.h"
#include "Foundation/Log.h"
#include "Logic/UI/Common/Pictures.h"

namespace qelvo {

namespace {

constexpr float ringGap = 0.8f, growSeconds = 2, fadeSeconds = 0.5f;
constexpr float firstScale = 0.5f, lastScale = 4;

} // namespace

bool UIRadarScan::init() {
    if (!Node::init())
        return false;

    batch = engine::create<engine::SpriteBatch>();
    batch->init(image_path("RADAR_CICLE_IMG"));
    for (engine::Sprite*& ring : rings) {
        ring = engine::create<engine::Sprite>();
        ring->setTexture(batch->getTexture());
        batch->addChild(ring);
    }
    addChild(batch);
    setVisible(false);
    return true;
}

void UIRadarScan::show() {
    updateSize();
    beginActions();
    setVisible(true);
}

void UIRadarScan::hide() {
    stopActions();
    setVisible(false);
}

void UIRadarScan::onExit() {
    Node::onExit();
    // A sweep cut short by leaving the scene is dropped and doesn't carry on when the node comes
    // back.
    hide();
}

void UIRadarScan::updateSize() {
    if (!getParent()) {
        LOG_LINE(ERROR, LogPlace("UIRadarScan"), "assert null");
        return;
    }

    const engine::Size size = getParent()->getContentSize();
    setContentSize(size);
    batch->setContentSize(size);
    for (engine::Sprite* ring : rings)
        ring->setPosition(size.width / 2, size.height / 2);
}

void UIRadarScan::beginActions() {
    float wait = 0;
    for (engine::Sprite* ring : rings) {
        beginScanAction(ring, wait, ring == rings[std::size(rings) - 1]);
        wait += ringGap;
    }
}

void UIRadarScan::stopActions() {
    for (engine::Sprite* ring : rings)
        ring->stopAllActions();
}

void UIRadarScan::beginScanAction(engine::Sprite* ring, float wait, bool last) {
    ring->stopAllActions();
    ring->setScale(firstScale);
    ring->setOpacity(0);

    // The fade of no length makes the ring opaque at once when its wait is over; until then its
    // opacity of 0 hides it.
    ring->runAction(engine::sequence(
        {engine::delay(wait), engine::fade_in(0), engine::scale_to(growSeconds, lastScale)}));
    // Runs beside the growth and ends with it: the first ring fades from 1.5 to 2 seconds.
    ring->runAction(engine::sequence({engine::delay(wait + growSeconds - fadeSeconds),
        engine::fade_out(fadeSeconds), last ? engine::call([this] { hide(); }) : nullptr}));
}

} // namespace qelvo
