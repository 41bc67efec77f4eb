#pragma once

#include "Engine/Base/Geometry.h"
#include "Logic/UI/UIWndBase.h"

#include <functional>
#include <string>

namespace qelvo {

class UIStarBar;

/// A framed picture with stars, a profession badge and a plus sign, which can be clicked.
class UIIcon : public UIWndBase {
public:
    std::function<void(UIIcon*)> onClickIcon;

    UIIcon();

    void setStarCount(int count);
    void showPlus(bool visible);
    void showIcon(bool visible);
    /// Hides the picture when there is no such file.
    void showIcon(const char* file);
    /// An empty path hides the badge.
    void setProfession(const std::string& path);
    /// Shows the frame, tinted.
    void setFrameColor(engine::Color3 color);

    engine::Sprite* getSprIcon() const { return sprIcon; }
    engine::Sprite* getSprPlus() const { return sprPlus; }
    engine::LabelTTF* getLblTitle() const { return lblTitle; }
    engine::Sprite* getSprFrame() const { return sprFrame; }

    void onLoaded() override;

private:
    void onClickBtnIcon();

    engine::Sprite* sprIcon = nullptr;
    engine::Sprite* sprPlus = nullptr;
    engine::Sprite* sprProfession = nullptr;
    engine::Sprite* sprFrame = nullptr;
    engine::LabelTTF* lblTitle = nullptr;
    UIStarBar* starBar = nullptr;
};

} // namespace qelvo
