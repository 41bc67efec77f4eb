#pragma once

#include "Foundation/Singleton.h"

namespace qelvo {

/// Shows incidents on the maps. There are none so far.
class IncidentController : public Singleton<IncidentController, IncidentController> {
public:
    void init() {}
};

} // namespace qelvo
