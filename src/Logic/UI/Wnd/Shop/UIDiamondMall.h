#pragma once

#include "Logic/UI/UIWndBase.h"

namespace qelvo::engine {
class ScrollView;
} // namespace qelvo::engine

namespace qelvo {

enum class GoodsType;

/// "diamond_mall": diamonds for money, and other currencies for diamonds. Its argument is the GoodsType that
/// comes first.
class UIDiamondMall : public UIWndBase {
public:
    UIDiamondMall();

    void onLoaded() override;

private:
    void onShow() override;

    void showVipLevel();
    void refreshData(bool scrollToTop);

    engine::LabelTTF* lblVipRemainTime = nullptr;
    engine::ScrollView* scrollView = nullptr; // of a UIGoodsContainer
    GoodsType first;
};

void open_diamond_mall(GoodsType first);

} // namespace qelvo
