#pragma once

#include "Foundation/FinalClass.h"
#include "Foundation/Subscriptions.h"
#include "Logic/Incident/IncidentSettings.h"

#include <map>
#include <memory>
#include <vector>

namespace qelvo {

class IncidentShowBase;
class Scene;
struct Incident;
struct IncidentAward;

/// Follows the player from place to place, and lets each incident of the present place play its step. A show
/// that is no longer needed is taken down a frame later, never inside the call that ended it.
class IncidentShowManager : private virtual FinalClass<IncidentShowManager, true> {
public:
    void init();

private:
    void onSceneEntering(const Scene& scene);
    void onSceneLeaving(const Scene& scene);
    void onMissionChapterWillDisappear() { inactivateInPlace(IncidentPlace::chapter); }
    void onShowMissionChapter(int areaId) { enterPlace(IncidentPlace::chapter, areaId); }
    void onHideMissionChapter();
    /// The fight scene, which comes next, doesn't know its mission.
    void onPreparingEnterMissionFight(int missionId) { placeParameter = missionId; }
    void enterPlace(IncidentPlace newPlace, int parameter);
    bool isInPlace(const Incident& incident) const;

    void delayCheck();
    /// For a show that waits until others have left the screen.
    void checkAgainLater();
    void checkIncidentInPlace();
    void inactivateInPlace(IncidentPlace left);
    void checkToStartIncident(const Incident& incident);
    void addIncidentToPlace(const Incident& incident);
    void activate(const Incident& incident, IncidentShowBase& show);
    void addIncident(const Incident& incident);
    /// Null for a step that can't be shown.
    static std::shared_ptr<IncidentShowBase> createIncidentStepShow(const Incident& incident);
    static std::shared_ptr<IncidentShowBase> createIncidentShowByStepType(IncidentStepType type);

    void onUpdateIncidentToNextStep(const Incident& incident);
    void onIncidentAwardReceived(int incidentId, const IncidentAward& award);
    static void onStepCompleted(int incidentId, int stepId, int result);
    static void onProcessAwardOver(int incidentId);

    void removeIncidentStepShow(int incidentId);
    void clearGarbage();

    std::map<int, std::shared_ptr<IncidentShowBase>> shows; // by incident id; never null
    std::vector<std::shared_ptr<IncidentShowBase>> garbage;
    IncidentPlace place = IncidentPlace::none;
    int placeParameter = 0;
    bool checkScheduled = false, laterCheckScheduled = false;
    Subscriptions subscriptions;
};

} // namespace qelvo
