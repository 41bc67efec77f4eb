#pragma once

#include "Foundation/Event.h"

namespace qelvo {

struct TicketMissionNotification;

/// The missions, how they open and what they give. There are none so far.
class MissionManager {
public:
    void init() {}

    /// -1 for an unknown mission.
    int getChapterOfMission(int /*missionId*/) const { return -1; }
    /// Tells the player why, when it is closed.
    bool isCanEnterChapter(int /*chapterId*/) { return false; }
    void processTicketMissionData(TicketMissionNotification&) {}

    /// The number of sweeps has changed.
    Event<> sweepTimesEvent;
    /// What a sweep brought is in the player's hands.
    Event<> sweepRewardEvent;
};

} // namespace qelvo
