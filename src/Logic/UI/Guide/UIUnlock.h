#pragma once

#include "Logic/UI/UIWndBase.h"

namespace qelvo {

/// "unlock": a lock springs open, and a text says what is new. It closes by itself, or at a touch.
class UIUnlock : public UIWndBase {
public:
    UIUnlock();

    void setDesc(const std::string& desc);
    bool onTouchBegan(engine::Touch&) override { return isVisible(); }
    void onTouchEnded(engine::Touch&) override { hide(); }

private:
    void onShow() override;
    void onHide() override;

    engine::Sprite* sprLock = nullptr;
    UIStyleLabelTTF* lblDesc = nullptr;
};

} // namespace qelvo
