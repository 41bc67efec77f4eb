#pragma once

#include "Foundation/Event.h"
#include "Logic/UI/UIWndBase.h"

#include <memory>
#include <string>
#include <vector>

namespace qelvo {

/// A prize on a reel.
struct LotteryInfo {
    int awardId = 0;
    std::string desc = {};
    std::string iconPath = {};
    std::string iconTag = {};
};

/// The reel of a slot machine: prizes roll downwards and slow to a stop. Its layout is "lottery_ctrl",
/// 130 × 250. After k steps the prize in the middle is number k, counted from 0 and round the list.
class UILotteryCtrl : public UIWndBase {
public:
    UILotteryCtrl();

    void setLotteryInfos(std::vector<std::shared_ptr<LotteryInfo>> prizes);
    /// Rolls by the sum of both.
    void playLotteryAction(int targetSteps, int extraSteps);

    Event<> onLotteryFinished;

    void onLoaded() override;
    void onShow() override { resetAwardIcon(); }

private:
    static constexpr int slotCount = 4;

    void resetAwardIcon();
    void showEntry(int slot, size_t entry);
    void finishStep(int slot);

    // The slots; 0 is the lowest at first.
    engine::Node* layerIcons[slotCount] = {};
    engine::Sprite* sprIcons[slotCount] = {};
    engine::LabelTTF* lblTags[slotCount] = {};

    std::vector<std::shared_ptr<LotteryInfo>> entries;
    size_t shown[slotCount] = {}; // the entry in each slot
    float step = 0, topY = 0, bottomY = 0;
};

} // namespace qelvo
