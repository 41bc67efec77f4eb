/*
 * Builds a node from a diamond picture and a number whose text and colour can be changed later.
 */
#include "Logic/UI/Ctrl/UIDiamondHint.h"

#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Drawing/Sprite.h"
#include "Logic/UI/Common/Pictures.h"

namespace qelvo {

bool UIDiamondHint::init() {
    auto* diamond = engine::create<engine::Sprite>();
    // A failure here leaves `number` null, and both setters use it unchecked.
    if (!load_picture_key(diamond, "DIAMOND_PATH"))
        return false;
    number = engine::create<engine::LabelTTF>("88", "Helvetica-Bold", 20.f);
    number->setPosition(12, -11);
    addChild(diamond);
    addChild(number);
    return true;
}

void UIDiamondHint::setCostNumber(int diamonds) {
    number->setString(std::to_string(diamonds));
}
void UIDiamondHint::setColor(engine::Color3 color) {
    number->setColor(color);
}

} // namespace qelvo
