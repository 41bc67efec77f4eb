/*
 * Keeps at most one current show per incident and matches the shows to where the player is. Scene
 * and chapter events set the place and its parameter, and a check a frame later stops the shows
 * that don't belong there and starts or wakes those that do. A finished show reports to the
 * incident manager, whose onNextStep signal comes back here to put the next step's show in its
 * place. Replaced shows wait in garbage for a frame. init() has to run first, since it makes the
 * subscriptions that drive the rest.
 */
#include "Logic/Incident/IncidentShowManager.h"

#include "Foundation/Log.h"
#include "Foundation/Values.h"
#include "Logic/Incident/IncidentManager.h"
#include "Logic/Incident/Step/IncidentStepAcceptTask.h"
#include "Logic/Incident/Step/IncidentStepDeduct.h"
#include "Logic/Incident/Step/IncidentStepDialog.h"
#include "Logic/Incident/Step/IncidentStepDisplay.h"
#include "Logic/Incident/Step/IncidentStepFight.h"
#include "Logic/Incident/Step/IncidentStepSelection.h"
#include "Logic/Incident/Step/IncidentStepSubmit.h"
#include "Logic/Managers/Tasks/PlotManager.h"
#include "Logic/Managers/Tasks/TaskManager.h"
#include "Logic/Scenes/Scene.h"
#include "Logic/Scenes/SceneManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/UISystem.h"
#include "Logic/WorldBroadcast.h"

