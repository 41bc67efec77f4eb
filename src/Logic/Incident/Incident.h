#pragma once

#include "Logic/Incident/IncidentSettings.h"

#include <functional>
#include <optional>
#include <vector>

namespace qelvo {

/// A step that the server has seen done, in this session or an earlier one.
struct IncidentCompletedKeyStep {
    int stepId = 0;
    IncidentStepType stepType = IncidentStepType::none;
    int fightResult = 1;
    int tag = 0;
    int currencyType = 0, currencyCount = 0;

    /// The result with which the step ended.
    int outcome() const;
};

/// A small happening that the server has given the player: a chain of steps in one place, and an award at its
/// end.
struct Incident {
    using StepTable = std::function<const IncidentStepSetting&(int stepId)>;

    int id = 0;
    int deleteTime = 0;
    int displayEndTime = 0; // minutes since 1970, on the server's clock
    bool stale = true;      // the latest list didn't name it

    // From the table.
    int priority = 0;
    int conflictType = 0;
    IncidentPlace place = IncidentPlace::none;
    int placeParameter = 0;
    int beginStepId = -2;

    int currentStepId = -1;
    std::vector<int> completedSteps;
    std::vector<IncidentCompletedKeyStep> completedKeySteps;
    bool awardIsDue = false; // it has ended, but the request for the award failed
    bool awardRests = false; // and it is too early for the next request
    int awardPause = 0;      // seconds; doubles with each request that fails

    /// Whether it is too late to show it.
    bool isTimedOut() const;

    /// Notes the current step as done and tells which comes next, or `complete` or `restart`. Where the
    /// server knows of key steps farther on, the way leads through them whatever the result, and nothing is
    /// paid or fought twice.
    int passStep(int result, const StepTable& steps);
    /// Whether the current step is a key step that the server has seen done.
    bool isStepDone() const;

    /// Everything is due again.
    void restart();
    /// Goes back to the first step. What the server has seen done counts.
    void returnToBegin();
    /// Forgets that the current step has been passed.
    void takeStepBack();

private:
    /// How many of the key steps lie behind. Lists also tell those of this session.
    size_t passedKeySteps() const;
};

struct IncidentAwardPetAndMaterial {
    long long id = -1; // materials have none
    int typeId = 0;
    int level = 1;
    int count = 1;
};

struct IncidentAwardReputation {
    int typeId = 0;
    int value = 0;
};

struct IncidentAward {
    int coin = 0, diamond = 0, vipDays = 0;
    int heroExp = 0;
    int currentHeroLevel = 0, currentHeroExp = 0; // afterwards
    int sp = 0, vp = 0, cp = 0;
    std::vector<IncidentAwardPetAndMaterial> petsAndMaterials;
    std::optional<IncidentAwardReputation> reputation;
};

} // namespace qelvo
