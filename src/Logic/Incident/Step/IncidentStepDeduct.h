#pragma once

#include "Logic/Incident/IncidentShowBase.h"

namespace qelvo {

struct IncidentCost;

/// Takes coins or diamonds without asking, and says so. When the server refuses, the step waits.
class IncidentStepDeduct : public IncidentShowBase {
public:
    void setupIncidentStep(int incident, const IncidentStepSetting& step) override;
    void remove() override {}

private:
    void requestDeduct(const IncidentCost& cost);
    void processDeduct(int currencyType, int currencyCount);
    static void processRet(int ret);
};

} // namespace qelvo
