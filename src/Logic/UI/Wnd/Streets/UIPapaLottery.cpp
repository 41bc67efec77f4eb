/*
 * Plays a draw whose outcome is known before the reels move. The award id is set before opening
 * and forgotten on hiding, so it has to be given again for each draw. The button sends all three
 * reels off, either to the same prize or to a blank, and the end of the last reel brings up the
 * message and the OK button.
 */
#include "Logic/UI/Wnd/Streets/UIPapaLottery.h"

#include "Engine/Drawing/LabelTTF.h"
#include "Foundation/IO/File/TabFile/TabFileDictionary.h"
#include "Foundation/Random.h"
#include "Foundation/TextFormat.h"
#include "Foundation/Time/Times.h"
#include "Logic/UI/Ctrl/Shop/UILotteryCtrl.h"
#include "Logic/UI/Ctrl/UIControlButton.h"

#include <array>

namespace qelvo {

namespace {

/// Each is one short of a whole number of turns on a reel of eleven prizes, so that prize n stops in the
/// middle.
constexpr int reelSteps[] = {32, 43, 54};
constexpr size_t longestMessage = 255;

/// The last two differ, so that a blank never looks like a win.
std::array<int, 3> blank_targets(int prizes) {
    RandomNumberGenerator random(times::get_current_time().millis());
    const int first = random.between(1, prizes), second = random.between(1, prizes);
    return {first, second, (second + 3) % prizes};
}

} // namespace

UIPapaLottery::UIPapaLottery() {
    bind("btnLottery", btnLottery);
    bind("btnOK", btnOK);
    bind("lblMsg", lblMsg);
    bind("lotteryCtrl%d", reels);
    on("onClickBtnLottery", &UIPapaLottery::onClickBtnLottery);
    on("onClickBtnOK", [this] { hide(); });
}

void UIPapaLottery::onLoaded() {
    TabFileDictionary table;
    table.open("client/settings/papa/award_info.txt", 0, 0, [this](TabRow& row) { onReadAwardRow(row); });
    for (UILotteryCtrl* reel : reels)
        reel->setLotteryInfos(prizes);

    // The third reel has the most steps, 54, so its end stands for the end of all.
    registerListenEvent(reels[2]->onLotteryFinished, [this] { showResult(); });
    lblMsg->setVisible(false);
}

void UIPapaLottery::onReadAwardRow(const TabRow& row) {
    // The order of the rows matters: an award id of 3 means the third row, prizes[2], whatever its
    // award_id column says.
    prizes.push_back(std::make_shared<LotteryInfo>(LotteryInfo{row.getInt("award_id", 0),
        row.getString("award_desc", ""), row.getString("icon_path", ""), row.getString("icon_tag", "")}));
}

void UIPapaLottery::onShow() {
    btnLottery->setEnabled(true, nullptr);
    btnLottery->setVisible(true);
    btnOK->setVisible(false);
    lblMsg->setVisible(false);
    for (UILotteryCtrl* reel : reels)
        reel->show();
}

void UIPapaLottery::onClickBtnLottery() {
    // A second tap must not start the reels again while they roll; onShow enables the button for
    // the next draw.
    btnLottery->setEnabled(false, nullptr);
    if (prizes.empty())
        return showResult();

    const std::array<int, 3> targets =
        isWin() ? std::array{awardId, awardId, awardId} : blank_targets(static_cast<int>(prizes.size()));
    for (size_t i = 0; i < targets.size(); ++i)
        reels[i]->playLotteryAction(targets[i], reelSteps[i]);
}

void UIPapaLottery::showResult() {
    btnLottery->setVisible(false);
    btnOK->setVisible(true);

    // isWin() also keeps the index in range, since it accepts only 1 up to the number of prizes.
    const std::string message =
        isWin() ? text_format("恭喜您中奖了：%s", prizes[static_cast<size_t>(awardId - 1)]->desc)
                : "很遗憾，没有中奖！";
    lblMsg->setString(cut_utf8(message, longestMessage));
    lblMsg->setVisible(true);
}

} // namespace qelvo
