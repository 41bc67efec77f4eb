/*
 * Keeps a group of buttons in which a click selects one tab and unselects the others. addButton
 * registers a click handler on each button, which leads to selectTabButtons and from there to
 * show.
 */
#include "Logic/UI/Ctrl/Menus/UITabButton.h"

#include "Engine/Drawing/Sprite.h"
#include "Logic/UI/Common/Colors.h"
#include "Logic/UI/Common/Nodes.h"
#include "Logic/UI/Ctrl/UIControlButton.h"

#include <algorithm>

namespace qelvo {

UITabButton::UITabButton(unsigned look) : look(look) {}

UITabButton::~UITabButton() {
    // The handlers hold a bare pointer to this group, and a button may outlive it.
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

void UITabButton::selectTabButtons(UIControlButton* button) {
    if (!button)
        return;

    // A button outside the group matches none, so every tab ends up unselected.
    for (const auto& tab : buttons) {
        if (tab == button)
            selectButton(tab.get());
        else
            unSelectButton(tab.get());
    }
}

void UITabButton::show(UIControlButton& button, bool selected) const {
    if (look & colorTitle) {
        button.setLabelColor(selected ? colors::white : colors::grey);
        show_child(button, litFace, selected);
    }
    if (look & showBackground)
        button.getBackgroundSprite()->setVisible(selected);
}

} // namespace qelvo
