#pragma once

#include "Engine/Base/Geometry.h"
#include "Foundation/Singleton.h"
#include "Logic/Incident/IncidentContainerLayer.h"

#include <map>
#include <string>
#include <unordered_map>
#include <vector>

// The numbers of all enums here are those of the tables.
namespace qelvo {

/// Where an incident is played. A chapter goes with its area id, a fight with its mission id.
enum class IncidentPlace { none = 0, islandMap = 1, chapter = 2, missionFight = 3, worldMap = 4 };

enum class IncidentStepType {
    none = 0,
    display = 1,
    dialog = 2,
    // The tables accept 3, which nothing shows.
    selection = 4,
    submit = 5,
    deduct = 6,
    fight = 7,
    acceptTask = 8,
};

struct IncidentSetting {
    int incidentId = 0;
    int priority = 0;
    int conflictType = 0;
    IncidentPlace place = IncidentPlace::none;
    int placeParameter = 0;
    int beginStepId = 0;
};

struct IncidentStepSetting {
    /// What `nextSteps` may hold in place of a step.
    static constexpr int complete = 0, restart = -1;

    int stepId = 0;
    IncidentStepType type = IncidentStepType::none;
    std::vector<int> actionIds;
    std::map<int, int> nextSteps; // by the step's result

    /// A result that isn't listed completes the incident.
    int nextStep(int result) const;
};

/// A figure on a map.
struct IncidentDisplayActionSetting {
    enum RouteType { noRoute = 0, singlePosition = 1, wholeRoute = 2 };

    int actionId = 0;
    int displayType = 0;
    int animationId = 0;
    bool animationLoops = false;
    std::string imagePath;
    int zOrder = 0;
    /// Below 0 a tap has to hit the figure's pixels, at 0 its box, above a square of this side.
    int clickRange = -1;
    float scale = 1;
    bool flipX = false;
    int routeType = noRoute;
    std::vector<engine::Point> routePoints;
    IncidentContainerLayer containerLayer = IncidentContainerLayer::none;
    float speed = 0; // points a second; on the streets kilometres a second
    int touchType = 0;
    int clickTag = 1;
    int iconType = -1;
    engine::Point iconPosition;
    int soundId = -1;
    int animationDelayType = 0;
    bool touchSwallow = false;
    int effectId = 0;
};

struct IncidentFightActionSetting {
    int id = 0;
    int mapId = 1;
    std::string fightDesc;
};

struct IncidentSelectActionSetting {
    int actionId = 0;
    std::string msg;
    std::unordered_map<int, std::string> buttons; // by option id
    int speakerId = 0;
};

struct IncidentCost {
    /// Any other type costs nothing.
    enum CurrencyType { coin = 0, diamond = 1 };

    int currencyType = -1;
    int currencyCount = 0;
};

/// A choice whose options have prices.
struct IncidentSubmitActionSetting : IncidentSelectActionSetting {
    std::unordered_map<int, IncidentCost> costs; // by option id
};

struct IncidentDeductActionSetting {
    int actionId = 0;
    IncidentCost cost;
};

struct IncidentRewardToastSetting {
    int rewardId = 0;
    std::string toast;
};

/// The tables of incidents: their chains of steps, and what each step shows. An id that no row has gives a
/// blank record, whose own id is 0.
class IncidentSettings : public Singleton<IncidentSettings, IncidentSettings> {
public:
    /// A table that is missing stays empty.
    void init();

    const IncidentSetting& getIncidentSetting(int incidentId) const;
    const IncidentStepSetting& getIncidentStepSetting(int stepId) const;
    const IncidentDisplayActionSetting& getIncidentDisplayActionSetting(int actionId) const;
    const IncidentFightActionSetting& getIncidentFightActionSetting(int id) const;
    const IncidentSelectActionSetting& getIncidentSelectionActionSetting(int actionId) const;
    const IncidentSubmitActionSetting& getIncidentSubmitActionSetting(int actionId) const;
    const IncidentDeductActionSetting& getIncidentDeductActionSetting(int actionId) const;
    const IncidentRewardToastSetting& getIncidentRewardToastSetting(int rewardId) const;

private:
    std::unordered_map<int, IncidentSetting> incidents;
    std::unordered_map<int, IncidentStepSetting> steps;
    std::unordered_map<int, IncidentDisplayActionSetting> displayActions;
    std::unordered_map<int, IncidentFightActionSetting> fightActions;
    std::unordered_map<int, IncidentSelectActionSetting> selectActions;
    std::unordered_map<int, IncidentSubmitActionSetting> submitActions;
    std::unordered_map<int, IncidentDeductActionSetting> deductActions;
    std::unordered_map<int, IncidentRewardToastSetting> rewardToasts;
};

} // namespace qelvo
