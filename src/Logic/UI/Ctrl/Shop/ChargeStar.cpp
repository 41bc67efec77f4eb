/*
 * Owns one star sprite, made in the constructor, and hangs it on the button that circle() is given
 * before setting it spinning.
 */
#include "Logic/UI/Ctrl/Shop/ChargeStar.h"

#include "Engine/Drawing/Sprite.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Motion/Effects.h"

namespace qelvo {

ChargeStar::ChargeStar() {
    initChargeStar();
}

void ChargeStar::initChargeStar() {
    star = engine::create<engine::Sprite>();
    load_picture_key(star.get(), "VIP_BUY_STAR");
    star->setPosition(41, 45);
    // An anchor height of 1.09 lies just above the sprite's upper edge, so turning carries the
    // star round that point.
    star->setAnchorPoint({0.5f, 1.09f});
    star->setScale(0.8f);
}

ChargeStar::~ChargeStar() = default;

void ChargeStar::circle(engine::Node& button) {
    if (star->getParent() != &button)
        button.addChild(star.get());
    spin(star.get(), 10);
}

} // namespace qelvo
