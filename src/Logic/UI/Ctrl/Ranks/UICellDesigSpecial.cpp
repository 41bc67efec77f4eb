/*
 * Copies a ready-made Property into the bound nodes, with no lookup of its own: texts, colours and
 * the visibility of nodeBack are the caller's choice. Both colours are set on every call, so a
 * reused cell keeps none from the effect before.
 */
#include "Logic/UI/Ctrl/Ranks/UICellDesigSpecial.h"

#include "Engine/Drawing/Sprite.h"
#include "Logic/UI/Ctrl/Texts/UIStyleLabelTTF.h"

namespace qelvo {

UICellDesigSpecial::UICellDesigSpecial() {
    bind("lblTitle", lblTitle);
    bind("lblCondition", lblCondition);
    bind("lblDesc", lblDesc);
    bind("sprState", sprState);
    bind("nodeBack", nodeBack);
}

void UICellDesigSpecial::setProperty(const Property& property) {
    lblTitle->setString(property.name);
    lblCondition->setFontColor(property.conditionColor);
    lblCondition->setString(property.condition);
    lblDesc->setFontColor(property.descColor);
    lblDesc->setString(property.desc);
    sprState->setDisplayFrame(property.stateFrame);
    nodeBack->setVisible(property.backVisible);
}

} // namespace qelvo
