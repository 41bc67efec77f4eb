/*
 * Lets the player sweep a section once, five times or as often as possible, and buy more sweeps.
 * Each refresh reads the window's arguments again and works out from vitality, sweeps left, VIP
 * level and diamonds which buttons are enabled and what the others answer. It runs on showing and
 * whenever the sweeps or the diamonds change. A choice goes to the mission manager with the
 * chapter and section of the last refresh, and the window closes.
 */
#include "Logic/UI/Wnd/Missions/UISweepSelect.h"

#include "Engine/Input/Touch.h"
#include "Logic/Managers/Shop/VipManager.h"
#include "Logic/Mission/MissionManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Amounts.h"
#include "Logic/UI/Common/Colors.h"
#include "Logic/UI/Ctrl/Texts/UILabelTTF.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Ctrl/UIDiamondButton.h"

namespace qelvo {

namespace {
// Passed to the mission manager in place of a number of sweeps.
constexpr int asOftenAsPossible = 0;
} // namespace

UISweepSelect::UISweepSelect() {
    bind("nodeContent", nodeContent);
    bind("btnSweepOne", btnSweepOne);
    bind("btnSweepFive", btnSweepFive);
    bind("btnSweepOver", btnSweepOver);
    bind("lblRemainCount", lblRemainCount);
    bind("btnBuyTimes", btnBuyTimes);
    bind("lblLeftBuyTimes", lblLeftBuyTimes);
    on("onClickBtnOne", [this] { sweep(1); });
    on("onClickBtnFive", [this] { sweep(5); });
    on("onClickBtnOver", [this] { sweep(asOftenAsPossible); });
}

void UISweepSelect::onLoaded() {
    // Remembered before the first refresh, which may turn the label red; read later, the red could
    // be taken for the layout's own colour.
    remainColor = lblRemainCount->getColor();
    btnBuyTimes->setOnClicked([] { client().missionManager.requestBuySweepTimes(); });
    // A purchase touches both the number of sweeps and the diamonds, and the next price may no
    // longer be affordable, so either change redraws the whole window.
    registerListenEvent(client().missionManager.sweepTimesEvent, [this] { refresh(); });
    registerListenEvent(
        client().player.getDiamond().onValueChanged, [this](unsigned, unsigned) { refresh(); });
}

void UISweepSelect::refresh() {
    const std::vector<long long>& args = getWndArgs();
    // The listeners are there from loading on and may call before the window has its arguments.
    // Nothing is touched then.
    if (args.size() < 3)
        return;
    vpCost = static_cast<int>(args[0]);
    chapterId = static_cast<int>(args[1]);
    sectionId = static_cast<int>(args[2]);

    const bool isVip = client().getVipManager()->getVipLevel() != 0;
    enable_unless(btnSweepOne, refusalFor(1));
    enable_unless(btnSweepFive, refusalFor(5));
    // Without VIP the reason given is the VIP level, whatever else is lacking. With it, enough for
    // a single sweep will do.
    enable_unless(btnSweepOver, isVip ? refusalFor(1) : refuse_with(text("VIP_ENABLE")));

    const int left = client().player.getLeftSweepTimes();
    lblRemainCount->setString(cut_utf8(text("SWEEP_REMAIN_TIME", left), 63));
    lblRemainCount->setColor(left < 1 ? colors::warningRed : remainColor);
    refreshBuyPart();
}

/// One sweep left is enough to ask for five: the server makes as many as it can.
Refusal UISweepSelect::refusalFor(int times) const {
    // Multiplied as long long so that a large cost can't overflow. At 6 vitality a sweep, five
    // need 30, and 29 refuse the button. Vitality is checked first, so its message wins when
    // sweeps are lacking too.
    const long long cost = static_cast<long long>(vpCost) * times;
    if (client().player.getVP().getValue() < cost)
        return refuse_with(text("MISSION_NOT_ENOUGH_VP", cost));
    return client().player.getLeftSweepTimes() < 1 ? refuse_with(text("SWEEP_NO_COUNT")) : Refusal();
}

void UISweepSelect::refreshBuyPart() {
    const MissionManager& missions = client().missionManager;
    const int vipLevel = client().getVipManager()->getVipLevel();
    // The table has one row for each VIP level from 0; for a level past its end there is no offer
    // to show.
    if (vipLevel >= missions.getbuySweepTimesTableListSize())
        return;

    const BuySweepTimesTableRow offer = missions.getBuySweepTimesTableRow(vipLevel);
    btnBuyTimes->setTitle(text("BUY_SWEEP_TIMES_CAN_BUY", offer.num));
    btnBuyTimes->setTextColor(colors::white);

    const int bought = client().player.getCurBuySweepTimes();
    // The purchases made so far are the index of the next price: after two, spend[2] is what the
    // third costs. This test also keeps that index within the list, as a negative count passes for
    // sold out.
    const bool soldOut = bought < 0 || bought >= std::ssize(offer.spend);
    btnBuyTimes->setVisible(!soldOut);
    lblLeftBuyTimes->setString(
        cut_utf8(text("BUY_SWEEP_TIMES_LEFT_BUY_TIMES", soldOut ? 0 : offer.buyTime - bought), 127));
    // With the button gone, the label lines up with the number of sweeps left.
    if (soldOut)
        return lblLeftBuyTimes->setPositionX(lblRemainCount->getPosition().x);

    const int price = offer.spend[bought];
    const bool affordable = has_diamonds(price);
    btnBuyTimes->setCost(price);
    btnBuyTimes->setCostColor(affordable ? colors::white : colors::pureRed);
    enable_unless(btnBuyTimes, affordable ? Refusal() : refuse_with(text("BUY_SWEEP_TIMES_NO_DIMATION")));
}

void UISweepSelect::sweep(int times) {
    client().missionManager.sweepMission(chapterId, sectionId, times);
    hide();
}

void UISweepSelect::onTouchEnded(engine::Touch& touch) {
    // Judged by where the touch began, so a finger that slides off the panel doesn't close it.
    if (!nodeContent->covers(touch.getStartLocation()))
        hide();
}

} // namespace qelvo
