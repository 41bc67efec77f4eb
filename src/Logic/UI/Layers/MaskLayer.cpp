/*
 * Keeps one empty layer that claims touches, and hangs it in the running scene or takes it out.
 * The shared pointer owns the layer, so it outlives the scene it hangs in.
 */
#include "Logic/UI/Layers/MaskLayer.h"

#include "Engine/Director/Director.h"
#include "Engine/Nodes/Layer.h"
#include "Engine/Nodes/SceneNode.h"
#include "Foundation/SharedObject.h"

#include <limits>

namespace qelvo {

namespace {

struct Mask : engine::Layer {
    bool onTouchBegan(engine::Touch&) override { return true; }
};

} // namespace

MaskLayer::MaskLayer() : layer(make_shared_ccobject_with_init<Mask>()) {
    layer->setZOrder(std::numeric_limits<int>::max());
    // The lowest number is asked first, so this comes even before the block layers.
    layer->setTouchPriority(std::numeric_limits<int>::min());
    layer->setTouchMode(engine::Layer::TouchMode::oneByOne);
    layer->setTouchEnabled(true);
}

void MaskLayer::show() {
    engine::SceneNode* scene = engine::Director::instance().getRunningScene();
    // Calls aren't counted: a second `show` in the same scene adds nothing, and one `hide` ends
    // both.
    if (scene && layer->getParent() != scene)
        scene->addChild(layer.get());
}

void MaskLayer::hide() {
    layer->removeFromParent();
}

bool MaskLayer::isShowing() const {
    return layer->getParent() != nullptr;
}

} // namespace qelvo
