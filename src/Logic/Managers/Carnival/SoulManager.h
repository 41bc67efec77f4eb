#pragma once

#include "Foundation/Event.h"
#include "Foundation/FinalClass.h"

namespace qelvo {

/// How many souls the player has, collected in fights or sent by friends. Never more than the maximum.
class SoulManager : private virtual FinalClass<SoulManager, true> {
public:
    void init();

    int getCurSoulCount() const { return current; }
    int getMaxSoulCount() const { return maximum; }
    /// Tells nobody, and neither do the server's news: who shows souls decides when the bar moves.
    void setSoulInfo(int newCurrent, int newMaximum);

    /// Count, maximum, and whether the bar flashes for a gain.
    Event<int, int, bool> soulChanged;

private:
    int current = 0;
    int maximum = 0;
};

} // namespace qelvo
