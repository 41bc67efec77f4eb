#pragma once

#include "Logic/Incident/IncidentShowBase.h"

namespace qelvo {

struct IncidentCost;

/// Takes coins or diamonds without asking, and says so. The game never asks for them twice by itself: the
/// server may have taken them although its reply was lost.
class IncidentStepDeduct : public IncidentShowBase {
public:
    void setupIncidentStep(int incident, const IncidentStepSetting& step) override;
    void remove() override {}

private:
    void requestDeduct(const IncidentCost& cost);
    void processDeduct(int currencyType, int currencyCount);
    void processRet(int ret);
};

} // namespace qelvo
