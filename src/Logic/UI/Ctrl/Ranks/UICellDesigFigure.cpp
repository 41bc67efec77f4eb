/*
 * Puts a designation's name and ribbon picture into the nodes bound from its layout, and passes a
 * press of its button on to the listeners of clickedEvent.
 */
#include "Logic/UI/Ctrl/Ranks/UICellDesigFigure.h"

#include "Engine/Drawing/Sprite.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/Texts/UIStyleLabelTTF.h"

namespace qelvo {

UICellDesigFigure::UICellDesigFigure() {
    bind("sprBack", sprBack);
    bind("lblDesigName", lblDesigName);
    on("onDesigFigureBtnClicked", [this] { clickedEvent(); });
}

void UICellDesigFigure::setProperty(const std::string& name, const std::string& imagePath) {
    lblDesigName->setString(name);
    load_picture(sprBack, imagePath);
}

} // namespace qelvo
