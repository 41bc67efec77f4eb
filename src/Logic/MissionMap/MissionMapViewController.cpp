#include "Logic/MissionMap/MissionMapViewController.h"

#include "Engine/Drawing/Sprite.h"

namespace qelvo {

void MissionMapViewController::initWithParentView(engine::Node* parent) {
    view = engine::create<engine::Node>();
    parent->addChild(view.get());
    auto* picture = engine::create<engine::Sprite>();
    picture->initWithFile("client/images/island.png");
    picture->setAnchorPoint({0, 0});
    view->addChild(picture);
}

} // namespace qelvo
