/*
 * Takes a new name, checks its length and whether the player can pay, and sends it off. The OK
 * button reflects both tests: refreshCostInfo judges the price and checkInputStatus the length,
 * the latter calling the former when the length will do. A successful reply hides the window, and
 * any other leaves it open with the price and button renewed.
 */
#include "Logic/UI/Wnd/Social/UIRename.h"

#include "Core/Protocols/Messages/Social/Social.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Input/Touch.h"
#include "Logic/Managers/Social/RenamePlayer.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Amounts.h"
#include "Logic/UI/Common/Colors.h"
#include "Logic/UI/Common/TextField.h"
#include "Logic/UI/Ctrl/UIControlButton.h"

namespace qelvo {

namespace {

// Both ends are allowed: lengths 3 and 7 pass, 2 and 8 do not.
constexpr int shortest = 3, longest = 7;
constexpr int noPrice = -1;
constexpr engine::Color3 affordable = colors::yellow, tooDear = colors::warningRed;

} // namespace

UIRename::UIRename() {
    bind("layerMain", layerMain);
    bind("layerEditBox", layerEditBox);
    bind("sprCostTypeDiamond", sprCostTypeDiamond);
    bind("lblCost", lblCost);
    bind("btnOK", btnOK);
    on("onClickBtnOK", &UIRename::onClickBtnOK);
}

UIRename::~UIRename() {
    // The text field is reference-counted and may outlive this window, so it must not keep
    // pointing here. It is null if onLoaded has not run.
    if (editBox)
        editBox->setDelegate(nullptr);
}

void UIRename::onLoaded() {
    editBox = add_text_field(*layerEditBox, {"INPUT_BCG", longest, text("PLACE_HOLDER_NOTICE")});
    editBox->setDelegate(this);
}

void UIRename::onShow() {
    // The price comes first because it may enable the button; the emptied input then disables it
    // again.
    refreshCostInfo();
    resetInput();
}

void UIRename::onTouchEnded(engine::Touch& touch) {
    if (!layerMain->covers(touch.getLocation()))
        hide();
}

void UIRename::refreshCostInfo() {
    const RenameInfo info = client().player.getRenameInfo();
    const int cost = info.nextCostDiamond;
    // Without a price, the label and the diamond keep what they showed before.
    if (cost != noPrice) {
        lblCost->setString(info.isOutdated ? "?" : std::to_string(cost));
        sprCostTypeDiamond->setVisible(true);
    }

    // An outdated price appears as "?" and does not block the button, since it cannot be compared
    // with what the player has. A known price of 50 that the player cannot pay turns red and
    // disables it.
    const bool canPay = info.isOutdated || has_diamonds(cost);
    lblCost->setColor(canPay ? affordable : tooDear);
    btnOK->setEnabled(canPay, [] { toast("NOT_ENOUGH_DIAMOND"); });
}

bool UIRename::checkInputStatus() {
    const int length = utf8_length(editBox->getText());
    const bool valid = length >= shortest && length <= longest;
    if (valid)
        refreshCostInfo();
    else
        btnOK->setEnabled(false, [] { toast("INPUT_INVALID_WARNING"); });
    return valid;
}

void UIRename::resetInput() {
    editBox->setText("");
    checkInputStatus();
}

void UIRename::onClickBtnOK() {
    if (!checkInputStatus())
        return;

    rename_player(editBox->getText(), alive.only([this](const ResponseRename* reply) {
        if (reply && reply->get_ret() == ResponseRename::renamed)
            return hide();
        // A missing reply counts as a failure too. The order matters, as the price alone could
        // enable the button for a name of the wrong length.
        refreshCostInfo();
        checkInputStatus();
    }));
}

} // namespace qelvo
