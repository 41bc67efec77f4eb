#pragma once

#include "Logic/UI/Common/NodeTests.h"
#include "Logic/UI/UIWndBase.h"

namespace qelvo {

class UIIconGender;
class UISuperiorSubordinateTag;
struct CharacterAvatarInfo;

/// One player in the panel of a crowd. A tap opens their card.
class UINearbyPlayerPanelAvatar : public UIWndBase {
public:
    UINearbyPlayerPanelAvatar();

    void setAvatarInfo(const CharacterAvatarInfo& info);
    long long getPlayerId() const { return panelPlayerId; }

    void onLoaded() override { setTouchShield(false); }
    bool onTouchBegan(engine::Touch& touch) override;
    void onTouchMoved(engine::Touch& touch) override { tap.move(touch); }
    void onTouchEnded(engine::Touch& touch) override;

private:
    /// Coloured by how it compares with the player's own.
    void showFightPoint(int fightPoint);
    void showTitleFrame(int titleId);

    engine::NineSlice* sprFrame = nullptr;
    engine::Sprite* sprAvatar = nullptr;
    engine::Sprite* sprTitleFrame = nullptr;
    engine::Sprite* sprFight = nullptr;
    engine::LabelTTF* lblFight = nullptr;
    UIIconGender* iconGender = nullptr;
    UISuperiorSubordinateTag* superiorSubordinateTag = nullptr;

    long long panelPlayerId = 0;
    TapTest tap;
};

} // namespace qelvo
