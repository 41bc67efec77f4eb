/*
 * Declares the card as one class whose methods are spread over two source files: one fills the
 * sides, the other rules the buttons. Both work on the same copied summary and on nodes that are
 * bound by name from a layout. Events and clicks enter through private handlers, so a caller has
 * little more to do than pass a summary. The two table controllers and the flip are members, and
 * so last as long as the window that uses them.
 */
#pragma once

#include "Logic/Mission/MissionRecords.h"
#include "Logic/UI/Common/Refusal.h"
#include "Logic/UI/Ctrl/Fights/UIMissionBuffBarCtrl.h"
#include "Logic/UI/Motion/UIFlipCards.h"
#include "Logic/UI/UIWndBase.h"
#include "Logic/UI/Wnd/Missions/Detail/MissionDetailTables.h"
#include "Logic/UI/Wnd/Shared/VensoMenuCover.h"

namespace qelvo {

// Names suffice here, since the class holds just pointers to these types. Types held by value
// below need their full headers.
class UICellMissionStarCondition;
class UICellPetManualHead;
class UIDiamondButton;
class UITaskHintIcon;

/// "mission_detail": the card of one section. Its front tells the story or the task, the cost and the next
/// star; its back shows the enemies. Give it a summary, then show it.
class UIMissionDetail : public UIWndBase {
public:
    UIMissionDetail();

    // May be called again for another section, as what the last one moved or hid is reset. The
    // window has to be loaded first, because the nodes are used without a check.
    void setMissionSummary(const MissionSummary& newSummary, MissionDifficulty newDifficulty);

    void onLoaded() override;

private:
    void onShow() override;
    void onHide() override;
    // Worked out from the summary on each call and not stored, so it cannot lag behind a new
    // section.
    int missionId() const;
    bool hasTaskEnemies() const;
    // The follow methods answer events while the card may be up. They refresh contents and leave
    // the side that is showing alone.
    void followProgress();
    void followTask();

    // The front.
    void updateMissionDetail();
    void showDropPets();
    void updateCommonMissionDetail();
    void updateVpTip();
    void showEnemyChange();
    void showTaskOrStory();
    void updateMissionAwardInfo();
    void initTicketMissionDetail();
    // This and the activity's update check the type themselves, so that listeners may call them
    // for any mission.
    void updateTicketMissionInfo();
    void updateActivityMissionInfo();
    void updateRemainTime();
    void updateEndlessMissionDetail();
    void showDetail();

    // The back.
    void updatePreviewTabView();
    void flip(bool toBack);

    // The buttons: UIMissionDetailButtons.cpp
    void updateBtnState();
    // The rules are not free to run in any order: applyLevelRule may overwrite what another rule
    // has set on the fight button, so it is called after them.
    void applyCommonRule();
    void applyActivityRule();
    void applyTicketRule();
    void applyLevelRule();
    void refreshSweepBtnState();
    // Gives the first reason against a sweep, or an empty Refusal when there is none, which leaves
    // the button usable.
    Refusal sweepRefusal() const;
    void showSoulHint();
    void enter(bool useDiamond) const;
    void onFightBtnClicked();
    void onBtnStraegyVideo();
    void onBtnSweepClicked();
    void onClickBtnBuff(engine::Control*, unsigned event);
    void onClickBtnSoul(engine::Control*, unsigned event);
    void showTipsWhileHeld(unsigned event, const std::string& title, const std::string& detail) const;

    engine::Node* layerMissionInfo = nullptr;
    engine::Sprite* sprMissionName = nullptr;
    engine::LabelTTF* lblDifficulty = nullptr;
    UIStyleLabelTTF* lblDesc = nullptr;
    engine::LabelTTF* lblTips = nullptr;
    UIStyleLabelTTF* lblSpecialDropOut = nullptr;
    // The size of this array is the limit on how many dropped pets are shown; the code takes it
    // from here.
    UICellPetManualHead* dropOutPets[3] = {};
    UICellMissionStarCondition* missionAward = nullptr;

    engine::Node* layerStory = nullptr;
    engine::LabelTTF* lblStory = nullptr;
    engine::Node* layerTaskInfo = nullptr;
    engine::LabelTTF* lblTaskName = nullptr;
    engine::Sprite* sprTaskType = nullptr;
    UITaskHintIcon* hint = nullptr;
    UITableView* tableViewMissionTargets = nullptr;
    // Bound as optional, unlike most nodes here, so a layout may leave it out.
    engine::Node* targetsBoard = nullptr;
    engine::Node* layerEnemyNotChange = nullptr;
    engine::Sprite* sprEnemyChanged = nullptr;

    engine::Node* vpCostLayer = nullptr;
    // Marks a place and is never moved here: the cost row takes its position for tickets and
    // activities.
    engine::Node* costLayerPosition = nullptr;
    engine::LabelTTF* lblVpCost = nullptr;
    // Shared by two types: the tickets needed and held, or the entries left to an activity.
    engine::LabelTTF* lblNumLimit = nullptr;
    engine::Sprite* sprTicket = nullptr;
    engine::Node* nodeActivityInfo = nullptr;
    engine::Sprite* sprTimeLimit = nullptr;
    UIStyleLabelTTF* lblTimeLimit = nullptr;
    engine::Point vpCostPlace, activityInfoPlace; // in the layout

    engine::Node* layerEndlessMissionInfo = nullptr;
    engine::Node* layerTaskInfoEndless = nullptr;
    engine::LabelTTF* lblTaskNameEndless = nullptr;
    engine::LabelTTF* lblStoryEndless = nullptr;
    engine::LabelTTF* lblVpCostEndless = nullptr;
    engine::Node* lblLevelLimitEndless = nullptr;
    engine::LabelTTF* lblLevelCount = nullptr;
    engine::Sprite* sprAwardPet1 = nullptr;
    engine::LabelTTF* lblAwardPetName1 = nullptr;

    engine::Node* layerBuff = nullptr;
    engine::Node* lblBuff = nullptr;
    UIMissionBuffBarCtrl buffBar;

    UIControlButton* btnFight = nullptr;
    UIControlButton* btnSweep = nullptr;
    UIControlButton* btnPreview = nullptr;
    UIControlButton* btnPreviewBack = nullptr;
    UIControlButton* btnStraegyVideo = nullptr;
    UIControlButton* btnSoulFull = nullptr;
    engine::Sprite* sprEffect = nullptr;
    UIDiamondButton* btnCostDiamond = nullptr; // kept ready, never shown

    // A layout may name these; the code leaves them alone.
    engine::Node* contentGroup = nullptr;
    UITaskHintIcon* hintEndless = nullptr;
    engine::LabelTTF* lblRequireEndless = nullptr;
    engine::LabelTTF* lblExpPet0 = nullptr;
    engine::Sprite* sprTopColor = nullptr;
    engine::Sprite* sprBottomColor = nullptr;

    UITableView* previewTabView = nullptr;
    // Feeds previewTabView and also tells how many waves there are, from which the table's width
    // is worked out.
    PreviewTabViewCtrl waves;
    TableViewMissionTarget targets;
    UIFlipCards flipCards;

    // A copy, not a link to the manager's record. It grows stale when stars or prices change,
    // until followProgress fetches it again.
    MissionSummary summary;
    // Kept within normal and hard by setMissionSummary, because it serves as an index for names
    // and colours.
    MissionDifficulty difficulty = MissionDifficulty::normal;
    // One less after each tick, down to -1, which means that there is nothing left to count.
    int remainingSeconds = 0; // until an activity mission closes or opens
    // Switched on in onShow and off in onHide.
    VensoMenuCover menuCover;
};

} // namespace qelvo
