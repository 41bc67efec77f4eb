#pragma once

#include "Logic/Incident/Step/IncidentStepSelection.h"

namespace qelvo {

struct IncidentCost;

/// A choice whose answers may cost coins or diamonds. The window stays open until one is free, or paid.
class IncidentStepSubmit : public IncidentStepSelection {
public:
    void setupIncidentStep(int incident, const IncidentStepSetting& step) override;

private:
    void onAnswer(int answerId) override;
    void processSelectedTag(int tag);
    void requestSubmit(int tag, const IncidentCost& cost);
    static void processRet(int ret, int currencyType);

    int actionId = 0;
    bool inFlight = false;
};

} // namespace qelvo
