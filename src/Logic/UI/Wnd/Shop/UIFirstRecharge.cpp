/*
 * Starts the star round the charge button and the frame's lights each time the window enters, and
 * leads from the button to the diamond mall.
 */
#include "Logic/UI/Wnd/Shop/UIFirstRecharge.h"

#include "Engine/Drawing/Sprite.h"
#include "Logic/Managers/Shop/VipManager.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Wnd/Shop/UIDiamondMall.h"

namespace qelvo {

UIFirstRecharge::UIFirstRecharge() {
    bind("btnCharge", btnCharge);
    bindOptional("flyContainer", flyContainer);
    // The lights bring their own names, and a layout may lack some.
    for (auto& [name, sprite] : lights.sprites)
        bindOptional(name, sprite);
    on("onClickedBtnCharge", [] { open_diamond_mall(GoodsType::diamond); });
}

void UIFirstRecharge::onEnter() {
    UIWndBase::onEnter();
    refresh();
}

void UIFirstRecharge::refresh() {
    chargeStar.circle(*btnCharge);
    lights.start();
}

} // namespace qelvo
