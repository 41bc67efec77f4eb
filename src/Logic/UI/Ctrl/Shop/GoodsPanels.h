#pragma once

#include "Logic/UI/UIWndBase.h"
#include "Logic/Vip/Goods.h"

#include <string>
#include <vector>

/// The inside of the diamond mall: a column of panels, each a grid of goods. All let it scroll.
namespace qelvo {

class UIAutoLayout;

/// One thing to buy; the whole cell is its button.
class UICellGoods : public UIWndBase {
public:
    UICellGoods();

    void setContent(const GoodsInfo& info);

    void onLoaded() override;

private:
    void onBtnClicked(engine::Control* sender, unsigned event);

    engine::Node* layerBcg = nullptr; // the backgrounds, tagged from 0
    engine::Node* layerDesc = nullptr;
    engine::Sprite* sprIcon = nullptr;
    engine::Sprite* sprPriceIcon = nullptr;
    engine::LabelTTF* lblTitle = nullptr;
    engine::LabelTTF* lblPrice = nullptr;
    engine::LabelTTF* lblDesc = nullptr;

    GoodsInfo goods;
};

/// A title above two columns of goods. Without goods it takes no room.
class UIGoodsPanel : public UIWndBase {
public:
    UIGoodsPanel();

    void setContent(const std::string& title, const std::vector<GoodsInfo>& goods);

    void onLoaded() override { setTouchShield(false); }

private:
    void layOut();

    engine::Node* layerTitle = nullptr;
    engine::Node* layerContent = nullptr;
    engine::LabelTTF* lblTitle = nullptr;
};

/// The panels, which the layout tags with their GoodsType.
class UIGoodsContainer : public UIWndBase {
public:
    UIGoodsContainer();

    /// Fills all panels anew, and puts that one on top.
    void refreshData(GoodsType first);
    /// Becomes as large as the panels are together.
    void adjustSize();

    void onLoaded() override { setTouchShield(false); }

private:
    UIAutoLayout* layerContainer = nullptr;
};

} // namespace qelvo
