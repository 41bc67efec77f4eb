/*
 * Shows the VIP level and a scrolling container of goods, with one goods type in front. Opening
 * the window takes that type from the arguments and scrolls to the start. Later events from the
 * VIP manager refresh the goods or the level in place.
 */
#include "Logic/UI/Wnd/Shop/UIDiamondMall.h"

#include "Engine/Controls/ScrollView.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Shop/GoodsPanels.h"
#include "Logic/UI/UISystem.h"

namespace qelvo {

UIDiamondMall::UIDiamondMall() : first(GoodsType::diamond) {
    bind("lblVipRemainTime", lblVipRemainTime);
    bind("scrollView", scrollView);
    on("onReturnBtnClicked", [this] { hide(); });
    on("onVipPrivilegeBtnClicked", [] { client().uiSystem.openWnd("vip_privileges"); });
}

void UIDiamondMall::onLoaded() {
    VipManager& vip = *client().getVipManager();
    registerListenEvent(vip.onExchangeChanged, [this] { refreshData(false); });
    registerListenEvent(vip.onVipLevelChanged, [this] { showVipLevel(); });
}

void UIDiamondMall::onShow() {
    // Without an argument the type of the last opening stays, or diamonds if there was none.
    if (!getWndArgs().empty())
        first = static_cast<GoodsType>(getWndArgs().front());

    showVipLevel();
    refreshData(true);
}

void UIDiamondMall::showVipLevel() {
    constexpr size_t lineBytes = 63;
    lblVipRemainTime->setString(
        cut_utf8(text("VIP_CUR_LEVEL", client().getVipManager()->getVipLevel()), lineBytes));
}

// An exchange refreshes with false, so the player keeps the place in the list.
void UIDiamondMall::refreshData(bool scrollToTop) {
    auto* container = dynamic_cast<UIGoodsContainer*>(scrollView->getContainer());
    if (!container)
        return;

    container->refreshData(first);
    if (scrollToTop) {
        // The size has to be right before the offset is asked for, since the offset depends on it.
        container->adjustSize();
        scrollView->setContentOffset({0, scrollView->minContainerOffset().y});
    }
    setWndTouchPriority(getTouchPriority()); // for the new cells
}

void open_diamond_mall(GoodsType first) {
    client().uiSystem.openWnd("diamond_mall", {static_cast<long long>(first)});
}

} // namespace qelvo
