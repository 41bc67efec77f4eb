/*
 * Takes touches one by one, and claims those that fall on its box where `isWithinReach` agrees.
 */
#include "Logic/UI/Layers/UILayer.h"

#include "Engine/Input/Touch.h"

namespace qelvo {

bool UILayer::init() {
    setTouchMode(TouchMode::oneByOne);
    setTouchEnabled(true);
    return Layer::init();
}

bool UILayer::onTouchBegan(engine::Touch& touch) {
    return covers(touch.getLocation()) && isWithinReach(touch.getLocation());
}

} // namespace qelvo
