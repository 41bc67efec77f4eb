#pragma once

#include "Logic/UI/UIWndBase.h"

#include <string>

namespace qelvo {

class UITouchLayer;

/// "hd_avatar": a player's picture, large. The player's own can be changed here.
class UIHDAvatar : public UIWndBase {
public:
    UIHDAvatar();

    /// Other genders than 0 and 1 change nothing.
    void setAvatar(const std::string& key, int gender, int characterType, bool showChangeButton);

    void onLoaded() override;

private:
    void showOwnAvatar();
    void onChangeAvatarBtnClicked();

    UITouchLayer* touchLayer = nullptr;
    engine::Sprite* sprAvatar = nullptr;
    UIControlButton* btnChangeAvatar = nullptr;
};

} // namespace qelvo
