/*
 * Switches a reward line between its four icons and tints its parts. The four show methods differ
 * only in the icon they pass to showOnly.
 */
#include "Logic/UI/Ctrl/Icons/UIAwardBar.h"

#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Drawing/NineSlice.h"
#include "Logic/UI/Ctrl/Icons/UIIcon.h"

namespace qelvo {

UIAwardBar::UIAwardBar() {
    bind("sprBcg", sprBcg);
    bind("sprDiamond", sprDiamond);
    bind("sprVip", sprVip);
    bind("sprCoin", sprCoin);
    bind("sprPet", sprPet);
    bind("lblDesc", lblDesc);
    bind("iconPet", iconPet);
}

void UIAwardBar::showDiamondIcon() {
    showOnly(sprDiamond);
}
void UIAwardBar::showVipIcon() {
    showOnly(sprVip);
}
void UIAwardBar::showCoinIcon() {
    showOnly(sprCoin);
}
void UIAwardBar::showPetIcon() {
    showOnly(iconPet);
}

// Compares by address, so exactly the icon passed in stays visible. A pet is shown by iconPet;
// sprPet isn't in this list and keeps its visibility.
void UIAwardBar::showOnly(const engine::Node* icon) {
    for (engine::Node* other : std::initializer_list<engine::Node*>{sprDiamond, sprVip, sprCoin, iconPet})
        other->setVisible(other == icon);
}

void UIAwardBar::setColor(engine::Color3 color) {
    for (engine::ColorNode* part :
        std::initializer_list<engine::ColorNode*>{sprBcg, sprDiamond, sprVip, sprCoin, sprPet})
        if (part) // the layout may name a colour before it has the parts
            part->setColor(color);
}

} // namespace qelvo
