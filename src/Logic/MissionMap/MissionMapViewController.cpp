/*
 * Ties the island map's view to the tasks, the missions and the chapter window. The islands are
 * created from the island table, get their shapes through the worker, and have their badges and
 * arrows renewed when the task list changes. A tap, a broadcast or the return from a fight leads
 * to openDetailMap, which notes the area in the visited list and fills the window from that note.
 * When the window starts to fade out, the map zooms back and then shows its badges again. Until
 * the fade has ended, chapterFadesOut holds back a chapter that waits to be opened.
 */
#include "Logic/MissionMap/MissionMapViewController.h"

#include "Engine/Actions/Actions.h"
#include "Engine/Base/Log.h"
#include "Foundation/Log.h"
#include "Foundation/Values.h"
#include "Logic/Managers/ClientTrackManager.h"
#include "Logic/Managers/Ranks/ReputationManager.h"
#include "Logic/Managers/Tasks/TaskManager.h"
#include "Logic/Mission/MissionChapterManager.h"
#include "Logic/Mission/MissionManager.h"
#include "Logic/MissionMap/Island/MissionIslandArea.h"
#include "Logic/MissionMap/Island/MissionMap.h"
#include "Logic/MissionMap/Island/MissionMapView.h"
#include "Logic/MissionMap/MissionMapManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/UISystem.h"
#include "Logic/UI/Wnd/Missions/UIMissionChapter.h"
#include "Logic/WorldBroadcast.h"

#include <algorithm>
#include <cmath>

