#pragma once

#include "Logic/Incident/IncidentShowBase.h"

namespace qelvo {

/// Plays one of the step's dialogues. While another one is on screen it plays none, and the step waits.
class IncidentStepDialog : public IncidentShowBase {
public:
    void setupIncidentStep(int incident, const IncidentStepSetting& step) override;
    void remove() override {}
    /// A frame later, when the dialogue's window has gone.
    void completeStep(int result) override;
};

} // namespace qelvo
