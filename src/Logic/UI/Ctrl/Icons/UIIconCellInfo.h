#pragma once

#include "Logic/UI/Common/NodeTests.h"
#include "Logic/UI/UIWndBase.h"

#include <functional>
#include <string>

namespace qelvo {

/// An icon with a mark for activities. It answers taps and lets the list it stands in scroll.
class UIIconCellInfo : public UIWndBase {
public:
    UIIconCellInfo();

    /// An empty path hides the picture.
    void initSpr(const std::string& activityPath, const std::string& iconPath);
    void setOnClick(std::function<void()> handler) { onClick = std::move(handler); }

    void onLoaded() override;
    bool onTouchBegan(engine::Touch& touch) override;
    void onTouchMoved(engine::Touch& touch) override { tap.move(touch); }
    void onTouchEnded(engine::Touch& touch) override;

private:
    engine::Sprite* sprIcon = nullptr;
    engine::Sprite* sprActivity = nullptr;
    std::function<void()> onClick;
    TapTest tap;
};

} // namespace qelvo
