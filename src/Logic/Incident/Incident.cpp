#include "Logic/Incident/Incident.h"

#include "Foundation/Time/Times.h"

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
        if (depth + 1 < incident.completedKeySteps.size())
            return replay(next, depth + 1);
        incident.keyStepIndex = static_cast<int>(depth);
        return next;
    }

    Incident& incident;
    const Incident::StepTable& steps;
    std::set<std::pair<int, size_t>> visited; // tables may have cycles
};

} // namespace

bool Incident::isTimedOut() const {
    return times::get_current_time().millis() / Minutes(1).millis() >= displayEndTime;
}

int Incident::passStep(int result, const StepTable& steps) {
    note_step(completedSteps, currentStepId);

    const auto depth = static_cast<size_t>(keyStepIndex + 1);
    if (depth >= completedKeySteps.size())
        return steps(currentStepId).nextStep(result);
    return KeyStepReplay(*this, steps).replay(currentStepId, depth).value_or(IncidentStepSetting::complete);
}

void Incident::restart() {
    completedSteps.clear();
    completedKeySteps.clear();
    keyStepIndex = -1;
}

} // namespace qelvo
