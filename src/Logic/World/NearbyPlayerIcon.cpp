/*
 * Dresses the icon for one player or a group: badge, frames and title icon follow from title,
 * place and count. The constructor registers the child pointers by name, and they have to be
 * filled from the layout before a setter runs, since the setters dereference them. Pictures go
 * through showPicture, which remembers the last key of each sprite and loads only on a change.
 */
#include "Logic/World/NearbyPlayerIcon.h"

#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Drawing/NineSlice.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Common/Windows.h"
#include "Logic/UI/Ctrl/Streets/UISuperiorSubordinateTag.h"

namespace qelvo {

namespace {

struct FrameKeys {
    const char *single, *group;

    const char* of(bool isSingle) const { return isSingle ? single : group; }
};

constexpr FrameKeys plainFrame{"TITLE_FRAME_IMG_A", "TITLE_FRAME_IMG_B"};
// Indexed by title - 1, so has_title_frame may be true only for 1 to 3 unless entries are added
// here.
constexpr FrameKeys titleFrames[] = {{"TITLE_FRAME_IMG_C", "TITLE_FRAME_IMG_D"},
    {"TITLE_FRAME_IMG_E", "TITLE_FRAME_IMG_F"}, {"TITLE_FRAME_IMG_G", "TITLE_FRAME_IMG_H"}};
constexpr const char* placeIcons[] = {"AVATAR_TITLE_ICON_A", "AVATAR_TITLE_ICON_B", "AVATAR_TITLE_ICON_C"};

} // namespace

NearbyPlayerIcon::NearbyPlayerIcon() {
    bind("bgFrame", bgFrame);
    bind("bgTitleFrame", bgTitleFrame);
    bind("sprAvatar", sprAvatar);
    bind("sprTitleIcon", sprTitleIcon);
    bind("groupBadge", groupBadge);
    bind("sprBadgeBg", sprBadgeBg);
    bind("lblBadgeNum", lblBadgeNum);
    bind("superiorSubordinateTag", superiorSubordinateTag);
}

NearbyPlayerIcon* NearbyPlayerIcon::autoCreate() {
    return load_control<NearbyPlayerIcon>("nearby_player_icon");
}

void NearbyPlayerIcon::setRelationship(SuperiorSubordinateRelationship relationship) {
    superiorSubordinateTag->setRelationship(relationship);
}

void NearbyPlayerIcon::setRankTitleCount(RankTitle title, int place, int count) {
    updateBadgeNum(count);
    updateTitleFrame(title, count < 2);
    updateTitleIcon(title, place);
}

void NearbyPlayerIcon::updateBadgeNum(int count) {
    groupBadge->setVisible(count > 1);
    if (count <= 1)
        return;

    // A count of 42 is written as it is on a width of 37; 150 becomes "99+" on a width of 48.
    lblBadgeNum->setString(count < 100 ? std::to_string(count) : "99+");
    const float width = count <= 10 ? 28 : count < 100 ? 37 : 48;
    sprBadgeBg->setContentSize({width, lblBadgeNum->getContentSize().height});
}

void NearbyPlayerIcon::updateTitleFrame(RankTitle title, bool single) {
    showPicture(bgFrame, plainFrame.of(single), frameKey);
    showPicture(
        bgTitleFrame, has_title_frame(title) ? titleFrames[title - 1].of(single) : nullptr, titleFrameKey);
}

void NearbyPlayerIcon::updateTitleIcon(RankTitle title, int place) {
    // Place 1 takes the first icon and place 3 the last; place 4, or a title without a frame,
    // hides the sprite.
    const bool honoured = has_title_frame(title) && place >= 1 && place <= std::ssize(placeIcons);
    showPicture(sprTitleIcon, honoured ? placeIcons[place - 1] : nullptr, titleIconKey);
}

void NearbyPlayerIcon::showPicture(engine::Sprite* sprite, const char* key, const char*& shown) {
    sprite->setVisible(key != nullptr);
    // Compares pointers, not text, which is enough because the keys come from the constant tables
    // above. A null key leaves `shown` alone, so a sprite that is hidden and then shown with the
    // same key isn't loaded again.
    if (key && std::exchange(shown, key) != key)
        load_picture_key(sprite, key);
}

} // namespace qelvo
