#pragma once

#include "Foundation/Singleton.h"
#include "Logic/Incident/IncidentShowManager.h"

namespace qelvo {

/// Holds the shows of incidents for the life of the process.
class IncidentController : public Singleton<IncidentController, IncidentController>,
                           private virtual FinalClass<IncidentController, true> {
public:
    /// After the IncidentManager's.
    void init() { showManager.init(); }

private:
    IncidentShowManager showManager;
};

} // namespace qelvo
