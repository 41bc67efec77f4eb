/*
 * Fills the title and text of a proclamation cell and reports the font sizes and text dimensions
 * of its labels. The constructor binds the widgets by name, and the other methods use them without
 * a null check, so the layout must be loaded first.
 */
#include "Logic/UI/Ctrl/Social/Messages/UICellProclamation.h"

#include "Logic/UI/Ctrl/Texts/UIStyleLabelTTF.h"

namespace qelvo {

UICellProclamation::UICellProclamation() {
    bind("lbltitle", lbltitle);
    bind("lblcontent", lblcontent);
    bind("sprLine", sprLine);
    bind("titleNode", titleNode);
}

void UICellProclamation::initUI(const std::string& title, const std::string& content) {
    lbltitle->setString(title);
    lblcontent->setString(content);
}

float UICellProclamation::getTitleFontSize() const {
    return lbltitle->getFontSize();
}

float UICellProclamation::getContentFontSize() const {
    return lblcontent->getFontSize();
}

engine::Size UICellProclamation::getContentDimensions() const {
    return lblcontent->getDimensions();
}

} // namespace qelvo
