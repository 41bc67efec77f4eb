/*
 * Builds the mall from the outside in: the container gives each panel the title and goods of its
 * type, the panel loads a cell per item and lays them out in a grid, and a cell buys its item when
 * pressed. Sizes travel the other way, from cells to panel to container. So the contents have to
 * be filled before the container is laid out, and adjustSize() comes after that.
 */
#include "Logic/UI/Ctrl/Shop/GoodsPanels.h"

#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Drawing/Sprite.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Common/Windows.h"
#include "Logic/UI/Layers/UIAutoLayout.h"
#include "Logic/UI/Motion/Cues.h"

namespace qelvo {

// Cell

UICellGoods::UICellGoods() {
    bind("layerBcg", layerBcg);
    bind("layerDesc", layerDesc);
    bind("sprIcon", sprIcon);
    bind("sprPriceIcon", sprPriceIcon);
    bind("lblTitle", lblTitle);
    bind("lblPrice", lblPrice);
    bind("lblDesc", lblDesc);
    on("onBtnClicked", &UICellGoods::onBtnClicked);
}

void UICellGoods::onLoaded() {
    setTouchShield(false);
    registerListenFunc(
        client().getVipManager()->onExchangeVipDayResult, [](int ret) { show_vip_day_result(ret); });
}

void UICellGoods::setContent(const GoodsInfo& info) {
    constexpr int backgrounds = 3;

    // Kept for onBtnClicked, which needs the whole item later.
    goods = info;
    show_picture(sprIcon, goods.icon);
    lblTitle->setString(goods.title);
    lblDesc->setString(goods.desc);
    layerDesc->setVisible(!goods.desc.empty());

    // A ready priceText replaces the plain number and hides the price icon, so the two never show
    // together.
    sprPriceIcon->setVisible(goods.priceText.empty());
    lblPrice->setString(goods.priceText.empty() ? std::to_string(goods.price) : goods.priceText);

    // Anything outside 0 to 2 falls back to the first background: both -1 and 3 give 0.
    const int shown = goods.background >= 0 && goods.background < backgrounds ? goods.background : 0;
    for (engine::Node* background : layerBcg->getChildren())
        background->setVisible(background->getTag() == shown);
}

void UICellGoods::onBtnClicked(engine::Control*, unsigned event) {
    // A copy, since buying may make the mall build its cells anew.
    if (follow_press(*this, event))
        buy_goods(GoodsInfo(goods));
}

// Panel

UIGoodsPanel::UIGoodsPanel() {
    bind("layerTitle", layerTitle);
    bind("layerContent", layerContent);
    bind("lblTitle", lblTitle);
}

void UIGoodsPanel::setContent(const std::string& title, const std::vector<GoodsInfo>& goods) {
    lblTitle->setString(title);
    layerContent->removeAllChildren();

    for (const GoodsInfo& info : goods) {
        if (auto* cell = load_control<UICellGoods>("cell_goods")) {
            cell->setContent(info);
            // Read before the cell is added, so the tag is its index from 0. A cell that failed to
            // load leaves no gap.
            cell->setTag(static_cast<int>(layerContent->getChildren().size()));
            layerContent->addChild(cell);
        }
    }
    layOut();
}

void UIGoodsPanel::layOut() {
    constexpr int columns = 2;

    const std::vector<engine::Node*>& cells = layerContent->getChildren();
    setVisible(!cells.empty());
    // Has to return before the row count below, where size() - 1 would wrap round for an empty
    // list.
    if (cells.empty())
        return setContentSize({});

    const engine::Size size = cells.front()->getContentSize();
    // Rounds up to full rows: five cells give (5 - 1) / 2 + 1 = 3, four give 2.
    const float height = size.height * static_cast<float>((cells.size() - 1) / columns + 1);
    layerContent->setContentSize({columns * size.width, height});
    layerContent->ignoreAnchorPointForPosition(true);
    layerContent->setPosition(0, 0);

    for (engine::Node* cell : cells) {
        const auto column = static_cast<float>(cell->getTag() % columns);
        const auto row = static_cast<float>(cell->getTag() / columns);
        cell->ignoreAnchorPointForPosition(true);
        // Rows count from the top while y grows upwards. With three rows of 100 points, tag 3 is
        // column 1, row 1, and stands at y = 300 - 200 = 100.
        cell->setPosition(column * size.width, height - (row + 1) * size.height);
    }

    const engine::Size title = layerTitle->getContentSize();
    setContentSize({title.width, title.height + height});
    // Moves with the grid's height, so the title stays at the panel's upper edge.
    layerTitle->setPosition(0, title.height + height);
}

// Container

UIGoodsContainer::UIGoodsContainer() {
    bind("layerContainer", layerContainer);
}

void UIGoodsContainer::refreshData(GoodsType first) {
    for (engine::Node* child : layerContainer->getChildren()) {
        auto* panel = dynamic_cast<UIGoodsPanel*>(child);
        if (!panel)
            continue;

        const auto type = static_cast<GoodsType>(panel->getTag());
        // Set for every panel on each call, so the one that was first before goes back to the
        // order of its tag.
        panel->setZOrder(type == first ? 0 : panel->getTag());
        // The tag comes from the layout, so it is checked against the known range before goods are
        // asked for by it.
        if (type >= GoodsType::diamond && type <= GoodsType::conquerPoints)
            panel->setContent(goods_title(type), goods_of(type));
    }
    // Comes last, since filling the panels changes their sizes and may hide empty ones.
    layerContainer->doLayout();
}

// Takes over the size the layout has now, so call it after refreshData().
void UIGoodsContainer::adjustSize() {
    setContentSize(layerContainer->getContentSize());
}

} // namespace qelvo
