/*
 * Shows one player's portrait, fight points, title frame, gender and relationship, and asks for
 * that player's details on a tap. setAvatarInfo fills the parts and stores the player id that
 * onTouchEnded sends later. A touch passes through the tap test from begin to end, so only one
 * that still counts as a tap sends the request.
 */
#include "Logic/UI/Ctrl/Streets/UINearbyPlayerPanelAvatar.h"

#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Drawing/NineSlice.h"
#include "Engine/Input/Touch.h"
#include "Logic/Managers/Ranks/RankTitle.h"
#include "Logic/Managers/Social/PlayerAvatarManager.h"
#include "Logic/NearbyPlayer/NearbyPlayerManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Ranks/RankLooks.h"
#include "Logic/UI/Ctrl/Social/UIIconGender.h"
#include "Logic/UI/Ctrl/Streets/UISuperiorSubordinateTag.h"

namespace qelvo {

namespace {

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
    // The text has to be set before the positions are worked out, as the label's width depends on
    // it.
    lblFight->setString(std::to_string(fightPoint));
    const float iconWidth = sprFight->getContentSize().width;
    // Icon and number are placed as a pair. In a width of 100, an icon of 20 and a label of 40
    // give left = 20, and the label goes to 20 + 20 - 4 = 36.
    const float left = (getContentSize().width - iconWidth - lblFight->getContentSize().width) / 2;
    sprFight->setPositionX(left);
    lblFight->setPositionX(left + iconWidth - iconOverlap);

    lblFight->setColor(strength_color(fightPoint));
}

void UINearbyPlayerPanelAvatar::showTitleFrame(int titleId) {
    show_title_frame(*sprTitleFrame, titleId);
    // The plain frame gives way to the title frame, so the two aren't shown together.
    sprFrame->setVisible(!has_title_frame(titleId));
}

bool UINearbyPlayerPanelAvatar::onTouchBegan(engine::Touch& touch) {
    if (!UIWndBase::onTouchBegan(touch))
        return false;
    // Begun only once the base class has accepted the touch.
    tap.begin();
    return true;
}

void UINearbyPlayerPanelAvatar::onTouchEnded(engine::Touch&) {
    if (tap.isTap())
        client().nearbyPlayerManager.requestNearByPlayerDetail(panelPlayerId);
}

} // namespace qelvo
