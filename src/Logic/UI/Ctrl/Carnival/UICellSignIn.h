#pragma once

#include "Logic/UI/UICellBase.h"
#include "Logic/UI/UIWndBase.h"

#include <memory>
#include <span>

namespace qelvo {

struct SignAwardInfo;

/// One day of the sign-in. While it is held, a tip says what it gives; a box opens its preview.
class UISignInAward : public UIWndBase {
public:
    UISignInAward();

    void setContent(const std::shared_ptr<SignAwardInfo>& day);

    void onLoaded() override;
    bool onTouchBegan(engine::Touch& touch) override;
    void onTouchEnded(engine::Touch& touch) override;
    void onTouchCancelled(engine::Touch& touch) override { onTouchEnded(touch); }

private:
    void previewBox();
    void showTip();

    engine::Sprite* sprAward = nullptr;
    engine::LabelTTF* lblNumber = nullptr;
    engine::Node* layerBackGround = nullptr;
    engine::Node* sprMark = nullptr;
    engine::Node* layerColor = nullptr;
    engine::Node* awardTips = nullptr;
    UIStyleLabelTTF* lblText = nullptr;

    engine::Point tipPosition;
    std::shared_ptr<SignAwardInfo> info;
};

/// A row of those days, which are its children, tagged from 0.
class UICellSignIn : public UICellBase {
public:
    const char* getName() const override { return "cell_signin"; }
    void setContent(std::span<const std::shared_ptr<SignAwardInfo>> days);
};

} // namespace qelvo
