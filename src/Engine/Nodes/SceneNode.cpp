/*
 * Covers the window's size from init on; scaling pivots on the centre, the position sets the
 * corner.
 */
#include "Engine/Nodes/SceneNode.h"

#include "Engine/Director/Director.h"

namespace qelvo::engine {

SceneNode::SceneNode() {
    setAnchorPoint({0.5f, 0.5f});
    ignoreAnchorPointForPosition(true);
}

bool SceneNode::init() {
    setContentSize(Director::instance().getWinSize());
    return true;
}

} // namespace qelvo::engine
