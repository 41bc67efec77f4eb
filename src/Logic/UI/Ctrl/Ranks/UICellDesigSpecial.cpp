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

void UICellDesigSpecial::setProperty(const std::string& name, const std::string& condition,
    const std::string& desc, engine::Color3 conditionColor, engine::Color3 descColor,
    engine::SpriteFrame* stateFrame, bool backVisible) {
    lblTitle->setString(name);
    lblCondition->setFontColor(conditionColor);
    lblCondition->setString(condition);
    lblDesc->setFontColor(descColor);
    lblDesc->setString(desc);
    sprState->setDisplayFrame(stateFrame);
    nodeBack->setVisible(backVisible);
}

} // namespace qelvo
