/*
 * Fills, turns and refreshes the card of one mission section. onLoaded records the layout's
 * positions and registers the listeners, setMissionSummary copies a summary and fills the front
 * according to the mission's type, and onShow then turns the card to its front and settles the
 * buttons. Events from the player, the tasks and the missions later repeat just the parts they
 * touch, working from the stored summary. Rows that move are placed from the positions recorded at
 * load, so onLoaded has to run before the first summary is set.
 */
#include "Logic/UI/Wnd/Missions/Detail/UIMissionDetail.h"

#include "Core/Npc/NpcModule.h"
#include "Engine/Actions/Actions.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Logic/Managers/Tasks/TaskManager.h"
#include "Logic/Mission/EndlessMission.h"
#include "Logic/Mission/MissionChapterSet.h"
#include "Logic/Mission/MissionManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/Task/TaskModule.h"
#include "Logic/Task/VisibleTask.h"
#include "Logic/UI/Common/Colors.h"
#include "Logic/UI/Common/Nodes.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/Missions/EntryButtons.h"
#include "Logic/UI/Ctrl/Missions/UICellMissionStarCondition.h"
#include "Logic/UI/Ctrl/Missions/UIMissionBuffIcon.h"
#include "Logic/UI/Ctrl/Pets/Manual/UICellPetManualHead.h"
#include "Logic/UI/Ctrl/Tasks/UITaskHintIcon.h"
#include "Logic/UI/Ctrl/Texts/UIStyleLabelTTF.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Ctrl/UIDiamondButton.h"
#include "Logic/UI/Lists/UITableView.h"

