/*
 * Fills the rows of the soul exchange and passes on their taps. The shared base binds the portrait
 * and name and ties the button's selector to the handler set from outside; the two derived rows
 * add their own button and its state. Their initUI doesn't set the portrait's tap, which needs
 * setPlayerId.
 */
#include "Logic/UI/Ctrl/Carnival/SoulCells.h"

#include "Engine/Drawing/Sprite.h"
#include "Foundation/Calls.h"
#include "Foundation/StyleString/AsTyped.h"
#include "Logic/Carnival/ExchangeSoulManager.h"
#include "Logic/NearbyPlayer/NearbyPlayerManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Social/UIPlayerPortrait.h"
#include "Logic/UI/Ctrl/Texts/UIStyleLabelTTF.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Motion/Effects.h"

namespace qelvo {

UICellSoul::UICellSoul(const char* selector) {
    bind("portrait", portrait);
    bind("lblName", lblName);
    // The index is read at the tap, not here, so a row that has moved reports its present place.
    on(selector, [this] { call_copy(onClick, static_cast<int>(getIdx())); });
    setTouchable(false);
}

void UICellSoul::setPlayerId(long long playerId) {
    portrait->setOnClick(
        [playerId](UIPlayerPortrait*) { client().nearbyPlayerManager.requestNearByPlayerDetail(playerId); });
}

void UICellSoul::showPlayer(
    const std::string& name, int titleId, const std::string& avatar, int gender, int level) {
    lblName->setString(as_typed(name));
    portrait->setAvatar(titleId, avatar, gender);
    portrait->setLevel(level);
    portrait->setScale(UIPlayerPortrait::scaleInRows);
}

UICellSoulGet::UICellSoulGet() : UICellSoul("onClickBtnGet") {
    bind("lableAttention", lableAttention);
    bind("btnGet", btnGet);
    bind("getSprite", getSprite);
}

void UICellSoulGet::initUI(
    const std::string& name, bool followed, int titleId, const std::string& avatar, int gender, int level) {
    showPlayer(name, titleId, avatar, gender, level);
    // The empty text clears what an earlier player may have left in the label.
    lableAttention->setString(followed ? text("ATTENTION") : "");

    btnGet->setMoveClickable(false);
    // The button is transparent but still takes the tap; what the player sees is the glowing
    // sprite.
    btnGet->setOpacity(0);
    glow(getSprite);
}

UICellSoulSend::UICellSoulSend() : UICellSoul("onClickBtnSend") {
    bind("btnSend", btnSend);
}

void UICellSoulSend::initUI(
    const std::string& name, int titleId, const std::string& avatar, int gender, int level) {
    showPlayer(name, titleId, avatar, gender, level);

    btnSend->setMoveClickable(false);
    // The remaining count is read once here, so a change shows after the next initUI. At 0 a tap
    // brings the toast.
    btnSend->setEnabled(
        client().exchangeSoulManager.getExchangeSoulInfo().remain >= 1, [] { toast("SEND_SOUL_TIMES_UP"); });
}

void UICellSoulSend::setSendButtonVisible(bool visible) {
    btnSend->setVisible(visible);
}

} // namespace qelvo
