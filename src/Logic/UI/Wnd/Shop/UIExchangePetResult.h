#pragma once

#include "Logic/UI/UIWndBase.h"

#include <vector>

namespace qelvo {

class UIIcon;

/// "exchange_pet_result": up to ten icons, in a frame that grows to hold them.
class UIExchangePetResult : public UIWndBase {
public:
    UIExchangePetResult();

    /// Returns how many there are now.
    int addIcon(const char* picture, int stars);
    void clearAllIcon();
    void refreshIconLayout();

    void onLoaded() override;
    void onShow() override { refreshIconLayout(); }

private:
    engine::Node* layerFrame = nullptr;
    engine::Node* layerContent = nullptr;
    engine::Node* lblTitle = nullptr;
    engine::Node* sprTitle = nullptr;
    engine::Node* sprBg = nullptr;
    engine::Node* btnOk = nullptr;

    std::vector<UIIcon*> icons; // children of layerContent
    int shown = 0;
};

} // namespace qelvo
