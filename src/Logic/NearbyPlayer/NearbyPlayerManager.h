#pragma once

#include "Foundation/Event.h"

namespace qelvo {

struct ResponsePlayer;

/// Players nearby, to fight and to follow. Nobody is near so far.
class NearbyPlayerManager {
public:
    void init() {}

    /// Who conquered the player; 0 is nobody.
    long long getConquerorID() const { return 0; }
    bool isSearchAll() const { return true; }
    /// `more` asks for the next ones.
    void requestNearbyPlayers(bool more);
    void loadLastConquerInfo(const ResponsePlayer&) {}
    void setMaxFollowNum(int) {}
    void setMaxSubordinateNum(int) {}

    /// Details of two players or more have come in.
    Event<> onNearbyPlayerDetailsReceived;
    /// Seconds until the answer to a challenge.
    Event<int> onConquerTimeChanged;
};

} // namespace qelvo
