#include "Logic/Scenes/PortraitBackground.h"

#include "Engine/Drawing/Sprite.h"

namespace qelvo {

engine::Sprite* portrait_background(const std::string& path, engine::Size area) {
    auto* sprite = engine::create<engine::Sprite>();
    sprite->initWithFile(path);
    sprite->setRotation(90);
    sprite->setPosition(area.width / 2, area.height / 2);
    if (const engine::Size picture = sprite->getContentSize(); picture.width > 0 && picture.height > 0) {
        sprite->setScaleX(area.height / picture.width);
        sprite->setScaleY(area.width / picture.height);
    }
    return sprite;
}

} // namespace qelvo
