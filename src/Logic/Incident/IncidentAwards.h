#pragma once

#include "Logic/Incident/Incident.h"

namespace qelvo {

struct ResponseIncidentAwardObj;

/// Pets first, then materials.
IncidentAward read_incident_award(const ResponseIncidentAwardObj& told);

/// Gives the player the pets and the experience, and tells of everything: in toasts and the award window, in
/// a mission fight in toasts alone. Currencies and materials come as notifications.
void processIncidentCompleteAward(IncidentPlace place, const IncidentAward& award);

} // namespace qelvo
