/*
 * Fills rows of the shop and the carnival with made-up offers, and shows drawn pets in the window
 * for exchange results. Rows come from the layout cache by name, are placed on the page and then
 * get their contents through their own class. The second page instead borrows a window of the UI
 * system, fills it and shows it.
 */
#include "Engine/Controls/Control.h"
#include "Logic/Award/AwardPreview.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Carnival/TargetCells.h"
#include "Logic/UI/Ctrl/Shop/ShopRows.h"
#include "Logic/UI/UISystem.h"
#include "Logic/UI/Wnd/Shop/UIExchangePetResult.h"
#include "Logic/Vip/VipExchangeData.h"
#include "Pages.h"

using namespace qelvo;

namespace gallery {

namespace {

constexpr float rowScale = 0.85f;

// The caller names the class that the layout is expected to make; with any other class the cast to
// a reference throws std::bad_cast. The anchor is set to the corner, so `place` is the lower left
// of the row and the scale leaves it there.
template<class Row> Row& add_row(engine::Node* page, const char* layout, engine::Point place) {
    engine::Node* row = client().uiSystem.createFromLayoutCache(layout);
    row->setAnchorPoint({0, 0});
    row->setScale(rowScale);
    row->setPosition(place);
    page->addChild(row);
    return dynamic_cast<Row&>(*row);
}

VipExchangeData sample_offer() {
    VipExchangeData offer;
    offer.petType = 901;
    offer.star = 5;
    offer.name = "Golden Nest";
    offer.itemName = "Cards";
    offer.count = 10;
    offer.diamondPrice = 900;
    offer.priceText = "900 diamonds";
    offer.hasVipFreeDraw = offer.lowRank = true;
    return offer;
}

// Takes the common base, so it serves both kinds of recharge rows.
void fill_product(UICellProduct& row) {
    row.setIcon("client/images/shop/diamonds_3.png");
    row.setName("1080 diamonds");
    row.setPrice("$14.99");
}

} // namespace

engine::Node* shop_rows_page() {
    auto* page = engine::create<engine::Node>();
    add_row<UICellVipExchange>(page, "cell_vip_exchange", {40, 420}).setVipExchangeData(sample_offer());
    add_row<UICellPetLottery>(page, "cell_pet_lottery", {40, 320}).setPetLotteryData(sample_offer());
    fill_product(add_row<UICellVipRecharge>(page, "cell_vip_recharge", {40, 220}));

    auto& recharge = add_row<UICellRecharge>(page, "cell_recharge", {40, 120});
    fill_product(recharge);
    recharge.setTips("Includes 180 as a bonus");

    std::vector<AwardUIInfo> awards;
    // Both calls add to the same list, which the two rows below then share.
    preview_amount(awards, AwardKind::diamond, 100);
    preview_pets(awards, 501, 1);
    // The reached target is the upper row, with its button enabled; the other shows the same
    // awards with the button disabled.
    for (const bool reached : {true, false}) {
        auto& target = add_row<UICellOpenServer>(page, "cell_open_server", {640, reached ? 372.f : 226.f});
        target.setContent({}, awards, reached ? "Reach level 10" : "Reach level 20");
        target.setBtnEnable(reached);
    }
    return page;
}

engine::Node* drawn_icons_page() {
    engine::Node* page = window_page();
    auto* result = client().uiSystem.getWnd<UIExchangePetResult>("exchange_pet_result");
    // Cleared first, so that icons from an earlier visit don't stay beside the new ones.
    result->clearAllIcon();
    for (int stars = 1; stars <= 5; ++stars)
        result->addIcon(pets_entry(stars * 200 - 99, 1).iconPath.c_str(), stars);
    result->show();
    return page;
}

} // namespace gallery
