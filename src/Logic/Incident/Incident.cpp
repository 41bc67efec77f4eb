#include "Logic/Incident/Incident.h"

#include "Foundation/Time/Times.h"

#include <algorithm>
#include <set>

namespace qelvo {

namespace {

void note_step(std::vector<int>& steps, int stepId) {
    if (steps.empty() || steps.back() != stepId)
        steps.push_back(stepId);
}

/// Searches the table for a way that leads through the incident's key steps in their order.
class KeyStepReplay {
public:
    KeyStepReplay(Incident& incident, const Incident::StepTable& steps) : incident(incident), steps(steps) {}

    /// From this step to the key step at `depth` and on to the last. The way is added to the completed steps,
    /// and the result is the step after it. Without a way nothing is added.
    std::optional<int> replay(int stepId, size_t depth) {
        if (!visited.emplace(stepId, depth).second)
            return std::nullopt;

        const size_t before = incident.completedSteps.size();
        note_step(incident.completedSteps, stepId);
        const std::optional<int> next = goOn(stepId, depth);
        if (!next)
            incident.completedSteps.resize(before);
        return next;
    }

private:
    std::optional<int> goOn(int stepId, size_t depth) {
        const IncidentStepSetting& step = steps(stepId);
        const IncidentCompletedKeyStep& key = incident.completedKeySteps[depth];
        if (stepId != key.stepId) {
            for (const auto& [result, following] : step.nextSteps)
                if (const std::optional<int> next = replay(following, depth))
                    return next;
            return std::nullopt;
        }

        const int next = step.nextStep(key.outcome());
        return depth + 1 < incident.completedKeySteps.size() ? replay(next, depth + 1) : next;
    }

    Incident& incident;
    const Incident::StepTable& steps;
    std::set<std::pair<int, size_t>> visited; // tables may have cycles
};

} // namespace

int IncidentCompletedKeyStep::outcome() const {
    if (stepType == IncidentStepType::fight)
        return fightResult;
    return stepType == IncidentStepType::deduct ? 1 : tag; // a toll has only one result
}

bool Incident::isTimedOut() const {
    return times::get_current_time().millis() / Minutes(1).millis() >= displayEndTime;
}

int Incident::passStep(int result, const StepTable& steps) {
    const size_t depth = passedKeySteps();
    note_step(completedSteps, currentStepId);
    if (depth >= completedKeySteps.size())
        return steps(currentStepId).nextStep(result);
    return KeyStepReplay(*this, steps).replay(currentStepId, depth).value_or(IncidentStepSetting::complete);
}

bool Incident::isStepDone() const {
    const size_t depth = passedKeySteps();
    return depth < completedKeySteps.size() && completedKeySteps[depth].stepId == currentStepId;
}

void Incident::restart() {
    returnToBegin();
    completedKeySteps.clear();
}

void Incident::returnToBegin() {
    currentStepId = beginStepId;
    completedSteps.clear();
}

void Incident::takeStepBack() {
    const auto last = std::find(completedSteps.rbegin(), completedSteps.rend(), currentStepId);
    if (last != completedSteps.rend())
        completedSteps.erase(std::prev(last.base()), completedSteps.end());
}

size_t Incident::passedKeySteps() const {
    size_t passed = 0;
    for (const int step : completedSteps)
        // A step that follows itself is noted once.
        while (passed < completedKeySteps.size() && completedKeySteps[passed].stepId == step)
            ++passed;
    return passed;
}

} // namespace qelvo
