#include "Logic/UI/Ctrl/Shop/UILotteryCtrl.h"

#include "Engine/Actions/Actions.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Drawing/Sprite.h"
#include "Logic/UI/Common/Pictures.h"

#include <cmath>

namespace qelvo {

namespace {

constexpr float gap = 2;

/// The first step is over in a flash; the last takes nearly a second.
float stepSeconds(int step, int steps) {
    constexpr double fastest = 0.07, slowing = 0.93;
    return static_cast<float>(fastest + slowing * std::pow(static_cast<double>(step) / steps, 4));
}

} // namespace

UILotteryCtrl::UILotteryCtrl() {
    bind("layerIcon%d", layerIcons);
    bind("sprIcon%d", sprIcons);
    bind("lblTag%d", lblTags);
    setClipBound(true);
}

void UILotteryCtrl::onLoaded() {
    step = layerIcons[0]->getContentSize().height + gap;
    topY = layerIcons[slotCount - 1]->getPosition().y;
    bottomY = layerIcons[0]->getPosition().y - step;
}

void UILotteryCtrl::setLotteryInfos(std::vector<std::shared_ptr<LotteryInfo>> prizes) {
    entries = std::move(prizes);
    resetAwardIcon();
}

void UILotteryCtrl::resetAwardIcon() {
    for (int slot = 0; slot < slotCount; ++slot) {
        layerIcons[slot]->stopAllActions();
        layerIcons[slot]->setPositionY(bottomY + static_cast<float>(slot + 1) * step);
        // The last prize stands below the first.
        showEntry(slot, entries.size() - 1 + static_cast<size_t>(slot));
    }
}

void UILotteryCtrl::showEntry(int slot, size_t entry) {
    layerIcons[slot]->setVisible(!entries.empty());
    if (entries.empty())
        return;

    shown[slot] = entry % entries.size();
    const LotteryInfo& prize = *entries[shown[slot]];
    show_picture(sprIcons[slot], prize.iconPath);
    lblTags[slot]->setString(prize.iconTag);
}

void UILotteryCtrl::playLotteryAction(int targetSteps, int extraSteps) {
    const int steps = targetSteps + extraSteps;
    if (steps < 1)
        return onLotteryFinished();

    for (int slot = 0; slot < slotCount; ++slot) {
        std::vector<engine::NodeAction*> roll;
        for (int i = 0; i < steps; ++i) {
            roll.push_back(engine::move_by(stepSeconds(i, steps), {0, -step}));
            roll.push_back(engine::call([this, slot] { finishStep(slot); }));
        }
        if (slot == 0)
            roll.push_back(engine::call([this] { onLotteryFinished(); }));

        layerIcons[slot]->stopAllActions();
        layerIcons[slot]->runAction(engine::sequence(roll));
    }
}

/// A slot that has left at the bottom comes in at the top, with the next prize.
void UILotteryCtrl::finishStep(int slot) {
    // Moves are summed up frame by frame, so it may stop a hair above the bottom.
    if (layerIcons[slot]->getPosition().y > bottomY + step / 2)
        return;

    layerIcons[slot]->setPositionY(topY);
    showEntry(slot, shown[slot] + slotCount);
}

} // namespace qelvo
