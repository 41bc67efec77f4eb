/*
 * Shows one of four icons with an amount. The show methods end in showOnly, which swaps the icon
 * and writes the number.
 */
#include "Logic/UI/Ctrl/Missions/UIMissionAwardResourceBar.h"

#include "Engine/Drawing/LabelTTF.h"
#include "Foundation/TextFormat.h"
#include "Logic/UI/Common/Nodes.h"
#include "Logic/UI/Common/Pictures.h"

namespace qelvo {

UIMissionAwardResourceBar::UIMissionAwardResourceBar() {
    bind("sprCoin", sprCoin);
    bind("sprDiamond", sprDiamond);
    bind("sprVip", sprVip);
    bind("sprDesigExp", sprDesigExp);
    bind("lblCount", lblCount);
}

void UIMissionAwardResourceBar::showDesigExp(int amount, const std::string& image) {
    // The key is tried first, and the file only when that fails.
    if (!image.empty() && !load_picture_key(sprDesigExp, image.c_str()))
        load_picture(sprDesigExp, image);
    showOnly(sprDesigExp, amount);
}

void UIMissionAwardResourceBar::setCount(int amount) {
    lblCount->setString(text_format("x%d", amount));
}

void UIMissionAwardResourceBar::hideAll() {
    set_visible({sprCoin, sprDiamond, sprVip, sprDesigExp}, false);
}

void UIMissionAwardResourceBar::showOnly(engine::Node* icon, int amount) {
    // The bar may still show another kind, so the icons go off first. The bar itself is turned on
    // because its owner may have hidden it.
    hideAll();
    setVisible(true);
    icon->setVisible(true);
    setCount(amount);
}

} // namespace qelvo
