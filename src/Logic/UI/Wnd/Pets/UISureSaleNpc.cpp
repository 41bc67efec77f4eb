/*
 * Puts four lines given by the caller on labels and asks for a yes or no. Confirming runs the
 * caller's callback, cancelling only closes.
 */
#include "Logic/UI/Wnd/Pets/UISureSaleNpc.h"

#include "Engine/Drawing/LabelTTF.h"
#include "Foundation/Calls.h"

namespace qelvo {

UISureSaleNpc::UISureSaleNpc() {
    bind("lblLowCount", lblLowCount);
    bind("lblHighCount", lblHighCount);
    bind("lblAllCount", lblAllCount);
    bind("lblCoin", lblCoin);
    on("onClickBtnSure", [this] {
        // Has to come before hide(), because closing drops the callback.
        call_once(onSure);
        hide();
    });
    on("onClickBtnCancel", [this] { hide(); });
}

void UISureSaleNpc::setLowCount(const std::string& line) {
    lblLowCount->setString(line);
}

void UISureSaleNpc::setHighCount(const std::string& line) {
    lblHighCount->setString(line);
}

void UISureSaleNpc::setAllCount(const std::string& line) {
    lblAllCount->setString(line);
}

void UISureSaleNpc::setCoin(const std::string& line) {
    lblCoin->setString(line);
}

// Both buttons end here, so texts and callback must be set afresh for each opening.
void UISureSaleNpc::onHide() {
    for (engine::LabelTTF* label : {lblLowCount, lblHighCount, lblAllCount, lblCoin})
        label->setString("");
    onSure = nullptr;
}

} // namespace qelvo
