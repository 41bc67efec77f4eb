/*
 * Shows the state of the endless mission and starts a run or opens its award list. The summary
 * must be set before the window is shown, because its chapter and section decide the level
 * warning. Showing the window and each endlessMissionEvent both lead to refresh, which reads the
 * run afresh from the MissionManager.
 */
#include "Logic/UI/Wnd/Missions/Endless/UIMissionEndless.h"

#include "Logic/Mission/EndlessMission.h"
#include "Logic/Mission/MissionManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Colors.h"
#include "Logic/UI/Common/Refusal.h"
#include "Logic/UI/Ctrl/Missions/EntryButtons.h"
#include "Logic/UI/Ctrl/Texts/UILabelTTF.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Motion/Effects.h"
#include "Logic/UI/UISystem.h"

namespace qelvo {

UIMissionEndless::UIMissionEndless() {
    bind("btnFight", btnFight);
    bind("lblTips", lblTips);
    bind("lblLayerNum", lblLayerNum);
    bind("lblHistoricalMax", lblHistoricalMax);
    bind("lblSlaughtMax", lblSlaughtMax);
    on("onClickBtnReturn", [this] { hide(); });
    on("onClickBtnFight", [] { client().missionManager.enterEndlessMission(); });
    on("onClickBtnAward", [] { client().uiSystem.openWnd("endless_mission_award"); });
}

void UIMissionEndless::onLoaded() {
    registerListenEvent(client().missionManager.endlessMissionEvent, [this] { refresh(); });
}

void UIMissionEndless::refresh() {
    refreshBtnFightState();
    refreshLayerNum();
}

void UIMissionEndless::refreshBtnFightState() {
    // A level warning takes precedence over the count of entries: it fills the tip, refuses the
    // fight button, and the rest is left as it was.
    if (const std::string warning = level_warning(summary.chapterId, summary.sectionId); !warning.empty()) {
        enable_unless(btnFight, refuse_with(warning));
        lblTips->setColor(colors::warningRed);
        lblTips->setString(warning);
        return;
    }

    const EndlessMission& run = client().missionManager.getEndlessMissionInfo();
    const bool usedUp = run.getRemainTimes() < 1;
    lblTips->setString(
        cut_utf8(text_format("%s:%d", text("MISSION_REMAIN_ENTER_TIMES"), run.getRemainTimes()), 31));
    lblTips->setColor(usedUp ? colors::warningRed : colors::cream);
    // With 0 entries left the button gets a refusal and the tip turns red; with 1 or more it gets
    // an empty Refusal.
    enable_unless(btnFight, usedUp ? refuse_with(text("MISSION_ENDLESS_NO_TIMES")) : Refusal());
    if (usedUp)
        return;

    const bool sweeps = run.canEnterSlaughterMissionEndless();
    btnFight->setTitleLabelString(text(sweeps ? "MISSION_ENDLESS_SLAUGHTER" : "MISSION_ENDLESS_FIGHT"));
    lblSlaughtMax->setVisible(sweeps);
    if (sweeps) {
        lblSlaughtMax->setString(text("SLAUGHTER_LAYER", run.getSlaughtMax()));
        glow(lblSlaughtMax);
    }
}

void UIMissionEndless::refreshLayerNum() {
    const EndlessMission& run = client().missionManager.getEndlessMissionInfo();
    // The count is of floors done, so a count of 4 shows floor 5. A record of 0 means there is
    // none, and its label is hidden.
    lblLayerNum->setString(text("ENDLESS_MISSION_LEVEL_MISSION", run.getMissionCount() + 1));
    lblHistoricalMax->setVisible(run.getHistoricalMax() != 0);
    lblHistoricalMax->setString(text("HISTORICAL_LAYER", run.getHistoricalMax()));
}

} // namespace qelvo
