#pragma once

#include "Logic/UI/UIWndBase.h"

#include <memory>

namespace qelvo {

class TabRow;
class UILotteryCtrl;
struct LotteryInfo;

/// "papa_lottery": three reels that roll to the prize of a match, which the server has drawn already.
class UIPapaLottery : public UIWndBase {
public:
    UIPapaLottery();

    /// Before the window opens: the prize's row in the table, from 1. Anything else is a blank.
    void setAwardID(int id) { awardId = id; }

    void onLoaded() override;

private:
    void onShow() override;
    void onHide() override { awardId = 0; }

    void onReadAwardRow(const TabRow& row);
    void onClickBtnLottery();
    void showResult();
    bool isWin() const { return awardId >= 1 && awardId <= std::ssize(prizes); }

    UIControlButton* btnLottery = nullptr;
    UIControlButton* btnOK = nullptr;
    engine::LabelTTF* lblMsg = nullptr;
    UILotteryCtrl* reels[3] = {};

    std::vector<std::shared_ptr<LotteryInfo>> prizes;
    int awardId = 0;
};

} // namespace qelvo
