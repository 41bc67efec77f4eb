#pragma once

#include "Logic/UI/UIWndBase.h"

namespace qelvo {

class UIAwardBar;

/// "section_detail": a plainer card of one section, with a row for each of its stars. It shows the first
/// section of all until `onSectionDetailUpdate` names another.
class UISectionDetail : public UIWndBase {
public:
    UISectionDetail();

    /// The rows have the tags 2 to 4, for one to three stars.
    void updateStarInfo(int tag);
    /// Shows the first loot of a reward. False, and the bar hidden, when there is none that it can show.
    static bool updateAwardBarInfo(UIAwardBar* bar, int rewardId);

    void onLoaded() override;

private:
    void onShow() override { refresh(); }
    void refresh();
    void showActivityLimits();

    engine::Layer* layerVP = nullptr;
    engine::LabelTTF* lblCostVP = nullptr;
    engine::Layer* layerNumLimit = nullptr;
    engine::LabelTTF* lblNumLimit = nullptr;
    engine::Layer* layerTimeLimit = nullptr;
    engine::LabelTTF* lblTimeLimit = nullptr;
    engine::LabelTTF* lblTimeLimitTitle = nullptr;
    UIControlButton* btnBattle = nullptr;

    int chapterId = 1;
    int sectionId = 1;
};

} // namespace qelvo