namespace qelvo {

namespace {

constexpr engine::Color3 openGreen{70, 208, 28};
constexpr float waveWidth = 220, flipSeconds = 0.4f;
constexpr float taskRowHeight = 85; // by which a task pushes the activity's row down
// One key for both schedule and unschedule, so that the next section can stop the countdown that
// an activity mission started.
constexpr char countdownTimer[] = "countdown";

// Indexed by the difficulty, as is the colour table below. Both hold three entries and are read
// without a further check, so they change together with the range to which setMissionSummary
// clamps.
constexpr const char* DIFFICULTY_NAME[] = {
    "MISSION_DIFFICULTY_A", "MISSION_DIFFICULTY_B", "MISSION_DIFFICULTY_C"};
constexpr engine::Color3 difficultyColors[] = {colors::white, {255, 255, 0}, colors::pureRed};

} // namespace

// Ties the names in the layout to the fields and its callbacks to the handlers. The strings have
// to match the layout exactly. Nothing is filled here, since the content depends on a summary that
// comes later.
UIMissionDetail::UIMissionDetail() {
    bind("layerMissionInfo", layerMissionInfo);
    bind("sprMissionName", sprMissionName);
    bind("lblDifficulty", lblDifficulty);
    bind("lblDesc", lblDesc);
    bind("lblTips", lblTips);
    bind("lblSpecialDropOut", lblSpecialDropOut);
    // A name with %d stands for a numbered group of nodes and fills a whole array, as it does for
    // the buff icons below.
    bind("dropOutPet%d", dropOutPets);
    bind("missionAward", missionAward);
    bind("previewTabView", previewTabView);

    bind("layerStory", layerStory);
    bind("lblStory", lblStory);
    bind("layerTaskInfo", layerTaskInfo);
    bind("lblTaskName", lblTaskName);
    bind("sprTaskType", sprTaskType);
    bind("hint", hint);
    bind("tableViewMissionTargets", tableViewMissionTargets);
    bindOptional("targetsBoard", targetsBoard);
    bind("layerEnemyNotChange", layerEnemyNotChange);
    bind("sprEnemyChanged", sprEnemyChanged);

    bind("vpCostLayer", vpCostLayer);
    bind("costLayerPosition", costLayerPosition);
    bind("lblVpCost", lblVpCost);
    bind("lblNumLimit", lblNumLimit);
    bind("sprTicket", sprTicket);
    bind("nodeActivityInfo", nodeActivityInfo);
    bind("sprTimeLimit", sprTimeLimit);
    bind("lblTimeLimit", lblTimeLimit);

    bind("layerEndlessMissionInfo", layerEndlessMissionInfo);
    bind("layerTaskInfoEndless", layerTaskInfoEndless);
    bind("lblTaskNameEndless", lblTaskNameEndless);
    bind("lblStoryEndless", lblStoryEndless);
    bind("lblVpCostEndless", lblVpCostEndless);
    bind("lblLevelLimitEndless", lblLevelLimitEndless);
    bind("lblLevelCount", lblLevelCount);
    bind("sprAwardPet1", sprAwardPet1);
    bind("lblAwardPetName1", lblAwardPetName1);

    bind("layerBuff", layerBuff);
    bind("lblBuff", lblBuff);
    bind("buffGroup", buffBar.buffGroup);
    bind("buffIcon%d", buffBar.buffIcons);

    bind("btnFight", btnFight);
    bind("btnSweep", btnSweep);
    bind("btnPreview", btnPreview);
    bind("btnPreviewBack", btnPreviewBack);
    bind("btnStraegyVideo", btnStraegyVideo);
    bind("btnSoulFull", btnSoulFull);
    bind("sprEffect", sprEffect);
    bind("btnCostDiamond", btnCostDiamond);

    bindOptional("contentGroup", contentGroup);
    bindOptional("hintEndless", hintEndless);
    bindOptional("lblRequireEndless", lblRequireEndless);
    bindOptional("lblExpPet0", lblExpPet0);
    bindOptional("sprTopColor", sprTopColor);
    bindOptional("sprBottomColor", sprBottomColor);

    on("onReturnBtnClicked", [this] { hide(); });
    on("onPreviewBtnClicked", [this] { flip(true); });
    on("onPreviewBackBtnClicked", [this] { flip(false); });
    on("onFightBtnClicked", &UIMissionDetail::onFightBtnClicked);
    on("onBtnStraegyVideo", &UIMissionDetail::onBtnStraegyVideo);
    on("onBtnSweepClicked", &UIMissionDetail::onBtnSweepClicked);
    on("onClickBtnBuff", &UIMissionDetail::onClickBtnBuff);
    on("onClickBtnSoul", &UIMissionDetail::onClickBtnSoul);
}

void UIMissionDetail::onLoaded() {
    waves.attachTo(*previewTabView);
    previewTabView->setTouchEnabled(false);
    targets.init(*tableViewMissionTargets);

    // The cost row moves for tickets and activities, and the activity row moves when a task is
    // shown. Both are recorded here before anything shifts them, so that later moves start from
    // the layout and do not add up.
    vpCostPlace = vpCostLayer->getPosition();
    activityInfoPlace = nodeActivityInfo->getPosition();
    hint->setState(HintState::fight);
    nodeActivityInfo->setVisible(false);
    btnCostDiamond->setVisible(false);
    btnCostDiamond->setTitle(text("BTN_FIGHT"));

    // The common rule, whatever the type of the mission: that is meant.
    registerListenEvent(client().player.getVP().onValueChanged, [this](unsigned, unsigned) {
        // The text comes from updateVpTip and the button from the rules. The level rule runs last,
        // since a level warning has to replace whatever the vitality allowed.
        updateVpTip();
        applyCommonRule();
        applyLevelRule();
    });
    // Sweeps left do not touch the fight button or the texts, so just the sweep button is judged
    // again.
    registerListenEvent(client().player.onSweepTimesChanged, [this] { refreshSweepBtnState(); });
    registerListenEvent(client().taskManager.taskListChanged, [this] { followTask(); });
    registerListenEvent(client().missionManager.missionListEvent, [this] { followProgress(); });
    registerListenEvent(client().missionManager.ticketMissionEvent, [this] { followProgress(); });
    // Entries and remaining time are read from the manager and not from the summary, which is why
    // the summary is not fetched again here, unlike in followProgress.
    registerListenEvent(client().missionManager.activityMissionListEvent, [this] {
        updateActivityMissionInfo();
        updateBtnState();
    });
    // The countdown stands still while the game is away.
    afterEachReturn([this] {
        // Other types have no countdown, so they ask nothing of the server. For an activity, the
        // list event registered above brings the fresh remaining time to the label.
        if (summary.missionType == MissionType::activity)
            client().missionManager.requestActivityMissionList();
    });
}

/// The server has told of stars, prices or tickets. The side that is up stays.
void UIMissionDetail::followProgress() {
    // The summary is a copy, so it has to be fetched again before the steps below, which read its
    // stars and its cost. The difficulty is kept as it was given.
    summary = *client().missionManager.getMissionSummary(summary.chapterId, summary.sectionId);
    updateMissionAwardInfo();
    updateVpTip();
    updateTicketMissionInfo();
    updateBtnState();
}

/// A sweep, or a sync, has brought the task to another step, which may have other enemies.
void UIMissionDetail::followTask() {
    showTaskOrStory();
    showEnemyChange();
    refreshSweepBtnState();
    // The content size follows the new number of waves, so it is set before the table reloads. A
    // hidden table needs no reload here, because flip reloads it on the way to the back.
    updatePreviewTabView();
    if (previewTabView->isVisible())
        previewTabView->reloadData();
}

// Replaces the section on the card. It fills the front and prepares the waves, but the state of
// the buttons is left to onShow, so a caller shows the card after this call.
void UIMissionDetail::setMissionSummary(const MissionSummary& newSummary, MissionDifficulty newDifficulty) {
    summary = newSummary;
    // Clamped before it is used as an index, so a value outside the range ends at the nearest
    // known difficulty.
    difficulty = std::clamp(newDifficulty, MissionDifficulty::normal, MissionDifficulty::hard);

    const bool endless = summary.missionType == MissionType::endless;
    // An endless mission has a front layer of its own, so the pair of sides to flip is chosen anew
    // for each summary.
    flipCards.initNode(endless ? layerEndlessMissionInfo : layerMissionInfo, previewTabView);

    lblDifficulty->setVisible(!endless);
    lblDifficulty->setString(text(DIFFICULTY_NAME[static_cast<int>(difficulty)]));
    lblDifficulty->setFontFillColor(difficultyColors[static_cast<int>(difficulty)]);

    updateMissionDetail();
    updatePreviewTabView();
}

void UIMissionDetail::onShow() {
    showDetail();
    updateBtnState();
    // Set here and cleared in onHide. The two calls belong together, or the cover would outlast
    // the card.
    menuCover.set(true);
}

void UIMissionDetail::onHide() {
    menuCover.set(false);
}

// Brings the front up, even if the card was last left on its back. The front layer itself has
// already been made visible by updateMissionDetail, so just the back's table and its button are
// hidden here.
void UIMissionDetail::showDetail() {
    hint->stopActions();
    previewTabView->setVisible(false);
    btnPreviewBack->setVisible(false);

    const bool hasBuffs = buffBar.updateMissionBuff(true);
    // The buffs are refreshed even if this mission cannot use them. The layer needs both
    // conditions: buffs that exist and a mission that accepts them.
    layerBuff->setVisible(summary.canUseBuff && hasBuffs);

    const bool endless = summary.missionType == MissionType::endless;
    // Without the preview button an endless card offers no way to its back.
    btnPreview->setVisible(!endless);
    btnStraegyVideo->setVisible(!endless);
}

int UIMissionDetail::missionId() const {
    return client().missionManager.getMissionID(summary.chapterId, summary.sectionId);
}

// Just the answer counts here: true means that a task puts its own teams into this mission. The
// list of teams is filled because the call demands it, and is then dropped.
bool UIMissionDetail::hasTaskEnemies() const {
    std::vector<int> teams;
    return client().taskManager.getTeamId(missionId(), teams);
}

// Resets what an earlier section may have moved, hidden or started, then hands over to the branch
// for the mission's type. The resets have to come first, because the branches change the same
// nodes again.
void UIMissionDetail::updateMissionDetail() {
    // Nothing stays of the section shown before.
    unschedule(countdownTimer);
    // A ticket or an activity mission has moved this row to costLayerPosition, and a common one
    // expects it back in its own place.
    vpCostLayer->setPosition(vpCostPlace);
    sprTicket->setVisible(false);
    // A closed activity mission hides the fight button, so it is brought back here. The sweep
    // button is settled again by updateBtnState, which hides it for types other than common.
    btnFight->setVisible(true);
    btnSweep->setVisible(true);

    load_picture(sprMissionName, summary.nameImage);
    sprMissionName->setAnchorPoint({0, 0.5f});
    lblDesc->setString(summary.description);
    lblTips->setString(summary.tips);
    showDropPets();

    // An activity mission takes the last branch too. It starts out like a common one, and its own
    // row and numbers are added by updateActivityMissionInfo when the activity list arrives.
    if (summary.missionType == MissionType::ticket)
        initTicketMissionDetail();
    else if (summary.missionType == MissionType::endless)
        updateEndlessMissionDetail();
    else
        updateCommonMissionDetail();
}

// The caption for the drops and the description exclude each other: with at least one drop the
// caption shows, otherwise the description does.
void UIMissionDetail::showDropPets() {
    const auto section = client().missionManager.getMissionSection(summary.chapterId, summary.sectionId);
    // An unknown section counts as one without drops, so the card falls back to its description.
    const std::vector<int> drops = section ? section->getDropOutPetID() : std::vector<int>();
    lblSpecialDropOut->setVisible(!drops.empty());
    lblDesc->setVisible(drops.empty());

    // Runs over the heads and not over the drops. With two drops the third head is hidden, and
    // with five the last two are left out. Hiding matters, since the heads still hold the pets of
    // the section before.
    for (size_t i = 0; i < std::size(dropOutPets); ++i) {
        UICellPetManualHead* head = dropOutPets[i];
        head->setVisible(i < drops.size());
        if (i >= drops.size())
            continue;

        head->setContent(client().npcModule.createNpc(1, drops[i], 1, 0));
        head->setStarBarVisible(false);
        head->setDetailEnabled(true);
    }
}

// The base for common, activity and ticket missions. It hides the limit label, which the last two
// share, so whoever needs that label has to show it after this call.
void UIMissionDetail::updateCommonMissionDetail() {
    updateMissionAwardInfo();
    layerEndlessMissionInfo->setVisible(false);
    layerMissionInfo->setVisible(true);
    updateVpTip();

    // The activity's row waits for the server's fresh numbers.
    nodeActivityInfo->setVisible(false);
    lblNumLimit->setVisible(false);

    showEnemyChange();
    showTaskOrStory();
}

void UIMissionDetail::updateVpTip() {
    // The same test decides the text and the colour here and the fight button in the rules, so the
    // label and the button agree.
    const bool lacking = lacks_vitality(summary.vpCost);
    lblVpCost->setString(
        cut_utf8(text(lacking ? "MISSION_NOT_ENOUGH_VP" : "MISSION_COST_VP", summary.vpCost), 63));
    lblVpCost->setColor(lacking ? colors::warningRed : colors::white);
}

void UIMissionDetail::showEnemyChange() {
    const bool changed = hasTaskEnemies();
    layerEnemyNotChange->setVisible(!changed);
    sprEnemyChanged->setVisible(changed);
    if (!changed)
        return;

    // This runs again on each change of the tasks. Stopping first keeps two tints from working on
    // the same sprite. One round dims for 0.8 s and recovers for 0.8 s, so two rounds last 3.2 s
    // and end on white.
    sprEnemyChanged->stopAllActions();
    sprEnemyChanged->runAction(engine::repeat(
        engine::sequence({engine::tint_to(0.8f, {50, 50, 50}), engine::tint_to(0.8f, colors::white)}), 2));
}

// Shows either the task that this mission serves or the section's story, never both. followTask
// calls it again when the tasks change, so each path sets the visibility of both layers.
void UIMissionDetail::showTaskOrStory() {
    const TaskManager& tasks = client().taskManager;
    std::string taskName;
    const bool servesTask = tasks.getTaskNameOfMission(missionId(), taskName);
    layerStory->setVisible(!servesTask);
    layerTaskInfo->setVisible(servesTask);
    // Counted from the recorded place, not from the present one: with a task the row is 85 lower,
    // and a second call leaves it there instead of lowering it by 170.
    nodeActivityInfo->setPositionY(activityInfoPlace.y - (servesTask ? taskRowHeight : 0));
    if (!servesTask)
        return lblStory->setString(
            client().missionManager.getMissionStory(summary.chapterId, summary.sectionId));

    lblTaskName->setString(taskName);
    std::vector<TaskProgress> steps;
    // Start values for the case that the call finds nothing. The step and the task are both handed
    // back through these arguments.
    int stepId = -1, taskId = -1;
    tasks.getTaskProgressOfMission(missionId(), steps, stepId, taskId);
    // The list is moved away, so steps must not be read after this line. The rows are fitted
    // afterwards, once the table has its new steps.
    targets.refresh(std::move(steps), stepId);
    fit_to_rows(targetsBoard, *tableViewMissionTargets, 12);

    // The task may not be found, and then an empty key is passed in place of its type's icon.
    const auto task = tasks.getVisibleTask(taskId);
    show_picture_key(sprTaskType, task ? task->getType().icon_path_key : "");
}

/// The cell tells of the next star, and lights those earned so far.
void UIMissionDetail::updateMissionAwardInfo() {
    const auto& conditions =
        client().missionManager.getMissionStarCondition(summary.chapterId, summary.sectionId);
    const int earned = summary.achievedStars;

    MissionStarCondition next;
    // With three conditions, one star earned picks conditions[1], the second one, and three stars
    // give the text for a full set. A count below zero or above three skips both, so the cell gets
    // an empty condition and the list is not read out of range.
    if (earned >= 0 && earned <= std::ssize(conditions)) {
        if (earned == std::ssize(conditions))
            next.requirement = text("GOT_ALL_STAR");
        else
            next = conditions[earned];
        // Set after the assignment above, which would otherwise overwrite it with the condition's
        // own number.
        next.star = earned;
    }
    missionAward->setContent(next, difficulty, summary.missionType);
}

// Builds on the common card and then changes it. The order matters: updateCommonMissionDetail
// hides the limit label, so it is shown again at the end.
void UIMissionDetail::initTicketMissionDetail() {
    updateCommonMissionDetail();
    vpCostLayer->setPosition(costLayerPosition->getPosition());
    updateTicketMissionInfo();
    lblNumLimit->setVisible(true);
}

// Called for all types by followProgress, so it returns at once for a mission without tickets.
void UIMissionDetail::updateTicketMissionInfo() {
    if (summary.missionType != MissionType::ticket)
        return;

    const MissionManager& missions = client().missionManager;
    const int cost = missions.getTicketCost(summary.chapterId, summary.sectionId);
    const int kind = missions.getMissionTicketType(summary.chapterId, summary.sectionId);
    const int held = client().player.getMissionTicketManager().getMissionTicket(kind).count;

    lblNumLimit->setString(cut_utf8(text("MISSION_LABEL_TICKET", cost, held), 63));
    // Red when the tickets do not suffice: a cost of 3 with 2 held is red, with 3 held it is
    // white. A negative cost is red whatever is held.
    lblNumLimit->setColor(cost < 0 || cost > held ? colors::pureRed : colors::white);
    show_picture(sprTicket, client().taskManager.getTaskModule().getTickInfo(kind).image_path);
}

// Fills the activity's row from the manager's current numbers. It runs on each arrival of the
// activity list and can be repeated, since positions, texts and visibility are all set outright.
void UIMissionDetail::updateActivityMissionInfo() {
    if (summary.missionType != MissionType::activity)
        return;

    const MissionManager& missions = client().missionManager;
    const int chapterId = summary.chapterId, sectionId = summary.sectionId;
    vpCostLayer->setPosition(costLayerPosition->getPosition());

    // Entries left are the total less those completed. A total of 5 with 5 completed gives 0 in
    // red, and a negative difference is shown as 0 too.
    const int entries = missions.getMissionTotalNum(chapterId, sectionId) -
                        missions.getMissionCompleteNum(chapterId, sectionId);
    lblNumLimit->setString(text_format("%s：%d", text("MISSION_REMAIN_ENTER_TIMES"), std::max(entries, 0)));
    lblNumLimit->setColor(entries < 1 ? colors::pureRed : colors::white);

    // The remaining time means two things: until the closing while the mission is open, until the
    // opening while it is not. Picture, colour and fight button follow this one answer, so that
    // they cannot disagree.
    const bool open = missions.isMissionOpen(chapterId, sectionId);
    load_picture_key(sprTimeLimit, open ? "MISSION_REMAIN_TIME" : "MISSION_OPEN_TIME");
    lblTimeLimit->setFontColor(open ? openGreen : colors::white);
    btnFight->setVisible(open);

    remainingSeconds = missions.getMissionRemainTime(chapterId, sectionId);
    // Called once by hand so that the label is right at once, and not after the first second. The
    // timer then does the rest, with a number of repeats that is kept from going negative.
    updateRemainTime();
    schedule(
        countdownTimer, 1, [this](float) { updateRemainTime(); }, std::max(remainingSeconds, 0));

    nodeActivityInfo->setVisible(true);
    lblNumLimit->setVisible(true);
}

// Shows the present value, then counts it down. After 0:00:00 has been shown the field is -1, and
// further calls leave the label as it is.
void UIMissionDetail::updateRemainTime() {
    if (remainingSeconds < 0)
        return;

    const int seconds = remainingSeconds--;
    // Hours are not limited to two digits, minutes and seconds are padded: 3661 gives 1:01:01, and
    // 59 gives 0:00:59.
    lblTimeLimit->setString(text_format("%d:%02d:%02d", seconds / 3600, seconds / 60 % 60, seconds % 60));
}

// Fills the endless front, which has its own labels for the cost, the task and the story. The
// common front is hidden, so its award cell, enemies and vitality label are not updated on this
// path.
void UIMissionDetail::updateEndlessMissionDetail() {
    MissionManager& missions = client().missionManager;
    std::vector<EndlessMissionAwardInfo> awards;
    missions.getEndlessMissionAward(awards, summary.chapterId, summary.sectionId);
    // Just the first award is shown. Without one, the picture, the name and the floor keep what
    // they held.
    if (!awards.empty()) {
        // The floor shown is the next one: with 4 counted so far, it is 5.
        const int floor = missions.getEndlessMissionInfo().getMissionCount() + 1;
        load_picture(sprAwardPet1, awards.front().icon);
        lblAwardPetName1->setString(awards.front().name);
        lblLevelCount->setString(cut_utf8(text("MISSION_LEVEL_MISSION", floor), 31));
    }

    layerEndlessMissionInfo->setVisible(true);
    layerMissionInfo->setVisible(false);
    lblVpCostEndless->setString(cut_utf8(text("MISSION_COST_VP", summary.vpCost), 31));
    lblLevelLimitEndless->setVisible(false);
    layerBuff->setVisible(false);

    std::string taskName;
    const bool servesTask = client().taskManager.getTaskNameOfMission(missionId(), taskName);
    lblStoryEndless->setVisible(!servesTask);
    layerTaskInfoEndless->setVisible(servesTask);
    if (servesTask)
        lblTaskNameEndless->setString(taskName);
    else
        lblStoryEndless->setString(missions.getMissionStory(summary.chapterId, summary.sectionId));
}

void UIMissionDetail::updatePreviewTabView() {
    // Waves first, width second, since the count comes from the new section. Three waves give 3 *
    // 220 = 660; the height stays as the layout has it.
    waves.setSection(summary.chapterId, summary.sectionId);
    previewTabView->setContentSize(
        {waveWidth * waves.getWaveCount(), previewTabView->getContentSize().height});
}

void UIMissionDetail::flip(bool toBack) {
    // A flip that is refused changes nothing, so the two buttons keep matching the side that is
    // up.
    if (!flipCards.runAction(flipSeconds))
        return;

    // The enemies are loaded on the way to the back. The way to the front needs no fresh cells.
    if (toBack)
        previewTabView->reloadData();
    btnPreview->setVisible(!toBack);
    btnPreviewBack->setVisible(toBack);
}

} // namespace qelvo