namespace qelvo {

namespace {

constexpr char logFile[] = "IncidentShowManager";

IncidentManager& incidents() {
    return *client().getIncidentManager();
}

const IncidentStepSetting& step_of(const Incident& incident) {
    return IncidentSettings::getSingleton().getIncidentStepSetting(incident.currentStepId);
}

// Never gives chapter, which is a window over the island map and not a scene of its own;
// onShowMissionChapter() sets that place.
IncidentPlace place_of_scene(const std::string& name) {
    if (name == "basecamp")
        return IncidentPlace::islandMap;
    if (name == "fight")
        return IncidentPlace::missionFight;
    return name == "world" ? IncidentPlace::worldMap : IncidentPlace::none;
}

} // namespace

void IncidentShowManager::init() {
    // A second init() would otherwise leave the handlers connected twice.
    subscriptions.clear();

    IncidentManager& manager = incidents();
    subscriptions.listen(manager.onIncidentRemoved, [this](int id) { removeIncidentStepShow(id); });
    subscriptions.listen(
        manager.onNextStep, [this](const Incident& moved) { onUpdateIncidentToNextStep(moved); });
    subscriptions.listen(manager.onAwardReceived,
        [this](int id, const IncidentAward& award) { onIncidentAwardReceived(id, award); });
    subscriptions.listen(manager.onFollowUp, [this](const Incident& next) { checkToStartIncident(next); });
    subscriptions.install(manager.isModalNetwork, [this] { return place != IncidentPlace::missionFight; });

    WorldBroadcast& news = *client().getWorldBroadcast();
    subscriptions.listen(news.onSceneEnter, [this](Scene& scene) { onSceneEntering(scene); });
    subscriptions.listen(news.onSceneExit, [this](Scene& scene) { onSceneLeaving(scene); });
    subscriptions.listen(news.onMissionChapterHideStart, [this] { onMissionChapterWillDisappear(); });
    subscriptions.listen(news.onMissionChapterShown, [this](int areaId) { onShowMissionChapter(areaId); });
    subscriptions.listen(news.onMissionChapterHidden, [this] { onHideMissionChapter(); });
    subscriptions.listen(news.onMissionFightStart, [this](int id) { onPreparingEnterMissionFight(id); });
    subscriptions.listen(client().taskManager.taskListChanged, [this] { delayCheck(); });
}

// Where the player is

void IncidentShowManager::onSceneEntering(const Scene& scene) {
    const IncidentPlace entered = place_of_scene(scene.getName());
    // The fight keeps the mission id that onPreparingEnterMissionFight() stored before the scene
    // came. For other scenes the parameter goes back to 0.
    enterPlace(entered, entered == IncidentPlace::missionFight ? placeParameter : 0);
}

void IncidentShowManager::onSceneLeaving(const Scene& scene) {
    const IncidentPlace left = place_of_scene(scene.getName());
    if (left != IncidentPlace::none)
        inactivateInPlace(left);
    // The chapter lies over the island map and goes with it, so its shows have to stop as well.
    if (left == IncidentPlace::islandMap)
        inactivateInPlace(IncidentPlace::chapter);
}

// The chapter may also close on the way to another scene, so this goes back to the island map only
// while that scene is running. The parameter is passed on unchanged: it may already be the mission
// id of the coming fight, and isInPlace() ignores it for the island map.
void IncidentShowManager::onHideMissionChapter() {
    if (place_of_scene(client().sceneManager.getRunningSceneName()) == IncidentPlace::islandMap)
        enterPlace(IncidentPlace::islandMap, placeParameter);
}

void IncidentShowManager::enterPlace(IncidentPlace newPlace, int parameter) {
    place = newPlace;
    placeParameter = parameter;
    delayCheck();
}

// In chapter 5, an incident with place chapter and parameter 3 doesn't match. On the island map
// the parameter isn't compared.
bool IncidentShowManager::isInPlace(const Incident& incident) const {
    const bool hasParameter = place == IncidentPlace::chapter || place == IncidentPlace::missionFight;
    return incident.place == place && (!hasParameter || incident.placeParameter == placeParameter);
}

// Starting shows

void IncidentShowManager::delayCheck() {
    // exchange() returns the old flag, so several events within one frame share a single check.
    if (std::exchange(checkScheduled, true))
        return;
    subscriptions.after(FPS(1), [this] {
        checkIncidentInPlace();
        checkScheduled = false;
    });
}

void IncidentShowManager::checkAgainLater() {
    if (std::exchange(laterCheckScheduled, true))
        return;
    subscriptions.after(Seconds(1), [this] {
        // Lowered before the check, because the check may come to a show that has to wait once
        // more. If the flag were still up, that call of checkAgainLater() would be dropped and
        // nobody would try again.
        laterCheckScheduled = false;
        checkIncidentInPlace();
    });
}

void IncidentShowManager::checkIncidentInPlace() {
    for (const auto& [id, show] : shows)
        if (!isInPlace(incidents().getIncidentById(id)))
            show->inactivate();
    incidents().forEachIncident([this](const Incident& incident) { checkToStartIncident(incident); });
}

// Goes by the place alone: when a chapter closes, shows of all chapters stop, whatever their
// parameter.
void IncidentShowManager::inactivateInPlace(IncidentPlace left) {
    for (const auto& [id, show] : shows)
        if (incidents().getIncidentById(id).place == left)
            show->inactivate();
}

void IncidentShowManager::checkToStartIncident(const Incident& incident) {
    if (!isInPlace(incident) || incident.isTimedOut())
        return;
    // With an award due there is no step to start. The reply arrives in onIncidentAwardReceived().
    if (incident.awardIsDue)
        incidents().requestAward(incident.id);
    else
        addIncidentToPlace(incident);
}

// Can be called again and again for the same incident. With the incident at step 4, a show of step
// 3 is replaced, a sleeping show of step 4 is woken, and an active one is left alone.
void IncidentShowManager::addIncidentToPlace(const Incident& incident) {
    const auto* present = find_in(shows, incident.id);
    if (!present || (*present)->getStepId() != incident.currentStepId)
        addIncident(incident);
    else if (!(*present)->isActive())
        activate(incident, **present);
}

void IncidentShowManager::activate(const Incident& incident, IncidentShowBase& show) {
    // One whose reply was lost is asked for again. It shall not tear the player away from something else.
    const bool isFight = step_of(incident).type == IncidentStepType::fight;
    if (show.isResting() || (isFight && !client().uiSystem.isMainScreenFree()))
        checkAgainLater();
    else
        show.activate();
}

void IncidentShowManager::addIncident(const Incident& incident) {
    // The old show stays in the map until clearGarbage() or until the new one takes its entry. Its
    // copy in garbage keeps it alive for the rest of this call.
    removeIncidentStepShow(incident.id);
    // Two dialogues can't play at once. No show is made yet, so the later check comes back here.
    if (step_of(incident).type == IncidentStepType::dialog && client().plotManager.isPlotShowing())
        return checkAgainLater();
    if (auto show = createIncidentStepShow(incident))
        shows[incident.id] = std::move(show);
}

std::shared_ptr<IncidentShowBase> IncidentShowManager::createIncidentStepShow(const Incident& incident) {
    const IncidentStepSetting& step = step_of(incident);
    if (step.stepId == 0)
        LOG_LINE(ERROR, LogPlace(logFile), "step id error for incident:%d", incident.id);
    // A step id of 0 stands for a missing setting, so its type isn't looked at.
    auto show = step.stepId != 0 ? createIncidentShowByStepType(step.type) : nullptr;
    if (!check(show != nullptr, LogPlace(logFile)))
        return nullptr;

    show->setupIncidentStep(incident.id, step);
    if (!check(show->getIncidentId() == incident.id && show->getStepId() == step.stepId, LogPlace(logFile)))
        return nullptr;
    // Connected after setup, so a step that is over during its own setup has to report that later.
    // The deduct and dialogue steps wait a frame for this reason.
    show->onStepCompleted = onStepCompleted;
    show->onAwardOver = onProcessAwardOver;
    return show;
}

std::shared_ptr<IncidentShowBase> IncidentShowManager::createIncidentShowByStepType(IncidentStepType type) {
    switch (type) {
    case IncidentStepType::display:
        return std::make_shared<IncidentStepDisplay>();
    case IncidentStepType::dialog:
        return std::make_shared<IncidentStepDialog>();
    case IncidentStepType::selection:
        return std::make_shared<IncidentStepSelection>();
    case IncidentStepType::submit:
        return std::make_shared<IncidentStepSubmit>();
    case IncidentStepType::deduct:
        return std::make_shared<IncidentStepDeduct>();
    case IncidentStepType::fight:
        return std::make_shared<IncidentStepFight>();
    case IncidentStepType::acceptTask:
        return std::make_shared<IncidentStepAcceptTask>();
    default:
        LOG_LINE(ERROR, LogPlace(logFile), "step type error:%d", static_cast<int>(type));
        return nullptr;
    }
}

// Between the shows and the manager

void IncidentShowManager::onUpdateIncidentToNextStep(const Incident& incident) {
    // Done even if the next step belongs to another place. Otherwise addIncident() queues the same
    // show a second time, so remove() must bear being called twice.
    removeIncidentStepShow(incident.id);
    if (isInPlace(incident) && !incident.isTimedOut())
        addIncident(incident);
}

void IncidentShowManager::onIncidentAwardReceived(int incidentId, const IncidentAward& award) {
    if (const auto* present = find_in(shows, incidentId))
        (*present)->onAwardReceived(award);
}

// Static, like onProcessAwardOver(), so the shows hold no pointer to this object.
void IncidentShowManager::onStepCompleted(int incidentId, int stepId, int result) {
    incidents().gotoNextStep(incidentId, stepId, result);
}

void IncidentShowManager::onProcessAwardOver(int incidentId) {
    incidents().removeCompletedIncident(incidentId);
}

// Taking shows down

void IncidentShowManager::removeIncidentStepShow(int incidentId) {
    const auto* present = find_in(shows, incidentId);
    if (!present)
        return;

    // The first show in an empty list starts the timer, and those that follow in the same frame
    // share it.
    if (garbage.empty())
        subscriptions.after(FPS(1), [this] { clearGarbage(); });
    garbage.push_back(*present);
}

void IncidentShowManager::clearGarbage() {
    // The list is emptied before the loop. A show queued while another is being removed goes to a
    // fresh list with its own timer, and doesn't disturb the iteration.
    for (const std::shared_ptr<IncidentShowBase>& show : std::exchange(garbage, {})) {
        show->remove();
        // The incident may have a newer show by now.
        if (const auto present = shows.find(show->getIncidentId());
            present != shows.end() && present->second == show)
            shows.erase(present);
    }
}

} // namespace qelvo
