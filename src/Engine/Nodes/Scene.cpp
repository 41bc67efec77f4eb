/*
 * Takes the window's size in init and pivots on its centre, placed by its corner.
 */
#include "Engine/Nodes/Scene.h"

#include "Engine/Director/Director.h"

namespace qelvo::engine {

Scene::Scene() {
    setAnchorPoint({0.5f, 0.5f});
    ignoreAnchorPointForPosition(true);
}

bool Scene::init() {
    setContentSize(Director::instance().getWinSize());
    return true;
}

} // namespace qelvo::engine
