#include "Logic/UI/Ctrl/Missions/UIMissionBuffIcon.h"

#include "Logic/Mission/MissionManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/Texts/UILabelTTF.h"
#include "Logic/UI/UISystem.h"

namespace qelvo {

namespace {

/// Keys of picture and name, by type.
constexpr std::pair<const char*, const char*> looks[] = {
    {"PATH_BUFF_ICON_A", "MISSION_BUFF_EXP"},
    {"PATH_BUFF_ICON_B", "MISSION_BUFF_COIN"},
    {"PATH_BUFF_ICON_C", "MISSION_BUFF_PET"},
    {"PATH_BUFF_ICON_D", "MISSION_ALL_PROPERTY_ADD"},
    {"PATH_BUFF_ICON_E", "MISSION_HP_ADD"},
    {"PATH_BUFF_ICON_F", "MISSION_ATK_ADD"},
    {"PATH_BUFF_ICON_G", "MISSION_SPEED_ADD"},
    {"PATH_BUFF_ICON_H", "MISSION_ALL_PROPERTY_ADD"},
};

} // namespace

UIMissionBuffIcon::UIMissionBuffIcon() {
    bind("sprBuffIcon", sprBuffIcon);
    bind("lblBuffName", lblBuffName);
    bind("lblBuffValue", lblBuffValue);
    setTouchShield(false);
}

void UIMissionBuffIcon::showBuffIcon(MissionBuffIconType type, const char* value) {
    const int index = static_cast<int>(type);
    const bool known = index >= 0 && index < std::ssize(looks);
    setVisible(known);
    if (!known)
        return;

    iconType = type;
    load_picture_key(sprBuffIcon, looks[index].first);
    lblBuffName->setString(text(looks[index].second));
    lblBuffValue->setVisible(value != nullptr);
    if (value)
        lblBuffValue->setString(value);
}

bool UIMissionBuffIcon::onTouchBegan(engine::Touch& touch) {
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
    const MissionBuffType type{static_cast<int>(iconType) + 1};
    if (client().missionManager.getMissionBuffsByType(type, buff) && !buff.text.empty())
        client().uiSystem.showTips(text("BUFF").c_str(), "", buff.text.c_str());
}

} // namespace qelvo
