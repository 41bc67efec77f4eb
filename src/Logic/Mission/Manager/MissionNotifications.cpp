/*
 * Hands each kind of mission news to the mission manager. News of the endless mission also raises
 * an event, and only after the manager has processed it, so that listeners find the new state.
 */
#include "Logic/Mission/Manager/MissionNotifications.h"

#include "Logic/Mission/MissionManager.h"
#include "Logic/Shortcuts.h"

namespace qelvo {

void SyncMissionList::apply(ResponseNotificationMissionList& news) {
    client().missionManager.processMissionList(news);
}

void SyncActivityMissionList::apply(ResponseActivityMissionList& news) {
    client().missionManager.processActivityMissionList(news);
}

void SyncEndlessMission::apply(ResponseNotificationEndlessMission& news) {
    client().missionManager.processEndlessMission(news);
    client().missionManager.endlessMissionEvent();
}

void SyncMissionBuffList::apply(ResponseNotificationMissionBuffList& news) {
    // No event follows here, since the manager only stores this list for its next update of the
    // buffs.
    client().missionManager.processMissionBuffList(news);
}

} // namespace qelvo
