/*
 * Shows the map of one area, with icons for the sections of the current difficulty and one for the
 * tasks of the chapter. Showing the window places the map, then updateMissionSections rebuilds
 * `summaries` and `icons`, which the clicks and the direction hints read. The icons are borrowed
 * from a shared pool, so their callbacks must be cleared before they are given back. Closing goes
 * through hide, which either ends at once or fades first, and onHide then stores the map position
 * and clears away the map.
 */
#include "Logic/UI/Wnd/Missions/UIMissionChapter.h"

#include "Engine/Actions/Actions.h"
#include "Engine/Base/Log.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Textures/Textures.h"
#include "Foundation/Calls.h"
#include "Foundation/Log.h"
#include "Foundation/Values.h"
#include "Logic/Managers/ClientTrackManager.h"
#include "Logic/Managers/Ranks/ReputationManager.h"
#include "Logic/Managers/Tasks/PlotManager.h"
#include "Logic/Managers/Tasks/TaskManager.h"
#include "Logic/Mission/MissionChapterManager.h"
#include "Logic/Mission/MissionManager.h"
#include "Logic/MissionMap/Detail/DetailMissionMapController.h"
#include "Logic/MissionMap/MissionMapManager.h"
#include "Logic/MissionMap/TaskDirectionHint.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/Task/TaskRecords.h"
#include "Logic/UI/Common/Nodes.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Common/Sounds.h"
#include "Logic/UI/Common/Windows.h"
#include "Logic/UI/Ctrl/Missions/UIMissionNameCard.h"
#include "Logic/UI/Ctrl/Missions/UIMissionSectionIcon.h"
#include "Logic/UI/Ctrl/Ranks/UIReputationBar.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Layers/UINodeRGBA.h"
#include "Logic/UI/UISystem.h"
#include "Logic/UI/Wnd/MainScreen/UIBasecamp.h"
#include "Logic/UI/Wnd/Missions/Detail/UIMissionDetail.h"
#include "Logic/UI/Wnd/Missions/Endless/UIMissionEndless.h"

