#pragma once

#include "Foundation/Singleton.h"

#include <map>
#include <vector>

namespace qelvo {

/// Tells the server when a new player gets through the first steps of the game. Off unless the login says
/// that the account is new.
class ClientTrackManager : public Singleton<ClientTrackManager, ClientTrackManager> {
public:
    enum TrackPoint { firstStoryFinished = 1, islandOpened, taskIconTouched };

    void enableTrack(bool enable) { enabled = enable; }
    /// Each of the points above is sent once.
    void recordBehavior(int point);

private:
    bool enabled = false;
    std::map<int, std::vector<long long>> records; // times not sent yet, in milliseconds, by point
};

} // namespace qelvo
