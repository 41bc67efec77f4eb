#include "Logic/UI/Ctrl/Streets/UINearbyPlayerPanelAvatar.h"

#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Drawing/NineSlice.h"
#include "Engine/Input/Touch.h"
#include "Logic/Fight/FightManager.h"
#include "Logic/Managers/Ranks/RankTitle.h"
#include "Logic/Managers/Social/PlayerAvatarManager.h"
#include "Logic/NearbyPlayer/NearbyPlayerManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/Social/UIIconGender.h"
#include "Logic/UI/Ctrl/Streets/UISuperiorSubordinateTag.h"

namespace qelvo {

namespace {

/// Stronger, about as strong, weaker.
constexpr engine::Color3 strengthColors[] = {{228, 35, 35}, {255, 234, 59}, {40, 225, 75}};
constexpr const char* titleFrames[] = {"RANK_TITLE_FRAME_A", "RANK_TITLE_FRAME_B", "RANK_TITLE_FRAME_C"};
constexpr float iconOverlap = 4;

} // namespace

UINearbyPlayerPanelAvatar::UINearbyPlayerPanelAvatar() {
    bind("sprFrame", sprFrame);
    bind("sprAvatar", sprAvatar);
    bind("sprTitleFrame", sprTitleFrame);
    bind("sprFight", sprFight);
    bind("lblFight", lblFight);
    bind("iconGender", iconGender);
    bind("superiorSubordinateTag", superiorSubordinateTag);
}

void UINearbyPlayerPanelAvatar::setAvatarInfo(const CharacterAvatarInfo& info) {
    panelPlayerId = info.playerId;
    showFightPoint(info.fightPoint);
    superiorSubordinateTag->setRelationship(info.relationship);
    showTitleFrame(info.titleId);
    iconGender->gender = info.gender;
    iconGender->refreshUI();
    client().getPlayerAvatarManager()->setPlayerAvatarAsync(
        sprAvatar, info.avatar, info.typeId, AvatarSize::portrait);
}

void UINearbyPlayerPanelAvatar::showFightPoint(int fightPoint) {
    lblFight->setString(std::to_string(fightPoint));
    const float iconWidth = sprFight->getContentSize().width;
    const float left = (getContentSize().width - iconWidth - lblFight->getContentSize().width) / 2;
    sprFight->setPositionX(left);
    lblFight->setPositionX(left + iconWidth - iconOverlap);

    const int strength = client().getFightManager()->getFightCompareColorByEnemyFight(fightPoint);
    if (strength >= 0 && strength < std::ssize(strengthColors))
        lblFight->setColor(strengthColors[strength]);
}

void UINearbyPlayerPanelAvatar::showTitleFrame(int titleId) {
    const bool framed = has_title_frame(titleId);
    if (framed)
        load_picture_key(sprTitleFrame, titleFrames[titleId - 1]);
    sprTitleFrame->setVisible(framed);
    sprFrame->setVisible(!framed);
}

bool UINearbyPlayerPanelAvatar::onTouchBegan(engine::Touch& touch) {
    if (!UIWndBase::onTouchBegan(touch) || !inside_scroll_views(this, touch.getLocation()))
        return false;
    tap.begin();
    return true;
}

void UINearbyPlayerPanelAvatar::onTouchEnded(engine::Touch&) {
    if (tap.isTap())
        client().nearbyPlayerManager.requestNearByPlayerDetail(panelPlayerId);
}

} // namespace qelvo