namespace qelvo {

namespace {

constexpr char cloudRim[] = "mission_detail_cloud_mask";
// The key of the task icon in `icons`. It gets no entry in `summaries`, and
// updateTaskDirectionHint tells it from the sections by that.
constexpr int taskPointSection = 0;
constexpr int noTasksPlot = 9999;
constexpr int nameCardSound = 2022;

} // namespace

UIMissionChapter::UIMissionChapter() : map(std::make_unique<DetailMissionMapController>()) {
    bind("wndContainer", wndContainer);
    bind("detailMapContainer", detailMapContainer);
    bind("difficultyBtnGroup", difficultyBtnGroup);
    bind("btnDifficulty", btnDifficulty);
    bind("sprNormal", sprDifficulties[0]);
    bind("sprMedium", sprDifficulties[1]);
    bind("sprHard", sprDifficulties[2]);
    bind("sprEffect", sprEffect);
    bind("sprBack", sprBack);
    bind("sprDifficultyMask", sprDifficultyMask);
    bind("lblLockHint", lblLockHint);
    bind("missionNameCard", missionNameCard);
    bind("reputationBar", reputationBar);
    on("onDifficultyBtnClicked", &UIMissionChapter::onDifficultyBtnClicked);
}

UIMissionChapter::~UIMissionChapter() {
    // The icons go back to a pool that outlives this window.
    for (const auto& [sectionId, icon] : icons)
        icon->onClick = nullptr;
}

void UIMissionChapter::onLoaded() {
    setTouchShield(false);
    map->initWithViewSize(detailMapContainer->getContentSize());

    for (engine::Sprite* sprite : sprDifficulties)
        sprite->setVisible(false);
    sprEffect->setScale(1.2f);
    sprDifficultyMask->setVisible(false);

    registerListeners();

    directionHint = engine::create<TaskDirectionHint>();
    addChild(directionHint);
    // Taken while the bar still stands where the layout put it. Both onShow and the slide of
    // showReputationBar count from this point.
    reputationBarHome = reputationBar->getPosition();
}

void UIMissionChapter::registerListeners() {
    for (const char* cloud : {"CLOUD_A", "CLOUD_B", "CLOUD_C"})
        engine::Textures::instance().loadInBackground(image_path(cloud));

    MissionManager& missions = client().missionManager;
    registerListenEvent(
        missions.missionOpenEvent, [this](const MissionSummary& summary) { onMissionOpened(summary); });
    // Either event can change which sections there are or how they look, so all icons are rebuilt
    // rather than patched.
    for (Event<>* progress : {&missions.missionListEvent, &missions.ticketMissionEvent})
        registerListenEvent(*progress, [this] {
            updateMissionSections();
            updateSwitchVisibility();
        });
    registerListenEvent(client().taskManager.taskListChanged, [this] { updateMissionSections(); });
    registerListenEvent(client().player.onReputationChanged, [this] { showReputationBar(false); });
    registerListenFunc(map->onViewPortMoved, [this] { updateTaskDirectionHint(); });

    WorldBroadcast& broadcast = *client().getWorldBroadcast();
    registerListenEvent(broadcast.onDetailMapOpen, [this] {
        playFadeInEffect();
        enableIcons(true);
    });
    // This only prepares the closing: the flag makes the next hide fade out, and the icons take no
    // touches meanwhile.
    registerListenEvent(broadcast.onCastleClicked, [this] {
        fadeOutOnHide = true;
        enableIcons(false);
    });
    registerListenEvent(broadcast.onTaskHintInChapter,
        [this](int id, WorldBroadcast::HintMode mode) { showTaskHint(id, mode); });
}

void UIMissionChapter::onEnter() {
    UIWndBase::onEnter();
    scheduleUpdate();
}

void UIMissionChapter::onExit() {
    UIWndBase::onExit();
    unscheduleUpdate();
}

void UIMissionChapter::update(float dt) {
    map->update(dt);
    // The open main menu lies where the reputation bar is.
    const auto* hub = existing_window<UIBasecamp>("uibasecamp");
    // The parent is hidden, not the bar, because showReputationBar sets the bar's own visibility
    // by its boxes. Neither condition can then undo the other.
    reputationBar->getParent()->setVisible(!hub || hub->isMenuFold());
}

int UIMissionChapter::chapterId() const {
    return MissionManager::getDifficultyChapterId(areaId, difficulty);
}

engine::Node* UIMissionChapter::getDetailMissionMapObjContainer() const {
    return map->getObjContainer();
}

// Coming and going

void UIMissionChapter::show(std::vector<long long> args) {
    // The last hide left `hiding` true; without this reset the next hide would return at once and
    // the window couldn't be closed.
    hiding = fadeOutOnHide = false;
    UIWndBase::show(std::move(args));
}

void UIMissionChapter::onShow() {
    // It may have closed while these faded or moved.
    wndContainer->setOpacity(255);
    missionNameCard->setVisible(false);
    reputationBar->setPosition(reputationBarHome);
    lblLockHint->setVisible(false);

    showDetailMap();
    updateMissionSections();

    // The icons get one less than the window's priority, and this button and the reputation bar
    // two less, which keeps them a step apart from the icons.
    btnDifficulty->setTouchPriority(getTouchPriority() - 2);
    setDifficulty(difficulty);
    updateDifficultyIcon(false); // an island that has only tasks refuses any difficulty

    client().getWorldBroadcast()->onMissionChapterShown(areaId);
    showReputationBar(false);
}

// Does at once what playFadeInEffect spreads over a second: the cloud rim, the map's effects and
// the event that the chapter window is there.
void UIMissionChapter::completeMap() {
    client().uiSystem.openWnd(cloudRim);
    map->showEffects();
    client().missionManager.chapterWndHideEvent(false);
}

void UIMissionChapter::hide() {
    // A fade leaves the window open for a while, and a second call in that time must not start the
    // closing again.
    if (std::exchange(hiding, true))
        return;

    // Closing may drop the last reference to the window, but the lines after it still need the
    // object.
    const engine::KeepAlive self(this);
    client().getWorldBroadcast()->onMissionChapterHideStart();
    stopAllActions();

    if (fadeOutOnHide) {
        playFadeOutEffect([this] {
            UIWndBase::hide();
            // It follows the base hide because onHide stores the current map position, which would
            // otherwise replace the one reset here.
            client().missionMapManager.resetIslandAreaPosition(areaId);
        });
    } else {
        UIWndBase::hide();
    }
    // With a fade this goes out when the fade begins, not when the window is gone;
    // onMissionChapterHidden marks the real end.
    client().missionManager.chapterWndHideEvent(true);
}

void UIMissionChapter::onHide() {
    client().uiSystem.closeWnd(cloudRim);
    // The view position is read before the map is hidden, while it is still the one the player
    // left.
    client().missionMapManager.setIslandAreaPosition(areaId, map->getViewPortPosition());
    map->hide();
    client().getWorldBroadcast()->onMissionChapterHidden();
}

void UIMissionChapter::playFadeInEffect() {
    using engine::call, engine::delay, engine::sequence;

    // Ends a fade still running, so that two actions don't set the opacity against each other.
    wndContainer->stopAllActions();
    wndContainer->setUpdateAllNodeDisplayedOpacityEnable(true);
    wndContainer->setOpacity(0);
    // The three run side by side: the rim opens at 0.3 s, the container is opaque at 0.25 + 0.66 =
    // 0.91 s and the map's effects start then, and the event follows at 1 s.
    wndContainer->runAction(engine::parallel({
        sequence({delay(0.3f), call([] { client().uiSystem.openWnd(cloudRim); })}),
        sequence({delay(0.25f), engine::fade_in(0.66f), call([this] { map->showEffects(); })}),
        sequence({delay(1), call([] { client().missionManager.chapterWndHideEvent(false); })}),
    }));

    refreshNameCard();
    showSectionIconName();
    showReputationBar(true);
}

void UIMissionChapter::playFadeOutEffect(std::function<void()> done) {
    wndContainer->stopAllActions();
    wndContainer->setUpdateAllNodeDisplayedOpacityEnable(true);

    constexpr float opacityPerSecond = 511;
    // The speed is fixed, not the time: from 255 the fade takes about 0.5 s, from 128 about 0.25
    // s. Closing during the fade-in therefore continues from the opacity reached, without a jump.
    const float seconds = wndContainer->getOpacity() / opacityPerSecond;
    const auto end = [done = std::move(done)] {
        // The window is closed before the end of the fade is announced, so listeners find it
        // already hidden.
        call_copy(done);
        client().getWorldBroadcast()->onMissionChapterFadeOutEnd();
    };
    wndContainer->runAction(engine::sequence({engine::fade_to(seconds, 0), engine::call(end)}));
    // From full opacity this falls within the fade of about 0.5 s, so the effects go before the
    // container has quite vanished.
    wndContainer->after(0.35f, [this] { map->hideEffects(); });

    client().getWorldBroadcast()->onMissionChapterFadeOutStart();
}

void UIMissionChapter::refreshNameCard() {
    client().playSound(nameCardSound, false);
    missionNameCard->setVisible(true);
    missionNameCard->setAreaId(areaId);
    // The last run faded the card to 0. It now stays for 1.8 s, fades for 0.5 s and is hidden
    // after 2.3 s.
    missionNameCard->setOpacity(255);
    missionNameCard->runAction(
        engine::sequence({engine::delay(1.8f), engine::fade_out(0.5f), engine::hide()}));
}

void UIMissionChapter::showSectionIconName() {
    // The icons' looks stay hidden until 1.5 s, after the container's own fade-in has ended, and
    // are complete at 2 s. If the icons are rebuilt meanwhile, addIcon stops this and shows them
    // at once.
    for (const auto& [sectionId, icon] : icons)
        icon->getNodeRGBA()->runAction(
            engine::sequence({engine::hide(), engine::delay(1.5f), engine::show(), engine::fade_in(0.5f)}));
}

void UIMissionChapter::showReputationBar(bool animate) {
    const ReputationBarInfo bar = client().reputationManager.getReputationBarInfo(areaId);
    // An area without boxes has no bar, and nothing below needs to run for it.
    reputationBar->setVisible(!bar.boxes.empty());
    if (bar.boxes.empty())
        return;

    reputationBar->setContent(bar);
    reputationBar->setWndTouchPriority(getTouchPriority() - 2);
    if (!animate)
        return;

    // It comes from above its place. The layout mirrors its parent, so that this is below the screen.
    const float height = reputationBar->getContentSize().height;
    // The slide is a relative move, so one still running would add to the new one and push the bar
    // past its home. With a height of 80 it starts at home + 80 and moves by -80.
    reputationBar->stopAllActions();
    reputationBar->setPosition(reputationBarHome + engine::Point{0, height});
    reputationBar->runAction(
        engine::sequence({engine::delay(1.5f), engine::call([] { client().playSound(sounds::slide, false); }),
            engine::ease_back_out(engine::move_by(0.3f, {0, -height}))}));
}

// The map and what stands on it

void UIMissionChapter::showDetailMap() {
    const engine::Point start = client().missionMapManager.getIslandAreaInfo(areaId).detailPosition;
    if (client().missionChapterManager.getDelayLoadTexture())
        client().missionChapterManager.asyncAddTexture(start);

    engine::log("set map moving pos:%f,%f in showDetailMap():%d", start.x, start.y, areaId);
    // The position is set without animation before the view is shown, so the map appears in place
    // instead of travelling there.
    moveMapTo(start, false);
    map->showView(detailMapContainer);
}

void UIMissionChapter::moveMapTo(engine::Point point, bool animated) {
    const IslandAreaInfo& area = client().missionMapManager.getIslandAreaInfo(areaId);
    // The limits go in the order left, right, bottom, top, and together with the area's id they
    // belong to the current area, whatever point is asked for.
    map->setMapMovingPosition(
        areaId, point, {area.detailLeft, area.detailRight, area.detailBottom, area.detailTop}, animated);
}

void UIMissionChapter::updateMissionSections() {
    // The callbacks hold `this`, and the next user of a pooled icon may be another window, so they
    // are cleared before the icons go back.
    for (const auto& [sectionId, icon] : std::exchange(icons, {}))
        icon->onClick = nullptr;
    summaries.clear();
    // This must come before the first addIcon, which takes its icons from the same pool.
    client().missionChapterManager.recycleAllSectionIcon();

    MissionManager& missions = client().missionManager;
    missions.getMissionSummaryInChapter(summaries, chapterId());
    // Taken by reference, so that the hint state is kept in `summaries`, where
    // updateTaskDirectionHint reads it later.
    for (auto& [sectionId, summary] : summaries) {
        const int missionId = missions.getMissionID(summary.chapterId, sectionId);
        summary.hintState = client().taskManager.getMissionHintState(missionId);
        addIcon(summary, [this](int chapter, int section) { onSectionClicked(chapter, section); });
    }

    addTaskIcon();
    updateTaskDirectionHint();
}

void UIMissionChapter::addTaskIcon() {
    TaskChapter point;
    if (!client().taskManager.getTaskChapter(chapterId(), point))
        return;

    // The task point is dressed up as an open section so that addIcon can serve both. Its click
    // handler uses the chapter and ignores the section.
    MissionSummary summary;
    summary.chapterId = point.chapter_id;
    summary.sectionId = taskPointSection;
    summary.isOpen = true;
    summary.position = point.position;
    summary.offset = point.offset;
    summary.areaSize = point.rectSize;
    summary.smallNameImage = point.smallImage;
    summary.hintState = client().taskManager.getChapterHintState(point.chapter_id);
    addIcon(summary, [](int chapter, int) { onTaskPointClicked(chapter); });
}

void UIMissionChapter::addIcon(const MissionSummary& summary, std::function<void(int, int)> onClick) {
    const std::shared_ptr<UIMissionSectionIcon> icon = client().missionChapterManager.getFreeSectionIcon();
    // When the pool gives no icon the section stays without one, and its summary is kept all the
    // same.
    if (!icon)
        return;

    icon->setZOrder(getZOrder());
    icon->setWndTouchPriority(getTouchPriority() - 1);
    getDetailMissionMapObjContainer()->addChild(icon.get());

    // It is as its last user left it.
    icon->onClick = std::move(onClick);
    icon->setMissionSummary(summary);
    icon->setBtnTouchEnabled(true);
    UINodeRGBA* looks = icon->getNodeRGBA();
    looks->stopAllActions();
    looks->setVisible(true);
    looks->setOpacity(255);

    icons[summary.sectionId] = icon;
}

void UIMissionChapter::enableIcons(bool enabled) {
    for (const auto& [sectionId, icon] : icons)
        icon->setBtnTouchEnabled(enabled);
}

void UIMissionChapter::onMissionOpened(const MissionSummary& summary) {
    // The difficulty icon is refreshed for a mission opened in any chapter. The section itself is
    // only updated at normal difficulty, where the chapter's id is compared directly with the
    // area's.
    updateDifficultyIcon(false);
    if (summary.chapterId != areaId || difficulty != MissionDifficulty::normal)
        return;

    summaries[summary.sectionId] = summary;
    if (const auto* icon = find_in(icons, summary.sectionId))
        (*icon)->setMissionSummary(summary);
}

void UIMissionChapter::onSectionClicked(int chapter, int sectionId) {
    // visitMission comes first: when it returns true the click has been used up by a task, and the
    // detail window stays closed.
    if (!client().taskManager.visitMission(client().missionManager.getMissionID(chapter, sectionId)))
        openSectionDetailWnd(sectionId);
}

void UIMissionChapter::onTaskPointClicked(int chapter) {
    TaskManager& tasks = client().taskManager;
    // Without visible tasks a plot is played in place of the task window, and the click isn't
    // recorded.
    if (tasks.getVisibleTasks(chapter).empty()) {
        client().plotManager.startFromId(noTasksPlot, {});
        return;
    }

    tasks.checkSendMail(chapter);
    // openWnd gets only the window's name, so the mode and the chapter must be set in the manager
    // before it.
    tasks.setTaskPointMode(TaskManager::WindowMode::chapterTasks);
    tasks.setTaskPointChapterId(chapter);
    client().uiSystem.openWnd("tasks");
    ClientTrackManager::getSingleton().recordBehavior(ClientTrackManager::taskIconTouched);
}

void UIMissionChapter::openSectionDetailWnd(int sectionId) {
    const auto* found = find_in(summaries, sectionId);
    if (!check(found, LogPlace("UIMissionChapter")))
        return;
    // A copy, because the calls below may lead to updateMissionSections, which clears `summaries`
    // and would leave the pointer dangling.
    const MissionSummary summary = *found;

    // The endless mission has a window of its own. It returns early, so neither `lastSection` nor
    // onMissionSelected learns of it.
    if (summary.missionType == MissionType::endless) {
        if (auto* endless = client().uiSystem.getWnd<UIMissionEndless>("mission_endless")) {
            endless->setMissionSummary(summary);
            endless->show();
        }
        return;
    }

    auto* detail = client().uiSystem.getWnd<UIMissionDetail>("mission_detail");
    if (!detail) {
        LOG_LINE(ERROR, LogPlace("UIMissionChapter"), "assert null");
        return;
    }

    if (summary.missionType == MissionType::activity)
        client().missionManager.requestActivityMissionList();
    detail->setMissionSummary(summary, difficulty);
    detail->show();

    lastSection = sectionId;
    call_copy(onMissionSelected, areaId, difficulty, sectionId);
}

// Where the tasks are

/// Runs in every frame in which the map moves.
void UIMissionChapter::updateTaskDirectionHint() {
    const engine::Size window = getContentSize();
    bool left = false, right = false, top = false, bottom = false;

    // Each side needs just one icon with a hint beyond it, so the flags are only ever switched on
    // within the loop.
    for (const auto& [sectionId, icon] : icons) {
        const auto* summary = find_in(summaries, sectionId);
        // Only the task icon has no summary here, and its hint state is asked of the chapter
        // instead.
        const HintState state =
            summary ? summary->hintState : client().taskManager.getChapterHintState(chapterId());

        // A closed section's icon is hidden, and stands wherever it stood last.
        if (state == HintState::none || !icon->isVisible())
            continue;

        // The centre decides, so an icon half in view gives no arrow. In a window 960 wide, a
        // centre at x = 1000 sets `right`; if its y is also below 0, `bottom` is set as well.
        const engine::Point centre = icon->convertToWorldSpace(middle_of(*icon));
        left = left || centre.x < 0;
        right = right || centre.x > window.width;
        bottom = bottom || centre.y < 0;
        top = top || centre.y > window.height;
    }
    directionHint->updateHints(left, right, top, bottom);
}

void UIMissionChapter::showTaskHint(int id, WorldBroadcast::HintMode mode) {
    // The meaning of `id` depends on the mode: a mission's id here, a chapter's id in the other
    // branch. An id that isn't found leaves both the map and its hint unchanged.
    if (mode == WorldBroadcast::HintMode::mission) {
        const MissionSummary* summary = client().missionManager.getMissionSummary(id);
        if (!summary)
            return;
        moveMapTo(summary->position, true);
    } else {
        TaskChapter point;
        if (!client().taskManager.getTaskChapter(id, point))
            return;
        moveMapTo(point.position, true);
    }
    map->setHint(id, mode);
}

} // namespace qelvo
