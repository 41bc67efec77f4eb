#pragma once

#include "Logic/UI/UIWndBase.h"

#include <functional>

namespace qelvo {

/// "worldbossbuytimes", opened with a price in diamonds and the number of fights that it buys. While it is
/// open it follows the price.
class UIWorldBossBuyTimes : public UIWndBase {
public:
    UIWorldBossBuyTimes();

    /// Runs when the player agrees.
    void setFunc(std::function<void()> handler) { onConfirm = std::move(handler); }

    void onLoaded() override;

private:
    void onShow() override;
    void showPrice(int price);
    void onClickBtnSure();

    engine::LabelTTF* lblCost = nullptr;
    engine::LabelTTF* lblTimes = nullptr;
    std::function<void()> onConfirm;
};

} // namespace qelvo
