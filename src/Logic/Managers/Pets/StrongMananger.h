#pragma once

#include "Foundation/Event.h"
#include "Foundation/FinalClass.h"

namespace qelvo {

/// Leads between the windows in which pets grow. They are pages of one screen and don't know each other:
/// each fires the event of the page that the player wants.
class StrongMananger : private virtual FinalClass<StrongMananger, true> {
public:
    void init();

    Event<> openPetUpgradeEvent;
    Event<> openPetEvolveEvent;
    Event<> openPetFosterEvent;
    /// Ends the screen, whatever page it is on.
    Event<> closePetGrowthEvent;
};

} // namespace qelvo
