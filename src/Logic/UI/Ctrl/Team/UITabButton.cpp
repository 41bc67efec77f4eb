/*
 * Keeps a group of buttons of which one shows as selected: a touch that ends inside a button makes
 * it the selected one and unselects the others.
 */
#include "Logic/UI/Ctrl/Team/UITabButton.h"

#include "Engine/Drawing/Sprite.h"
#include "Logic/UI/Ctrl/UIControlButton.h"

#include <algorithm>

namespace qelvo {

UITabButton::UITabButton(unsigned look) : look(look) {}

// Each button's callback captures this group, so it has to go before the group does.
UITabButton::~UITabButton() {
    for (const auto& button : buttons)
        button->removeTarget(this);
}

void UITabButton::addButton(UIControlButton* button) {
    if (!button || std::ranges::any_of(buttons, [button](const auto& known) { return known == button; }))
        return;

    buttons.emplace_back(button);
    button->addTarget(this, engine::Control::touchUpInside,
        [this, button](engine::Control*, unsigned) { selectTabButtons(button); });
}

// A button that was never added matches no tab, so all tabs end up unselected.
void UITabButton::selectTabButtons(UIControlButton* button) {
    if (!button)
        return;

    for (const auto& tab : buttons) {
        if (tab == button)
            selectButton(tab.get());
        else
            unSelectButton(tab.get());
    }
}

void UITabButton::show(UIControlButton& button, bool selected) const {
    if (look & colorTitle)
        button.setLabelColor(selected ? engine::Color3{255, 255, 255} : engine::Color3{166, 166, 166});
    if (look & showBackground)
        button.getBackgroundSprite()->setVisible(selected);
}

} // namespace qelvo
