/*
 * Shows one player's picture in large form and lets the player start changing their own. The
 * picture is fetched through the PlayerAvatarManager, with a standard one chosen by gender. After
 * an upload, the broadcast event brings the window back to the player's own picture. A touch
 * reported by the touch layer hides it.
 */
#include "Logic/UI/Wnd/Social/UIHDAvatar.h"

#include "Core/Npc/Npc.h"
#include "Engine/Drawing/Sprite.h"
#include "Foundation/Log.h"
#include "Logic/Managers/Social/PlayerAvatarManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Ctrl/UITouchLayer.h"
#include "Logic/WorldBroadcast.h"

namespace qelvo {

UIHDAvatar::UIHDAvatar() {
    bind("touchLayer", touchLayer);
    bind("sprAvatar", sprAvatar);
    bind("btnChangeAvatar", btnChangeAvatar);
    on("onChangeAvatarBtnClicked", &UIHDAvatar::onChangeAvatarBtnClicked);
}

void UIHDAvatar::onLoaded() {
    touchLayer->setOnBtn([this] { hide(); });
    registerListenEvent(client().getWorldBroadcast()->onAvatarUploaded, [this] { showOwnAvatar(); });
}

// The gender is checked before anything is touched, so a refused call leaves both the picture and
// the button as they were. Gender 0 takes the standard picture A, and 1 takes B.
void UIHDAvatar::setAvatar(const std::string& key, int gender, int characterType, bool showChangeButton) {
    if (!check(gender == 0 || gender == 1, LogPlace("UIHDAvatar")))
        return;
    const std::string standard = image_path(gender == 0 ? "DEFAULT_HD_AVATAR_A" : "DEFAULT_HD_AVATAR_B");
    client().getPlayerAvatarManager()->setPlayerAvatarAsync(
        sprAvatar, key, characterType, AvatarSize::large, standard.c_str());
    btnChangeAvatar->setVisible(showChangeButton);
}

void UIHDAvatar::showOwnAvatar() {
    Player& player = client().player;
    const Character& character = player.getCharacter();
    // The character type is read from the npc, so without one the picture stays as it is.
    if (character.npc)
        setAvatar(player.getPlayerHDAvatarId(), character.gender, character.npc->getType().type_id, true);
}

void UIHDAvatar::onChangeAvatarBtnClicked() {
    client().getPlayerAvatarManager()->openUploadAvatar();
    client().getWorldBroadcast()->onAvatarChangeClicked();
}

} // namespace qelvo
