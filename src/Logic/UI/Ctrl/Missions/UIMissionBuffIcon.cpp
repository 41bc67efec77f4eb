/*
 * Shows a buff's picture, name and optional value, and brings up a tip when it is pressed.
 * showBuffIcon remembers the type, which showTips later uses to look up the buff and its text.
 * Icon types count from 0 and buff types from 1, so both methods add one.
 */
#include "Logic/UI/Ctrl/Missions/UIMissionBuffIcon.h"

#include "Logic/Managers/Missions/BuffTexts.h"
#include "Logic/Mission/MissionManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Amounts.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/Texts/UILabelTTF.h"
#include "Logic/UI/Tips/Tips.h"
#include "Logic/UI/UISystem.h"

namespace qelvo {

namespace {

/// By type.
constexpr const char* pictureKeys[] = {"PATH_BUFF_ICON_A", "PATH_BUFF_ICON_B", "PATH_BUFF_ICON_C",
    "PATH_BUFF_ICON_D", "PATH_BUFF_ICON_E", "PATH_BUFF_ICON_F", "PATH_BUFF_ICON_G", "PATH_BUFF_ICON_H"};

} // namespace

UIMissionBuffIcon::UIMissionBuffIcon() {
    bind("sprBuffIcon", sprBuffIcon);
    bind("lblBuffName", lblBuffName);
    bind("lblBuffValue", lblBuffValue);
    setTouchShield(false);
}

void UIMissionBuffIcon::showBuffIcon(MissionBuffIconType type, const char* value) {
    const int index = static_cast<int>(type);
    // A type outside the picture table hides the icon and leaves the remembered type as it was.
    const bool known = index >= 0 && index < std::ssize(pictureKeys);
    setVisible(known);
    if (!known)
        return;

    iconType = type;
    load_picture_key(sprBuffIcon, pictureKeys[index]);
    lblBuffName->setString(buff_name(index + 1));
    // Null hides the value; an empty text leaves the label visible.
    lblBuffValue->setVisible(value != nullptr);
    if (value)
        lblBuffValue->setString(value);
}

void UIMissionBuffIcon::showBuff(MissionBuffIconType type, int percent) {
    // The text is a temporary that is gone after this call, so its pointer must not be kept.
    showBuffIcon(type, bonus_text(percent).c_str());
}

bool UIMissionBuffIcon::onTouchBegan(engine::Touch& touch) {
    // A touch that the base class turns down shows no tip.
    if (!UIWndBase::onTouchBegan(touch))
        return false;
    showTips();
    return true;
}

void UIMissionBuffIcon::onTouchEnded(engine::Touch& touch) {
    if (isTouchInside(touch))
        client().uiSystem.hideTips();
}

void UIMissionBuffIcon::showTips() {
    if (iconType < MissionBuffIconType::characterExp || iconType > MissionBuffIconType::petAbility)
        return;

    MissionBuff buff;
    // Icon type 2 asks for buff type 3.
    const MissionBuffType type{static_cast<int>(iconType) + 1};
    // Without a buff of this type, or with one that has no text, the press shows nothing.
    if (client().missionManager.getMissionBuffsByType(type, buff) && !buff.text.empty())
        show_tips(text("BUFF"), "", buff.text);
}

} // namespace qelvo
