#include "Logic/UI/Layers/UILayer.h"

#include "Logic/UI/Common/NodeTests.h"

namespace qelvo {

bool UILayer::init() {
    setTouchMode(TouchMode::oneByOne);
    setTouchEnabled(true);
    return Layer::init();
}

bool UILayer::onTouchBegan(engine::Touch& touch) {
    const engine::Size size = getContentSize();
    return all_visible(this) &&
           engine::Rect{0, 0, size.width, size.height}.contains(convertTouchToNodeSpace(touch));
}

} // namespace qelvo
