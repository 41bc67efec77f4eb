#pragma once

#include "Foundation/Event.h"

namespace qelvo {

/// Leads between the windows in which pets grow.
class StrongMananger {
public:
    void init() {}

    Event<> openPetUpgradeEvent;
    Event<> openPetEvolveEvent;
    Event<> openPetFosterEvent;
    Event<> closePetGrowthEvent;
};

} // namespace qelvo
