/*
 * Registers for touches while in the scene, with a number low enough to be asked ahead of the
 * windows. `onTouchBegan` claims a touch only if the layer needn't stand aside and `isBlock`,
 * which subclasses decide, says so.
 */
#include "Logic/UI/Layers/BlockLayer.h"

#include "Engine/Director/Director.h"
#include "Engine/Input/Touch.h"
#include "Engine/Input/TouchDispatcher.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/UISystem.h"

namespace qelvo {

namespace {

constexpr int beforeAllWindows = -30'000;

} // namespace

void BlockLayer::onEnter() {
    Node::onEnter();
    engine::Director::instance().touches().add(this, beforeAllWindows, true);
}

void BlockLayer::onExit() {
    engine::Director::instance().touches().remove(this);
    Node::onExit();
}

bool BlockLayer::onTouchBegan(engine::Touch& touch) {
    const engine::Point place = touch.getLocation();
    const bool aside = !isMessageBox && client().uiSystem.isCovered(*this, place);
    return !aside && hasVisibleParents() && isBlock(place);
}

bool BlockNodeLayer::isBlock(engine::Point point) const {
    // A node that has lost its parent can't be tapped any more; without this test it would leave
    // the screen blocked.
    return open && open->getParent() && !open->covers(point);
}

} // namespace qelvo