namespace qelvo {

namespace {

constexpr char chapterWindow[] = "mission_chapter";
constexpr int firstAreaId = 1, lastAreaId = 16;
constexpr int frontZOrder = 1'000'000; // of an island at the lower edge of the strip
constexpr float zoomOutSpeed = 5.714f; // scale a second
constexpr float badgesDelay = 0.3f;
constexpr int zoomOutTag = 100'002;
constexpr int reopenFrames = 30;

} // namespace

MissionMapViewController::MissionMapViewController() : view(engine::create<MissionMapView>()) {}

MissionMapViewController::~MissionMapViewController() = default;

void MissionMapViewController::initWithParentView(engine::Node* parent) {
    parent->addChild(view.get());

    WorldBroadcast& news = *client().getWorldBroadcast();
    const auto onCovered = [this](bool covered) {
        underFullWindow = covered;
        updateVisibility();
    };
    // A second call would otherwise leave the old handlers in place, and each event would be
    // handled twice.
    subscriptions.clear();
    subscriptions.listen(client().taskManager.taskListChanged, [this] { updateHintState(); });
    subscriptions.listen(view->getMissionMap().rotationChanged, [this] { updateArrows(); });
    subscriptions.listen(news.onReturnFromFight, [this] { openLastMissionChapter(); });
    subscriptions.listen(news.onStrategyVideoReturn, [this] { openLastMissionChapterAndSectionDetailUI(); });
    subscriptions.listen(
        news.onMissionChapterFadeOutStart, [this] { closeMissionChapterMapWithAnimation(); });
    subscriptions.listen(news.onMissionChapterHidden, [this] { chapterFadesOut = false; });
    subscriptions.listen(client().uiSystem.fullWndShownEvent, onCovered);
    subscriptions.listen(client().uiSystem.fullWndClosedEvent, onCovered);
    // This event tells that the window hides, while the flag tells that it covers the map, hence
    // the negation.
    subscriptions.listen(client().missionManager.chapterWndHideEvent, [this](bool hides) {
        underChapter = !hides;
        updateVisibility();
    });
    subscriptions.listen(news.onGotoMissionChapter, [this](int chapterId) { gotoChapter(chapterId); });
}

void MissionMapViewController::updateVisibility() {
    // The two reasons are kept apart, so that closing a full window does not bring back a map that
    // still lies under a chapter.
    view->setVisible(!underFullWindow && !underChapter);
}

void MissionMapViewController::loadView(bool visibleNow) {
    loadMapTextures(visibleNow);
    loadIslands();
}

void MissionMapViewController::unloadView() {
    unloadMapTextures();
    unloadIslands();
}

void MissionMapViewController::loadMapTextures(bool visibleNow) {
    view->getMissionMap().loadMapTextures(visibleNow);
}

void MissionMapViewController::unloadMapTextures() {
    view->getMissionMap().unloadMapTextures();
}

void MissionMapViewController::refreshMissionMap() {
    view->getMissionMap().refreshMapTextures();
}

// Islands

void MissionMapViewController::loadIslands() {
    // Loading again must start from nothing, or the first set of islands would stay on the map
    // below the second.
    unloadIslands();
    MissionMap& map = view->getMissionMap();

    client().missionMapManager.getAllIslandAreaInfo([&](int id, const IslandAreaInfo& info) {
        auto* area = engine::create<MissionIslandArea>();
        islandAreas[id] = area;
        area->setIslandAreaId(id);
        // The task holds a bare pointer to the island and a reference into the manager's table, so
        // both must still be there when the worker gets to it.
        worker.addTask([area, &info] { area->setTexture(info.img.c_str()); });
        area->setPosition(info.position);

        const engine::Point fromPivot = info.position - map.getAnchorPointInPoints();
        area->setHintRotation(engine::rotation_towards(fromPivot) + 90);
        area->onClicked = [this](int areaId) {
            if (tryOpenDetailMap(areaId))
                ClientTrackManager::getSingleton().recordBehavior(ClientTrackManager::islandOpened);
        };
        // Islands lower on the map are drawn over those behind them: y 300 gives the order 999700,
        // y 1200 only 998800.
        map.addChild(area, static_cast<int>(frontZOrder - info.position.y));
    });
    updateHintState();
}

void MissionMapViewController::unloadIslands() {
    // The worker goes first, because its tasks point to the islands that are about to be removed.
    worker.reset();
    // The member is emptied before the first removal, so whatever a removal sets off finds no
    // half-removed set.
    for (const auto& [id, area] : std::exchange(islandAreas, {}))
        area->removeFromParent();
}

void MissionMapViewController::updateHintState() {
    for (const auto& [id, area] : islandAreas) {
        area->setState(client().taskManager.getIslandHintState(id));
        area->setReputationAwardHint(client().reputationManager.hasReputationAward(id));
    }
    updateArrows();
}

void MissionMapViewController::hideHintState() {
    for (const auto& [id, area] : islandAreas)
        area->setState(HintState::none);
}

void MissionMapViewController::updateArrows() {
    // Close to an island all others are off the screen. The arrows change once the map is back.
    if (view->getScale() > 1)
        return;

    bool left = false, right = false;
    // Hints may name islands that are not loaded; those are passed over. One island on either side
    // is enough to light that side's arrow.
    for (const int id : client().taskManager.getIslandsWithHint()) {
        const auto* found = find_in(islandAreas, id);
        if (!found)
            continue;
        const MissionIslandArea::IslandPos where = (*found)->getIslandPos();
        left = left || where == MissionIslandArea::leftOfScreen;
        right = right || where == MissionIslandArea::rightOfScreen;
    }
    view->setIslandHint(left, right);
}

// Into a chapter

bool MissionMapViewController::tryOpenDetailMap(int areaId) {
    // Either the missions or the tasks can open an area, so the notice appears only when both
    // refuse.
    if (!client().missionManager.isChapterOpen(areaId) && !client().taskManager.isTaskChapterOpen(areaId)) {
        toast_text(client().missionManager.getAreaNotic(areaId));
        return false;
    }
    // Without overwrite, an area visited before comes back with the difficulty and section
    // remembered for it.
    openDetailMapWithAnimation({.areaId = areaId});
    return true;
}

void MissionMapViewController::gotoChapter(int chapterId) {
    if (!client().missionManager.isCanEnterChapter(chapterId))
        return;

    // The chapter id fixes the difficulty, so it must win over the remembered one. The whole
    // record is replaced, which also sets the section back to 0.
    AreaState state{.overwrite = true};
    MissionManager::getChapterOffsetAndDifficulty(chapterId, state.areaId, state.difficulty);
    if (!client().uiSystem.isWndOpening(chapterWindow))
        return openDetailMapWithAnimation(state);

    auto* window = client().uiSystem.getWnd<UIMissionChapter>(chapterWindow);
    if (!window)
        return;
    // The window already shows this area, so at most its difficulty changes, and it is neither
    // closed nor opened again.
    if (window->getChapterIdOffset() == state.areaId) {
        if (window->getDifficulty() != state.difficulty)
            window->setDifficulty(state.difficulty);
        return;
    }

    client().getWorldBroadcast()->onCastleClicked();
    window->hide();
    // The same window serves the other area, so it has to be gone before it is filled anew. The
    // wait is counted in frames, not in the length of the fade, which is why openAfterFadeOut
    // looks at the flag as well.
    subscriptions.after(FPS(reopenFrames), [this, state] { openAfterFadeOut(state); });
}

/// On a fast screen the frames are over before the fade, and the old window would never be closed.
void MissionMapViewController::openAfterFadeOut(const AreaState& state) {
    // The view may have left the stage during the wait; then the request is dropped.
    if (!view->isRunning())
        return;
    // Asks again one frame later, for as long as the fade lasts.
    if (chapterFadesOut)
        subscriptions.after(FPS(1), [this, state] { openAfterFadeOut(state); });
    else
        openDetailMapWithAnimation(state);
}

void MissionMapViewController::openDetailMapWithAnimation(const AreaState& state) {
    view->stopActionByTag(zoomOutTag); // it would bring the badges back
    hideHintState();
    scrollIslandToCenter(state);
    openDetailMap(state, true);
    client().getWorldBroadcast()->onDetailMapOpen();
}

void MissionMapViewController::scrollIslandToCenter(const AreaState& state) {
    view->rotateToIslandPosition(client().missionMapManager.getIslandAreaInfo(state.areaId).position);
}

UIMissionChapter* MissionMapViewController::openDetailMap(const AreaState& state, bool delayTextures) {
    // A fade whose end was not reported would otherwise leave the flag set, and a later
    // openAfterFadeOut would keep waiting.
    chapterFadesOut = false;
    // A copy, because the window's callback changes the remembered record in place while the
    // window is being set up and used.
    const AreaState shown = visitChapterArea(state);
    if (shown.areaId < firstAreaId || shown.areaId > lastAreaId)
        engine::log("------areaId error:%d", shown.areaId);

    auto* window = client().uiSystem.getWnd<UIMissionChapter>(chapterWindow);
    if (!check(window != nullptr, LogPlace("MissionMapViewController")))
        return nullptr;

    client().missionChapterManager.setDelayLoadTexture(delayTextures);
    window->setChapterIdOffset(shown.areaId);
    window->setDifficulty(shown.difficulty);
    // Keeps the record in step with what the player picks in the window, so that the return from a
    // fight finds the latest difficulty and section.
    window->setOnMissionSelected([this](int areaId, MissionDifficulty difficulty, int section) {
        updateChapterAreaState(areaId, difficulty, section);
    });
    window->show();
    return window;
}

const MissionMapViewController::AreaState& MissionMapViewController::visitChapterArea(
    const AreaState& state) {
    // An area stands in the list once at most. With 3, 5, 7 visited, going to 5 again gives 3, 7,
    // 5 and returns what was stored for 5, unless the new state overwrites it; going to 9 appends
    // it.
    const auto known = std::find_if(visitedAreas.begin(), visitedAreas.end(),
        [&state](const AreaState& visited) { return visited.areaId == state.areaId; });
    if (known == visitedAreas.end())
        return visitedAreas.emplace_back(state);

    if (state.overwrite)
        *known = state;
    // Splicing moves the entry without copying it, so the iterator stays valid for the return
    // below.
    visitedAreas.splice(visitedAreas.end(), visitedAreas, known);
    return *known;
}

void MissionMapViewController::updateChapterAreaState(int areaId, MissionDifficulty difficulty, int section) {
    // Changes the record but not its place in the order. An area that was not visited is ignored.
    for (AreaState& visited : visitedAreas) {
        if (visited.areaId == areaId) {
            visited.difficulty = difficulty;
            visited.section = section;
        }
    }
}

// And back

UIMissionChapter* MissionMapViewController::openLastMissionChapter() {
    if (visitedAreas.empty()) {
        toast_text("之前没来过这里吧？");
        return nullptr;
    }
    // The argument is the list's own last entry. Visiting it finds that same entry, so neither its
    // value nor the order changes.
    UIMissionChapter* window = openDetailMap(visitedAreas.back(), false);
    if (window)
        window->completeMap();
    view->setBigScale();
    return window;
}

void MissionMapViewController::openLastMissionChapterAndSectionDetailUI() {
    // Read first: a new window reports that no section has been opened in it yet.
    const int section = visitedAreas.empty() ? 0 : visitedAreas.back().section;
    if (UIMissionChapter* window = openLastMissionChapter())
        window->openSectionDetailWnd(section);
}

void MissionMapViewController::closeMissionChapterMapWithAnimation() {
    // Stays set until the window reports that it is hidden, or until a chapter is opened.
    chapterFadesOut = true;
    // A turn or zoom that is still running would pull against the zoom back, and the scale read
    // next would not be where it starts.
    view->cancelRotateScaleActions();
    // The speed is fixed, so the time follows the distance: from scale 3 it takes 2 / 5.714, about
    // 0.35 seconds, and from 1 none.
    const float seconds = std::abs(view->getScale() - 1) / zoomOutSpeed;
    // The badges come after the zoom because updateArrows does nothing while the scale is above 1.
    // The tag lets a chapter opened in the meantime stop the whole sequence.
    view->runAction(engine::sequence({engine::ease_sine_out(engine::scale_to(seconds, 1)),
                        engine::delay(badgesDelay), engine::call([this] { updateHintState(); })}))
        ->setTag(zoomOutTag);
}

} // namespace qelvo
