#include "Logic/UI/Wnd/Settings/UICellSettings.h"

#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Drawing/Sprite.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/UISelectBox.h"

namespace qelvo {

UICellSettings::UICellSettings() {
    bind("sprIcon", sprIcon);
    bind("lblTitle", lblTitle);
    bind("selectBox", selectBox);
}

void UICellSettings::setContent(const char* icon, const char* title) {
    load_picture_key(sprIcon, icon);
    lblTitle->setString(text(title));
}

void UICellSettings::showCheckBox(bool visible) {
    selectBox->setVisible(visible);
}

void UICellSettings::setCheck(bool on) {
    selectBox->setSelectMode(on ? CellSelectState::ticked : CellSelectState::empty);
}

} // namespace qelvo
