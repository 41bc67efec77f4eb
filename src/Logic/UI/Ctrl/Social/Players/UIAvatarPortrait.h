#pragma once

#include "Logic/UI/UIWndBase.h"

#include <functional>

namespace qelvo {

class UIPlayerPortrait;
class UIProgressBar;

/// The player's own character: portrait, name, level, experience and VIP mark. Name, level and experience are
/// drawn when they change, the portrait on `refreshAvatar`.
class UIAvatarPortrait : public UIWndBase {
public:
    UIAvatarPortrait();

    void setOnClickPortrait(std::function<void()> handler) { onClickPortrait = std::move(handler); }
    void refreshAvatar();

    void onLoaded() override;

protected:
    virtual void onRankClicked();

private:
    void refreshName();
    void refreshLevel();
    void refreshVip();

    engine::LabelTTF* lblName = nullptr;
    UIPlayerPortrait* portrait = nullptr;
    UIProgressBar* expBar = nullptr;
    engine::LabelTTF* lblLv = nullptr;
    engine::Sprite* sprVip = nullptr;

    std::function<void()> onClickPortrait;
};

} // namespace qelvo
