/*
 * Ties a reward's picture and label to its layout and fills both in one call.
 */
#include "Logic/UI/Ctrl/Tasks/UITaskReward.h"

#include "Engine/Drawing/LabelTTF.h"
#include "Logic/UI/Common/Pictures.h"

namespace qelvo {

UITaskReward::UITaskReward() {
    bind("sprIcon", sprIcon);
    bind("lblValue", lblValue);
}

void UITaskReward::setContent(const std::string& iconPath, const std::string& value) {
    replace_picture(sprIcon, iconPath);
    // Set after the swap, so no earlier scale remains.
    sprIcon->setScale(1);
    lblValue->setString(value);
}

} // namespace qelvo
