#pragma once

#include "Foundation/Event.h"
#include "Foundation/FinalClass.h"

#include <memory>
#include <vector>

namespace qelvo {

struct ResponseStrategy;

/// Plays fights that the server has recorded: other players' ways through a mission, and fights that a
/// message offers. Afterwards the player is back where the video was started.
class StrategyVideoManager : private virtual FinalClass<StrategyVideoManager, true> {
public:
    /// The kinds of video.
    static constexpr int strategyVideo = 0, messageVideo = 1;

    StrategyVideoManager();
    ~StrategyVideoManager();

    Event<> listUpdatedEvent;
    /// Right before it plays.
    Event<> videoReadyEvent;
    Event<> videoExpiredEvent;

    /// Fetches the list of a mission's videos.
    void updateStrayegyVideo(int missionId);
    std::vector<ResponseStrategy> getStrategyVideo() const;
    /// The list is that of the mission asked for last.
    bool isListReady() const;
    /// Of the list asked for last.
    int getMissionID() const;
    /// How many videos the server keeps for a mission.
    void setMaxStrategy(int most);
    int getMaxStrategy() const;

    /// Fetches a video and plays it.
    void updateFightVideo(long long videoId, int videoType);
    /// The one fetched last. False when that had expired, or can't be played.
    bool playVideo();

private:
    struct Impl;
    std::unique_ptr<Impl> impl;
};

} // namespace qelvo
