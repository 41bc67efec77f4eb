#pragma once

#include "Logic/Incident/IncidentShowBase.h"

namespace qelvo {

struct IncidentSelectActionSetting;

/// Asks a question in the choice window. The answer's id is the step's result.
class IncidentStepSelection : public IncidentShowBase {
public:
    void setupIncidentStep(int incident, const IncidentStepSetting& step) override;
    void remove() override {}
    /// When the window has slid out.
    void completeStep(int result) override;

protected:
    void ask(const IncidentSelectActionSetting& question);
    virtual void onAnswer(int answerId) { completeStep(answerId); }
};

} // namespace qelvo
