/*
 * Loads up to five avatar controls side by side and later fills or hides them by slot. Since
 * setAvatarInfo shows a slot and never hides one, a caller that refills the row with fewer players
 * has to call clearAllAvatars first.
 */
#include "Logic/UI/Ctrl/Streets/UICellNearbyPlayerAvatar.h"

#include "Logic/UI/Common/Windows.h"
#include "Logic/UI/Ctrl/Streets/UINearbyPlayerPanelAvatar.h"

namespace qelvo {

void UICellNearbyPlayerAvatar::onLoaded() {
    engine::Size size;
    for (int slot = 0; slot < slotCount; ++slot) {
        auto* avatar = load_control<UINearbyPlayerPanelAvatar>("nearby_player_panel_avatar");
        // A failed load ends the row early, so avatars can hold fewer than slotCount;
        // setAvatarInfo therefore checks against its real size.
        if (!avatar)
            break;

        avatar->setPosition(size.width, 0);
        addChild(avatar);
        avatars.push_back(avatar);
        size.width += avatar->getContentSize().width;
        size.height = std::max(size.height, avatar->getContentSize().height);
    }
    setContentSize(size);
}

void UICellNearbyPlayerAvatar::clearAllAvatars() {
    for (UINearbyPlayerPanelAvatar* avatar : avatars)
        avatar->setVisible(false);
}

void UICellNearbyPlayerAvatar::setAvatarInfo(int slot, const CharacterAvatarInfo& info) {
    if (slot < 0 || slot >= std::ssize(avatars))
        return;

    UINearbyPlayerPanelAvatar& avatar = *avatars[static_cast<size_t>(slot)];
    avatar.setVisible(true);
    avatar.setAvatarInfo(info);
}

} // namespace qelvo
