#pragma once

#include "Logic/Incident/IncidentShowBase.h"

namespace qelvo {

struct ResponseFightBody;
struct ResponseIncidentFight;

/// Has the server compute a fight, and plays it unless it was decided before. The step ends with 0 for a win
/// and 1 for a defeat.
class IncidentStepFight : public IncidentShowBase {
public:
    void setupIncidentStep(int incident, const IncidentStepSetting& step) override;
    void remove() override {}

private:
    void requestFight();
    // Both tell whether a fight has begun.
    bool processReply(const ResponseIncidentFight& reply);
    bool enterFight(const ResponseFightBody& script, int result);

    int actionId = 0;
};

} // namespace qelvo
