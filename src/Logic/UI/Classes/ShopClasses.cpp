/*
 * Puts the classes of the shop into the caller's loader library: goods, recharging, the pet
 * lottery and the VIP privileges. The string in each call repeats the name of the type, and the
 * entries are sorted by it. Several rows and panels share a header, so there are more entries than
 * includes for them.
 */
#include "Logic/UI/Classes/LayoutClasses.h"
#include "Logic/UI/Ctrl/Shop/GoodsPanels.h"
#include "Logic/UI/Ctrl/Shop/ShopRows.h"
#include "Logic/UI/Ctrl/Shop/UICellCounter.h"
#include "Logic/UI/Ctrl/Shop/UICellVipIcon.h"
#include "Logic/UI/Ctrl/Shop/UICellVipPrivileges.h"
#include "Logic/UI/Ctrl/Shop/UILotteryCtrl.h"
#include "Logic/UI/Ctrl/Shop/UIPetLotteryResultCard.h"
#include "Logic/UI/Wnd/Shop/UIDiamondMall.h"
#include "Logic/UI/Wnd/Shop/UIExchangePetResult.h"
#include "Logic/UI/Wnd/Shop/UIFirstRecharge.h"
#include "Logic/UI/Wnd/Shop/UIPetLotteryResult.h"
#include "Logic/UI/Wnd/Shop/UIPetMarket.h"
#include "Logic/UI/Wnd/Shop/UIVipPrivilege.h"
#include "Logic/UI/Wnd/Shop/UIVipPrivileges.h"

namespace qelvo {

void add_shop_classes(engine::LoaderLibrary& library) {
    library.add<UICellCounter>("UICellCounter");
    // Cells such as this one have no include of their own name and depend on the shared headers
    // above.
    library.add<UICellGoods>("UICellGoods");
    library.add<UICellPetLottery>("UICellPetLottery");
    library.add<UICellRecharge>("UICellRecharge");
    library.add<UICellVipExchange>("UICellVipExchange");
    library.add<UICellVipIcon>("UICellVipIcon");
    // Four classes here are told apart only by "Cell" and a final "s": this one, the next,
    // UIVipPrivilege and UIVipPrivileges. Check type and string together when changing one.
    library.add<UICellVipPrivilege>("UICellVipPrivilege");
    library.add<UICellVipPrivileges>("UICellVipPrivileges");
    library.add<UICellVipRecharge>("UICellVipRecharge");
    library.add<UIDiamondMall>("UIDiamondMall");
    library.add<UIExchangePetResult>("UIExchangePetResult");
    library.add<UIFirstRecharge>("UIFirstRecharge");
    library.add<UIGoodsContainer>("UIGoodsContainer");
    library.add<UIGoodsPanel>("UIGoodsPanel");
    library.add<UILotteryCtrl>("UILotteryCtrl");
    library.add<UIPetLotteryResult>("UIPetLotteryResult");
    library.add<UIPetLotteryResultCard>("UIPetLotteryResultCard");
    library.add<UIPetMarket>("UIPetMarket");
    library.add<UIVipPrivilege>("UIVipPrivilege");
    library.add<UIVipPrivilegeNode>("UIVipPrivilegeNode");
    library.add<UIVipPrivileges>("UIVipPrivileges");
}

} // namespace qelvo
