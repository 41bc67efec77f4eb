/*
 * Builds the actions that a disabled button runs when pressed. Nothing is shown until the returned
 * function is called.
 */
#include "Logic/UI/Common/Refusal.h"

#include "Logic/Managers/Shop/VipManager.h"
#include "Logic/Shortcuts.h"

namespace qelvo {

Refusal refuse_with(std::string words) {
    // The closure owns the words, so they outlast the caller's string.
    return [words = std::move(words)] { toast_text(words); };
}

Refusal refuse_offering_vitality() {
    return [] {
        // Texts and manager are looked up at the press.
        client().getVipManager()->askBuyGoods(
            text("TITLE_OF_INFORMATION"), text("MISSION_NO_VP"), GoodsType::vitality);
    };
}

} // namespace qelvo
