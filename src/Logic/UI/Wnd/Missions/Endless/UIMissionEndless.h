#pragma once

#include "Logic/Mission/MissionRecords.h"
#include "Logic/UI/UIWndBase.h"

namespace qelvo {

/// "mission_endless": the door of the endless tower. Give it the section's summary, then show it.
class UIMissionEndless : public UIWndBase {
public:
    UIMissionEndless();

    void setMissionSummary(const MissionSummary& newSummary) { summary = newSummary; }

    void onLoaded() override;

private:
    void onShow() override { refresh(); }
    void refresh();
    void refreshBtnFightState();
    void refreshLayerNum();

    UIControlButton* btnFight = nullptr;
    UILabelTTF* lblTips = nullptr;
    UILabelTTF* lblLayerNum = nullptr;
    UILabelTTF* lblHistoricalMax = nullptr;
    UILabelTTF* lblSlaughtMax = nullptr;
    MissionSummary summary;
};

} // namespace qelvo
