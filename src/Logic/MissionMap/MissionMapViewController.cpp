#include "Logic/MissionMap/MissionMapViewController.h"

#include "Engine/Director/Director.h"
#include "Engine/Drawing/Sprite.h"

namespace qelvo {

void MissionMapViewController::initWithParentView(engine::Node* parent) {
    view = engine::create<engine::Node>();
    parent->addChild(view.get());
    auto* picture = engine::create<engine::Sprite>();
    picture->initWithFile("client/images/island.png");
    const engine::Size screen = engine::Director::instance().getWinSize();
    picture->setPosition(screen.width / 2, screen.height / 2);
    view->addChild(picture);
}

} // namespace qelvo
