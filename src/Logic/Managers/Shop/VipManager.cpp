#include "Logic/Managers/Shop/VipManager.h"

#include "Foundation/IO/File/TabFile/LanguageDictionary.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/UISystem.h"

namespace qelvo {

void VipManager::askBuyGoods(const std::string& title, const std::string& message, GoodsType goods) {
    constexpr int cancel = 0;
    client().uiSystem.MsgBox(title, message,
        [goods](int button) {
            if (button != cancel)
                client().uiSystem.openWnd("diamond_mall", {static_cast<long long>(goods)});
        },
        {client().dictionary.forKey("BUTTON_CANCEL"), client().dictionary.forKey("BUY")});
}

} // namespace qelvo
