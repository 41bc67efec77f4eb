/*
 * Gives the view its size and hangs one sprite at its centre; each call adds another sprite, so
 * call it once.
 */
#include "Logic/Map/WorldMapController.h"

#include "Engine/Drawing/Sprite.h"

namespace qelvo {

void WorldMapController::initWithViewSize(engine::Size size) {
    view->setContentSize(size);
    auto* picture = engine::create<engine::Sprite>();
    picture->initWithFile("client/images/streets.png");
    picture->setPosition(size.width / 2, size.height / 2);
    view->addChild(picture);
}

} // namespace qelvo
