/*
 * Dresses a player's picture by two separate values: the title picks the frame, the place within
 * that title picks the icon. Touches run through a TapTest, begun on touch down, fed by each move
 * and asked at the end, so that the listener is called for a tap alone.
 */
#include "Logic/UI/Ctrl/Ranks/UIRankAvatar.h"

#include "Engine/Drawing/Sprite.h"
#include "Engine/Input/Touch.h"
#include "Foundation/Calls.h"
#include "Logic/Managers/Pets/TitleTypes.h"
#include "Logic/Managers/Social/PlayerAvatarManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Ranks/RankLooks.h"
#include "Logic/UI/Ctrl/Streets/UISuperiorSubordinateTag.h"

namespace qelvo {

UIRankAvatar::UIRankAvatar() {
    bind("sprAvatar", sprAvatar);
    bind("sprNormalFrame", sprNormalFrame);
    bind("sprRankFrame", sprRankFrame);
    bind("sprRankIcon", sprRankIcon);
    bind("superiorSubordinateTag", superiorSubordinateTag);
}

void UIRankAvatar::setAvatar(int rankInTitle, const std::string& avatarKey, int gender, RankTitle title) {
    // Shown just when the title brings no frame of its own, so that the two frames don't lie on
    // each other.
    sprNormalFrame->setVisible(!has_title_frame(title));
    show_for_first_three(*sprRankFrame, {"AVATAR_FRAME_A", "AVATAR_FRAME_B", "AVATAR_FRAME_C"}, title);
    show_for_first_three(
        *sprRankIcon, {"AVATAR_TITLE_ICON_A", "AVATAR_TITLE_ICON_B", "AVATAR_TITLE_ICON_C"}, rankInTitle);
    // The picture is asked for by key, with a type id found from title and gender together.
    client().getPlayerAvatarManager()->setPlayerAvatarAsync(
        sprAvatar, avatarKey, client().titleTypes.getTypeIdByTitle(title, gender), AvatarSize::rank);
}

void UIRankAvatar::setSuperiorSubordinateRelationship(SuperiorSubordinateRelationship relationship) {
    superiorSubordinateTag->setRelationship(relationship);
}

bool UIRankAvatar::onTouchBegan(engine::Touch& touch) {
    // Begins anew before the base class answers, so that nothing of the last touch counts in this
    // one.
    tap.begin();
    return UIWndBase::onTouchBegan(touch);
}

void UIRankAvatar::onTouchEnded(engine::Touch&) {
    if (tap.isTap())
        call_copy(onClicked);
}

} // namespace qelvo
