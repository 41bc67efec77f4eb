#pragma once

#include "Logic/UI/UIWndBase.h"

namespace qelvo {

/// The first four are the mission buffs, each one below its MissionBuffType.
enum class MissionBuffIconType : int {
    none = -1,
    characterExp,
    coin,
    petDrop,
    petAbility,
    hp,
    attack,
    speed,
    allProperties,
};

/// For the number that server and tables give a buff's type.
constexpr MissionBuffIconType buff_icon_type(int buffType) {
    return buffType < 1 ? MissionBuffIconType::none : MissionBuffIconType{buffType - 1};
}

/// One buff: its picture, name and value. Mission buffs explain themselves while they are held.
/// Its layout is "mission_buff_icon", 72 × 72 points from its lower left corner.
class UIMissionBuffIcon : public UIWndBase {
public:
    UIMissionBuffIcon();

    /// `value` is a text such as "+20%", or null. An unknown type hides the icon.
    void showBuffIcon(MissionBuffIconType type, const char* value);
    /// The same for a value in percent.
    void showBuff(MissionBuffIconType type, int percent);
    // The first four pictures, without a value. The names of the last two are crossed: `showPetAttri` shows
    // the one for pet drops.
    void showCharacterExp() { showBuffIcon(MissionBuffIconType{0}, nullptr); }
    void showCoin() { showBuffIcon(MissionBuffIconType{1}, nullptr); }
    void showPetAttri() { showBuffIcon(MissionBuffIconType{2}, nullptr); }
    void showPetDrop() { showBuffIcon(MissionBuffIconType{3}, nullptr); }

    bool onTouchBegan(engine::Touch& touch) override;
    void onTouchEnded(engine::Touch& touch) override;

private:
    void showTips();

    engine::Sprite* sprBuffIcon = nullptr;
    UILabelTTF* lblBuffName = nullptr;
    UILabelTTF* lblBuffValue = nullptr;
    MissionBuffIconType iconType = MissionBuffIconType::none;
};

} // namespace qelvo
