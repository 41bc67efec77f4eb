/*
 * Fills one settings row with an icon, a title and a check box, each set by its own call from
 * whoever builds the list. The row itself doesn't keep the switch's state.
 */
#include "Logic/UI/Wnd/Settings/UICellSettings.h"

#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Drawing/Sprite.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/UISelectBox.h"

namespace qelvo {

UICellSettings::UICellSettings() {
    bind("sprIcon", sprIcon);
    bind("lblTitle", lblTitle);
    bind("selectBox", selectBox);
}

void UICellSettings::onLoaded() {
    selectBox->setTouchShield(false); // a tap on the box is one on the row
}

void UICellSettings::setIcon(const char* key) {
    load_picture_key(sprIcon, key);
}

void UICellSettings::setTitle(const std::string& title) {
    lblTitle->setString(title);
}

void UICellSettings::showCheckBox(bool visible) {
    selectBox->setVisible(visible);
}

void UICellSettings::setCheck(bool on) {
    // Changes the mark alone; whether the box can be seen is left to showCheckBox.
    selectBox->setSelectMode(on ? CellSelectState::ticked : CellSelectState::empty);
}

} // namespace qelvo
