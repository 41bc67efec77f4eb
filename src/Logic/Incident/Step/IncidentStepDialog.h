#pragma once

#include "Logic/Incident/IncidentShowBase.h"

namespace qelvo {

/// Plays one of the step's dialogues. The show manager sees to it that no other is on.
class IncidentStepDialog : public IncidentShowBase {
public:
    void setupIncidentStep(int incident, const IncidentStepSetting& step) override;
    void remove() override {}
    /// A frame later, when the dialogue's window has gone.
    void completeStep(int result) override;
};

} // namespace qelvo
