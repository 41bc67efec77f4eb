#pragma once

#include "Logic/UI/Ctrl/Carnival/AwardStrip.h"
#include "Logic/UI/UIWndBase.h"

#include <functional>
#include <string>
#include <vector>

namespace qelvo {

/// "award_list": shows what a box or a gift holds. It is filled first and then shown; without a button,
/// `show_award_preview` does both.
class UIAwardList : public UIWndBase {
public:
    UIAwardList();

    void setContent(
        const std::vector<AwardUIInfo>& awards, const std::string& title, const std::string& tips);

    void setButtonVisible(bool visible);
    void setButtonText(const char* title);
    void setButtonEnabled(bool enabled, std::function<void()> disableHandle);
    void setOnButtonClicked(std::function<void()> handler, bool hideAfter);

    void onLoaded() override;
    /// A tap beside the panel closes it.
    void onTouchEnded(engine::Touch& touch) override;

private:
    void onClickBtn();

    engine::Node* layerMain = nullptr;
    UIStyleLabelTTF* lblTitle = nullptr;
    UIStyleLabelTTF* lblTips = nullptr;
    UIControlButton* button = nullptr;
    engine::Node* nodeScrollview = nullptr;
    engine::Node* layerArrow = nullptr;
    AwardStrip strip;

    std::function<void()> onButtonClicked;
    bool hideAfterClick = false;
};

} // namespace qelvo
