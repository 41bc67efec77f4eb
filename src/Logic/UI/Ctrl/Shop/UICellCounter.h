/*
 * Declares a list cell for one exchange offer, with its widgets and one stored buy handler. The
 * offer comes in through initWithExchangeData, and the private show methods each take that same
 * offer for one part of the cell: pictures, price or description. Widget pointers start out null.
 */
#pragma once

#include "Logic/UI/UICellBase.h"

#include <functional>

namespace qelvo {

// Only declared here, so a file that reads the fields of an offer has to include the full
// definition itself.
struct CounterInfo;
struct VipExchangeData;

/// A counter of the pet market: one offer, with its price on its button.
class UICellCounter : public UICellBase {
public:
    UICellCounter();
    ~UICellCounter() override;

    const char* getName() const override { return "cell_counter"; }
    void initWithExchangeData(const VipExchangeData& offer);
    void setCounterInfo(const CounterInfo&) {}
    void setOnClickBtnBuy(std::function<void()> handler) { onBuy = std::move(handler); }

    void onLoaded() override;

private:
    void showPictures(const VipExchangeData& offer);
    void showPrice(const VipExchangeData& offer);
    void showDescription(const VipExchangeData& offer);

    engine::Sprite* sprTitle = nullptr;
    engine::Sprite* sprBcg = nullptr;
    engine::Sprite* sprGift = nullptr;
    engine::LabelTTF* lblTitle = nullptr;
    engine::LabelTTF* lblGiftDesc = nullptr;
    engine::Node* nodeDesc = nullptr;
    engine::LabelTTF* descTop = nullptr;
    engine::LabelTTF* descBtm = nullptr;
    UIControlButton* btnBuy = nullptr;

    engine::Ref<engine::Sprite> priceIcon;
    engine::Color3 giftColor; // for offers without one of their own
    std::function<void()> onBuy;
};

} // namespace qelvo
