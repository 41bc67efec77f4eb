/*
 * Fills an upright area with a picture that is turned by 90 degrees, centred in the parent or,
 * without one, in the area.
 */
#include "Logic/Scenes/PortraitBackground.h"

#include "Engine/Drawing/Sprite.h"

namespace qelvo {

void show_portrait(engine::Sprite& sprite, const std::string& path, engine::Size area) {
    sprite.initWithFile(path);
    sprite.setRotation(90);
    const engine::Size around = sprite.getParent() ? sprite.getParent()->getContentSize() : area;
    sprite.setPosition(around.width / 2, around.height / 2);
    if (const engine::Size picture = sprite.getContentSize(); picture.width > 0 && picture.height > 0) {
        // The turned width runs along the height: 1000 by 500 in an area of 600 by 800 gives 0.8
        // and 1.2.
        sprite.setScaleX(area.height / picture.width);
        sprite.setScaleY(area.width / picture.height);
    }
}

engine::Sprite* portrait_background(const std::string& path, engine::Size area) {
    auto* sprite = engine::create<engine::Sprite>();
    show_portrait(*sprite, path, area);
    return sprite;
}

} // namespace qelvo
