/*
 * Shows a month's sign-in awards in rows of six and asks the server to grant today's award or that
 * of a missed day. Both buttons end in requestSign, and a granted reply changes nothing there: the
 * carnival's own events call refreshSignData, which reads month, counts and prices anew from
 * CarnivalSignIn. The flags refused and isSecondTry last for one opening of the window and decide,
 * together with canSignToday, whether the player may leave.
 */
#include "Logic/UI/Wnd/Carnival/UISignIn.h"

#include "Core/Protocols/Messages/Carnival/Carnival.h"
#include "Engine/Input/Touch.h"
#include "Foundation/Values.h"
#include "Logic/Managers/BusyManager.h"
#include "Logic/Managers/Carnival/CarnivalManager.h"
#include "Logic/Managers/PlayerManager.h"
#include "Logic/Managers/Shop/VipManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Amounts.h"
#include "Logic/UI/Common/Colors.h"
#include "Logic/UI/Ctrl/Carnival/UICellSignIn.h"
#include "Logic/UI/Ctrl/Texts/UIStyleLabelTTF.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Ctrl/UIDiamondButton.h"
#include "Logic/UI/Lists/Grid.h"
#include "Logic/UI/Lists/UITableView.h"

namespace qelvo {

namespace {

// The row count and the cutting of a row both use this number, so the two can't disagree.
constexpr size_t daysInRow = 6;
constexpr engine::Color3 plainColor = colors::cream, shortageColor = colors::warningRed;

CarnivalSignIn& carnival() {
    return client().getCarnivalManager()->get<CarnivalSignIn>();
}

} // namespace

UISignIn::UISignIn() {
    bind("signInView", signInView);
    bind("lblTotalSignIn", lblTotalSignIn);
    bind("lblSignInMonth", lblSignInMonth);
    bind("lblLeftResignTime", lblLeftResignTime);
    bind("btnDiamond", btnDiamond);
    bind("btnSignIn", btnSignIn);
    bind("btnBack", btnBack);
    bind("flyContainer", flyContainer);
    bind("signinLocationLeft", signinLocationLeft);
    bind("signinLocationRight", signinLocationRight);
    bind("touchNode", touchNode);
    on("onClickBtnSignIn", [this] { requestSign(CarnivalSignIn::signToday); });
    on("onClickBtnBack", [this] { popup.out(); });
}

// Needs the bound members, so it runs from onLoaded. The events are registered once here and
// refresh the window whichever request caused them.
void UISignIn::initUI() {
    registerListenEvent(carnival().awardReceived, [this] { refreshSignData(); });
    registerListenEvent(carnival().signDataChanged, [this] { refreshSignData(); });

    signInView->setTouchEnabled(false);
    attachTo(*signInView);
    btnDiamond->setOnClicked([this] { onClickBtnReSignIn(); });
    popup.init(*this, flyContainer);
}

void UISignIn::onShow() {
    // Cleared before the refresh, because mustSign reads refused to choose between the sign button
    // and the way back.
    refused = isSecondTry = false;
    refreshSignData();
    popup.in();
}

bool UISignIn::onTouchBegan(engine::Touch& touch) {
    if (!UIWndBase::onTouchBegan(touch))
        return false;

    // While today must still be signed, a tap beside the panel is taken but closes nothing.
    if (!mustSign() && !touchNode->covers(touch.getLocation()))
        popup.out();
    return true;
}

void UISignIn::refreshSignData() {
    initSignInData();

    const CarnivalSignIn& signIn = carnival();
    lblSignInMonth->setString(text("SIGNIN_MONTH", signIn.getMonth()));
    lblTotalSignIn->setString(text("SIGNIN_TIME", signIn.getDay()));
    // The two buttons exclude each other: as long as signing is due, there is no back button.
    btnSignIn->setVisible(mustSign());
    btnBack->setVisible(!mustSign());

    btnDiamond->setTextColor(plainColor);
    if (signIn.getResignInTime() < 1)
        hideReSign();
    else
        showReSign();
}

// True only while the carnival still allows today's signing and no attempt has failed since the
// window opened. A failed attempt therefore opens the way out, although canSignToday may still say
// yes.
bool UISignIn::mustSign() const {
    return !refused && carnival().canSignToday();
}

void UISignIn::initSignInData() {
    // The new days must be in place before reloadData, since the table's callbacks read their
    // number and contents from this vector.
    days = carnival().getSignAwardInfoByMonth(carnival().getMonth());
    signInView->reloadData();
}

void UISignIn::hideReSign() {
    btnDiamond->setVisible(false);
    lblLeftResignTime->setPosition(signinLocationLeft->getPosition());
    lblLeftResignTime->setString(text("NO_ENOUGH_SIGNIN_TIME"));
}

void UISignIn::showReSign() {
    btnDiamond->setVisible(true);
    btnDiamond->setTitle(text("EXTRA_SIGNIN"));
    lblLeftResignTime->setPosition(signinLocationRight->getPosition());
    lblLeftResignTime->setString(text("LEFT_RESIGNIN_TIME", carnival().getResignInTime()));

    // Prices are keyed by the ordinal of the extra signing. After two of them the lookup is for
    // key 3; if the map has no such key, the button stays visible but is disabled at cost 0.
    const std::map<int, int>& prices = carnival().getResignInDiamond();
    const auto* next = find_in(prices, carnival().getExtraResignIn() + 1);
    if (!next) {
        btnDiamond->setCost(0);
        return btnDiamond->setEnabled(false, {});
    }

    // Too few diamonds turn the cost red and disable the button; the callback passed along offers
    // to buy more.
    const bool canPay = has_diamonds(*next);
    btnDiamond->setCost(*next);
    btnDiamond->setCostColor(canPay ? plainColor : shortageColor);
    btnDiamond->setEnabled(canPay, [] { client().getVipManager()->askBuyGoods(GoodsType::diamond); });
}

// A null reply means that the answer was lost, any other result but granted is a refusal. A failed
// request for a missed day changes nothing here, while a failure for today sets refused and so
// frees the player. Both callbacks use this window, hence alive.only around each.
void UISignIn::requestSign(CarnivalSignIn::SignInType type) {
    const auto onEnd = alive.only([this, type](const ResponseCarnivalAward* reply) {
        const bool granted = reply && reply->get_ret() == ResponseCarnivalAward::granted;
        if (granted || type != CarnivalSignIn::signToday)
            return;
        refused = true;
        refreshSignData();
        // Once only: if the server never answers this, the player has to get out.
        if (!reply && !std::exchange(isSecondTry, true))
            client().getPlayerManager()->afterSync(alive.only([this] {
                // The first lost reply is only a doubt. Once the player data has been
                // synchronised, canSignToday decides again, and the sign button returns if today
                // is still open.
                refused = false;
                refreshSignData();
            }));
    });
    if (type == CarnivalSignIn::signMissedDay)
        client().busyManager.waitForRest();
    client().getCarnivalManager()->requestAward(
        RequestCarnivalAward().set_type_id(carnival_type_id::signIn).set_id(0).add_params(type), onEnd);
}

unsigned UISignIn::numberOfCellsInTableView(engine::TableView*) {
    return grid_rows(days.size(), daysInRow);
}

void UISignIn::onCellAtIndex(engine::TableCell* cell, unsigned index) {
    // A cell of another type is left as it is.
    auto* row = dynamic_cast<UICellSignIn*>(cell);
    if (!row)
        return;

    row->setTouchable(false);
    row->setContent(grid_row(days, daysInRow, index));
}

} // namespace qelvo
