/*
 * Shows a text in the bound label, and hides the label when the text is empty.
 */
#include "Logic/UI/Ctrl/Texts/UIAwardTips.h"

#include "Logic/UI/Ctrl/Texts/UIStyleLabelTTF.h"

namespace qelvo {

UIAwardTips::UIAwardTips() {
    bind("lblText", lblText);
}

void UIAwardTips::setContent(const std::string& text) {
    lblText->setVisible(!text.empty());
    if (!text.empty())
        lblText->setString(text);
}

} // namespace qelvo
